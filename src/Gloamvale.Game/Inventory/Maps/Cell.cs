/*
 * Holds at most one resident and keeps the cell and the resident agreed on where it is: Add and
 * Remove change both sides, then raise the matching event through the resident's log. Map asks
 * CallTriggers before it moves a resident in, so that the occupant's rules can make room first.
 */
namespace Gloamvale.Game.Inventory.Maps;

public sealed class Cell(Coord coord)
{
    public event Action? AddResidentEvent;
    public event Action? RemoveResidentEvent;

    public Coord Coord => coord;

    public Resident? Resident { get; private set; }

    public void Add(Resident resident)
    {
        if (Resident is not null)
        {
            throw new InvalidOperationException(
                $"Uncorrected add resident. Coord{coord}. Resident: {Resident}. Invader resident : {resident}");
        }

        Resident = resident;
        resident.Coord = coord;
        resident.Log.Raise(AddResidentEvent);
    }

    public void Remove(Resident resident)
    {
        if (Resident != resident)
            throw new InvalidOperationException("Uncorrected remove resident.");

        Resident = null;
        resident.Coord = Coord.Default;
        resident.Log.Raise(RemoveResidentEvent);
    }

    /// <summary>Runs the occupant's rules from left to right. True when the cell is free now, or the invader has merged away.</summary>
    public bool CallTriggers(Resident invader)
    {
        if (Resident is not { Triggers: [_, ..] chain })
            return true;

        var isHandled = false;
        foreach (var (type, trigger) in chain)
        {
            // A break ends the whole chain, without precedence: for a & b | c with a false, c is
            // never tried.
            if (type == (isHandled ? SplitterType.Or : SplitterType.And))
                break;

            // An earlier rule may have emptied the cell; one joined by And then passes without
            // being called.
            isHandled = Resident is null || trigger.Call(invader, Resident);
        }

        return isHandled;
    }
}
