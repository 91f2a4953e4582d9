namespace Gloamvale.Engine.Interface;

/// <summary>What a player could see and click in the last frame, for scripted play and for tests.</summary>
public static class InterfaceQueries
{
    private const float Transparent = 0.1f;
    private const float Opaque = 0.9f;

    /// <summary>The texts that can be seen: not transparent, not masked, and not behind something solid of the interface.</summary>
    public static List<string> VisibleTexts(this InterfaceSystem system) =>
    [
        .. Placed(system)
            .Where(placed => placed.Item.Element is Label { IsLive: true } label && IsSeen(placed.Item, label.Color))
            .Where(placed => !IsCovered(placed.Item.Ink.Center, placed.List.Items[(placed.Index + 1)..]))
            .Where(placed => placed.List == system.Screen || (placed.OnScreen is { } pixel && !IsCovered(pixel, system.Screen.Items)))
            .Select(placed => ((Label)placed.Item.Element).PlainText),
    ];

    /// <summary>
    /// Whether a text that can be seen contains these words, or is that of this term: in some language it may be a part of others.
    /// </summary>
    public static bool Shows(this InterfaceSystem system, string text)
    {
        var words = system.WordsOf(text);
        return system.VisibleTexts().Exists(shown => shown == words || (words == text && shown.Contains(words)));
    }

    /// <summary>
    /// Where a click reaches the topmost element of that name or text, also given as its term; null while there is none that
    /// can be clicked.
    /// </summary>
    public static Vector2? ClickPoint(this InterfaceSystem system, string nameOrText)
    {
        var words = system.WordsOf(nameOrText);
        foreach (var (_, _, item, onScreen) in Placed(system).Reverse())
        {
            var named = item.Element.Object;
            if ((named.Name == nameOrText || (item.Element as Label)?.PlainText == words)
                && item.Tint.A > Transparent
                && onScreen is { } point
                && system.ObjectAt(point) is { } hit
                && hit.Get<Element>() is { IsInteractable: true }
                && system.TakesClickAt(point, hit)
                && (hit.IsWithin(named) || named.IsWithin(hit)))
            {
                return point;
            }
        }

        return null;
    }

    /// <summary>Every element in drawing order, with the middle of the part of it that is in view.</summary>
    private static IEnumerable<(PlacementList List, int Index, Placement Item, Vector2? OnScreen)> Placed(InterfaceSystem system)
    {
        foreach (var canvas in system.Canvases.OfType<WorldCanvas>().Append(null))
        {
            var list = canvas?.Placements ?? system.Screen;
            for (var i = 0; i < list.Items.Length; i++)
            {
                var item = list.Items[i];
                var inView = item.Bounds.Intersect(item.Clip);
                yield return (list, i, item, inView.IsEmpty ? null : canvas is null ? inView.Center : canvas.ToScreen(inView.Center));
            }
        }
    }

    private static bool IsSeen(in Placement item, Color color) =>
        !item.Ink.IsEmpty && item.Tint.A * color.A > Transparent
            && Math.Abs(item.Matrix.GetDeterminant()) > item.Density * item.Density / 100;

    private static bool IsCovered(Vector2 pixel, ReadOnlySpan<Placement> above)
    {
        // Artwork may be full of holes; what stops the pointer is taken to be solid.
        foreach (ref readonly var item in above)
        {
            if (item.Element is Image { Enabled: true, Fill: >= 1 } image && (image.Artwork is null || image.CatchesPointer)
                && item.Tint.A * image.Color.A >= Opaque && item.Contains(pixel))
            {
                return true;
            }
        }

        return false;
    }
}
