using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Tests.Game.Data;

[MayLog("is denied")]
public sealed class SaveFailureTests : IDisposable
{
    private readonly SaveFiles _saves = new();

    public void Dispose() => _saves.Dispose();

    [Fact]
    public void ThePlayerIsToldOnceOfASaveThatKeepsFailingAndNeverOfAHiccup()
    {
        using var game = new TestGame(_saves.Folder.Path);
        game.LoadWithWindows("Level");
        var hiccup = _saves.Obstruct("Gems2");
        Assert.Equal("", ShownAfterEarning(seconds: 1.5f));
        hiccup.Delete();
        game.Test.Run(5);
        Assert.Equal("", game.ShownWindows());

        _saves.Obstruct("Gems0");
        Assert.Equal(nameof(WindowType.ErrorPopup), ShownAfterEarning(seconds: 5));
        game.LoadWithWindows("Menu");
        Assert.Equal(nameof(WindowType.ErrorPopup), ShownAfterEarning(seconds: 1));

        game.Test.Press(Key.Escape);
        game.LoadWithWindows("Level again");
        Assert.Equal("", ShownAfterEarning(seconds: 5));

        string ShownAfterEarning(float seconds)
        {
            game.Get<GemsHolder>().AddGems(1);
            game.Test.Run(seconds);
            return game.ShownWindows();
        }
    }

    [Fact]
    public void ADataFolderTakesOneGameAtATime()
    {
        using (DataFolderLock.Take(_saves.Folder.Path))
            Assert.Contains("already running", Assert.Throws<IOException>(() => DataFolderLock.Take(_saves.Folder.Path)).Message);

        using var next = DataFolderLock.Take(_saves.Folder.Path);
        Assert.NotNull(next);
    }
}
