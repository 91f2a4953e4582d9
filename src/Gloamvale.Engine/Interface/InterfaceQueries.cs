namespace Gloamvale.Engine.Interface;

/// <summary>What a player could see and click in the last frame, for scripted play and for tests.</summary>
public static class InterfaceQueries
{
    private const float Transparent = 0.1f;
    private const float Opaque = 0.9f;

    /// <summary>The texts that can be seen: not transparent, not masked, and not behind something solid.</summary>
    public static List<string> VisibleTexts(this InterfaceSystem system)
    {
        var items = system.Screen.Items;
        var texts = new List<string>();
        for (var i = 0; i < items.Length; i++)
        {
            if (items[i].Element is Label { IsLive: true } label && IsSeen(items[i], label.Color) && !IsCovered(items[i].Ink.Center, items[(i + 1)..]))
                texts.Add(label.PlainText);
        }

        return texts;
    }

    /// <summary>Whether a text that can be seen contains these words.</summary>
    public static bool Shows(this InterfaceSystem system, string text) => system.VisibleTexts().Exists(shown => shown.Contains(text));

    /// <summary>Where a click reaches the topmost element of that name or text; null while there is none that can be clicked.</summary>
    public static Vector2? ClickPoint(this InterfaceSystem system, string nameOrText)
    {
        var items = system.Screen.Items;
        for (var i = items.Length - 1; i >= 0; i--)
        {
            var element = items[i].Element;
            if (element.Object.Name != nameOrText && (element as Label)?.PlainText != nameOrText)
                continue;

            var point = items[i].Bounds.Intersect(items[i].Clip).Center;
            var isReached = system.ElementAt(point) is { IsInteractable: true } hit
                && (hit.Object.IsWithin(element.Object) || element.Object.IsWithin(hit.Object));
            if (isReached && items[i].Contains(point) && items[i].Tint.A > Transparent)
                return point;
        }

        return null;
    }

    private static bool IsSeen(in Placement item, Color color) =>
        !item.Ink.IsEmpty && item.Tint.A * color.A > Transparent && Math.Abs(item.Matrix.GetDeterminant()) > item.Density * item.Density / 100;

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
