/*
 * Plays scenes in the real first level to check how the neighbour patrols, sees, chases, swims and
 * gets past doors, windows and the gate. Each test goes through Enter, which sets the difficulty,
 * loads the level and returns a Walker that steers the player. The test then places both men,
 * advances the game by steps or until a condition holds, and reads the neighbour's state and
 * position. The state histories are collected through OnStateChanged, so a test subscribes before
 * the part it wants to observe.
 */
using Gloamvale.Engine.Navigation;
using Gloamvale.Game.Ai;
using Gloamvale.Game.Ai.States;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Spawn;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Skins;
using Gloamvale.Game.World.Doors;
using Gloamvale.Game.World.Locks;
using Gloamvale.Game.World.Spawners;
using Gloamvale.Scripting;
using Gloamvale.Scripting.Commands;
using Gloamvale.Scripting.Solving;
using Gloamvale.Tests.Game.Player;

namespace Gloamvale.Tests.Game.Ai;

public sealed class Level1ChaseTests : IDisposable
{
    /// <summary>
    /// The test framework creates a new instance of the class for each test case, so no level, door
    /// or difficulty carries over from one case to the next.
    /// </summary>
    private readonly TestGame _game = new();

    /// <summary>
    /// Looked up anew at each use, since the spawner has a man to give only once a level runs. Use
    /// it after Enter, or inside a condition that first checks that the level has begun.
    /// </summary>
    private Neighbor Neighbor => _game.Get<NpcLevelSpawner>().Neighbor!;

    [Fact]
    public void HisRoundLeadsThroughTheYardAndHisDoorStaysLockedBehindHim()
    {
        Enter(DifficultyMode.Normal);
        var level = _game.Get<LevelModel>();

        _game.Test.Until(() => Neighbor.DistanceTo(level["Pt_NeighborPatrol_04"].Object.Position) < 1, seconds: 60);

        // Exactly one door in the level may be one to which enemies have the key. A second one
        // makes Single fail before the lock is even looked at.
        var door = Assert.Single(_game.Runtime.Scenes.Active.GetAll<DoorRegular>(), door => door.EnemiesHaveKey);
        Assert.True(door is { IsOpened: false, Lock.IsLocked: true });
    }

    [Fact]
    public void OnInsaneTheStreetIsSafeOnlyWhileTheGateIsLocked()
    {
        Enter(DifficultyMode.Insane).Place(new Vector3(-23, 0, 0));
        _game.Test.Step(3);
        Assert.False(Neighbor.CanSeePlayer());

        // No step follows the opening, so the lock alone must change the answer at the very next
        // call.
        _game.Get<LevelModel>()["Pt_Lock_Gate"].Object.Require<LockBase>().Open();

        Assert.True(Neighbor.CanSeePlayer());
    }

