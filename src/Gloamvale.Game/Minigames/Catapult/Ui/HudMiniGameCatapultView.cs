/*
 * Build creates the HUD's elements and keeps those that change, and HudMiniGameCatapult then
 * writes to them through the Set and Show methods. Presses go the other way: the buttons publish
 * events, and InstallBindings names those that the controller answers. The one thing remembered
 * about input is the shield's last published state, which filters repeats and has to be cleared
 * when a round begins.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Hud;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Minigames.Catapult.Ui;

[WindowTemplate(WindowType.HudMiniGameCatapult, WindowAttribute.IgnoreSort)]
public sealed class HudMiniGameCatapultView : ViewUi<HudMiniGameCatapult>, IPublisher
{
    private static readonly Color YellowColor = new(0.933f, 0.745f, 0);
    /// <summary>
    /// Shared by the shield's button and the warning's key cap, so the hint names the keys that
    /// work.
    /// </summary>
    private static readonly Key[] ShieldKeys = [Key.MouseRight, Key.Space, Key.PadLeftTrigger];

    private Element _root = null!;
    private Element _controlsGroup = null!;
    private Image _aimIcon = null!;
    private Button _fire = null!;
    private Element _warning = null!;
    private ProgressBar _fuse = null!;
    private (Label Text, ProgressBar Bar) _player;
    private (Label Text, ProgressBar Bar) _enemies;
    /// <summary>
    /// The state that was last published, which can differ from the key after ReleaseShield.
    /// </summary>
    private bool _isShieldBtnPressed;

    public override WindowCanvasConfig CanvasConfig => HudLayout.Canvas;

    /// <summary>
    /// A health of 2 out of 5 fills the bar to 0.4; without the cast the whole-number division
    /// would give 0. The maximum must be above 0, which the check of the config ensures.
    /// </summary>
    public void SetHealth(int value, int maximum) => (_player.Text.Text, _player.Bar.Value) = ($"{value}", (float)value / maximum);

    /// <summary>
    /// Two of three standing read as 2/3 and fill about 0.67 of the bar. The count must not be 0,
    /// and a config without enemies starts no round.
    /// </summary>
    public void SetTargets(int standing, int count) =>
        (_enemies.Text.Text, _enemies.Bar.Value) = ($"{standing}/{count}", (float)standing / count);

    /// <summary>What is left of the time to raise the shield, or to hold it. Null when nothing comes.</summary>
    public void ShowThreat(float? share) => (_warning.Shown, _fuse.Value) = (share is not null, share ?? 0);

    /// <summary>
    /// Fades the shield and fire buttons; the gauges, the warning and the pause and leave buttons
    /// are outside this group.
    /// </summary>
    public void SetOpacity(float value) => _controlsGroup.Opacity = value;

    public void ShowAim(Vector2 pixel, bool isOnEnemy, bool isLoaded)
    {
        // Dimming tells whether a shot can go now, and size and colour tell whether it would meet
        // an enemy. The two are independent, so a large yellow icon may be dim.
        _aimIcon.Opacity = _fire.Opacity = isLoaded ? 1 : 0.3f;
        var size = isOnEnemy ? 35 : 20;
        _aimIcon.Sized(size, size).Color = isOnEnemy ? YellowColor : Color.White;
        // The icon is anchored to the centre, so its position is an offset from there. Both points
        // are converted to the root's units first: an aim at (1000.4, 500) with the centre at
        // (960, 540) gives (40, -40).
        _aimIcon.Position = Vector2.Round(_root.FromScreen(pixel) - _root.FromScreen(_root.ScreenRect.Center));
    }

    /// <summary>
    /// Publishes nothing. A key that is still held now will also publish nothing when it is let go.
    /// </summary>
    public void ReleaseShield() => _isShieldBtnPressed = false;

    protected override void InstallBindings() =>
        BindController(typeof(IShootBtnEvent), typeof(IShieldBtnEvent), typeof(IPauseBtnEvent), typeof(ILeaveBtnEvent));

    protected override void Build(Element root)
    {
        _root = root;
        _aimIcon = root.AddIcon(HudIcons.Aim, 20).At(Anchor.Center);
        root.AddBrief("CATAPULT_GOAL");

        // Starts hidden, and appears when ShowThreat is given a share.
        _warning = root.AddHudPlate("Warning").At(Anchor.Top, 0, HudLayout.Margin).LaidOut(new Column(6)).Hidden();
        var alarm = _warning.AddRow(16);
        alarm.AddHudText("CATAPULT_INCOMING").With(label => (label.Wraps, label.FontSize, label.Color) = (false, 48, SkinColors.Amber));
        alarm.AddKeyCap(ShieldKeys);
        _fuse = _warning.AddProgressBar(24).Sized(420, 24).With(gauge => gauge.Bar.Color = SkinColors.Berry);

        var score = root.AddHudPlate("Score").At(Anchor.TopLeft, HudLayout.Margin, HudLayout.Margin).LaidOut(new Column(6));
        _player = AddGauge(score, "CATAPULT_YOU", SkinColors.Moss.Lighter(0.2f));
        _enemies = AddGauge(score, "CATAPULT_THEM", SkinColors.Berry);

        _controlsGroup = root.AddColumn(14).At(Anchor.BottomRight, -HudLayout.Margin, -130);
        var shield = _controlsGroup.AddKeyButton("Shield", "CATAPULT_SHIELD", ShieldKeys);
        shield.Pressed += () => HoldShield(true);
        shield.Released += () => HoldShield(false);
        _fire = _controlsGroup.AddKeyButton("Fire", "CATAPULT_FIRE", Key.MouseLeft, Key.PadRightTrigger);
        _fire.Pressed += this.Publish<IShootBtnEvent>;
        OnClick(root.AddPauseButton(), this.Publish<IPauseBtnEvent>);
        OnClick(root.AddLeaveButton(), this.Publish<ILeaveBtnEvent>);
    }

    /// <summary>
    /// Returns the number and the bar, which SetHealth and SetTargets fill later; the caption
    /// beside the number stays as built.
    /// </summary>
    private static (Label, ProgressBar) AddGauge(Element parent, string term, Color color)
    {
        var caption = parent.AddRow(16);
        caption.AddHudText(term).With(label => (label.Wraps, label.FontSize) = (false, 30));
        var number = caption.AddHudText().With(label => (label.Wraps, label.FontSize, label.Color) = (false, 38, SkinColors.Amber));
        return (number, parent.AddProgressBar(30).Sized(360, 30).With(gauge => gauge.Bar.Color = color));
    }

    private void HoldShield(bool isPressed)
    {
        // The flag is set while the argument is evaluated, before Publish runs, so a handler that
        // calls back into the view meets the new state.
        if (_isShieldBtnPressed != isPressed)
            this.Publish<IShieldBtnEvent, bool>(_isShieldBtnPressed = isPressed);
    }
}
