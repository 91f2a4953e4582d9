/*
 * Builds the layer over a film and controls when it shows. The subtitle and both buttons share one
 * canvas, which stays hidden until ShowAbove, while the cover hangs on the root and so outlasts
 * Hide. The buttons start hidden as well, and the cinematic shows each after its delay.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Ui.Framework.Widgets;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Cinematics;

/// <summary>What lies over a film: its subtitle and its buttons in the black borders, and the cover.</summary>
public sealed class CinematicScreen
{
    private readonly Canvas _canvas;

    public CinematicScreen(SceneObject root)
    {
        _canvas = root.AddChild("Cinematic").Add<Canvas>().Hidden();
        _canvas.NeedsPointer = true;
        Subtitle = _canvas.AddHudText().Spanning(new Vector2(0.12f, 0.88f), new Vector2(0.88f, 1));
        var buttons = _canvas.AddRow(40).At(Anchor.TopRight, -48, 36);
        SkipTutorialButton = AddButton(buttons, "SkipTutorial", "CINEMATIC_SKIP_TUTORIAL", Key.T, Key.PadNorth);
        SkipButton = AddButton(buttons, "Skip", "CINEMATIC_SKIP", Key.Space, Key.Return, Key.PadSouth);
        // On the root and not on the canvas, or hiding the canvas would take the cover with it.
        Cover = Clipping.AddTo(root);
    }

    public Label Subtitle { get; }

    public HeldButton SkipButton { get; }

    public HeldButton SkipTutorialButton { get; }

    public Clipping Cover { get; }

    /// <summary>Over that window, and under those that are opened later.</summary>
    public void ShowAbove(Canvas? borders) => (_canvas.Order, _canvas.Shown) = (borders?.Order ?? 0, true);

    public void HideButtons() => SkipButton.Shown = SkipTutorialButton.Shown = false;

    public void Hide() => _canvas.Shown = false;

    /// <summary>Under the windows that are opened from now on.</summary>
    public void StayBlack()
    {
        Hide();
        Cover.EnableInstantly();
        // Takes the order that ShowAbove copied from the borders: with borders at 30 the cover
        // moves to 30 too, and a window with a higher order lies over it. The cover must have a
        // canvas among its parents.
        Cover.Object.GetInParents<Canvas>()!.Order = _canvas.Order;
    }

    /// <summary>
    /// The amber image is handed to the HeldButton together with the button, and the keys work the
    /// same button as the pointer.
    /// </summary>
    private static HeldButton AddButton(Element row, string name, string term, params Key[] keys)
    {
        var button = row.AddControl<Button>(name, SkinArt.HudPlate).LaidOut(new Row()).Padded(new Insets(24, 12)).Hidden();
        var filling = button.AddImage("Filling", SkinArt.Bar, SkinColors.Amber with { A = 0.55f }).Filling(4);
        button.AddNote(term);
        button.Keys = keys;
        return button.Object.Add(new HeldButton(button, filling));
    }
}
