namespace Gloamvale.Engine.Physics.Solving;

/// <summary>The pairs of colliders that touch or overlap. After each step it tells their listeners what began, stayed and ended.</summary>
internal sealed class PairList(Log log)
{
    private const int UsualPairs = 64;

    private readonly Dictionary<(int, int), Pair> _byColliders = new(UsualPairs);
    private readonly List<Pair> _pairs = new(UsualPairs);
    private readonly Stack<Pair> _spare = new(Enumerable.Range(0, UsualPairs).Select(_ => new Pair()));
    private readonly List<(Contact Contact, Phase Phase, bool IsTrigger)> _news = new(UsualPairs);
    private readonly List<Component> _listeners = new(8);

    private enum Phase
    {
        Began,
        Stayed,
        Ended,
    }

    public bool Has(Collider a, Collider b) => _byColliders.ContainsKey(KeyOf(a, b));

    /// <summary>The two touch in this step. Of several points the first counts.</summary>
    public void Note(in Contact contact)
    {
        var key = KeyOf(contact.Own, contact.Other);
        if (!_byColliders.TryGetValue(key, out var pair))
        {
            pair = _spare.TryPop(out var spare) ? spare : new Pair();
            pair.Epochs = -1;
            _byColliders.Add(key, pair);
            _pairs.Add(pair);
        }

        if (!pair.IsSeen)
            pair.Contact = contact;
        pair.IsSeen = true;
    }

    /// <summary>Decides the fate of every pair. One in which nothing has moved stays without having been seen.</summary>
    public void Settle()
    {
        var kept = 0;
        for (var index = 0; index < _pairs.Count; index++)
        {
            var pair = _pairs[index];
            var (a, b) = (pair.Contact.Own, pair.Contact.Other);
            var isKnown = pair.Epochs == a.Epoch + b.Epoch;
            var lasts = pair.IsSeen || (isKnown && !a.HasMoved && !b.HasMoved);
            if (lasts || isKnown)
                _news.Add((pair.Contact, !lasts ? Phase.Ended : isKnown ? Phase.Stayed : Phase.Began, a.IsTrigger || b.IsTrigger));

            pair.IsSeen = false;
            pair.Epochs = a.Epoch + b.Epoch;
            if (lasts)
                _pairs[kept++] = pair;
            else
                Drop(pair);
        }

        _pairs.RemoveRange(kept, _pairs.Count - kept);
    }

    /// <summary>Ends come first: who steps from one zone into the next of its kind is inside afterwards.</summary>
    public void Report()
    {
        foreach (var (contact, phase, isTrigger) in _news)
        {
            if (phase == Phase.Ended)
                Report(contact, phase, isTrigger);
        }

        foreach (var (contact, phase, isTrigger) in _news)
        {
            if (phase != Phase.Ended)
                Report(contact, phase, isTrigger);
        }

        _news.Clear();
    }

    private void Report(in Contact contact, Phase phase, bool isTrigger)
    {
        if (!contact.Own.IsInWorld || !contact.Other.IsInWorld)
            return;

        // Both sides are gathered first, since the first may switch its object off.
        Gather(contact.Own);
        var ownCount = _listeners.Count;
        Gather(contact.Other);
        for (var index = 0; index < _listeners.Count; index++)
        {
            try
            {
                Tell(_listeners[index], index < ownCount ? contact : contact.Mirrored, phase, isTrigger);
            }
            catch (Exception exception)
            {
                log.Exception(exception, _listeners[index].ToString());
            }
        }

        _listeners.Clear();
    }

    private void Gather(Collider collider)
    {
        Gather(collider.Object);
        if (collider.Owner is { } body && body.Object != collider.Object)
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

    private static void Tell(Component component, in Contact contact, Phase phase, bool isTrigger)
    {
        if (component.IsDestroyed)
            return;

        var trigger = isTrigger ? component as ITriggerListener : null;
        var solid = isTrigger ? null : component as IContactListener;
        switch (phase)
        {
            case Phase.Began:
                trigger?.OnTriggerEntered(contact.Other);
                solid?.OnContactBegan(contact);
                break;
            case Phase.Stayed:
                trigger?.OnTriggerStayed(contact.Other);
                solid?.OnContactStayed(contact);
                break;
            default:
                trigger?.OnTriggerLeft(contact.Other);
                solid?.OnContactEnded(contact);
                break;
        }
    }

    private void Drop(Pair pair)
    {
        _byColliders.Remove(KeyOf(pair.Contact.Own, pair.Contact.Other));
        pair.Contact = default;
        _spare.Push(pair);
    }

    private static (int, int) KeyOf(Collider a, Collider b) => (Math.Min(a.Id, b.Id), Math.Max(a.Id, b.Id));

    private sealed class Pair
    {
        public Contact Contact;

        /// <summary>The sum of both colliders' epochs when it was last settled. Epochs only rise.</summary>
        public int Epochs;

        public bool IsSeen;
    }
}
