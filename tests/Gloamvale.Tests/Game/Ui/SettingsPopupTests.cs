/*
 * Drives the settings popup in a running game. Each test calls Open, which loads a scene, opens
 * the popup and steps once; it then clicks controls by object name or presses keys, and reads the
 * outcome from the settings, the clock, the clipboard or the focus. Where a test first runs half a
 * second, it needs the popup older than that one step. Only a shared data folder carries state
 * from one game to the next.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Data.Cloud;
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Tests.Game.Player;

namespace Gloamvale.Tests.Game.Ui;

public sealed class SettingsPopupTests
{
    private static TestGame Open(string scene, string? dataFolder = null)
    {
        var game = new TestGame(dataFolder);
        game.LoadWithWindows(scene);
        game.Windows().OpenWindow(WindowType.SettingsPopup);
        game.Test.Step();
        return game;
    }

    [Fact]
    public void EachControlStoresItsOwnOptionAndShowsItAgain()
    {
        using var folder = new TempFolder();
        // The first game is disposed before the second opens the same folder, so the values
        // checked below have gone through storage.
        using (var game = Open(Scenes.MenuScene, folder.Path))
        {
            foreach (var name in (string[])["Music", "LeftHanded", "Sensitivity", "Opacity", "MapOpacity"])
                game.Test.Click(name);
        }

        using var next = Open(Scenes.MenuScene, folder.Path);
        var settings = next.Get<SettingsHolder>();
        // Sounds and the two opacities at 1 must come through unchanged, which would catch a
        // control that writes into its neighbour's option.
        Assert.True(settings is { Music: false, Sounds: true, LeftHanded: true, ControlsUIOpacity: 1, PointerUIOpacity: 1 });
        Assert.Equal(0.5, settings.Sensitivity, 0.02);
        Assert.Equal(0.5, settings.MapUIOpacity, 0.02);

        // Music was stored as false, so a click that yields true shows that the control began from
        // the stored value.
        next.Test.Click("Music");
        Assert.True(settings.Music);
    }

    [Theory]
    [InlineData(Scenes.MenuScene, "CopyDeviceId", "ToMenu")]
    [InlineData("SomeLevel", "ToMenu", "CopyDeviceId")]
    public void ItPausesAndOffersWhatFitsThePlace(string scene, string offered, string hidden)
    {
        using var game = Open(scene);
        Assert.Equal(0, game.Runtime.Clock.TimeScale);

        // The second click of a double click, whose first one opened the window, must not close it.
        game.Test.Click(new Vector2(5, 5));
        Assert.Equal("SettingsPopup", game.ShownWindows());

        // Half a second later the same click at the same point closes the popup, so only its age
        // separates this click from the one before.
        game.Test.Run(0.5f);
        Assert.NotNull(game.Runtime.Interface.ClickPoint(offered));
        Assert.Null(game.Runtime.Interface.ClickPoint(hidden));
        game.Test.Click(new Vector2(5, 5));
        Assert.Equal(("", 1), (game.ShownWindows(), game.Runtime.Clock.TimeScale));
    }

    [Fact]
    public void TheShoulderButtonsTurnThePages()
    {
        using var game = Open(Scenes.MenuScene);
        game.Test.Run(0.5f);
        game.Test.Click("Main");
        // The first press lands on the Main tab and the second on Music, the first row below it.
        Array.ForEach([Key.PadDown, Key.PadDown], game.Test.Press);
        Assert.Equal("Music", game.Runtime.Interface.Focused?.Object.Name);

        game.Test.Press(Key.PadRightShoulder);
        game.Test.Step();
        Assert.NotNull(game.Runtime.Interface.ClickPoint("MapOpacity"));
        Assert.Equal("ControlsOpacity", game.Runtime.Interface.Focused?.Object.Name);

        // The second press to the right must stop at the last page. If it went on or wrapped
        // round, the press to the left would only come back to MapOpacity's page, not to Music.
        game.Test.Press(Key.PadRightShoulder);
        game.Test.Press(Key.PadLeftShoulder);
        game.Test.Step();
        Assert.NotNull(game.Runtime.Interface.ClickPoint("Music"));
    }

    [Theory]
    [InlineData(Scenes.MenuScene)]
    [InlineData("SomeLevel")]
    public void TheArrowsWalkTheRowsInTurn(string scene)
    {
        using var game = Open(scene);
        game.Test.Click("Main");
        Key[] keys = [Key.Down, Key.Down, Key.Down, Key.Down, Key.Down, Key.Down, Key.Up, Key.Up];

        var walked = Array.ConvertAll(keys, key =>
        {
            game.Test.Press(key);
            return game.Runtime.Interface.Focused!.Object.Name;
        });

        Assert.Equal("Main Music Sound LeftHanded Sensitivity Language Sensitivity LeftHanded", string.Join(' ', walked));
    }

    [Fact]
    public void OnlyThePublicIdIsCopied()
    {
        using var game = Open(Scenes.MenuScene);

        game.Test.Click("CopyDeviceId");

        Assert.Equal(game.Get<DeviceId>().GetId(), game.Runtime.Desktop.Clipboard);
        Assert.Contains(game.Test.Text("SETTINGS_COPIED"), game.Test.Texts());
    }

    [Fact]
    public void ADoubleClickSyncsOnce()
    {
        using var game = Open(Scenes.MenuScene);
        var cloud = game.Get<CloudSyncController>();
        game.Test.Await(cloud.SyncAtStartAsync());
        game.Get<IApplesHolder>().AddGoldenApples(7, product: null);
        var uploads = 0;
        // Subscribed after the sync at the start, so that one isn't counted.
        cloud.EventOccurred += (_, _) => uploads++;

        game.Test.Click("CloudSync");
        game.Test.Click("CloudSync");
        Assert.Equal(1, uploads);

        // The block on a second click wears off: half a second later a click syncs again.
        game.Test.Run(0.5f);
        game.Test.Click("CloudSync");
        Assert.Equal(2, uploads);
    }
}
