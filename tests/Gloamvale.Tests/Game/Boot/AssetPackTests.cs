/*
 * Runs the game's start and its levels with asset packs that are copied from a folder. The
 * constructor writes three packs into _source, and Start points the delivery at them and can make
 * it fail. Has then shows which notes the running game can read. All roads of a test share _data,
 * so a second start finds what the first one fetched.
 */
using Gloamvale.Game.Boot.Packs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Web;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Skins.City;

namespace Gloamvale.Tests.Game.Boot;

public sealed class AssetPackTests : IDisposable
{
    private readonly TempFolder _source = new();
    private readonly TempFolder _data = new();

    public AssetPackTests()
    {
        // Two files of one megabyte each make the Town pack 2.0 in size, and a download that is
        // halfway stands at 1.0. A test below waits for exactly these numbers.
        _source.Write("Town/Notes/Sign.txt", new string('x', 1024 * 1024));
        _source.Write("Town/Notes/Gate.txt", new string('x', 1024 * 1024));
        _source.Write("Level1Skins/Notes/Paint.txt", "paint");
        _source.Write("Level2/Notes/Cellar.txt", "cellar");
    }

    public void Dispose()
    {
        _source.Dispose();
        _data.Dispose();
    }

    [Fact]
    public void TheFirstSessionGetsWhatItNeedsTheRestFollowsBehindTheMenuAndAllOfItIsThereOffline()
    {
        // The first game must be closed before the second one starts on the same data folder.
        using (var road = Start())
        {
            // The menu needs a deferred pack, by way of labels that lead in a circle.
            road.Runtime.Content.Label(Scenes.MenuScene, "Posters");
            road.Runtime.Content.Label("Posters", "Notes/Paint", Scenes.MenuScene);
            road.Click("PRIVACY_ACCEPT", "LOADING_SPACE_GAME").Await("MENU_PLAY");
            // Sign and Paint are there as soon as the menu is. Cellar belongs to no scene needed
            // so far, and its pack is still to be fetched.
            Assert.Equal((true, true, false), (Has(road, "Sign"), Has(road, "Paint"), Has(road, "Cellar")));
            Assert.True(road.Test.Await(road.Get<AndroidAssetPacksDownloader>().NeedsDownloadAsync([Scenes.Level2])));

            // Leaving before this line is logged would cut the background download short, and the
            // offline start would have no cellar to read.
            road.Test.Until(() => road.Test.Logged(LogKind.Info).Contains("[AssetPacks] background download Success"));
        }

        using var offline = Start();
        offline.Get<InternetCheckerController>().PretendOffline = true;
        offline.Click("POP_BUT_GOT_IT").Await("MENU_PLAY");
        Assert.Equal("cellar", offline.Runtime.Content.Get<string>("Notes/Cellar"));
    }

    [Fact]
    public void ANetworkFailureIsTriedAgainAndADropDuringTheDownloadIsAnnouncedUntilItIsOver()
    {
        using var road = Start(failure: "Network");
        var internet = road.Get<InternetCheckerController>();
        road.Click("PRIVACY_ACCEPT", "POP_BUT_TRY_AGAIN");
        // Without the failure the second attempt goes through. Eight seconds per file make it slow
        // enough to break the connection between the two files of the Town.
        road.Runtime.Settings.Delete(FolderAssetPackDelivery.FailureKey);
        road.Runtime.Settings.SetInt(FolderAssetPackDelivery.SecondsPerFileKey, 8);

        road.Await(road.Test.Text("LOADING_SPACE_SIZE", "1.0", "2.0"));
        internet.PretendOffline = true;
        road.Await("POP_BUT_TRY_AGAIN");
        internet.PretendOffline = false;
        road.Test.Step(2);
        // Nobody pressed the button: the message has to close by itself once the connection is
        // back, leaving only the loading window.
        Assert.Equal("Preloader", road.Game.ShownWindows());
        road.Click("LOADING_SPACE_GAME").Await("MENU_PLAY");
    }

    /// <summary>
    /// Only a network failure offers another attempt. These two show their own title, and the one
    /// button left ends the game while it is still in the start scene.
    /// </summary>
    [Theory]
    [InlineData("InsufficientStorage", "LOADING_SPACE_NOT_ENOUGH_SPACE_TITLE")]
    [InlineData("Other", "LOADING_SPACE_ERROR_TITLE")]
    public void AnyOtherFailureEndsTheGameAndLeavesNoHalfPack(string failure, string title)
    {
        using var road = Start(failure);
        road.Click("PRIVACY_ACCEPT").Await(title);
        road.Click("LOADING_SPACE_OK");
        Assert.Equal((Scenes.StartScene, true), (road.SceneName, road.Runtime.ExitCode.HasValue));
        // Neither the pack nor a downloaded version may be recorded, or the next start could take
        // the broken download for a finished one.
        Assert.False(road.Get<IAssetPackDelivery>().IsAvailable("Town"));
        Assert.Null(road.Get<GlobalDataHolder>().Data.padDownloadedVersion);
    }

    [Fact]
    public void ALevelsPackIsFetchedBeforeTheLevelIsLoaded()
    {
        using var road = Start();
        // The label makes the first level depend on a note in the pack named Level2, so the name
        // in the log is that of the pack and not of the level being played.
        road.Runtime.Content.Label(Scenes.Level1, "Notes/Cellar");
        // Loading this level reads the note, which can only succeed if the pack has arrived by
        // then.
        road.Replace(Scenes.Level1, Road.BuildLevel, () => Task.FromResult(road.Runtime.Content.Require<string>("Notes/Cellar")));
        road.Click("PRIVACY_ACCEPT", "LOADING_SPACE_GAME", "MENU_PLAY", "DIFFICULTY_NEW_GAME", "LOADING_CONTINUE").AssertIsPlaying();
        Assert.Contains("[AssetPacks] downloading before use: Level2", road.Test.Logged(LogKind.Info));
    }

    [Fact]
    public void ASaveFileCannotMakeTheGameLoadFromElsewhere()
    {
        using var road = Start();
        // The entry names a folder that exists and does hold the note, but lies outside the game's
        // data. The note must stay unknown all the same.
        var elsewhere = _source["Level2"];
        road.Get<IAssetPackDelivery>().LoadPathCache([new() { bundleName = elsewhere, bundlePath = elsewhere }]);
        Assert.False(Has(road, "Cellar"));
    }

    [Fact]
    public void APartOfTheTownWithoutAChoiceWearsTheDefault()
    {
        // The Building has no bundle and falls back to CsDefault, while the Decor keeps its
        // CsWinter. The Bank has no categories and adds no key, so two keys come out.
        CitySkinMap.Category[] categories =
            [new() { categoryId = CategoryId.Building }, new() { categoryId = CategoryId.Decor, bundleId = BundleId.Winter }];
        var map = default(CitySkinMap);
        map.quarters = [new() { quarterId = QuarterId.Bank }, new() { quarterId = QuarterId.Cafe, categories = categories }];
        Assert.Equal(["CsDefault-CafeBuilding", "CsWinter-CafeDecor"], AssetPackPlan.EquippedCitySkinKeys(map));
    }

    private static bool Has(Road road, string note) => road.Runtime.Content.Has<string>($"Notes/{note}");

    private Road Start(string failure = "") => new(_data, runtime =>
    {
        runtime.Settings.SetString(FolderAssetPackDelivery.SourceKey, _source.Path);
        runtime.Settings.SetString(FolderAssetPackDelivery.FailureKey, failure);
    });
}
