/*
 * Checks analytics by what reaches the log: events are published or scenes loaded, and Sent picks
 * out the lines that begin with Mark. Handlers come from the installers of the scenes, so which
 * events are written depends on the scenes loaded so far. The games start without their services.
 * One test goes over the contracts by reflection, so a newly attached handler is covered without
 * being listed here.
 */
using Gloamvale.Game.Analytics.Sources;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Tests.Game.Core;

public sealed class AnalyticsTests
{
    private const string Mark = "[Analytics] ";

    [Fact]
    public void AnEventReachesOnlyTheHandlersOfTheSceneThatRuns()
    {
        using var game = new TestGame(startServices: false);
        var analytics = game.Get<AnalyticProvider>();

        Report("start");
        game.Load("MainMenu", scene => scene.Container.Install(new MainMenuAnalyticInstaller()));
        Report("menu");
        game.Load("Level1", scene => scene.Container.Install(new Level1AnalyticInstaller()));
        Report("level");
        game.Load("LoadScene");
        Report("loading");

        // Nothing is sent for "start", as no scene has brought handlers yet, and the menu handles
        // only the button. LoadScene installs none of its own, and those of Level1 still answer
        // there. The two values of the button event each become a SubEventId.
        Assert.Equal(
            [
                "TapButton: WindowType=Shop, ButtonId=Buy, SubEventId=menu, SubEventId=2",
                "TapButton: WindowType=Shop, ButtonId=Buy, SubEventId=level, SubEventId=2",
                "EffectShock: SubEventId=MainGame, MapName=level, Id=Player, StunType=Shocked",
                "TapButton: WindowType=Shop, ButtonId=Buy, SubEventId=loading, SubEventId=2",
                "EffectShock: SubEventId=MainGame, MapName=loading, Id=Player, StunType=Shocked",
            ],
            Sent(game, "TapButton", "Effect"));

        void Report(string place)
        {
            analytics.GetEvent<IWindowButtonWithValuesDesignAe>().Publish(WindowType.Shop, ButtonId.Buy, [place, "2"]);
            analytics.GetEvent<IEffectEntityDesignAe>().Publish(SubEventId.MainGame, place, "Player", StunType.Shocked);
        }
    }

    [Fact]
    public void TheFirstLaunchAndTheWayThroughTheScenesAreReportedUnasked()
    {
        using var folder = new TempFolder();
        // StartScene and LoadScene leave no SceneLoaded line. Coming back to the menu from
        // LoadScene is reported as loaded, but not as another transition.
        string[] way = ["SceneLoaded: Scene=MainMenu", "SceneTransition: From=StartScene, To=MainMenu", "SceneLoaded: Scene=MainMenu"];

        // Both rounds share one folder, so the second is no longer a first launch and reports only
        // "All".
        foreach (var launches in new[] { ["All", "First"], new[] { "All" } })
        {
            using var game = new TestGame(folder.Path, startServices: false);
            game.Load("StartScene");
            game.Load("MainMenu", scene => scene.Container.Install(new MainMenuAnalyticInstaller()));
            game.Test.Step();
            game.Load("LoadScene");
            game.Test.Load("MainMenu");

            Assert.Equal(launches.Select(value => $"LaunchGame: SubEventId=Game, Value={value}"), Sent(game, "Launch"));
            Assert.Equal(way, Sent(game, "Scene"));
        }
    }

    [Theory]
    [InlineData(typeof(MainMenuAnalyticEventSource))]
    [InlineData(typeof(Level3AnalyticEventSource))]
    public void EveryAttachedHandlerTakesTheValuesOfItsContractAndSendsOneEvent(Type source)
    {
        using var game = new TestGame(startServices: false);
        var scene = game.Load("Scene", scene => scene.Container.Install((IInstaller)Activator.CreateInstance(source)!));
        var contracts = typeof(IAnalyticsEventBase).Assembly.ExportedTypes.Where(type => type.Name.EndsWith("Ae"));
        var sources = scene.Container.ResolveAll<IEventFactory>();
        // Pairs each contract with each handler that a source creates for it. A contract without a
        // handler in this scene yields no pair, so the check below makes sure that the loop has
        // something to test.
        var attached = contracts.SelectMany(contract => sources.SelectMany(each => each.Create(contract)), ValueTuple.Create).ToList();

        Assert.NotEmpty(attached);
        foreach (var (contract, handler) in attached)
        {
            // The contract's one generic interface tells the types of its values. The handler is
            // then called through its own interface with the same type arguments, so a mismatch in
            // number, type or order makes Single throw.
            var values = contract.GetInterfaces().Single(form => form.IsGenericType).GenericTypeArguments;
            var form = handler.GetType().GetInterfaces().Single(form => form.GenericTypeArguments.SequenceEqual(values));
            // The empty beginning matches each analytics line, so the count must grow by exactly
            // one, whatever the event is called.
            var before = Sent(game, "").Count();
            form.GetMethod("Handle")!.Invoke(handler, [.. values.Select(Sample)]);
            Assert.True(Sent(game, "").Count() == before + 1, contract.Name);
        }

        // Enumerations and other plain values get their default. Strings and ProductConcrete need
        // a filled-in value, and an array is passed as an empty string array.
        static object? Sample(Type type) =>
            type == typeof(string) ? "text"
            : type == typeof(ProductConcrete) ? new ProductConcrete { Product = new("", 0, "", 1, "", ""), LastPurchaseReceipt = "r" }
            : type.IsArray ? Array.Empty<string>() : Activator.CreateInstance(type);
    }

    /// <summary>
    /// Reads the log anew on each enumeration, which is why counts taken before and after a call
    /// can differ. The lines keep their order and lose the mark.
    /// </summary>
    private static IEnumerable<string> Sent(TestGame game, params string[] beginnings) => game.Test.Logged(LogKind.Info)
        .Where(line => beginnings.Any(beginning => line.StartsWith(Mark + beginning)))
        .Select(line => line[Mark.Length..]);
}
