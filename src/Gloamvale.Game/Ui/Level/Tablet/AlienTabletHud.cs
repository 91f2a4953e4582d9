/*
 * Puts a button for the tablet on the HUD of the third level. HudLoaderLevel3 adds this window to
 * the base ones and tells the HUD from the saved progress whether the tablet has been taken. The
 * button shows only if both the HUD and the tablet are active. A press locks the button and has
 * the controller show the tablet, whose activation event then sets whether the button can be
 * pressed again.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Processes;
using Gloamvale.Game.Story.Mars;
using Gloamvale.Game.Ui.Framework.Hud;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Level.Hud;
using Gloamvale.Game.Ui.Level.Journal;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Level.Tablet;

public interface IOpenBtnClick : IEvent<IOpenBtnClick>;

/// <summary>The button that takes the tablet out, once the player has it.</summary>
public sealed class AlienTabletHud(
    AlienTabletHudView view, IWindowHandler windows, HudHandler hud, AlienTabletController tablet, AnalyticProvider analytics)
    : HudBar<AlienTabletHudView>(view, windows, hud), IOpenBtnClick
{
    public override void Open(object? openData)
    {
        base.Open(openData);
        Hud.OnAlienTabletActiveSet += Follow;
        tablet.OnAlienTabletActivated += ConcreteView.SetInteractableBtn;
    }

    public override void OnClose()
    {
        base.OnClose();
        Hud.OnAlienTabletActiveSet -= Follow;
        tablet.OnAlienTabletActivated -= ConcreteView.SetInteractableBtn;
    }

    public void OnEvent()
    {
        analytics.GetEvent<IWindowButtonDesignAe>().Publish(Type, ButtonId.AlienTablet);
        // Locked before the tablet is asked for, because ShowTablet isn't awaited and a second
        // press could otherwise start it again.
        ConcreteView.SetInteractableBtn(false);
        tablet.ShowTablet().Forget(Runtime.Log);
    }

    /// <summary>
    /// Every change of visibility passes through here, so turning the HUD on can't reveal the
    /// button to a player without the tablet.
    /// </summary>
    protected override void SetActive(bool value) => base.SetActive(value && Hud.IsAlienTabletActive);

    /// <summary>
    /// The argument isn't needed: SetActive reads the tablet's state from Hud itself. What has to
    /// be passed is the HUD's own state, or getting the tablet would show the button on a hidden
    /// HUD.
    /// </summary>
    private void Follow(bool isActive) => SetActive(Hud.IsHudActive);
}

[WindowTemplate(WindowType.AlienTabletHud, WindowAttribute.IgnoreSort)]
public sealed class AlienTabletHudView : ViewUi<AlienTabletHud, IOpenBtnClick>
{
    /// <summary>
    /// AlienTabletView gives the same keys to its close button, so one key both takes the tablet
    /// out and puts it away.
    /// </summary>
    public static readonly IReadOnlyList<Key> Keys = [Key.T, Key.PadBack];

    private static readonly Artwork Icon =
        Icons.Sign("M2.5 5.5 21.5 5V19L2.8 18.6Z", "M13.6 7.4 9 12.8H11.6L10.4 16.8 15 11.2H12.4Z", 2.2f);

    private Button _button = null!;

    public override WindowCanvasConfig CanvasConfig => HudLayout.Canvas;

    public void SetInteractableBtn(bool isInteractable) => _button.Interactable = isInteractable;

    protected override void Build(Element root)
    {
        _button = root.AddHudButton("Tablet", [.. Keys]).Sized(160, 68).At(Anchor.TopRight, -HudLayout.Margin - 176, DetectiveHudView.Top);
        _button.AddIcon(Icon, 42, SkinColors.Cream);
        OnClick(_button, this.Event1);
    }
}

public sealed class HudLoaderLevel3 : HudLoaderBase
{
    public HudLoaderLevel3(
        IWindowHandler windows, ProcessController processes, Scene scene, Level3ProgressDataHolder progress, HudHandler hud)
        : base(windows, processes, scene) => hud.AlienTabletActiveSet(progress.IsTabletTaken);

    public override IReadOnlyList<WindowType> Windows { get; } = [.. BaseWindows, WindowType.AlienTabletHud];
}