    [Theory]
    [InlineData(DifficultyMode.Normal, 0.3f, true)]
    [InlineData(DifficultyMode.Normal, 2, false)]
    [InlineData(DifficultyMode.Insane, 0.3f, false)]
    public void OnNormalOneWhoRunsAtOnceGetsAwayThroughADoorAndOneWhoHesitatesDoesNot(DifficultyMode mode, float hesitation, bool escapes)
    {
        var walker = Enter(mode);
        // The exact type comparison leaves out classes derived from DoorRegular, so those keep
        // their locks. The closing below covers them as well.
        _game.Runtime.Scenes.Active.GetAll<DoorRegular>().FindAll(each => each.GetType() == typeof(DoorRegular))
            .ForEach(each => each.ForceUnlock());
        _game.Test.Run(3);
        _game.Runtime.Scenes.Active.GetAll<DoorRegular>().ForEach(each => each.ForceClose());
        // Both face the same way, with the player 8 m ahead and his back turned, so he can run for
        // the door without turning first.
        Neighbor.Teleport(new Vector3(0, 0, 13), Rotations.FromAngles(0, 180));
        walker.Place(new Vector3(0, 0, 5), yaw: 180);
        NoticeAtOnce();
        var door = _game.Get<LevelModel>()["Vis_Door_Front"].Object.Require<DoorRegular>();
        List<EnemyState> story = [];
        // Chasing and jumping are left out, so the first entry is the state that ends the chase:
        // Searching if the player got away, Catch if not.
        Neighbor.OnStateChanged += (man, _) => story.AddRange(man.State is EnemyState.Jumping or EnemyState.ChasePlayer ? [] : [man.State]);
        _game.Test.Run(hesitation);

        // Out by the front door, which the player shuts behind him, and across the yard.
        foreach (var goal in new Vector3[] { new(0, 0, 1.8f), new(0, 0, -2), new(0, 0, -4), new(-15, 0, -4) })
        {
            // The pattern always matches and just names the remaining flat way. The leg ends
            // within 0.3 m of its goal, once the chase is decided, or when the clock reaches 60,
            // which keeps a blocked walker from looping forever.
            while (story.Count == 0 && (goal - walker.Feet).Flat() is var way && way.Length() > 0.3f && _game.Runtime.Clock.Time < 60)
            {
                walker.Steer(way.Normalized());
                _game.Test.Step();
            }

            // This holds for the first two goals: at z = 1.8 the player opens the door from
            // inside, at z = -2 he shuts it from outside. The goals at z = -4 lie beyond it.
            if (MathF.Abs(goal.Z) <= 2)
                door.Interact();
        }

        // Measured before the wait for the end, because the distance at that moment explains a
        // failure better than the one after it.
        var lead = Neighbor.DistanceToPlayer;
        _game.Test.Until(() => story.Count > 0);
        Assert.True(story[0] == (escapes ? EnemyState.Searching : EnemyState.Catch), $"{story[0]} at {walker.Feet}, {lead} m ahead");
    }

    [Theory]
    [InlineData(0.3f, EnemyState.Searching)]
    [InlineData(1.5f, EnemyState.Catch)]
    public void OnNormalOneWhoDivesThroughAWindowAtOnceGetsAway(float hesitation, EnemyState end)
    {
        var walker = Enter(DifficultyMode.Normal);
        Neighbor.Teleport(new Vector3(-3, 0, 12.5f), Rotations.FromAngles(0, 225));
        walker.Place(new Vector3(-8, 0, 7.8f), yaw: 270);
        NoticeAtOnce();
        // Becomes true if he is seen jumping during the flight. An escape counts only if he came
        // through the window too, whereas a catch may happen before he gets that far.
        var hasFollowed = false;
        _game.Test.Run(hesitation);

        foreach (var goal in new Vector3[] { new(-11, 0, 7.8f), new(-10.9f, 0, 13), new(-12.3f, 0, 19.5f) })
        {
            while (IsOnHisHeels() && (goal - walker.Feet).Flat() is var way && way.Length() > 0.3f && _game.Runtime.Clock.Time < 60)
            {
                // Space is held just in the 1.4 m before the window, from x = -8.6 to x = -10, and
                // released on either side, so the player dives once on his way west.
                _game.Runtime.Input.FeedKey(Key.Space, isDown: walker.Feet.X is < -8.6f and > -10);
                walker.Steer(way.Normalized());
                _game.Test.Step();
                hasFollowed |= Neighbor.IsJumping;
            }
        }

        var lead = Neighbor.DistanceToPlayer;
        _game.Test.Until(() => !IsOnHisHeels());
        Assert.True(Neighbor.State == end, $"{Neighbor.State} at {walker.Feet}, {lead} m ahead");
        Assert.True(hasFollowed || end == EnemyState.Catch);

        // Jumping belongs to the chase here: when he follows through the window his state leaves
        // ChasePlayer for a while, and the loop must not take that for the end.
        bool IsOnHisHeels() => Neighbor.State is EnemyState.ChasePlayer or EnemyState.Jumping;
    }

