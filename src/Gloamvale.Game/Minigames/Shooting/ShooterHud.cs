/*
 * Shows the state of a shooting game and passes the player's buttons to the gun. ShooterHud
 * subscribes to the panel's buttons in Open and starts a routine that, in each frame, lets the
 * derived class paint and then calls ShooterPanel.Show. Show reads the magazine from the Gunner
 * and the enemies from the WaveLoop, so the panel keeps no game state of its own beyond the last
 * score shown. A panel has to come from AddTo, which builds the labels and marks that Show relies
 * on. OnClose undoes what Open did.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Ui.Framework.Hud;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Minigames.Shooting;

/// <summary>What every shooting game shows: sights, magazine, score, the keys, and a mark for each enemy.</summary>
public sealed class ShooterPanel : Element
{
    /// <summary>
    /// The marks are built once and reused by position in WaveLoop.Alive; an enemy past the eighth
    /// gets none.
    /// </summary>
    private const int MostEnemies = 8;
    private const float PointerDistance = 330;
    private const float BesideFireButton = 1120;

    private static readonly Key[] FireKeys = [Key.MouseLeft, Key.Space, Key.PadRightTrigger, Key.PadSouth];
    private static readonly Artwork Sights = Icons.Sign("M5 12A7 7 0 1 1 5 12.1ZM12 2V7M12 17V22M2 12H7M17 12H22M12 12V12.1", width: 1.3f);
    private static readonly Artwork Shot = Icons.Sign("", "M7.5 21V9Q7.5 4 12 2.5Q16.5 4 16.5 9V21Z");
    private static readonly Color Danger = Color.Hex(0xFF5A48);

    private readonly List<Image> _shots = [];
    private readonly List<(Image Pointer, ProgressBar Health)> _marks = [];
    private Image _sights = null!;
    private Element _magazine = null!;
    private Label _score = null!;
    /// <summary>
    /// The score text is formatted again only when this pair changes, not in every frame.
    /// </summary>
    private (int Beaten, int Count) _shownScore;

    public Element Controls { get; private set; } = null!;

    public Button FireButton { get; private set; } = null!;

    public Button LeaveButton { get; private set; } = null!;

    public Button PauseButton { get; private set; } = null!;

    public static ShooterPanel AddTo(Element root, string goalTerm, string scoreTerm)
    {
        var panel = root.Add<ShooterPanel>("Shooter").Filling();
        panel.Build(goalTerm, scoreTerm);
        return panel;
    }

    public void Show(Gunner gunner, WaveLoop waves)
    {
        var beaten = waves.Beaten;
        for (var index = 0; index < MostEnemies; index++)
        {
            var enemy = index < waves.Alive.Count ? waves.Alive[index] : null;
            // WaveLoop counts an enemy only when it returns to the pool, so one still playing its
            // death is added here. With 3 gone and 1 dying the score shows 4, and it stays 4 when
            // that enemy leaves Alive and Beaten rises.
            var isDying = enemy is IWaveEnemy { HealthShare: 0 };
            beaten += isDying ? 1 : 0;
            Mark(_marks[index], gunner.Gun?.Camera, isDying ? null : enemy);
        }

        if (_shownScore != (beaten, waves.Count))
            (_shownScore, _score.Text) = ((beaten, waves.Count), $"{beaten}/{waves.Count}");
        _sights.Shown = _magazine.Shown = gunner.Gun is not null;
        // Without a gun and a volley there is nothing to draw below; sights and magazine follow
        // the gun alone.
        if (gunner is not { Gun: { } gun, Volley: { } volley })
            return;

        _sights.Color = gun.IsOnEnemy ? Danger : SkinColors.Cream;
        // Icons are only ever added, up to the largest volley so far; the loop below hides the
        // surplus.
        while (_shots.Count < volley.Size)
            _shots.Add(_magazine.AddIcon(Shot, 30, SkinColors.Amber));
        // With 6 shots, 2 of them left, icons 0 and 1 are solid and 2 to 5 are faint. Icons 6 and
        // 7 from an earlier volley of 8 are hidden.
        for (var index = 0; index < _shots.Count; index++)
            (_shots[index].Shown, _shots[index].Opacity) = (index < volley.Size, index < volley.ShotsLeft ? 1 : 0.2f);
    }

    /// <summary>Its health above an enemy in sight, an arrow towards any other.</summary>
    private void Mark((Image Pointer, ProgressBar Health) mark, Camera? camera, View? enemy)
    {
        if (camera is null || enemy is null)
        {
            mark.Pointer.Shown = mark.Health.Shown = false;
            return;
        }

        // Marks aim at the collider's centre, so an enemy needs a collider on its own object.
        var body = enemy.Object.Require<Collider>().Bounds;
        // Bounds of no size reduce the test to one point: an enemy whose centre is off the screen
        // gets an arrow even if its edge still shows.
        var isInSight = camera.Sees(Bounds.Around(body.Center, Vector3.Zero));
        (mark.Pointer.Shown, mark.Health.Shown) = (!isInSight, isInSight && enemy is IWaveEnemy);
        if (!isInSight)
        {
            var way = body.Center - camera.Object.Position;
            // Depth is left out, so an enemy behind the camera still gets a side. Up is negated
            // because interface Y grows downwards: an enemy to the right gives 0 degrees and (330,
            // 0), one straight above gives -90 degrees and (0, -330).
            var angle = MathF.Atan2(-Vector3.Dot(way, camera.Object.Up), Vector3.Dot(way, camera.Object.Right));
            mark.Pointer.Turned(float.RadiansToDegrees(angle)).Position = new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * PointerDistance;
        }
        else if (enemy is IWaveEnemy fighter)
        {
            // The bar floats 0.3 above the top of the collider: for a body 2 high, that is 1.3
            // above its centre.
            var crown = camera.WorldToScreen(body.Center + Vector3.UnitY * (body.Size.Y / 2 + 0.3f)).AsVector2();
            // The bar is anchored at the centre of the screen, so its position is an offset from
            // there, rounded to whole units.
            mark.Health.Position = Vector2.Round(FromScreen(crown) - FromScreen(ScreenRect.Center));
            mark.Health.Value = fighter.HealthShare;
        }
    }

    private void Build(string goalTerm, string scoreTerm)
    {
        _sights = this.AddIcon(Sights, 84, SkinColors.Cream).At(Anchor.Center);
        // Not at the sights, where it would hide what is shot at.
        _magazine = this.AddHudPlate("Magazine").At(Anchor.BottomRight, -HudLayout.Margin, -HudLayout.Margin - 96)
            .LaidOut(new Row()).Padded(new Insets(12, 6));
        while (_marks.Count < MostEnemies)
        {
            var health = this.AddProgressBar(18).Sized(96, 18).At(Anchor.Center).Hidden().With(gauge => gauge.Bar.Color = Danger);
            _marks.Add((this.AddIcon(Icons.Right, 72, Danger).At(Anchor.Center).Hidden(), health));
        }

        var score = this.AddHudPlate("Score").At(Anchor.TopLeft, HudLayout.Margin, HudLayout.Margin).LaidOut(new Row(18));
        score.AddHudText(scoreTerm).With(label => (label.Wraps, label.FontSize) = (false, 32));
        _score = score.AddHudText().With(label => (label.Wraps, label.FontSize, label.Color) = (false, 52, SkinColors.Amber));

        // Kept apart from sights, magazine and score, so that the opacity setting fades only the
        // brief and the buttons.
        Controls = this.Add("Controls").Filling();
        // The width limit makes a long goal text wrap before it reaches the fire button; its
        // height is free.
        Controls.AddBrief(goalTerm).MaxSize = new Vector2(BesideFireButton, float.PositiveInfinity);
        LeaveButton = Controls.AddLeaveButton();
        PauseButton = Controls.AddPauseButton();
        FireButton = Controls.AddKeyButton("Fire", "SHOOTER_FIRE", FireKeys).At(Anchor.BottomRight, -HudLayout.Margin, -HudLayout.Margin);
    }
}

public abstract class ShooterHudView<TController> : ViewUi<TController> where TController : IWindowController
{
    public override WindowCanvasConfig CanvasConfig => HudLayout.Canvas;

    /// <summary>
    /// Null until a derived class assigns it.
    /// </summary>
    public ShooterPanel Panel { get; protected set; } = null!;
}

/// <summary>Connects the panel to the gun, and repaints the window in every frame.</summary>
public abstract class ShooterHud<TView>(TView view, ShooterPanel panel, IWindowHandler windows) : Controller<TView>(view, windows)
    where TView : ScenarioView, IWindowView
{
    [Inject] private readonly Gunner _gunner = null!;
    [Inject] private readonly WaveLoop _waves = null!;
    [Inject] private readonly SettingsHolder _settings = null!;
    [Inject] private readonly IAudioSystem _audio = null!;

    private Routine? _painting;

    /// <summary>
    /// Each handler added here has its counterpart in OnClose; one left behind would let a closed
    /// window go on working the gun.
    /// </summary>
    public override void Open(object? openData)
    {
        panel.FireButton.Pressed += Pull;
        panel.FireButton.Released += LetGo;
        panel.LeaveButton.Clicked += OnLeaveClick;
        panel.PauseButton.Clicked += OnPauseClick;
        _painting = ConcreteView.Routines.Start(KeepPainting());
    }

    public override void OnClose()
    {
        panel.FireButton.Pressed -= Pull;
        panel.FireButton.Released -= LetGo;
        panel.LeaveButton.Clicked -= OnLeaveClick;
        panel.PauseButton.Clicked -= OnPauseClick;
        _painting?.Stop();
        // Released no longer gets through after the lines above, so a trigger held while the
        // window closes has to be let go here.
        LetGo();
    }

    /// <summary>
    /// Runs in every frame, just before the shared panel is refreshed.
    /// </summary>
    protected abstract void Paint();

    protected abstract void CloseGame();

    private void Pull() => _gunner.Shoot(true);

    private void LetGo() => _gunner.Shoot(false);

    private void OnLeaveClick()
    {
        _audio.PlaySound(UiSounds.Button);
        LetGo();
        CloseGame();
    }

    private void OnPauseClick()
    {
        // The popup may cover the button before it is released, and the gun would then keep firing
        // behind it.
        LetGo();
        WindowHandler.OpenWindow(WindowType.SettingsPopup);
    }

    /// <summary>
    /// Endless by itself; OnClose stops it.
    /// </summary>
    private IEnumerator<Wait> KeepPainting()
    {
        while (true)
        {
            Paint();
            panel.Show(_gunner, _waves);
            // Read in every frame, so a change made in the settings popup shows without reopening
            // this window.
            panel.Controls.Opacity = _settings.ControlsUIOpacityClamped;
            yield return Wait.NextFrame;
        }
    }
}
