/*
 * Checks when a player who returns after being caught is shown an offer. Each case builds an Arena
 * with its own offer records, publishes earlier returns as events, then lets a real catch happen
 * and pays for the return. The offer window and the game's pause are checked together, because the
 * record asks for a pause.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Store.Offers;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Queue;
using Gloamvale.Tests.Game.Ai;

namespace Gloamvale.Tests.Game.Store;

public sealed class LevelOfferTests
{
    /// <summary>The built-in record leaves players alone after a catch.</summary>
    private const string Records = """
        { "OffersConfig": {
            "correctParseMarker": true,
            "places": { "AfterReborn": {
                "enable": true, "availableProducts": [{ "Key": "get_well", "Value": 1 }], "frequencyShow": 3, "amountShow": 1, "setPause": true } },
            "levels": [{ "productIds": ["get_well"] }],
            "offers": [{ "productId": "get_well", "popupPrefabName": "SuppliesOffer" }] } }
        """;

    [Theory]
    [InlineData(2, false, true)]
    [InlineData(1, false, false)]
    [InlineData(2, true, false)]
    public void TheThirdCatchBringsAParcelUnlessAFilmIsOn(int catchesBefore, bool isInFilm, bool isOffered)
    {
        using var arena = new Arena(build: scene =>
        {
            scene.Container.BindInstance<ILoader>(new Unloaded());
            scene.Container.Install(new BaseLevelOfferPlacesInstaller());
        }, prepare: runtime => runtime.SetRemoteRecords(Records));
        var (game, test) = (arena.Game, arena.Test);
        // The record's frequencyShow is 3, so two published returns make the real one the third,
        // while one makes it only the second.
        for (var before = 0; before < catchesBefore; before++)
            game.Get<EventAggregator>().Publish<IRebornPlayerEvent>();
        if (isInFilm)
            game.Get<PromptMessageWindowValidator>().Block(this);
        // Pays for the click on RebornForApples below.
        game.Get<IApplesHolder>().AddGoldenApples(100, ResourceItemType.Play, ItemId.StartReward);

        arena.Place(0, 2);
        test.Until(() => game.Windows().IsOpen(WindowType.PopupReborn));
        test.Click("RebornForApples");
        test.Run(2);

        Assert.Equal((isOffered, isOffered), (game.Windows().IsOpen(WindowType.BaseOfferPopup), game.Get<TimeManager>().IsPaused));
        if (!isOffered)
            return;

        // A film closes the offer, and no other one comes during this visit.
        game.Get<PromptMessageWindowValidator>().Block(this);
        test.Step(2);
        Assert.False(game.Windows().IsOpen(WindowType.BaseOfferPopup));
        game.Get<PromptMessageWindowValidator>().Unblock(this);
        // Three more returns complete another round of frequencyShow, so the count alone cannot
        // explain why no offer comes.
        for (var more = 0; more < 3; more++)
            game.Get<EventAggregator>().Publish<IRebornPlayerEvent>();
        test.Run(2);
        Assert.Equal((false, false), (game.Windows().IsOpen(WindowType.BaseOfferPopup), game.Get<TimeManager>().IsPaused));
    }

    /// <summary>
    /// Reports that loading has not finished and ignores the request to close its popup, which is
    /// all the arena needs of a loader.
    /// </summary>
    private sealed class Unloaded : ILoader
    {
        public bool IsLoaded => false;

        public void HandleCloseLoadingPopup()
        {
        }
    }
}
