namespace Gloamvale.Game.Inventory.Maps;

/// <summary>A sparse grid whose cells hold one resident each.</summary>
public interface IMap
{
    Cell this[Coord coord] { get; }

    /// <summary>An empty cell always takes the resident; for an occupied one the occupant's rules decide.</summary>
    bool MoveTo(Resident resident, Coord coord);

    /// <summary>Puts a resident that is on no cell into an empty one, without rules.</summary>
    void Insert(Resident resident, Coord coord);

    void TryRemoveFromMap(Resident resident);

    bool ContainsKey(Coord coord);

    void Clear();
}

public interface ICellBuilder
{
    void AddOrUpdateCell(Cell cell);

    void Clear();

    void RemoveCell(Coord coord);
}

public sealed class Map : IMap, ICellBuilder
{
    private readonly Dictionary<Coord, Cell> _cells = [];

    public Cell this[Coord coord] => _cells[coord];

    public bool MoveTo(Resident resident, Coord coord)
    {
        // An item that stays in its cell must not meet the cell's rules: a stack would merge into itself and be gone.
        var cell = _cells[coord];
        if (cell.Resident == resident)
            return true;

        var isHandled = cell.CallTriggers(resident);
        if (!isHandled || resident.IsDestroyed)
            return isHandled;

        TryRemoveFromMap(resident);
        cell.Add(resident);
        return true;
    }

    public void Insert(Resident resident, Coord coord) => _cells[coord].Add(resident);

    public void TryRemoveFromMap(Resident resident)
    {
        if (resident.Coord != Coord.Default)
            _cells[resident.Coord].Remove(resident);
    }

    public bool ContainsKey(Coord coord) => _cells.ContainsKey(coord);

    public void AddOrUpdateCell(Cell cell) => _cells[cell.Coord] = cell;

    public void RemoveCell(Coord coord) => _cells.Remove(coord);

    public void Clear() => _cells.Clear();
}
