/*
 * Checks what both men share below their single states: changing state, patrol order, stuns,
 * slowing, costumes, anger, stepping back, being thrown and aiming ahead. Nearly all tests build
 * an Arena, push a man into a situation by a direct call, let time run and look at his state, pose
 * or movement. The patrol and stun tests take their expected values from tables. The last test
 * calls the predictor alone, without a game.
 */
using Gloamvale.Game.Ai;
using Gloamvale.Game.Ai.Perception;
using Gloamvale.Game.Ai.States;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Damage;
using Gloamvale.Game.Skins;
using Gloamvale.Game.World.Effects;

namespace Gloamvale.Tests.Game.Ai;

public sealed class EnemyCoreTests
{
    [Fact]
    public void AStateThatChangesTheStateInItsFirstStepIsNeverAnnounced()
    {
        using var arena = new Arena(DifficultyMode.Ghost);

        // In this mode the chase gives way to idling within its own first step. Story therefore
        // holds only Idle, although the chase still counts as the previous state.
        arena.Neighbor.Chase();

        Assert.IsType<NeighborIdleWaitingState>(arena.Neighbor.CurrentState);
        Assert.Equal([EnemyState.Idle], arena.Story);
        Assert.Equal((EnemyState.ChasePlayer, false), (arena.Neighbor.PreviousEnemyState, arena.Neighbor.IsChasing));
    }

    /// <summary>
    /// The points stand at x = 0, 1, 2, so each digit is the index of the point returned. The first
    /// call gives point 1 and not 0. PingPong turns at the last point without repeating it: 1, 2,
    /// 1, 0, 1. A single point is returned again and again.
    /// </summary>
    [Theory]
    [InlineData(PatrolMode.Loop, 3, "12012")]
    [InlineData(PatrolMode.PingPong, 3, "12101")]
    [InlineData(PatrolMode.PingPong, 1, "00000")]
    [InlineData(PatrolMode.Random, 1, "00000")]
    public void PatrolPointsComeInTheOrderOfTheMode(PatrolMode mode, int count, string order)
    {
        using var arena = new Arena();
        var man = arena.Neighbor;
        man.SetPatrolPoints([.. Enumerable.Range(0, count).Select(x => arena.Point(x, 0))]);
        man.PatrolMode = mode;

        // The characters of the expected order serve only as a counter here: one call for each of
        // them.
        Assert.Equal(order,
            string.Concat(order.Select(_ => (mode == PatrolMode.Random ? man.GetRandomPatrolPoint() : man.GetNextPatrolPoint()).X)));
    }

    [Fact]
    public void AStunIsOnlyReplacedByOneThatLastsAsLongAndIsForgottenWithItsState()
    {
        using var arena = new Arena();
        var man = arena.Policeman;

        man.Stun(StunType.Shocked, 0, silent: true);
        // Twenty seconds outlast the shock, so the hit takes its place; the freeze that follows is
        // shorter and is turned away.
        man.Stun(StunType.Hit, 20, silent: true, useParalyzeTime: true);
        man.Stun(StunType.Freeze, 0, silent: true);
        Assert.Equal((EnemyState.Stunned, StunType.Hit), (man.State, man.StunType));

        man.ForceChase();
        // Leaving the stunned state must clear the remaining time, or a stun of one second would
        // still lose against the twenty.
        Assert.True(man.CanBeStunned(StunType.Hit, 1));
    }

    [Theory]
    [InlineData(StunType.Hit, 8, AnimState.Stun)]
    [InlineData(StunType.Exploded, 8, AnimState.Stun)]
    [InlineData(StunType.Shocked, 8, AnimState.Shock)]
    [InlineData(StunType.BrokenNeck, 7, AnimState.BrokenNeckStun)]
    [InlineData(StunType.DuckHit, 8, AnimState.DuckStun)]
    [InlineData(StunType.Minecraft, 6, AnimState.MinecraftStun)]
    public void EachStunHasItsTimeAndPoseOnBothMenAndLeavesNothingBehind(StunType type, float seconds, AnimState pose)
    {
        using var arena = new Arena();
        Man[] men = [arena.Neighbor, arena.Policeman];
        var scene = arena.Game.Runtime.Scenes.Active;

        // A time of 0 with useParalyzeTime off makes the type's own length apply, the one given in
        // the table.
        Array.ForEach(men, man => man.SetParalyzed(type, 0, useParalyzeTime: false));
        arena.Test.Run(1.5f);
        // Only these two types show an effect in the scene, one for each man.
        Assert.Equal(type is StunType.Shocked or StunType.Minecraft ? 2 : 0, scene.GetAll<StunEffect>().Count);
        Assert.All(men, man => Assert.True(man.CharacterSkin!.AnimatorController.IsIn(pose.Trigger()!)));
        // Together with the 1.5 s above this stops 0.1 s before the end, at 7.9 s for a stun of 8
        // s. Both must still be down then, and up again 2 s later.
        arena.Test.Run(seconds - 1.6f);
        Assert.All(men, man => Assert.True(man.IsKnockedOut));
        arena.Test.Run(2);

        Assert.All(men, man => Assert.Equal(StunType.None, man.StunType));
        Assert.Empty(scene.GetAll<StunEffect>());
    }

