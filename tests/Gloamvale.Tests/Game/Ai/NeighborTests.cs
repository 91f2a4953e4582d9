/*
 * Checks the neighbour's senses, chase, search, stuns and patrol in an Arena, a small scene with
 * just the walls a test asks for. A test places the player or triggers a noise or hit, lets time
 * pass, and compares the neighbour's state or Story, the list of states he has entered, with what
 * should have happened. Distances and times are chosen close to the limits of his behaviour, so a
 * changed setting can move a case to the other side.
 */
using Gloamvale.Engine.Navigation;
using Gloamvale.Game.Ai;
using Gloamvale.Game.Ai.Perception;
using Gloamvale.Game.Ai.States;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Contracts.Damage;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.People;
using Gloamvale.Game.Player;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Tests.Game.Ai;

public sealed class NeighborTests
{
    /// <summary>
    /// The values are the player's x and z, the height of a wall between them (0 for none) and the
    /// seconds until he is spotted, with null for not at all.
    /// </summary>
    [Theory]
    [InlineData(DifficultyMode.Normal, 0, 8, 0, 1f)]
    [InlineData(DifficultyMode.Normal, 0, 8, 1.2f, 2.5f)]
    [InlineData(DifficultyMode.Normal, 0, 8, 3, null)]
    [InlineData(DifficultyMode.Normal, 0, 11, 0, null)]
    [InlineData(DifficultyMode.Normal, 6, 3, 0, null)]
    [InlineData(DifficultyMode.Insane, 6, 3, 0, 0.25f)]
    [InlineData(DifficultyMode.Ghost, 0, 3, 0, null)]
    public void HeSpotsWhatIsNearBeforeHimAndSlowerOverSomethingLow(DifficultyMode mode, float x, float z, float wall, float? after)
    {
        using var arena = new Arena(mode, walls: wall > 0 ? [Arena.Box(new(0, wall / 2, 4), new(4, wall, 0.2f))] : []);

        arena.Place(x, z);
        // The time is pinned to a narrow window: for 1 s there must be no chase at 0.85 s, but one
        // by 1.05 s. For null the checks fall at 2.85 s and 3.05 s.
        arena.Test.Run((after ?? 3) - 0.15f);
        Assert.DoesNotContain(EnemyState.ChasePlayer, arena.Story);
        arena.Test.Run(0.2f);

        Assert.Equal(after is not null, arena.Story.Contains(EnemyState.ChasePlayer));
    }

    [Theory]
    [InlineData(NoiseLevel.Footstep, 4.5f, 0, true)]
    [InlineData(NoiseLevel.Footstep, 5.5f, 0, false)]
    [InlineData(NoiseLevel.Footstep, -3, 0, false)]
    [InlineData(NoiseLevel.Landing, 8.5f, 0, true)]
    [InlineData(NoiseLevel.Landing, 11, 0, false)]
    [InlineData(NoiseLevel.Alarm, 18, 0, true)]
    [InlineData(NoiseLevel.Alarm, 4, 25, false)]
    public void ANoiseCallsHimByTheLengthOfTheWayWhileThePlayerIsInTheYard(int level, float noiseX, float playerX, bool comes)
    {
        // The wall runs from z = -5 to z = 5 at x = -1.5. From the origin, a noise at x = -3 is 3
        // m off in a straight line but over 10 m on foot, so he ignores a footstep there although
        // he answers one at 4.5 m.
        using var arena = new Arena(walls: Arena.Box(new(-1.5f, 1.5f, 0), new(0.2f, 3, 10)));
        arena.Place(playerX, -20);

        arena.Neighbor.StartWalkToNoise(new Vector3(noiseX, 0, 0), level);
        arena.Test.Run(7);

        // Coming means getting within 1.1 m in seven seconds. In the last case the alarm is near,
        // but the player at x = 25 is outside the yard.
        Assert.Equal(comes, arena.Neighbor.DistanceTo(new Vector3(noiseX, 0, 0)) < 1.1f);
    }