    [Fact]
    public void ASteadyChaseByBothMenAllocatesNothing()
    {
        var walker = Enter(DifficultyMode.Insane, withStory: true);
        foreach (var walkers in new[] { SpawnType.MiniDendroidPatrol, SpawnType.MinigameRobocatPatrol })
            _game.Test.Await(_game.Get<SpawnProvider>().SpawnAsync(walkers));
        var policeman = _game.Get<NpcLevelSpawner>().Policeman!;
        _game.Get<LevelModel>()["Pt_Lock_Gate"].Object.Require<LockBase>().Open();

        // Frames in which a drone changes its state don't count, as that allocates.
        var changes = 0;
        _game.Runtime.Scenes.Active.GetAll<ScorpionDrone>().ForEach(drone => drone.OnStateChanged += (_, _) => changes++);

        // Some frames allocate for other reasons: a sound is loaded when it is first heard, an apple falls, or the connection is checked.
        List<int> frames = [];
        // Stops at the second run without a dirty frame, or after 16 runs. With results of 3, 0,
        // 1, 0 it ends after four and passes, so occasional garbage is tolerated but garbage in
        // every run is not.
        while (frames.Count(dirty => dirty == 0) < 2 && frames.Count < 16)
            frames.Add(RunDownTheStreet());

        Assert.True(frames.Count(dirty => dirty == 0) == 2, $"Frames with garbage: {string.Join(", ", frames)}");

        int RunDownTheStreet()
        {
            walker.Place(new Vector3(-9, 0, -21)); // East of the open shaft.
            // Both men start 9 m west of the player and face east, the way he runs. Setting all
            // three back makes the runs comparable.
            Neighbor.SetPositionAndRotation(new Vector3(-18, 0, -20), Rotations.FromAngles(0, 90));
            policeman.SetPositionAndRotation(new Vector3(-18, 0, -21.5f), Rotations.FromAngles(0, 90));
            walker.Steer(Vector3.UnitX);
            // Two seconds let the chase get going, so that its start is not part of the measured
            // frames.
            _game.Test.Run(2);

            // Counts the frames out of 150 that allocated on this thread. A frame in which a drone
            // changed its state is left out by comparing the counter before and after the step.
            var allocated = Enumerable.Range(0, 150).Count(_ =>
            {
                var (before, changesBefore) = (GC.GetAllocatedBytesForCurrentThread(), changes);
                _game.Test.Step();
                return GC.GetAllocatedBytesForCurrentThread() > before && changes == changesBefore;
            });
            // A chase that ended early could look free of garbage, so both men must still be
            // running after the last measured frame.
            Assert.Equal((EnemyState.ChasePlayer, EnemyState.ChasePlayer), (Neighbor.State, policeman.State));
            return allocated;
        }
    }

    [Fact]
    public void HeGoesRoundTheLeafOfAnOpenDoor()
    {
        Enter(DifficultyMode.Ghost).Place(new Vector3(3.5f, 0, 1.5f));
        var door = _game.Get<LevelModel>()["Vis_Door_Kitchen"].Object.Require<DoorRegular>();
        door.SetOpen();
        // The middle of the opened leaf, brought down to the floor so that distances to it are
        // measured on his level.
        var leaf = door.Object.Require<MeshRenderer>().Bounds.Center with { Y = 0 };
        Neighbor.Teleport(leaf + Vector3.UnitZ * 2.5f, Quaternion.Identity);

        Neighbor.RunTo(leaf - Vector3.UnitZ * 2.5f);
        var nearest = float.MaxValue;
        // The condition also records the closest approach each time it is checked, until he is 0.5
        // m past the leaf.
        _game.Test.Until(() =>
        {
            nearest = Math.Min(nearest, Neighbor.DistanceTo(leaf));
            return Neighbor.Object.Position.Z < leaf.Z - 0.5f;
        });

        // Less than 0.4 m would mean that he went through the leaf, more than 1.5 m that he took a
        // long detour.
        Assert.InRange(nearest, 0.4f, 1.5f);
    }

    [Theory]
    [InlineData(StunType.Hit)]
    [InlineData(StunType.Catch)]
    public void ADoorThatOpensIntoAStunnedManDoesNotPushHim(StunType stun)
    {
        Enter(DifficultyMode.Ghost).Place(new Vector3(3.5f, 0, 1.5f));
        var door = _game.Get<LevelModel>()["Vis_Door_Kitchen"].Object.Require<DoorRegular>();
        door.SetOpen();
        // The door is opened once just to learn where its leaf ends up, then shut again so that he
        // can be put on that very spot.
        var leaf = door.Object.Require<MeshRenderer>().Bounds.Center with { Y = 0 };
        door.ForceClose();
        Neighbor.Teleport(leaf, Quaternion.Identity);
        Neighbor.SetState<NeighborStunnedState, StunType>(EnemyState.Stunned, stun);
        _game.Test.Step(2);

        door.SetOpen();
        _game.Test.Run(1);

        Assert.InRange(Neighbor.DistanceTo(leaf), 0, 0.1f);
    }

