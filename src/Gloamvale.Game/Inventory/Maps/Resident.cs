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
            if (from != value)
                MoveFromEvent?.Invoke(from, value);
        }
    } = Coord.Default;

    public bool IsDestroyed { get; private set; }

    /// <summary>What happens when another wants its cell.</summary>
    public TriggerSplitter[] Triggers { get; private set; } = [];

    public static implicit operator Coord(Resident resident) => resident.Coord;

    /// <summary>Called once, by whoever makes it.</summary>
    public void Join(IMap map, TriggerSplitter[] triggers) => (_map, Triggers) = (map, triggers);

    public virtual void Dispose()
    {
        if (IsDestroyed)
            return;

        IsDestroyed = true;
        DestroyEvent?.Invoke();
        _map?.TryRemoveFromMap(this);
        DestroyEvent = null;
    }
}