    [Fact]
    public void HeLosesAPlayerWhoLeavesHisGroundSearchesAndGivesUpAndTheMusicFollows()
    {
        using var arena = new Arena();
        var audio = arena.Game.Get<IAudioSystem>();
        // Starts the town theme first, so that there is something to return to after the pursuit.
        audio.PlayMusic("event:/Themes/Level1/TownTheme");
        arena.Place(0, 8);
        arena.Test.Until(() => arena.Neighbor.State == EnemyState.ChasePlayer);
        arena.Test.Run(0.2f);

        arena.Place(25, 20);
        arena.Test.Until(() => arena.Neighbor.State == EnemyState.Searching);
        // The pursuit theme goes on through the search and stops when he gives up.
        Assert.Equal(ChaseSoundController.PursuitTheme, audio.CurrentThemeClip);
        // He goes to where the player was last seen, not to where the player now stands.
        arena.Test.Until(() => arena.Neighbor.DistanceTo(new Vector3(0, 0, 8)) < 1.1f);
        arena.Test.Until(() => arena.Neighbor.State != EnemyState.Searching, seconds: 60);

        Assert.Equal([EnemyState.ChasePlayer, EnemyState.Searching, EnemyState.Idle], arena.Story);
        Assert.Equal("event:/Themes/Level1/TownTheme", audio.CurrentThemeClip);
    }

    [Theory]
    [InlineData(8.5f, EnemyState.ChasePlayer)]
    [InlineData(9.5f, EnemyState.Searching)]
    public void HeChasesAPlayerWhomHeDoesNotSeeUntilThatOneIsTooFarAway(float distance, EnemyState end)
    {
        using var arena = new Arena(walls: Arena.Box(new(0, 1.5f, 1.5f), new(2, 3, 0.2f)));
        // With no speed he stays where he is, so the player's z is the distance between them. The
        // wall before him hides the player throughout, which leaves distance as the one thing that
        // differs between the cases.
        arena.Neighbor.RunSpeed = 0;
        arena.Place(0, 2.5f);
        arena.Neighbor.Chase();
        arena.Test.Run(3);

        arena.Place(0, distance);
        arena.Test.Run(1);

        Assert.Equal(end, arena.Neighbor.State);
    }

    [Fact]
    public void HeDoesNotBeginHisHuntAnewAllTheTimeForOneWhoHangsInTheAirBeforeHim()
    {
        using var arena = new Arena(DifficultyMode.Insane);
        arena.Walker.Player.StopPlayer();
        // Hanging 8.6 m up, the player can be seen but not reached. The chase may start again up
        // to twice in twelve seconds, not at every look.
        arena.Place(0, 8, y: 8.6f);

        arena.Test.Run(12);

        Assert.InRange(arena.Story.Count(state => state == EnemyState.ChasePlayer), 1, 3);
    }

    [Fact]
    public void AfterHisSearchHeRunsToTheNoiseThatCameMeanwhile()
    {
        using var arena = new Arena();
        arena.Place(0, -20);
        arena.Neighbor.Search(new Vector3(0, 0, 5));
        arena.Test.Run(1);

        // The noise comes while he is still searching. It must not be lost: he ends in
        // MoveToPosition, where an undisturbed search ends in Idle.
        arena.Walker.Player.SetNoise(NoiseLevel.Footstep);
        arena.Test.Until(() => arena.Neighbor.State != EnemyState.Searching, seconds: 60);

        Assert.Equal(EnemyState.MoveToPosition, arena.Neighbor.State);
    }

    [Fact]
    public void HeCannotReachThroughGlass()
    {
        // Four panes around (0, 4) leave the player a closed space of about 0.9 by 0.8 m.
        OrientedBox[] booth =
        [
            Arena.Box(new(0, 1.5f, 3.6f), new(1, 3, 0.05f)), Arena.Box(new(0, 1.5f, 4.4f), new(1, 3, 0.05f)),
            Arena.Box(new(0.45f, 1.5f, 4), new(0.05f, 3, 1)), Arena.Box(new(-0.45f, 1.5f, 4), new(0.05f, 3, 1)),
        ];
        using var arena = new Arena(walls: booth);
        // The panes are built as ordinary walls and turned into glass afterwards by their layer.
        arena.Game.Runtime.Scenes.Active.GetAll<BoxCollider>().FindAll(box => box.Object.Name == "Wall")
            .ForEach(pane => pane.Object.Layer = Layers.Glass);
        arena.Place(0, 4);

        // Waits until he is within catching distance, as otherwise the test would also pass if he
        // stayed far away.
        arena.Test.Until(() => arena.Neighbor.DistanceToPlayer < arena.Neighbor.DistToCatch);
        arena.Test.Run(3);

        Assert.DoesNotContain(EnemyState.Catch, arena.Story);
    }