    [Fact]
    public void HeDivesIntoThePoolSwimsAndClimbsOutAgain()
    {
        Enter(DifficultyMode.Ghost);
        NavLink Link(string prefix) => _game.Get<LevelModel>().All(prefix).First().Object.Require<NavLink>();
        var (dive, climb) = (Link("Link_SwimIn_"), Link("Link_SwimOut_"));
        List<StateAiType> story = [];
        Neighbor.OnStateChanged += (_, state) => story.Add(state.StateType);
        Neighbor.Teleport(dive.Start, Quaternion.Identity);

        Neighbor.RunTo(dive.End);
        _game.Test.Until(() => Neighbor.LastAnimationState == AnimState.Swim);
        // Puts him straight at the way out, so the test covers the two links and not the swim
        // between them.
        Neighbor.NavAgent.Warp(climb.Start);
        Neighbor.RunTo(climb.End);
        _game.Test.Until(() => !Neighbor.IsJumping && Neighbor.DistanceTo(climb.End) < 0.5f);

        // The filter relies on the order of the enum: it drops the types before the jump into the
        // pool, such as running, and keeps that one and those after it.
        Assert.Equal(
            [StateAiType.NeighborJumpIntoSwimmingPool, StateAiType.NeighborJumpFromSwimmingPool],
            story.Where(type => type >= StateAiType.NeighborJumpIntoSwimmingPool));
        Assert.False(Neighbor.IsOnSwimmingArea());
    }

    [Fact]
    public void TheGateCannotBeShutOnHimAndFallsShutBehindHim()
    {
        Enter(DifficultyMode.Insane).Place(new Vector3(-40, 0, -22));
        var gate = _game.Runtime.Scenes.Active.GetAll<DoorGate>().Single();
        _game.Test.Step(3);
        _game.Get<LevelModel>()["Pt_Lock_Gate"].Object.Require<LockBase>().Open();
        var middle = gate.Object.Position with { Y = 0 };
        Neighbor.Teleport(middle + Vector3.UnitZ * 6, Quaternion.Identity);
        Neighbor.RunTo(middle - Vector3.UnitZ * 6);

        _game.Test.Until(() => Neighbor.DistanceTo(middle) < 2);
        // He is less than 2 m from the middle here, so the player's attempt must leave the gate
        // open. Once he is 4 m beyond, it has to be shut without anyone touching it again.
        gate.Interact();
        Assert.True(gate.IsOpened);

        _game.Test.Until(() => Neighbor.Object.Position.Z < middle.Z - 4);
        Assert.False(gate.IsOpened);
    }

    public void Dispose() => _game.Dispose();

    // Skips the time in which the neighbour isn't sure yet: these tests are about the run.
    private void NoticeAtOnce() => _game.Test.Until(
        () =>
        {
            // Adds what he sees at each check on top of his usual suspicion. He must therefore
            // have the player in sight beforehand, as a visibility of zero adds nothing and the
            // wait runs out.
            Neighbor.Suspicion.Add(Neighbor.Visibility);
            return Neighbor.State == EnemyState.ChasePlayer;
        },
        seconds: 3);

    /// <summary>
    /// Tutorial, difficulty and story are set before loading, so that the level starts with them.
    /// The wait afterwards ensures that the neighbour exists and is initialised. With the story,
    /// the solver also plays on until a task is active.
    /// </summary>
    private Walker Enter(DifficultyMode mode, bool withStory = false)
    {
        _game.Get<GlobalDataHolder>().Data.isTutorialActive = false;
        _game.Get<DifficultyDataHolder>().SetDifficultyLevel(mode);
        if (!withStory)
            NoStoryCommand.LeaveOutStory(_game.Runtime);
        _game.Test.Load(Scenes.Level1);
        _game.Test.Until(() => _game.Runtime.HasLevelBegun && Neighbor.IsInitialized);
        if (withStory)
            _game.Play(new Solver(_game.Runtime).Settle(() => _game.Runtime.ActiveTasks().Count > 0));
        return new Walker(_game);
    }
}
