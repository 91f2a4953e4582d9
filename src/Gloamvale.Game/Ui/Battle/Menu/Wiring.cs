using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Battle.Menu;

/// <summary>Has a button sound and then act. The window gives it to its parts.</summary>
public delegate void Wiring(Button button, Action click);

internal static class Suggesting
{
    /// <summary>Where the best answer changes, the amber goes with it.</summary>
    public static void Suggest(this Button button, bool isBest)
    {
        button.IsDefault = isBest;
        button.Artwork = isBest ? SkinArt.AmberButton : SkinArt.BlueButton;
        button.Caption!.Color = isBest ? SkinColors.Ink : SkinColors.Cream;
        if (button.Object.Find("Icon")?.Get<Image>() is { } icon)
            icon.Color = button.Caption.Color;
    }
}
