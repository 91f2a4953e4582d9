using Gloamvale.Engine.Interface.Controls;

namespace Gloamvale.Engine.Interface.Pointing;

/// <summary>Where the focus begins when nothing has it.</summary>
internal static class FocusStart
{
    /// <param name="current">Stays among equals.</param>
    public static Control? Find(PlacementList placed, Control? current) => LastPlace(placed) ?? InNewWindow(placed, current);

    /// <summary>On the page of a tab, unless the focus is to begin on the tab itself.</summary>
    public static Control On(PlacementList placed, Control tab) => tab.IsDefault ? tab : FocusNeighbours.Entrance(placed, tab);

    /// <summary>Where the focus was before another window took it.</summary>
    private static Control? LastPlace(PlacementList placed)
    {
        Control? best = null;
        var bestRank = (Turn: 0L, Nearness: 0f);
        for (var i = 0; i < placed.Items.Length; i++)
        {
            if (placed.FocusableAt(i) is not { } control
                || control.Object.GetInParents<Canvas>()?.FocusPlace is not { } place || place.GapTo(control) is not { } gap)
                continue;

            var rank = (place.Turn, -gap);
            if (best is null || rank.CompareTo(bestRank) > 0)
                (best, bestRank) = (control, rank);
        }

        // When it is gone with a page that was turned, the tab in front has taken its place.
        return best is not null && bestRank.Nearness <= 0 && FocusNeighbours.ChosenBeside(placed, best) is { } tab ? On(placed, tab) : best;
    }

    /// <summary>
    /// On the card that is picked of several, as the eye is on it, else on the default, else on the first safe one, and not on a tab but on
    /// what that shows.
    /// </summary>
    private static Control? InNewWindow(PlacementList placed, Control? current)
    {
        Control? best = null;
        var bestRank = (Order: int.MinValue, IsPicked: false, IsDefault: false, IsChosen: false, IsSafe: false, IsCurrent: false);
        for (var i = 0; i < placed.Items.Length; i++)
        {
            if (placed.FocusableAt(i) is not { } control)
                continue;

            var isPickedOfSeveral = FocusNeighbours.IsPicked(control)
                && FocusNeighbours.HasOthers(FocusNeighbours.GroupAround(control)!, control);
            var rank =
                (placed.Items[i].Order, isPickedOfSeveral, control.IsDefault, control.IsChosen, !control.StandsBack, control == current);
            if (best is null || rank.CompareTo(bestRank) > 0)
                (best, bestRank) = (control, rank);
        }

        return best is null or { IsDefault: true } ? best : On(placed, FocusNeighbours.ChosenBeside(placed, best) ?? best);
    }
}
