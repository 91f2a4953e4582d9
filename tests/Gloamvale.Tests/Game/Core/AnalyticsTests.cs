using Gloamvale.Game.Services.Analytics;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Tests.Game.Core;

public sealed class AnalyticsTests
{
    [Fact]
    public void AnEventReachesTheHandlersOfTheSceneThatRunsAndTheLocalLog()
    {
        using var game = new TestGame(startServices: false);
        var analytics = game.Get<AnalyticProvider>();
        analytics.GetEvent<IWindowButtonDesignAe>().Publish(WindowType.Preloader, ButtonId.Ok);

        game.Load("Menu", scene => scene.Container.Install(new AnalyticInstaller(new MenuSource())));
        var handler = game.Get<ButtonHandler>();
        analytics.GetEvent<IWindowButtonDesignAe>().Publish(WindowType.Shop, ButtonId.Buy);

        game.Load("Level", scene => scene.Container.Install(new AnalyticInstaller()));
        analytics.GetEvent<IWindowButtonDesignAe>().Publish(WindowType.SettingsPopup, ButtonId.Close);

        Assert.Equal([ButtonId.Buy], handler.Pressed);
        Assert.Equal(
            ["[Analytics] IWindowButtonDesignAe: Shop, Buy", "[Analytics] IWindowButtonDesignAe: SettingsPopup, Close"],
            game.Test.Logged(LogKind.Info).Where(line => line.StartsWith("[Analytics]")));
    }

    private sealed class MenuSource : AnalyticEventSource
    {
        protected override void AttachHandlers() => Attach<IWindowButtonDesignAe, ButtonHandler>();
    }

    private sealed class ButtonHandler : IWindowButtonDesignAe.IAnalyticsHandler
    {
        public List<ButtonId> Pressed { get; } = [];

        public void Handle(WindowType window, ButtonId button) => Pressed.Add(button);
    }
}
