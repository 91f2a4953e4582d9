/*
 * Shows two hint plates during play, one for the settings and one for moving, worded for the
 * device used last. Initialize builds the canvas and Tick keeps it current: it hides everything
 * while the controls are not playing, and otherwise picks the terms and advances the fading of the
 * movement hint.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Player.Controls;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Level;

/// <summary>
/// Stands in for the HUD's buttons by naming their keys, or those of the pad: the way to the settings stays, the rest fades.
/// </summary>
public sealed class KeyHints(Runtime runtime, DesktopControls controls, IWindowHandler windows) : IInitializable, ITickable
{
    private const float MovesSeconds = 15;

    private Canvas _canvas = null!;
    private Element _movesPlate = null!;
    private Label _moves = null!;
    private Label _settings = null!;
    private float _played;

    public void Initialize()
    {
        _canvas = runtime.CreateObject(nameof(KeyHints)).Add(new Canvas { Order = -1 });
        var settingsPlate = _canvas.AddHudPlate().At(Anchor.TopRight, -28, 24).With(plate => plate.AddIcon(Icons.Gear, 34));
        _settings = AddLine(settingsPlate);
        // An invisible button over the whole plate makes it clickable, and also answers the back
        // keys without taking focus.
        var button = settingsPlate.Add<Button>("SettingsButton").Filling();
        (button.Color, button.Focusable, button.Keys) = (Color.Clear, false, AndroidBackButtonHandler.BackKeys);
        button.Clicked += () => windows.OpenWindow(WindowType.SettingsPopup);
        _movesPlate = _canvas.AddHudPlate().At(Anchor.TopLeft, 28, 24);
        _moves = AddLine(_movesPlate);
        // Sets texts and visibility at once instead of leaving them unset until the next tick.
        Tick();
    }

    public void Tick()
    {
        _canvas.Object.IsActive = controls.IsPlaying;
        if (!controls.IsPlaying)
            return;

        var isPad = runtime.Input.LastDevice == InputDevice.Pad;
        Show(_settings, isPad ? "HINT_SETTINGS_PAD" : "HINT_SETTINGS_KEYS");
        Show(_moves, isPad ? "HINT_MOVES_PAD" : "HINT_MOVES_KEYS");
        _played += runtime.Clock.Delta;
        // Only time in play counts. The plate is opaque up to 14 seconds, then fades: at 14.4 it
        // has 0.6, from 15 on nothing.
        _movesPlate.Opacity = Maths.Clamp01(MovesSeconds - _played);
    }

    private static Label AddLine(Element plate) => plate.AddText().With(line => line.FontSize = 28);

    private static void Show(Label line, string term)
    {
        if (line.Term != term)
            line.Term = term;
    }
}
