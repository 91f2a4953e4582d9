/*
 * Checks that a door to the next level and being caught don't get in each other's way, whichever
 * comes first. Both tests build a floor with a bare door on it, open it by code and compare the
 * active level after some seconds.
 */
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.Spawning;
using Gloamvale.Game.World.Doors;
using Gloamvale.Tests.Game.Player;

namespace Gloamvale.Tests.Game.World;

public sealed class NextLevelDoorTests
{
    [Fact]
    public void APlayerWhoHasGoneThroughReachesTheNextLevelThoughHeIsCaught()
    {
        using var game = new TestGame();
        var door = Build(game);
        door.Open();
        // No time has passed since Open, so the next level is recorded at once and not only when
        // it has loaded.
        Assert.Equal(Scenes.Level2, game.Get<PlayerDataHolder>().Data.lastLevelName);
        game.Test.Run(1);

        game.Get<RebornHandler>().RebornStart();
        game.Get<RebornHandler>().Reload();
        game.Test.Run(3);
        Assert.Equal(Scenes.Level2, game.Get<SceneController>().ActiveLevelName);
    }

    [Fact]
    public void WhoIsCaughtBeforeItHasOpenedGoesOnWhenHeIsFree()
    {
        using var game = new TestGame();
        var door = Build(game);
        game.Get<PlayerControllerNew>().Catch();
        door.Open();
        game.Test.Run(4);
        // Four seconds are enough for the change, as the end shows, so it is being caught that
        // holds it back. After Reborn it goes on without a second Open.
        Assert.Equal(Scenes.Level1, game.Get<SceneController>().ActiveLevelName);

        game.Get<RebornHandler>().Reborn();
        game.Test.Run(4);
        Assert.Equal(Scenes.Level2, game.Get<SceneController>().ActiveLevelName);
    }

    private static Hatch Build(TestGame game)
    {
        Hatch? hatch = null;
        Walker.OnAFloor(game, scene =>
        {
            // The door must exist before DoorNextLevel, which is given it.
            hatch = scene.Add("Hatch", Vector3.UnitZ).Add(new Hatch());
            hatch.Object.Add(new DoorNextLevel(hatch, Scenes.Level2, PlayerSpawnPointType.Default));
        });
        return hatch!;
    }

    private sealed class Hatch : DoorBase
    {
        /// <summary>
        /// There is nothing to move, so the door counts as open as soon as Open is called.
        /// </summary>
        public override void Open() => RaiseOpen();

        public override void Close()
        {
        }
    }
}
