using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;

namespace Gloamvale.Engine.Interface.Pointing;

/// <summary>Where an arrow leads from a control.</summary>
internal static class FocusNeighbours
{
    /// <summary>
    /// The nearest control in the smallest group that has one that way, at last on the whole screen. A group is entered at what is chosen
    /// there, and from a tab at the first thing on its page.
    /// </summary>
    public static Control? Find(PlacementList placed, Control from, Vector2 direction)
    {
        if (from.Page is { } page && LiesThatWay(page.ScreenRect, from.ScreenRect, direction)
            && Nearest(placed, from, direction, CompanyOf(from)) is null
            && Entrance(placed, from) is var inside && inside != from)
            return inside;

        Control? nearest = null;
        for (var group = GroupAround(from); nearest is null && group is not null; group = GroupAround(group))
            nearest = Nearest(placed, from, direction, group);
        nearest ??= Nearest(placed, from, direction, null) ?? Nearest(placed, from, direction, from.Object.GetInParents<Canvas>());
        if (nearest is null || ChosenBeside(placed, nearest, from) is not { } chosen)
            return nearest;

        // Right from below a row of cards doesn't mean the one that is picked on the left.
        return Vector2.Dot(chosen.ScreenRect.Center - from.ScreenRect.Center, direction) > 0 ? chosen : null;
    }

    /// <param name="from">Where the focus is; it stays free to walk within its own group. From an option it comes to the default.</param>
    public static Control? ChosenBeside(PlacementList placed, Control control, Control? from = null)
    {
        if (CompanyOf(control) is not { } company || from?.Object.IsWithin(company.Object) == true)
            return null;

        var wantsDefault = from is Button { IsOption: true };
        for (var i = 0; i < placed.Items.Length; i++)
        {
            if (placed.Items[i].Element is Control other && (other.IsChosen || (wantsDefault && other.IsDefault))
                && CompanyOf(other) == company && placed.FocusableAt(i) is not null)
                return other;
        }

        return null;
    }

    /// <summary>
    /// What is picked on a tab's page, or its first thing that doesn't stand back; the control itself while it shows none.
    /// </summary>
    public static Control Entrance(PlacementList placed, Control tab)
    {
        for (var i = 0; tab.Page is { } page && i < placed.Items.Length; i++)
        {
            var item = placed.Items[i];
            if (item.Element.Object.IsWithin(page.Object) && item.Clip.Contains(item.Bounds.Center)
                && placed.FocusableAt(i) is { StandsBack: false } first)
                return ChosenBeside(placed, first, tab) ?? first;
        }

        return tab;
    }

    /// <summary>The card that is picked, and no tab.</summary>
    public static bool IsPicked(Control control) => control is Button { IsOption: true, IsChosen: true, Page: null };

    /// <summary>What goes on with the card that is picked; null for anything else.</summary>
    public static Control? NextAfterPicked(PlacementList placed, Control pressed)
    {
        if (!IsPicked(pressed))
            return null;

        var window = pressed.Object.GetInParents<Canvas>();
        for (var i = 0; i < placed.Items.Length; i++)
        {
            if (placed.FocusableAt(i) is { IsDefault: true } next && next != pressed && next.Object.GetInParents<Canvas>() == window)
                return next;
        }

        return null;
    }

    /// <summary>
    /// Whether the arrow scrolls an area before it leads to the next control: a text that has more to
    /// show. A list whose entries can have the focus is only scrolled from inside.
    /// </summary>
    public static bool LeadsThrough(ScrollArea area, Control from, Control? next, Vector2 direction)
    {
        if (area.IsHorizontal != (direction.X != 0))
            return false;

        var isInside = from.Object.IsWithin(area.Object);
        if (!isInside && HasOthers(area, from))
            return false;

        return next is null
            || (area.HasMore(direction) && !next.Object.IsWithin(area.Object)
                && (isInside
                    || (LiesThatWay(area.ScreenRect, from.ScreenRect, direction)
                    && LiesThatWay(next.ScreenRect, area.ScreenRect, direction))));
    }

    /// <summary>Alone in its row beside a caption: left and right then change the control itself.</summary>
    public static bool HasRowToItself(Control control) => control.Parent is { Layout: Row } row and not Control && !HasOthers(row, control);

