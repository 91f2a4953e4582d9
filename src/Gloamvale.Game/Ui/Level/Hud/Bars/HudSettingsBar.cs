using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Ui.Framework.Hud;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.ExitApp;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Level.Hud.Bars;

public sealed class HudSettingsBar(
    HudSettingsBarView view, IWindowHandler windows, HudHandler hud, AnalyticProvider analytics, PlayerStateHolder state)
    : HudBar<HudSettingsBarView>(view, windows, hud), HudSettingsBarView.IBtnClick
{
    public override void Open(object? openData)
    {
        base.Open(openData);
        state.OnStateChange += OnPlayerStateChanged;
    }

    public override void OnClose()
    {
        base.OnClose();
        state.OnStateChange -= OnPlayerStateChanged;
    }

    public void OnEvent(HudSettingsBarView.BtnType button)
    {
        analytics.GetEvent<IHudIconDesignAe>().Publish(IconId.Settings, SubEventId.GameWindow);
        WindowHandler.OpenWindow(WindowType.SettingsPopup);
    }

    /// <summary>A player who is frozen behind the screen blocker can still reach the settings.</summary>
    private void OnPlayerStateChanged()
    {
        if (state.HasState(PlayerState.IsFrozen) && WindowHandler.IsOpen(WindowType.ScreenBlocker))
            ConcreteView.Transform.OrderOverride ??= WindowHandler.GetTopWindow()?.View.Canvas.Order + 1;
        else
            ConcreteView.Transform.OrderOverride = null;
    }
}

[WindowTemplate(WindowType.HudSettingsBar, WindowAttribute.IgnoreSort)]
public sealed class HudSettingsBarView : ViewUi<HudSettingsBar, HudSettingsBarView.IBtnClick>
{
    public enum BtnType
    {
        Settings = 0,
    }

    public interface IBtnClick : IEvent<IBtnClick, BtnType>;

    public override WindowCanvasConfig CanvasConfig => HudLayout.Canvas;

    protected override void Build(Element root)
    {
        var button = root.AddHudButton("Settings", [.. AndroidBackButtonHandler.BackKeys, Key.O]);
        button.At(Anchor.TopRight, -HudLayout.Margin, HudLayout.Margin).Sized(160);
        button.AddIcon(Icons.Gear, 40, SkinColors.Cream);
        OnClick(button, () => this.Event1(BtnType.Settings));
    }
}
