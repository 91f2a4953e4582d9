using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Ui.Framework.Hud;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Minigames.Shooting;

/// <summary>What every shooting game shows: sights, magazine, its goal and the keys.</summary>
public sealed class ShooterPanel : Element
{
    private const float BesideFireButton = 1120;

    private static readonly Key[] FireKeys = [Key.MouseLeft, Key.Space, Key.PadRightTrigger, Key.PadSouth];
    private static readonly Artwork Sights = Icons.Sign("M5 12A7 7 0 1 1 5 12.1ZM12 2V7M12 17V22M2 12H7M17 12H22M12 12V12.1", width: 1.3f);
    private static readonly Artwork Shot = Icons.Sign("", "M7.5 21V9Q7.5 4 12 2.5Q16.5 4 16.5 9V21Z");
    private static readonly Color Danger = Color.Hex(0xFF5A48);

    private readonly List<Image> _shots = [];
    private Image _sights = null!;
    private Element _magazine = null!;

    public Element Controls { get; private set; } = null!;

    public Button FireButton { get; private set; } = null!;

    /// <summary>It pauses, or leaves.</summary>
    public Button CornerButton { get; private set; } = null!;

    public static ShooterPanel AddTo(Element root, string goalTerm, Func<Element, Button> addCornerButton)
    {
        var panel = root.Add<ShooterPanel>("Shooter").Filling();
        panel.Build(goalTerm);
        panel.CornerButton = addCornerButton(panel.Controls);
        return panel;
    }

    public void Show(Gunner gunner)
    {
        _sights.Shown = _magazine.Shown = gunner.Gun is not null;
        if (gunner is not { Gun: { } gun, Volley: { } volley })
            return;

        _sights.Color = gun.IsOnEnemy ? Danger : SkinColors.Cream;
        while (_shots.Count < volley.Size)
            _shots.Add(_magazine.AddIcon(Shot, 30, SkinColors.Amber));
        for (var index = 0; index < _shots.Count; index++)
            (_shots[index].Shown, _shots[index].Opacity) = (index < volley.Size, index < volley.ShotsLeft ? 1 : 0.2f);
    }

    private void Build(string goalTerm)
    {
        _sights = this.AddIcon(Sights, 84, SkinColors.Cream).At(Anchor.Center);
        // Not at the sights, where it would hide what is shot at.
        _magazine = this.AddHudPlate("Magazine").At(Anchor.BottomRight, -HudLayout.Margin, -HudLayout.Margin - 96)
            .LaidOut(new Row()).Padded(new Insets(12, 6));

        Controls = this.Add("Controls").Filling();
        Controls.AddBrief(goalTerm).MaxSize = new Vector2(BesideFireButton, float.PositiveInfinity);
        FireButton = Controls.AddKeyButton("Fire", "SHOOTER_FIRE", FireKeys).At(Anchor.BottomRight, -HudLayout.Margin, -HudLayout.Margin);
    }
}

public abstract class ShooterHudView<TController> : ViewUi<TController> where TController : IWindowController
{
    public override WindowCanvasConfig CanvasConfig => HudLayout.Canvas;

    public ShooterPanel Panel { get; protected set; } = null!;
}

/// <summary>Connects the panel to the gun, and repaints the window in every frame.</summary>
public abstract class ShooterHud<TView>(TView view, ShooterPanel panel, IWindowHandler windows) : Controller<TView>(view, windows)
    where TView : ScenarioView, IWindowView
{
    [Inject] private readonly Gunner _gunner = null!;
    [Inject] private readonly SettingsHolder _settings = null!;
    [Inject] private readonly IAudioSystem _audio = null!;

    private Routine? _painting;

    public override void Open(object? openData)
    {
        panel.FireButton.Pressed += Pull;
        panel.FireButton.Released += LetGo;
        panel.CornerButton.Clicked += ClickCorner;
        _painting = ConcreteView.Routines.Start(KeepPainting());
    }

    public override void OnClose()
    {
        panel.FireButton.Pressed -= Pull;
        panel.FireButton.Released -= LetGo;
        panel.CornerButton.Clicked -= ClickCorner;
        _painting?.Stop();
        LetGo();
    }

    protected abstract void OnCornerClick();

    protected abstract void Paint();

    private void Pull() => _gunner.Shoot(true);

    private void LetGo() => _gunner.Shoot(false);

    private void ClickCorner()
    {
        _audio.PlaySound(UiSounds.Button);
        LetGo();
        OnCornerClick();
    }

    private IEnumerator<Wait> KeepPainting()
    {
        while (true)
        {
            Paint();
            panel.Show(_gunner);
            panel.Controls.Opacity = _settings.ControlsUIOpacityClamped;
            yield return Wait.NextFrame;
        }
    }
}
