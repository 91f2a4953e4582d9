using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Quests.Help;
using Gloamvale.Game.Ui.Framework.Hud;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Level.Hud.Buttons;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Level.Hud.Bars;

[WindowTemplate(WindowType.HudControlBar, WindowAttribute.IgnoreSort)]
public sealed class HudControllerBarView : ViewUi<HudControllerBar>
{
    private const float HintsAboveButtons = -335;

    private Element _controls = null!;
    private Element _buttonHints = null!;

    public override WindowCanvasConfig CanvasConfig => HudLayout.Canvas;

    public SitJumpButtonController SitJumpBtn { get; private set; } = null!;

    public ThrowButtonController ThrowBtn { get; private set; } = null!;

    public SpecialActionButtonController SpecialActionBtn { get; private set; } = null!;

    public ChangeGunRegimeButtonController ChangeGunRegimeButton { get; private set; } = null!;

    public IReadOnlyDictionary<ScreenHintType, ScreenHint> ScreenHints { get; private set; } = null!;

    public Element Captions { get; private set; } = null!;

    public void SetUiControllAlpha(float value) => _controls.Opacity = value;

    public void SetLeftHanded(bool isLeft)
    {
        var (corner, x) = isLeft ? (Anchor.BottomLeft, HudLayout.Margin) : (Anchor.BottomRight, -HudLayout.Margin);
        _controls.At(corner, x, -HudLayout.Margin);
        _buttonHints.StackAt(corner, x, HintsAboveButtons);
    }

    protected override void Build(Element root)
    {
        _controls = root.Add("Controls").LaidOut(new Column(10));
        ChangeGunRegimeButton = AddAction("GunMode", new ChangeGunRegimeButtonController { DisabledAlpha = 0 }, Key.Q, Key.PadNorth);
        SpecialActionBtn = AddAction("Special", new SpecialActionButtonController());
        ThrowBtn = AddAction("Throw", new ThrowButtonController(), Key.MouseRight, Key.PadLeftTrigger);
        SitJumpBtn = _controls.Add<SitJumpButtonController>("SitJump");
        _buttonHints = root.Add("ButtonHints");
        Captions = root.Add("Captions").StackAt(Anchor.Bottom, 0, -190);
        ScreenHints = root.AddScreenHints(_buttonHints, Captions);
    }

    private T AddAction<T>(string name, T states, params Key[] keys) where T : Component =>
        _controls.AddHudButton(name, keys).With(button => button.MinSize = new Vector2(290, 0)).Object.Add(states);
}
