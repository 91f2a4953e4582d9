namespace Gloamvale.Engine.Physics.Solving;

/// <summary>The pairs of colliders that touch or overlap. After each step it tells their listeners what began and ended.</summary>
internal sealed class PairList(Log log)
{
    private const int UsualPairs = 64;

    private readonly Dictionary<(int, int), Pair> _byColliders = new(UsualPairs);
    private readonly List<Pair> _pairs = new(UsualPairs);
    private readonly Stack<Pair> _spare = new(Enumerable.Range(0, UsualPairs).Select(_ => new Pair()));
    private readonly List<Touch> _ended = new(UsualPairs);
    private readonly List<(Pair Pair, Touch Touch)> _begun = new(UsualPairs);
    private readonly List<Component> _listeners = new(8);

    public bool Has(Collider a, Collider b) => _byColliders.ContainsKey(KeyOf(a, b));

    /// <summary>The two touch in this step. Of several points the first counts.</summary>
    public void Note(in Contact contact)
    {
        var key = KeyOf(contact.Own, contact.Other);
        if (!_byColliders.TryGetValue(key, out var pair))
        {
            pair = _spare.TryPop(out var spare) ? spare : new Pair();
            _byColliders.Add(key, pair);
            _pairs.Add(pair);
        }

        if (!pair.IsSeen)
            pair.Contact = contact;
        pair.IsSeen = true;
    }

    /// <summary>The two still touch, wherever.</summary>
    public void Keep(Collider a, Collider b) => _byColliders[KeyOf(a, b)].IsSeen = true;

    /// <summary>Decides the fate of every pair. One in which nothing has moved stays without having been seen.</summary>
    public void Settle()
    {
        var kept = 0;
        for (var index = 0; index < _pairs.Count; index++)
        {
            var pair = _pairs[index];
            var (a, b) = (pair.Contact.Own, pair.Contact.Other);
            var epochs = a.Epoch + b.Epoch;
            var isUnbroken = pair.Epochs == epochs;
            var lasts = pair.IsSeen || (isUnbroken && !a.HasMoved && !b.HasMoved);
            if (pair.Told is not null && !(lasts && isUnbroken))
            {
                _ended.Add(pair.Told.Value);
                pair.Told = null;
            }

            if (lasts && pair.Told is null)
                _begun.Add((pair, new Touch(pair.Contact)));

            (pair.IsSeen, pair.Epochs) = (false, epochs);
            if (lasts)
                _pairs[kept++] = pair;
            else
                Drop(pair);
        }

        _pairs.RemoveRange(kept, _pairs.Count - kept);
    }

    /// <summary>Ends come first: a step from one zone into the next of its kind then ends inside.</summary>
    public void Report()
    {
        foreach (var touch in _ended)
            Report(touch, isEnd: true);

        foreach (var (pair, touch) in _begun)
        {
            // An earlier listener may have switched one of them off.
            if (!touch.Contact.Own.IsInWorld || !touch.Contact.Other.IsInWorld)
                continue;

            pair.Told = touch;
            Report(touch, isEnd: false);
        }

        _ended.Clear();
        _begun.Clear();
    }

    private void Report(in Touch touch, bool isEnd)
    {
        // Both sides are gathered first, since the first may switch its object off.
        Gather(touch.Contact.Own, touch.OwnBody);
        var ownCount = _listeners.Count;
        Gather(touch.Contact.Other, touch.OtherBody);
        for (var index = 0; index < _listeners.Count; index++)
        {
            try
            {
                Tell(_listeners[index], index < ownCount ? touch.Contact : touch.Contact.Mirrored, isEnd, touch.IsTrigger);
            }
            catch (Exception exception)
            {
                log.Exception(exception, _listeners[index].ToString());
            }
        }

        _listeners.Clear();
    }

    private void Gather(Collider collider, Body? body)
    {
        Gather(collider.Object);
        if (body is not null && body.Object != collider.Object)
            Gather(body.Object);
    }

    private void Gather(SceneObject holder)
    {
        foreach (var component in holder.Components)
        {
            if (component is ITriggerListener or IContactListener)
                _listeners.Add(component);
        }
    }

    private static void Tell(Component component, in Contact contact, bool isEnd, bool isTrigger)
    {
        if (component.IsDestroyed)
            return;

        switch (component, isTrigger, isEnd)
        {
            case (ITriggerListener listener, true, false):
                listener.OnTriggerEntered(contact.Other);
                break;
            case (ITriggerListener listener, true, true):
                listener.OnTriggerLeft(contact.Other);
                break;
            case (IContactListener listener, false, false):
                listener.OnContactBegan(contact);
                break;
            case (IContactListener listener, false, true):
                listener.OnContactEnded(contact);
                break;
        }
    }

    private void Drop(Pair pair)
    {
        _byColliders.Remove(KeyOf(pair.Contact.Own, pair.Contact.Other));
        (pair.Contact, pair.Told) = (default, null);
        _spare.Push(pair);
    }

    private static (int, int) KeyOf(Collider a, Collider b) => (Math.Min(a.Id, b.Id), Math.Max(a.Id, b.Id));

    /// <summary>A contact with what its colliders were then, so that its end is reported to the same listeners as its beginning.</summary>
    private readonly record struct Touch(Contact Contact, Body? OwnBody, Body? OtherBody, bool IsTrigger)
    {
        public Touch(in Contact contact)
            : this(contact, contact.Own.Owner, contact.Other.Owner, contact.Own.IsTrigger || contact.Other.IsTrigger)
        {
        }
    }

    private sealed class Pair
    {
        public Contact Contact;

        /// <summary>What its listeners were told last; null if they know nothing of it.</summary>
        public Touch? Told;

        /// <summary>The sum of both colliders' epochs when it was last settled. Epochs only rise.</summary>
        public int Epochs;

        public bool IsSeen;
    }
}
