namespace Gloamvale.Game.Store.Shops.Views;

public static class RendererExtensions
{
    private const float Margin = 10;

    /// <summary>Whether it overlaps the screen, widened a little to the right and to the top.</summary>
    public static bool IsVisible(this Element element)
    {
        var (rect, screen) = (element.ScreenRect, element.Runtime.Interface.ScreenSize);
        return rect.End.X > 0 && rect.X < screen.X + Margin && rect.End.Y > -Margin && rect.Y < screen.Y;
    }
}
