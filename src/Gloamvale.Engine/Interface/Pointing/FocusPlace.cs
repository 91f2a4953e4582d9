using Gloamvale.Engine.Interface.Controls;

namespace Gloamvale.Engine.Interface.Pointing;

/// <summary>Where the focus was last in a canvas, so that it comes back when the window above it closes.</summary>
internal readonly record struct FocusPlace(Control Control, Element? Group, Vector2 InGroup, long Turn)
{
    public static FocusPlace Of(Control control, long turn)
    {
        var group = FocusNeighbours.GroupAround(control);
        return new FocusPlace(control, group, CenterIn(group, control), turn);
    }

    /// <summary>
    /// How far a control is from being the one that was left; null if it has nothing to do with it. A list may have been
    /// made anew meanwhile.
    /// </summary>
    public float? GapTo(Control control) =>
        control == Control ? -1
        : Group is not null && control.Object.IsWithin(Group.Object) ? Vector2.Distance(CenterIn(Group, control), InGroup)
        : null;

    private static Vector2 CenterIn(Element? group, Control control) => control.ScreenRect.Center - (group?.ScreenRect.Position ?? default);
}