    /// <summary>What is laid out or scrolls together.</summary>
    public static Element? GroupAround(Element element)
    {
        var group = element.Parent;
        while (group is { Layout: null, Masks: false })
            group = group.Parent;
        return group;
    }

    public static bool HasOthers(Element group, Control? control)
    {
        foreach (var child in group.Children)
        {
            if (child != control && (child is Control { Focusable: true, IsInteractable: true } || HasOthers(child, control)))
                return true;
        }

        return false;
    }

    /// <summary>The smallest group in which it isn't alone.</summary>
    private static Element? CompanyOf(Control control)
    {
        var group = GroupAround(control);
        while (group is not null && !HasOthers(group, control))
            group = GroupAround(group);
        return group;
    }

    private static bool StandInLines(Element element, Element other)
    {
        var group = GroupAround(element);
        while (group is not null && !other.Object.IsWithin(group.Object))
            group = GroupAround(group);
        return group?.Layout is Column or Grid;
    }

    private static bool LiesThatWay(Rect room, Rect from, Vector2 direction) =>
        Vector2.Dot(room.Center - from.Center, direction) >= Vector2.Dot((room.Size + from.Size) / 2, Vector2.Abs(direction));

    /// <param name="group">Null for the whole screen.</param>
    private static Control? Nearest(PlacementList placed, Control from, Vector2 direction, Element? group)
    {
        var start = placed.Items[placed.IndexOf(from)];
        var (isVertical, along, across) =
            (direction.Y != 0, Vector2.Abs(direction), new Vector2(Math.Abs(direction.Y), Math.Abs(direction.X)));

        // Down leads to the next line, wherever that begins.
        var hasLines = isVertical && group is Canvas or { Layout: Column or Grid };
        var byRows = isVertical && group is { Layout: Column };
        var (origin, middle) = (RoomOf(start, byRows), RoomOf(start, false).Center);
        Control? best = null;
        var bestCost = float.MaxValue;
        for (var i = 0; i < placed.Items.Length; i++)
        {
            var item = placed.Items[i];
            if (item.Element is not Control { Focusable: true } other || other == from
                || (group is not null && !other.Object.IsWithin(group.Object)))
                continue;

            var room = RoomOf(item, byRows);
            var (offset, reach) = (room.Center - origin.Center, (room.Size + origin.Size) / 2);
            var ahead = Vector2.Dot(offset, direction);
            var gap = ahead - Vector2.Dot(reach, along);
            var aside = Math.Abs(Vector2.Dot(offset, across));
            var outOfLine = aside - Vector2.Dot(reach, across);

            var cost = gap + Math.Abs(Vector2.Dot(RoomOf(item, false).Center - middle, across)) / 10;
            bool isAhead;
            if (other.Object.IsWithin(from.Object) || from.Object.IsWithin(other.Object))
            {
                // A button on a card counts for the side that it is nearest to.
                (isAhead, cost) = (ahead > aside, 0);
            }
            else if (outOfLine < -1)
            {
                isAhead = gap > -Vector2.Dot(Vector2.Min(room.Size, origin.Size), along) / 2;
            }
            else
            {
                isAhead = gap >= 0 && (hasLines || (group is null && ahead >= outOfLine && (isVertical || !StandInLines(from, other))));

                // Past the end of a page there is no way to the tab beside it.
                isAhead &= other.Page is null || !from.Object.IsWithin(other.Page.Object);
                cost += ahead + 4 * outOfLine;
            }

            // A list is entered where it can be seen. Of two that are as near, the first is read first.
            var canBeSeen = item.Clip == start.Clip || item.Clip.Contains(item.Bounds.Center);
            if (isAhead && canBeSeen && cost < bestCost - 1 && placed.FocusableAt(i) is not null)
                (best, bestCost) = (other, cost);
        }

        return best;
    }

    /// <summary>The control's place at rest: pulsing must not change which one is the nearest.</summary>
    /// <param name="byRows">It counts for all of its row, as a switch does for its caption.</param>
    private static Rect RoomOf(in Placement item, bool byRows)
    {
        var element = item.Element;
        while (byRows && GroupAround(element) is { Layout: Row } and not Control and var row)
            element = row;

        var corner = Vector2.Zero;
        for (var part = element; part is not (null or Canvas); part = part.Parent)
            corner += part.Frame.Position + part.Position;
        return new Rect(corner * item.Density, element.Size * item.Density);
    }
}