    [Fact]
    public void AfterAStunHeSearchesAndIsNotDistractedByHisOwnAlarm()
    {
        using var arena = new Arena();

        arena.Neighbor.HandleBulletHit(BulletAttribute.Freeze);
        // The two waits enclose the end of the freeze: the animator is still off at 9.8 s and on
        // again at 10.8 s.
        arena.Test.Run(9.8f);
        Assert.False(arena.Neighbor.CharacterSkin!.AnimatorController.Enabled);
        arena.Test.Run(1);

        // The whole story is compared, so a walk towards the alarm between the two states would
        // fail the test.
        Assert.Equal([EnemyState.Paralyzed, EnemyState.Searching], arena.Story);
        Assert.True(arena.Neighbor.CharacterSkin.AnimatorController.Enabled);
    }

    [Fact]
    public void AHitReplacesNoLongerDazeHoweverLittleIsLeftOfThat()
    {
        using var arena = new Arena();
        var man = arena.Neighbor;
        man.HandleBulletHit(BulletAttribute.Freeze);
        arena.Test.Run(man.FreezingTime - 0.5f);

        // Half a second of the freeze is left, less than a shock would last, and still the shock
        // must not replace it.
        man.HandleBulletHit(BulletAttribute.Shock);
        Assert.Equal(StunType.Freeze, man.StunType);

        man.HandleBulletHit(BulletAttribute.Freeze);
        // The second freeze starts the time afresh. Had it not, the first would have run out
        // during this wait, and the thrown item would take effect.
        arena.Test.Run(man.FreezingTime - 0.5f);
        man.HandleWorldItemHit(arena.Point(0, 0).Add(arena.Game.Runtime.Scenes.Active.Container.Create<WorldItem>()));
        Assert.Equal(StunType.Freeze, man.StunType);
        // Outlasts the remaining half second, so the next shock meets a man who is free again.
        arena.Test.Run(1);
        man.HandleBulletHit(BulletAttribute.Shock);
        Assert.Equal(StunType.Shocked, man.StunType);
    }

    [Fact]
    public void HeAlsoLooksAboutAtPointsThatAreNearHim()
    {
        using var arena = new Arena();
        var visits = new SearchLog();
        arena.Game.Get<EventAggregator>().Subscribe<IEnemySearchEvent>(visits);
        // A radius of 0.8 m puts the search points right beside him, where he could count them as
        // reached without stopping to look. The required duration of 10 to 15 seconds shows that
        // he does stop.
        arena.Neighbor.AiSettings = arena.Neighbor.AiSettings with { searchRadius = 0.8f };

        arena.Neighbor.Search(new Vector3(0, 0, 5));
        arena.Test.Until(() => visits.Outcome is not null, seconds: 30);

        Assert.Equal((false, 4), (visits.Outcome!.Value.Found, visits.Outcome.Value.PointsVisited));
        Assert.InRange(visits.Outcome.Value.DurationSeconds, 5 * 2, 5 * 2 + 5);
    }

    [Theory]
    [InlineData(true, EnemyState.Searching)]
    [InlineData(false, EnemyState.Idle)]
    public void OutColdInADoorwayHeLetsThePlayerPassAndLooksForHimAfterwardsUnlessTheThingWasThrown(bool isShot, EnemyState next)
    {
        // The walls leave a gap 1 m wide, from x = -0.5 to x = 0.5, and he lies in the middle of
        // it.
        using var arena = new Arena(walls: [Arena.Box(new(-3, 1.5f, 0), new(5, 3, 0.4f)), Arena.Box(new(3, 1.5f, 0), new(5, 3, 0.4f))]);
        arena.Place(0, -2);
        if (isShot)
            arena.Neighbor.HandleBulletHit(BulletAttribute.Exploded);
        else
            arena.Neighbor.HandleWorldItemHit(arena.Point(0, 0).Add(arena.Game.Runtime.Scenes.Active.Container.Create<WorldItem>()));

        arena.Walker.Steer(Vector3.UnitZ);
        // Getting from z = -2 to z = 2 within two seconds is possible just if his body doesn't
        // block the gap.
        arena.Test.Until(() => arena.Walker.Feet.Z > 2, seconds: 2);
        arena.Walker.Steer(Vector3.Zero);
        // Takes the player far away before he wakes, so his next state depends on what hit him and
        // not on whom he sees.
        arena.Place(-20, -20);
        arena.Test.Until(() => !arena.Neighbor.IsKnockedOut);

        Assert.Equal(next, arena.Neighbor.State);
    }

