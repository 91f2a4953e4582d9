/*
 * Shows the Battle button in the menu and opens the battle window when it is pressed. The view
 * builds the button and sends its click as IBattleClick, which the panel receives in OnEvent.
 * While the panel is open, a blocker made for the button goes with it.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Menu;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.NoInternet;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Battle.Menu;

/// <summary>
/// An event type of its own, through which the view reaches OnEvent without knowing more of the
/// panel.
/// </summary>
public interface IBattleClick : IEvent<IBattleClick>;

/// <summary>"Battle", beside "Play".</summary>
public sealed class PvPEntryPanel(PvPEntryPanelView view, IWindowHandler windows, NoInternetDisablerFactory disablers)
    : MenuBar<PvPEntryPanelView>(view, windows), IBattleClick
{
    private NoInternetDisablerUI? _offlineBlocker;

    /// <summary>
    /// Needs the view's button, so Build must have run before. The blocker belongs to this opening.
    /// </summary>
    public override void Open(object? openData) =>
        _offlineBlocker = disablers.Create(ConcreteView.BattleButton, ConcreteView.BattleButton, scale: 2.5f);

    /// <summary>
    /// Tolerates a close without an Open, when there is no blocker yet.
    /// </summary>
    public override void OnClose() => _offlineBlocker?.Dispose();

    public void OnEvent()
    {
        Runtime.Log.Info("[PvP] menu: Battle pressed, opening the Battle screen");
        WindowHandler.OpenWindow(WindowType.PvPBattle);
    }
}

[WindowTemplate(WindowType.PvPEntryPanel, WindowAttribute.IgnoreSort)]
public sealed class PvPEntryPanelView : ViewUi<PvPEntryPanel, IBattleClick>
{
    public override WindowCanvasConfig CanvasConfig => MenuLayout.SideBar;

    /// <summary>
    /// Null until Build has run.
    /// </summary>
    public Button BattleButton { get; private set; } = null!;

    protected override void Build(Element root)
    {
        BattleButton = root.AddButton("Battle", "PvP/BATTLE", ButtonKind.Secondary, HudIcons.Aim).BesidePlay();
        OnClick(BattleButton, this.Event1);
    }
}
