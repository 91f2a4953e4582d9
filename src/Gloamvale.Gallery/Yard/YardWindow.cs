/*
 * Builds a window in a scene with a card for each of the level's view points and a button that
 * rings the bell. AddTo does the building once and leaves the window inactive; after that, the
 * keys and the close button just switch it on and off, and a card places the walker at its view.
 */
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Gallery.Yard;

/// <summary>A window with a list of places to go and a button for the bell, and the hint that tells of it.</summary>
internal static class YardWindow
{
    public static void AddTo(Scene scene, LevelModel level, Walker walker, Bell bell)
    {
        var window = scene.Add("YardWindow");
        var dialog = window.Add(new Canvas { Order = 1, NeedsPointer = true }).AddDialog(width: 760);
        dialog.Title.Text = "Around the yard";
        dialog.CloseButton.Keys = [Key.Escape, Key.PadEast];
        dialog.CloseButton.Clicked += () => window.IsActive = false;
        dialog.Buttons.AddButton("Ring", "Ring the bell").Clicked += bell.Ring;
        window.IsActive = false;

        var list = dialog.Body.AddScrollArea("Places").Sized(null, 400);
        foreach (var (view, _) in level.All("Pt_View_"))
        {
            // A view named Pt_View_Gate gives the name Gate and the text "Go to the gate".
            var name = view.Name["Pt_View_".Length..];
            var row = list.Content!.AddCardButton(name);
            row.AddText().Text = $"Go to the {name.ToLowerInvariant()}";
            row.Clicked += () => walker.Place(view.Position, view.Angles.Y, Rotations.Signed(view.Angles.X));
        }

        scene.AddHint("W A S D walk · E opens a window");
        scene.OnKey(Key.E, () => window.IsActive = true);
        scene.OnKey(Key.PadStart, () => window.IsActive = true);
    }
}
