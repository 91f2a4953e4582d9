/*
 * Opens a later level directly in a new game, without playing the earlier ones, and waits until
 * its processes are done before looking for backpack items in the scene.
 */
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Processes;
using Gloamvale.Game.Inventory.Views;

namespace Gloamvale.Tests.Game.Levels;

public sealed class DirectStartTests
{
    [Theory]
    [InlineData(Scenes.Level2)]
    [InlineData(Scenes.Level3)]
    public void ALaterLevelThatIsOpenedOnANewFolderHasItsLoot(string scene)
    {
        using var game = new TestGame();
        game.Test.Load(scene);
        game.Test.Until(() => game.Get<ProcessController>().IsProcessed);

        Assert.NotEmpty(game.Runtime.Scenes.Active.GetAll<BackpackItem>());
    }
}