    [Fact]
    public void HeDoesNotRunPastOneWhomHeHuntsAndWhoHasSteppedAside()
    {
        using var arena = new Arena();
        arena.Place(0, 7);
        arena.Neighbor.Chase();
        arena.Test.Run(0.4f);
        // Puts the player level with him and 1.9 m to the side in mid-run. He must turn and catch
        // him within 0.6 s and not run on to the old spot.
        arena.Place(1.9f, arena.Neighbor.Object.Position.Z);
        arena.Test.Run(0.6f);

        Assert.Equal(EnemyState.Catch, arena.Neighbor.State);
    }

    [Fact]
    public void OneWhoRunsBehindHimAfterAStunIsHeardAndCannotSlipPastHim()
    {
        using var arena = new Arena();
        arena.Place(0, 9);
        arena.Neighbor.HandleBulletHit(BulletAttribute.Shock);
        arena.Test.Until(() => arena.Neighbor.State == EnemyState.Searching);
        arena.Place(2, -3);

        for (var step = 0; step < 8; step++)
        {
            // A footstep every half second for four seconds, from behind his back, so that hearing
            // has to lead him to the player.
            arena.Walker.Player.SetNoise(NoiseLevel.Footstep);
            arena.Test.Run(0.5f);
        }

        Assert.Contains(EnemyState.ChasePlayer, arena.Story);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void HeJumpsALinkAndGoesOnAndAFreezeInTheAirLeavesHimOnTheFloor(bool freezes)
    {
        // The fence is 0.9 m high and reaches from x = -25 to x = 45, so the link from z = 2 to z
        // = 4 is the sensible way to the goal.
        using var arena = new Arena(
            build: scene => scene.Add("Window", new(0, 0, 2)).Add(new NavLink(scene.Add("End", new(0, 0, 4)))),
            walls: Arena.Box(new(10, 0.45f, 3), new(70, 0.9f, 0.2f)));
        var goal = new Vector3(3, 0, 8);

        arena.Neighbor.WalkToDestination(goal);
        // A height above 0.4 m shows that he is in the middle of the jump, which is when the
        // freeze has to hit him.
        arena.Test.Until(() => arena.Neighbor.Object.Position.Y > 0.4f);
        if (freezes)
        {
            arena.Neighbor.HandleBulletHit(BulletAttribute.Freeze);
            arena.Test.Run(1);
            Assert.Equal((EnemyState.Paralyzed, 0), (arena.Neighbor.State, arena.Neighbor.Object.Position.Y));
            arena.Test.Until(() => !arena.Neighbor.IsKnockedOut);
            arena.Neighbor.WalkToDestination(goal);
        }

        arena.Test.Until(() => arena.Neighbor.DistanceTo(goal) < 1.1f);
        // The freeze breaks off the first jump, so he has to take the link a second time to reach
        // the goal.
        Assert.Equal(freezes ? 2 : 1, arena.Story.Count(state => state == EnemyState.Jumping));
    }

    [Theory]
    [InlineData(DifficultyMode.Normal)]
    [InlineData(DifficultyMode.Hard)]
    public void HeDoesAtEachPointWhatThatPointIsFor(DifficultyMode mode)
    {
        using var arena = new Arena(mode);
        SceneObject[] round = [arena.Point(0, 0), arena.Point(3, 0), arena.Point(3, 3)];
        // The three points differ on purpose: the first has an animation of its own, the second
        // forbids a pause, and the third has nothing special.
        round[0].Add(new CustomIdleAnimation(arena.Game.Runtime.Content.Require<Model>("Models/People/Neighbor").Clip("stir")));
        round[1].Add<SuppressIdle>();
        HashSet<(EnemyState, int)> stops = [];
        arena.Neighbor.SetPatrolPoints(round);
        // The set folds repeated rounds into one entry per state and point. Stopping away from all
        // points gives the index -1, which also fails the comparison.
        arena.Neighbor.OnStateChanged += (man, _) =>
            stops.Add((man.State, Array.FindIndex(round, point => man.DistanceTo(point.Position) < 1)));

        arena.Test.Run(90);

        // Patrol is the walk between the points and is left out. The second point must not appear,
        // since he passes it without a pause.
        Assert.Equal([(EnemyState.Idle, 2), (EnemyState.Interact, 0)], stops.Where(stop => stop.Item1 != EnemyState.Patrol).Order());
    }

    [Fact]
    public void TwoShotsShakeOneCardOutOfHim()
    {
        using var arena = new Arena();

        arena.Neighbor.HandleBulletHit(BulletAttribute.DropKey);
        arena.Neighbor.HandleBulletHit(BulletAttribute.DropKey);
        arena.Test.Run(3);

        var card = Assert.Single(arena.Game.Runtime.Scenes.Active.GetAll<BackpackItem>(), view => view.ItemType == ItemType.CardSilver);
        // After three seconds the card must lie on the floor, neither sunk into it nor still
        // falling, and beside him where the player can pick it up.
        Assert.InRange(card.Object.Position.Y, -0.01f, 0.2f);
        Assert.InRange(arena.Neighbor.DistanceTo(card.Object.Position), 0.4f, 4);
    }

    [Fact]
    public void HeNeitherSeesNorCatchesAPlayerWhoIsJustBehindASwingingLeaf()
    {
        using var arena = new Arena();
        var leaf = arena.Point(0, 1.1f);
        leaf.Layer = Layers.DoorProcessingInteracting;
        leaf.Add(new BoxCollider { Size = new Vector3(2, 5, 0.05f) });
        arena.Neighbor.RunSpeed = 0;
        // The player stands 1.25 m away with the leaf at 1.1 m between them, well within reach if
        // it weren't there.
        arena.Place(0, 1.25f);

        arena.Neighbor.Chase();
        arena.Test.Run(1);

        Assert.Equal((true, 0), (arena.IsFree, arena.Neighbor.Visibility));
        // With the leaf gone and nothing else changed he catches the player, which proves that it
        // was the leaf that held him back and not the distance.
        leaf.IsActive = false;
        arena.Test.Until(() => !arena.IsFree, seconds: 1);
    }

    [Fact]
    public void OnInsaneASecondChanceGetsThePlayerOutOfADeadEnd()
    {
        // The walls form a corridor 1.25 m wide that is closed at z = 4.5, so the way out leads
        // past the neighbour.
        using var arena = new Arena(DifficultyMode.Insane, null, null,
            Arena.Box(new(-1.125f, 1, 2), new(1, 3, 6)), Arena.Box(new(1.125f, 1, 2), new(1, 3, 6)), Arena.Box(new(0, 1, 5), new(3, 3, 1)));
        // Pays for the second chance that is bought in the window below.
        arena.Game.Get<IApplesHolder>().AddGoldenApples(100, ResourceItemType.Play, ItemId.StopNeighbour);
        arena.Place(0, 3.5f);
        arena.Test.Until(() => arena.Game.Windows().IsOpen(WindowType.PopupReborn));
        arena.Test.Click("RebornForApples");
        arena.Test.Run(1.5f);
        // Drops the chase and the catch from before, so the last check covers just the time after
        // the second chance.
        arena.Story.Clear();

        arena.Walker.Steer(-Vector3.UnitZ);
        // From z = 3.5 this is more than 25 m in eight seconds, which fails if he blocks the
        // corridor.
        arena.Test.Until(() => arena.Walker.Feet.Z < -22, seconds: 8);
        arena.Walker.Steer(Vector3.Zero);
        arena.Test.Until(() => arena.Story.Count > 0);

        arena.Test.Run(5);

        Assert.DoesNotContain(EnemyState.ChasePlayer, arena.Story);
    }

    [Fact]
    public void ASteadyChaseAllocatesNothing()
    {
        using var arena = new Arena();
        // Lets him see the player at 22 m, far beyond his usual range, so the chase lasts through
        // the whole measurement without a catch.
        arena.Neighbor.SetDetectDistance(100);
        arena.Place(0, 22);
        // Noticing the player and starting the chase may allocate, so both are over before the
        // count begins.
        arena.Test.Run(3);

        var before = GC.GetAllocatedBytesForCurrentThread();
        arena.Test.Run(2);

        Assert.Equal((0, EnemyState.ChasePlayer), (GC.GetAllocatedBytesForCurrentThread() - before, arena.Neighbor.State));
    }

    /// <summary>
    /// Keeps the outcome of the latest search. Null means that none has ended yet, which is what
    /// the test waits on.
    /// </summary>
    private sealed class SearchLog : IEnemySearchEvent
    {
        public SearchOutcome? Outcome { get; private set; }

        public void OnEvent(BaseAI enemy, SearchOutcome outcome) => Outcome = outcome;
    }
}
