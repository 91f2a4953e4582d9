using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;

namespace Gloamvale.Engine.Interface.Pointing;

/// <summary>Where an arrow leads from a control.</summary>
internal static class FocusNeighbours
{
    /// <summary>
    /// The nearest one in the smallest group that has any straight ahead, else the nearest of all. Whoever comes into a group from outside comes
    /// to its chosen one, from an option to the default, and from a control to the first thing on its page.
    /// </summary>
    public static Control? Find(PlacementList placed, Control from, Vector2 direction)
    {
        if (from.Page is { } page && LiesThatWay(page.ScreenRect, from.ScreenRect, direction)
            && !Nearest(placed, from, direction, CompanyOf(from)).IsStraightAhead
            && Entrance(placed, from) is var inside && inside != from)
            return inside;
        if (direction.X > 0 && UnderHeadingOf(placed, from) is { } under)
            return under;

        for (var group = GroupAround(from); ; group = GroupAround(group))
        {
            var (nearest, isStraightAhead) = Nearest(placed, from, direction, group);
            if (!isStraightAhead && group is not null)
            {
                // The next row may end before it comes to stand above or below, and is still the next one.
                nearest = direction.Y != 0 && group.Layout is Column or Grid ? Nearest(placed, from, direction, group, atAnyAngle: true).Control : null;
                if (nearest is null)
                    continue;
            }

            // From the top row up, and from the last one down, also to what stands far aside in the same window, such as its closing cross.
            if (nearest is null && direction.Y != 0)
                nearest = Nearest(placed, from, direction, from.Object.GetInParents<Canvas>(), atAnyAngle: true).Control;
            if (nearest is not null && !isStraightAhead && direction.Y != 0 && group is null)
                nearest = FirstOnTheWay(placed, from, nearest, direction);
            if (nearest is { StandsBack: true } && TabBeside(placed, from, direction) is { } tab)
                return tab;
            if (nearest is null || ChosenBeside(placed, nearest, from) is not { } chosen)
                return nearest;

            // Right from below a row of cards doesn't mean the one that is picked on the left.
            return Vector2.Dot(chosen.ScreenRect.Center - from.ScreenRect.Center, direction) > 0 ? chosen : null;
        }
    }

    /// <param name="from">Where the focus is; it stays free to walk within its own group.</param>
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

    /// <summary>What is picked on a tab's page, or its first thing that doesn't stand back; the control itself while it shows none.</summary>
    public static Control Entrance(PlacementList placed, Control tab) =>
        tab.Page is { } page && FirstSeen(placed, page) is { } inside ? ChosenBeside(placed, inside, tab) ?? inside : tab;

    /// <summary>One of some cards, and no tab.</summary>
    public static bool IsPickedOfSeveral(Control control) =>
        control is Button { IsOption: true, IsChosen: true, Page: null } && GroupAround(control) is { } group && HasOthers(group, control);

    /// <summary>Whoever presses the card that is picked already wants to go on, unless that costs him something.</summary>
    public static Control MeantBy(PlacementList placed, Control pressed)
    {
        if (!IsPickedOfSeveral(pressed))
            return pressed;

        var window = pressed.Object.GetInParents<Canvas>();
        for (var i = 0; i < placed.Items.Length; i++)
        {
            if (placed.FocusableAt(i) is { IsDefault: true, StandsBack: false } next && next.Object.GetInParents<Canvas>() == window)
                return next;
        }

        return pressed;
    }

