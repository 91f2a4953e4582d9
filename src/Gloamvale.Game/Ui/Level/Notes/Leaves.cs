using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Level.Notes;

public static class Leaves
{
    /// <summary>A sheet of paper held before the eyes, which a click anywhere, or the key that took it up, puts down again.</summary>
    public static Image AddLeaf(this Element root, float width, out Button background, out Button close)
    {
        background = root.Add<Button>("Background").Filling();
        (background.Color, background.Focusable) = (SkinColors.Tint, false);
        background.Colors = new ControlColors(Color.White, Color.White, Color.White, Color.White);
        var sheet = root.AddSheet(width).Turned(-1.5f);
        close = sheet.AddWayOut("Close", Icons.Close, 84).At(Anchor.TopRight, 30, -30);
        (close.Keys, close.IsDefault) = ([Key.E], true);
        return sheet;
    }
}
