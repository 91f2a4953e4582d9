/*
 * Checks when roaming units appear, how they answer to bullets and what their catch leads to. A
 * test makes them appear through a quest, a spawner or a checkpoint, then finds them with Units,
 * which searches the active scene. PlacePlayerBefore puts the player in a unit's way, and the
 * catch shows as the reborn popup or, with that switched off in the record, as a change of scene.
 * The last test starts a mini-game from its gun and expects no active unit beside it.
 */
using Gloamvale.Engine.Navigation;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Damage;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Core.Spawn;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Minigames.Dendroid;
using Gloamvale.Game.Minigames.PatrollingUnits;
using Gloamvale.Game.Minigames.Shooting;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.World.Spawners;
using Gloamvale.Tests.Game.Levels;

namespace Gloamvale.Tests.Game.Minigames;

public sealed class RoamingUnitTests
{
    [Fact]
    public void WalkersComeWithTheirQuestsAndAreStunnedAndCatch()
    {
        using var level = new WalkedLevel();
        var (game, quests) = (level.Game, level.Game.Get<QuestStatusHolder>());

        quests.SetData(10, QuestStatus.Accepted);
        quests.SetData(11, QuestStatus.Accepted);
        // Accepting quest 10 again must not bring a second tree, and accepting quest 11 must not
        // bring the cat yet; Assert.Single below checks both.
        quests.SetData(10, QuestStatus.Accepted);
        game.Test.Run(1);
        var tree = Assert.IsType<MinigamePatrollingDendroidView>(Assert.Single(Units(game)));
        tree.HandleBulletHit(BulletAttribute.Shock);
        // One shock is not enough to stun the tree.
        Assert.False(tree.IsStunned);

        quests.SetData(11, QuestStatus.Completed);
        game.Test.Run(1);
        var cat = Units(game).OfType<MinigamePatrollingRobocatView>().Single();
        cat.HandleBulletHit(BulletAttribute.Shock);
        game.Test.Run(2);
        cat.HandleBulletHit(BulletAttribute.Shock);
        game.Test.Run(4);
        // Checked 4 seconds after the second shock and 6 after the first.
        Assert.True(cat.IsStunned);
        var lying = cat.Object.Position;
        // The stun must also pass: the cat has to get more than 3 away from where it lay.
        game.Test.Until(() => Vector3.Distance(cat.Object.Position.Flat(), lying.Flat()) > 3);

        PlacePlayerBefore(cat, game);
        game.Test.Until(() => game.Get<IWindowHandler>().IsOpen(WindowType.PopupReborn));
    }

    [Fact]
    public void AWalkerIsSlowedAndFrozenAndWithoutASecondChanceHisCatchRestartsTheLevel()
    {
        using var game = MinigameTesting.LevelWithRecords(runtime =>
            runtime.ChangeRecord("DifficultySettingsNormal", record => record["patrollingRobocatSettings"]!["showReborn"] = false));
        game.Test.Await(game.Get<SpawnProvider>().SpawnAsync(SpawnType.MinigameRobocatPatrol));
        var cat = Units(game).OfType<MinigamePatrollingRobocatView>().Single();
        game.Test.Run(4);
        // Measured once it has had 4 seconds to get going, as the yardstick for the slowed speed.
        var usualSpeed = cat.Object.Require<NavAgent>().Velocity.Length();

        cat.HandleBulletHit(BulletAttribute.SlowDown);
        cat.HandleBulletHit(BulletAttribute.SlowDown);
        cat.HandleBulletStop(BulletAttribute.SlowDown);
        game.Test.Run(0.5f);
        // Two slowing hits and one stop must leave one in force: 1 would mean that the stop ended
        // both, and 0.49 that both still multiplied.
        Assert.Equal(0.7f, cat.Object.Require<NavAgent>().Velocity.Length() / usualSpeed, 0.05f);

        // It gets half a second to come to rest, must then stay within 0.1 for 4 seconds, and must
        // walk on afterwards.
        cat.HandleBulletHit(BulletAttribute.Freeze);
        game.Test.Run(0.5f);
        var frozen = cat.Object.Position;
        game.Test.Run(4);
        Assert.True(Vector3.Distance(frozen, cat.Object.Position) < 0.1f);

        game.Test.Until(() => Vector3.Distance(frozen, cat.Object.Position) > 4);
        PlacePlayerBefore(cat, game);
        // With showReborn off, the catch changes the scene instead of opening the popup that the
        // other tests wait for.
        game.Test.Until(() => game.Get<SceneController>().IsChangingScene, seconds: 15);
    }

    [Fact]
    public void RunnersLeaveHimAloneAtHomeAndCatchHimInTheStreet()
    {
        using var level = new WalkedLevel();
        var game = level.Game;

        game.Play("place Pt_RunnersSafe_01");
        game.Test.Await(game.Get<MiniDendroidSpawner>().SpawnCheckpoint());
        game.Test.Run(12);
        // After 12 seconds near the player all three runners must be there, and none of them
        // chasing.
        Assert.Equal(3, Units(game).Count(runner => !runner.IsChasing));

        game.Play("place Pt_MiniDendroidCheckPoints_01");
        game.Test.Until(() => game.Get<IWindowHandler>().IsOpen(WindowType.PopupReborn), seconds: 30);
    }

    [Fact]
    public void TheGunOnItsStandStartsTheGameOnlyAfterItsQuest()
    {
        using var level = new WalkedLevel();
        var game = level.Game;
        const string Use = "place -38 1.5 -20.6 0 20\nwait 0.6\npress E\nwait 1";

        // The same moves are made before and after the quest, so only its completion can explain
        // the different result.
        game.Play(Use);
        Assert.Null(game.Get<Gunner>().Gun);

        game.Get<QuestStatusHolder>().SetData(CrabGunInteractableView.QuestId, QuestStatus.Completed);
        game.Test.Run(1);
        // Windows that open after the quest is completed have to be closed first, one Escape at a
        // time, so that the press of E reaches the gun.
        while (game.Get<IWindowHandler>().HasModalWindows())
            game.Play("press Escape\nwait 1");
        game.Play(Use);
        Assert.IsType<CrabGunTurretView>(game.Get<Gunner>().Gun);
        // Inactive units may remain in the scene; what counts is that none is active during the
        // game.
        Assert.DoesNotContain(Units(game), unit => unit.Object.IsActive);
    }

    private static void PlacePlayerBefore(RoamingUnitView unit, TestGame game)
    {
        var ahead = unit.Object.Position + unit.Object.Forward * 3;
        // Written with the invariant culture because one with decimal commas would turn 1.5 into
        // 1,5 and spoil the script's numbers.
        game.Play(FormattableString.Invariant($"place {ahead.X} {ahead.Y} {ahead.Z} 0 0"));
    }

    private static List<RoamingUnitView> Units(TestGame game) => game.Runtime.Scenes.Active.GetAll<RoamingUnitView>();
}
