/*
 * Keeps the objects of the match in a dictionary by id, in a list in spawn order, and in rolls of
 * components by type. `Add` and `Remove` change all of these together and set `IsSpawned` on the
 * components, so that the views agree. A roll is made when `All` is first asked for its type, is
 * filled from the objects already there, and is kept up to date from then on.
 */
using System.Diagnostics.CodeAnalysis;

namespace Gloamvale.Engine.Network;

/// <summary>All spawned objects, by id and in spawn order, and their components by type.</summary>
internal sealed class NetObjects
{
    private readonly Dictionary<ushort, NetObject> _byId = [];
    private readonly List<NetObject> _inOrder = [];
    private readonly Dictionary<Type, Roll> _rolls = [];
    private ushort _lastId;

    public ReadOnlyList<NetObject> InOrder => new(_inOrder);

    /// <summary>Ids come again only after all others, so that a late pose never moves a stranger.</summary>
    public ushort NextId()
    {
        // Counts on from the last id given and skips those in use: after 7, with 8 taken, comes 9.
        // The first id is 1.
        do
            _lastId++;
        while (_byId.ContainsKey(_lastId));
        return _lastId;
    }

    public bool TryGet(ushort id, [NotNullWhen(true)] out NetObject? found) => _byId.TryGetValue(id, out found);

    /// <summary>
    /// Compares the object and not just the id, which may belong to another by now.
    /// </summary>
    public bool Has(NetObject known) => _byId.GetValueOrDefault(known.Id) == known;

    public NetObject? Of(SceneObject root) => _inOrder.Find(known => known.Root == root);

    public void Add(NetObject spawned)
    {
        // Comes first because it throws for an id in use, before the list, the components or the
        // rolls have changed.
        _byId.Add(spawned.Id, spawned);
        _inOrder.Add(spawned);
        foreach (var component in spawned.Components)
        {
            component.SetSpawned(true);
            foreach (var roll in _rolls.Values)
                roll.Add(component);
        }
    }

    public void Remove(NetObject gone)
    {
        _byId.Remove(gone.Id);
        _inOrder.Remove(gone);
        foreach (var component in gone.Components)
        {
            component.SetSpawned(false);
            foreach (var roll in _rolls.Values)
                roll.Remove(component);
        }
    }

    /// <summary>
    /// Hands out the roll's own list, which changes with every matching spawn and despawn. A caller
    /// that spawns or despawns while going through it needs a copy. `T` may also be an interface or
    /// a base class.
    /// </summary>
    public List<T> All<T>()
        where T : class
    {
        if (!_rolls.TryGetValue(typeof(T), out var roll))
        {
            _rolls[typeof(T)] = roll = new Roll<T>();
            // Goes in spawn order, so a roll made late has the same order as one made early.
            foreach (var component in _inOrder.SelectMany(known => known.Components))
                roll.Add(component);
        }

        return ((Roll<T>)roll).Items;
    }

    /// <summary>
    /// Without a type parameter, so that `Add` and `Remove` can go through rolls of different
    /// types.
    /// </summary>
    private abstract class Roll
    {
        public abstract void Add(NetComponent component);

        public abstract void Remove(NetComponent component);
    }

    private sealed class Roll<T> : Roll
        where T : class
    {
        public List<T> Items { get; } = [];

        public override void Add(NetComponent component)
        {
            if (component is T item)
                Items.Add(item);
        }

        public override void Remove(NetComponent component)
        {
            if (component is T item)
                Items.Remove(item);
        }
    }
}