    /// <summary>
    /// A text that has more to show lies that way, before the next control if there is one. A list whose things could have the focus themselves is none
    /// to whoever comes from outside.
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
                && (isInside || (LiesThatWay(area.ScreenRect, from.ScreenRect, direction) && LiesThatWay(next.ScreenRect, area.ScreenRect, direction))));
    }

    /// <summary>The one in front, if the control is on its page and the arrow leads from there to it.</summary>
    private static Control? TabBeside(PlacementList placed, Control control, Vector2 direction)
    {
        for (var i = 0; i < placed.Items.Length; i++)
        {
            if (placed.Items[i].Element is Control { IsChosen: true, Page: { } page } && control.Object.IsWithin(page.Object)
                && placed.FocusableAt(i) is { } tab && LiesThatWay(tab.ScreenRect, page.ScreenRect, direction))
                return tab;
        }

        return null;
    }

    /// <summary>Aslant, nobody means to leap over what stands right before it.</summary>
    private static Control FirstOnTheWay(PlacementList placed, Control from, Control to, Vector2 direction)
    {
        while (Nearest(placed, to, -direction, null) is { IsStraightAhead: true, Control: { } before } && LiesThatWay(before.ScreenRect, from.ScreenRect, direction))
            to = before;
        return to;
    }

    /// <summary>A button beside a heading belongs to the group that it stands over, and not to the heading far beside it.</summary>
    private static Control? UnderHeadingOf(PlacementList placed, Control control) =>
        CompanyOf(control) is { Layout: Column } page && control.Parent is { Layout: Row } && FirstSeen(placed, page) == control
            && FirstSeen(placed, page, placed.IndexOf(control) + 1) is { } under && CompanyOf(under) != page ? under : null;

    private static Control? FirstSeen(PlacementList placed, Element page, int start = 0)
    {
        for (var i = start; i < placed.Items.Length; i++)
        {
            var item = placed.Items[i];
            if (item.Element.Object.IsWithin(page.Object) && item.Clip.Contains(item.Bounds.Center) && placed.FocusableAt(i) is { StandsBack: false } control)
                return control;
        }

        return null;
    }

    private static bool LiesThatWay(Rect room, Rect from, Vector2 direction) =>
        Vector2.Dot(room.Center - from.Center, direction) >= Vector2.Dot((room.Size + from.Size) / 2, Vector2.Abs(direction));

    /// <summary>Left and right then mean the control itself, as there is nothing else beside its caption.</summary>
    public static bool HasRowToItself(Control control) => control.Parent is { Layout: Row } row and not Control && !HasOthers(row, control);

    /// <summary>What is laid out or scrolls together.</summary>
    public static Element? GroupAround(Element element)
    {
        var group = element.Parent;
        while (group is { Layout: null, Masks: false })
            group = group.Parent;
        return group;
    }

    /// <summary>The smallest group in which it isn't alone.</summary>
    private static Element? CompanyOf(Control control)
    {
        var group = GroupAround(control);
        while (group is not null && !HasOthers(group, control))
            group = GroupAround(group);
        return group;
    }

    private static bool StandInRowsOfOneColumn(Element element, Element other)
    {
        var group = GroupAround(element);
        while (group is not null && !other.Object.IsWithin(group.Object))
            group = GroupAround(group);
        return group?.Layout is Column or Grid;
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

    /// <summary>For whoever comes from above or below, one that is alone in its row has all of it, as a switch has its caption.</summary>
    private static Rect RoomOf(in Placement item, bool isVertical)
    {
        var element = item.Element;
        while (isVertical && element.Parent is { Layout: Row } row and not Control && !HasOthers(row, (Control)item.Element))
            element = row;

        // Where it is at rest: growing under the focus, pulsing or swaying brings nobody nearer.
        var corner = Vector2.Zero;
        for (var part = element; part is not (null or Canvas); part = part.Parent)
            corner += part.Frame.Position + part.Position;
        var room = new Rect(corner, element.Size);
        if (isVertical && element.Parent is { Layout: Row } among and not Control)
        {
            var (before, after) = FreeBeside(element, among);
            room = room.Inset(new Insets(-before, 0, -after, 0));
        }
        return new Rect(room.Position * item.Density, room.Size * item.Density);
    }

    /// <summary>The first of several in a row has what lies before it, and the last what lies behind.</summary>
    private static (float Before, float After) FreeBeside(Element element, Element row)
    {
        var (before, after, hasPassed) = (element.Frame.X, row.Size.X - element.Frame.End.X, false);
        foreach (var other in row.Children)
        {
            hasPassed |= other == element;
            if (other != element && (other is Control { Focusable: true, IsInteractable: true } || HasOthers(other, null)))
                (before, after) = hasPassed ? (before, 0f) : (0f, after);
        }

        return (before, after);
    }

    private static (Control? Control, bool IsStraightAhead) Nearest(
        PlacementList placed, Control from, Vector2 direction, Element? group, bool atAnyAngle = false)
    {
        var start = placed.Items[placed.IndexOf(from)];
        var isVertical = direction.Y != 0;
        var (origin, middle) = (RoomOf(start, isVertical), RoomOf(start, false).Center);
        var across = new Vector2(Math.Abs(direction.Y), Math.Abs(direction.X));
        (Control?, bool) best = default;
        var bestCost = float.MaxValue;
        for (var i = 0; i < placed.Items.Length; i++)
        {
            var item = placed.Items[i];
            if (item.Element is not Control { Focusable: true } || item.Element == from || (group is not null && !item.Element.Object.IsWithin(group.Object)))
                continue;

            var room = RoomOf(item, isVertical);
            var (offset, reach) = (room.Center - origin.Center, (room.Size + origin.Size) / 2);
            var ahead = Vector2.Dot(offset, direction);
            var gap = ahead - Vector2.Dot(reach, Vector2.Abs(direction));
            var aside = Math.Abs(Vector2.Dot(offset, across));
            var outOfLine = aside - Vector2.Dot(reach, across);

            // Reaching under the other brings nobody nearer who stands a row lower, and what lies more aside than ahead lies in another direction.
            var isInLine = outOfLine < 0;
            var isAhead = isInLine
                ? gap > -Vector2.Dot(Vector2.Min(room.Size, origin.Size), Vector2.Abs(direction)) / 2
                : gap >= 0 && (atAnyAngle || ahead >= outOfLine);
            var cost = Math.Abs(Vector2.Dot(RoomOf(item, false).Center - middle, across)) / 20 + (isInLine ? gap : gap + ahead + 4 * outOfLine);

            // The shop, the way out or what destroys something is seldom meant from far away, nor if anything else is as near.
            if (isVertical && item.Element is Control { StandsBack: true })
                cost = !isInLine || gap > 4 * room.Size.Y ? cost * 3 : cost + room.Size.Y / 4;

            // Past the end of a page there is no way to the tab beside it.
            isAhead &= isInLine || direction.Y <= 0 || item.Element is not Control { Page: { } itsPage } || !from.Object.IsWithin(itsPage.Object);

            // Whoever goes on past the end of a row doesn't mean the way out, the shop or a switch far above, nor the next row.
            isAhead &= isVertical || outOfLine < Vector2.Dot(room.Size, across) || item.Element is Button { StandsBack: false };
            isAhead &= isVertical || isInLine || !StandInRowsOfOneColumn(from, item.Element);

            // A button on a card lies in no direction from it, so it counts for the side that it is nearest to.
            if (item.Element.Object.IsWithin(from.Object) || from.Object.IsWithin(item.Element.Object))
                (isInLine, isAhead, cost) = (true, ahead > aside, 0);

            // A list is entered where it can be seen. Of two that are as near, the first is read first.
            var canBeSeen = item.Clip == start.Clip || item.Clip.Contains(item.Bounds.Center);
            if (isAhead && canBeSeen && cost < bestCost - 1 && placed.FocusableAt(i) is { } control)
                (best, bestCost) = ((control, isInLine), cost);
        }

        return best;
    }
}
