namespace Gloamvale.Game.Inventory.Maps;

/// <summary>What can occupy a cell.</summary>
public class Resident : IDisposable
{
    private IMap? _map;

    /// <summary>From where to where. A move between two cells is told as leaving the one and entering the other.</summary>
    public event Action<Coord, Coord>? MoveFromEvent;

    /// <summary>Raised while it still occupies its cell.</summary>
    public event Action? DestroyEvent;

    public Coord Coord
    {
        get;
        internal set
        {
            (var from, field) = (field, value);
            if (from == value)
                return;

            foreach (var listener in Delegate.EnumerateInvocationList(MoveFromEvent))
                Log.Guard(listener, (from, value), static (listener, move) => listener(move.from, move.value));
        }
    } = Coord.Default;

    public bool IsDestroyed { get; private set; }

    /// <summary>Takes the failures of those who follow it: none of them may keep it from where it goes.</summary>
    internal Log Log { get; private set; } = null!;

    /// <summary>What happens when another wants its cell.</summary>
    public TriggerSplitter[] Triggers { get; private set; } = [];

    public static implicit operator Coord(Resident resident) => resident.Coord;

    /// <summary>Called once, by the code that makes it.</summary>
    public void Join(IMap map, TriggerSplitter[] triggers, Log log) => (_map, Triggers, Log) = (map, triggers, log);

    public virtual void Dispose()
    {
        if (IsDestroyed)
            return;

        IsDestroyed = true;
        Log.Raise(DestroyEvent);
        _map?.TryRemoveFromMap(this);
        DestroyEvent = null;
    }
}