    [Fact]
    public void BlobsSlowHimThroughEveryChangeOfStateUntilTheyLetGo()
    {
        using var arena = new Arena();
        var man = arena.Neighbor;

        // Hit twice before he sets off, so the slowing has to survive the change of state. Two
        // blobs give 0.4 of his speed, not 0.4 * 0.4.
        man.HandleBulletHit(BulletAttribute.SlowDown);
        man.HandleBulletHit(BulletAttribute.SlowDown);
        man.WalkToDestination(new Vector3(0, 0, 22));
        arena.Test.Run(2);
        Assert.Equal(0.4f * man.RunSpeed, man.NavAgent.Velocity.Length(), 0.01f);

        // One stop for each hit; after the second he has to be back at full speed.
        man.HandleBulletStop(BulletAttribute.SlowDown);
        man.HandleBulletStop(BulletAttribute.SlowDown);
        arena.Test.Run(1);
        Assert.Equal(man.RunSpeed, man.NavAgent.Velocity.Length(), 0.01f);
    }

    [Fact]
    public void AnEnemyWhoGetsANewCostumeGoesOnWithWhatHeWasDoing()
    {
        using var arena = new Arena();
        var skins = arena.Game.Get<SkinsController>();
        var gnome = skins.GetSkinsControllerDataByNpcType(NpcType.Neighbor).Skins[2];
        arena.Neighbor.WalkToDestination(new Vector3(0, 0, 22));
        arena.Test.Run(1.5f);

        skins.UnlockSkin(gnome.Id, null);
        skins.EquipSkin(NpcType.Neighbor, gnome);
        arena.Test.Run(0.5f);

        // Exactly one skin may be left under him, so the old costume is gone, and the new animator
        // must already be in the running pose.
        var worn = Assert.Single(arena.Neighbor.Object.GetAllInChildren<CharacterSkin>());
        Assert.Equal((gnome, "run"), (worn.CurrSkin, worn.AnimatorController.Current().Name));
    }

    [Fact]
    public void AnAngryManTurnsOnHisProvokerRagesOnceAndGoesBackToHisRound()
    {
        using var arena = new Arena();
        // Both provokers stand west of their man, at -5 against 0 and at 30 against 35, so both
        // men must turn to 270 degrees.
        arena.Neighbor.SetState<NeighborAngryState, SceneObject>(EnemyState.Angry, arena.Point(-5, 0));
        arena.Policeman.SetState<PolicemanAngryState, SceneObject>(EnemyState.Angry, arena.Point(30, 0));

        arena.Test.Run(0.6f);
        Man[] men = [arena.Neighbor, arena.Policeman];
        Assert.All(men, man => Assert.Equal((EnemyState.Angry, 270), (man.State, MathF.Round(man.Object.Angles.Y))));
        arena.Test.Until(() => men.All(man => man.State == EnemyState.Patrol), seconds: 5);
    }

    [Fact]
    public void AManWhoMakesRoomForThePlayerStaysOnHisSideOfAShutDoor()
    {
        using var arena = new Arena(DifficultyMode.Ghost);
        // Added after the mesh was baked, so paths know nothing of this panel and only its
        // collider can hold him back. Its near face is at z = 0.575, and the player stands on his
        // other side.
        arena.Point(0, 0.6f).Add(new BoxCollider { Size = new Vector3(2, 5, 0.05f) });
        arena.Place(0, -0.7f);

        // StepBack is called anew before each of the 60 steps, which gives him ample time to pass
        // the panel if nothing stopped him.
        for (var frame = 0; frame < 60; frame++, arena.Test.Step())
            arena.Neighbor.StepBack(2);

        Assert.InRange(arena.Neighbor.Object.Position.Z, 0, 0.3f);
    }

    [Fact]
    public void AThrownManLandsAndGoesForThePlayer()
    {
        using var arena = new Arena();
        arena.Place(0, -8);

        arena.Neighbor.SetState<NeighborThrownState>(EnemyState.Thrown);
        // Set after the state, while he is in the air. Once he has landed, the body must be
        // kinematic again and the agent on the mesh; an x above 1 proves that he really flew.
        arena.Neighbor.Rigidbody.Velocity = new Vector3(2, 3, 0);
        arena.Test.Until(() => arena.Neighbor.State == EnemyState.ChasePlayer);

        Assert.True(arena.Neighbor is { Rigidbody.IsKinematic: true, NavAgent.IsOnMesh: true, Object.Position.X: > 1 });
    }

    /// <summary>
    /// The first target is too near and the second too slow, so the guess is the target itself. The
    /// third moves at (3, 4) over the ground, a speed of 5. Two seconds would lead by 10, which is
    /// cut to 6 in the same direction: (3.6, 4.8). The upward speed of 5 is ignored, and the height
    /// stays 1.
    /// </summary>
    [Theory]
    [InlineData(1.9f, 3, 0, 0)]
    [InlineData(9, 0.05f, 0, 0)]
    [InlineData(9, 3, 3.6f, 4.8f)]
    public void APursuerAimsAheadOnlyOfAFarAndMovingTargetAndOnlySoFar(float distance, float speedX, float leadX, float leadZ)
    {
        var target = new Vector3(0, 1, distance);

        var guess = PursuitPredictor.Predict(default, target, new Vector3(speedX, 5, speedX * 4 / 3), leadTime: 2, maxDistance: 6);

        Assert.Equal(0, Vector3.Distance(target + new Vector3(leadX, 0, leadZ), guess), 0.001f);
    }
}
