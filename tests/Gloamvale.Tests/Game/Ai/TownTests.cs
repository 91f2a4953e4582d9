/*
 * Plays out encounters in the town with the policeman, the neighbour, the shopkeeper, the cat, the
 * drones and the police van. Every test creates its own Arena, whose build callback adds zones,
 * vans or bindings to the scene before play begins. The player is moved with Place, which takes x
 * and z, then simulated time passes and enemy states, windows or sounds are compared. The
 * shopkeeper and the drones are taken from the ViewPool, while WithCat and Relay prepare the cat
 * and the van's triggers.
 */
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Ai;
using Gloamvale.Game.Ai.States;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Damage;
using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.World.Flows;
using Gloamvale.Game.World.Triggers;

namespace Gloamvale.Tests.Game.Ai;

public sealed class TownTests
{
    [Theory]
    [InlineData(0, false)]
    [InlineData(-4, true)]
    public void ThePolicemanArrestsOnlyATrespasserAndOffersNoSecondChance(float offset, bool arrests)
    {
        using var arena = new Arena(build: scene => Arena.Zone(scene, "DangerousZone", new(31, 0, 6), new(2, 4, 2)));

        // The zone's centre is at x = 31. An offset of -4 puts the player right there, while 0
        // leaves him at 35, outside it but still near the policeman's beat.
        arena.Place(35 + offset, 6);
        arena.Test.Run(7);

        var windows = arena.Game.Windows();
        // An arrest goes straight to the screen blocker, without the popup that a catch by the
        // neighbour brings.
        Assert.Equal((!arrests, arrests, false),
            (arena.IsFree, windows.IsOpen(WindowType.ScreenBlocker), windows.IsOpen(WindowType.PopupReborn)));
    }

    [Fact]
    public void WhomThePolicemanHoldsIsNotFreedByAShockThatTheNeighbourGets()
    {
        using var arena = new Arena(build: scene => Arena.Zone(scene, "DangerousZone", new(31, 0, 6), new(2, 4, 2)));
        arena.Place(31, 6);
        arena.Test.Until(() => arena.Policeman.State == EnemyState.Catch);

        arena.Neighbor.Stun(StunType.Shocked, 5, silent: true);

        // The neighbour must really be knocked out, or the player's staying caught would prove
        // nothing about whose stun frees him.
        Assert.Equal((true, false), (arena.Neighbor.IsKnockedOut, arena.IsFree));
    }

    [Theory]
    [InlineData(DifficultyMode.Normal, EnemyState.Patrol)]
    [InlineData(DifficultyMode.Hard, EnemyState.MoveToPosition)]
    public void InTheHardModesHeComesToWhereTheNeighbourLostThePlayer(DifficultyMode mode, EnemyState state)
    {
        using var arena = new Arena(mode);
        // Patrol is set beforehand, so that a later MoveToPosition can only come from what happens
        // in the chase.
        arena.Policeman.Patrol();
        arena.Place(0, 8);
        arena.Test.Until(() => arena.Neighbor.State == EnemyState.ChasePlayer);
        arena.Test.Step(5);

        // The sudden jump across the town makes the neighbour lose sight of him and go over to
        // Searching, which is the moment when the policeman is called in the hard mode.
        arena.Place(25, -20);
        arena.Test.Until(() => arena.Neighbor.State == EnemyState.Searching);

        Assert.Equal(state, arena.Policeman.State);
    }

    [Fact]
    public void AfterAStunTheNeighbourDoesNotHuntAPlayerWhoIsElsewhereInTheTown()
    {
        using var arena = new Arena();
        arena.Place(25, -20);
        arena.Neighbor.SetParalyzed(StunType.Freeze, 1, useParalyzeTime: true);
        // The freeze of 1 second is over after 2.5. IsKnockedOut is checked as well, so that a
        // neighbour who is merely still frozen can't pass for one who isn't hunting.
        arena.Test.Run(2.5f);

        Assert.Equal((false, false), (arena.Neighbor.IsKnockedOut, arena.Neighbor.IsChasing));
    }

    [Theory]
    [InlineData(DifficultyMode.Normal, true)]
    [InlineData(DifficultyMode.Normal, false)]
    [InlineData(DifficultyMode.Ghost, true)]
    public void HeLiesInWaitOnlyForOneWhomHeChasedIntoTheVan(DifficultyMode mode, bool isChasing)
    {
        using var arena = new Arena(mode, scene => scene.Add("Van").Add(new PoliceVan(Relay(scene, 10), Relay(scene, 2))));
        var man = arena.Policeman;
        arena.Place(35, 20);
        man.ForceChase();
        // Going back to Patrol ends the chase before the player enters the van, so there is nobody
        // to lie in wait for.
        if (!isChasing)
            man.Patrol();

        arena.Place(35, -20);
        arena.Test.Run(10);
        Assert.Equal(isChasing, man.CurrentState is PolicemanVanAmbushState);
        // At z = -17 he is 3 from the van's centre: out of the small trigger but still within the
        // large one. That is where a waiting policeman takes up the chase again.
        arena.Place(35, -17);

        Assert.Equal(isChasing, man.State == EnemyState.ChasePlayer);
    }

    [Fact]
    public void TheVansConsoleWorksOnlyFromInsideTheVan()
    {
        // The flow is assigned inside the build callback, which has to run while the Arena is
        // constructed, before the first Interact.
        var (games, flow) = (0, default(InteractableFlow)!);
        using var arena = new Arena(DifficultyMode.Ghost, scene =>
        {
            var van = scene.Add("Van");
            van.Add(new PoliceVan(Relay(scene, 10), Relay(scene, 2)));
            van.Add(new PoliceVanConsole(flow = van.AddButtonFlow(), () => games++));
        });

        // The counter is read after each attempt and adds up: outside at -17 gives 0, inside at
        // -20 gives 1, and outside again leaves it at 1.
        int[] started = [.. new[] { -17, -20, -17 }.Select(z =>
        {
            arena.Place(35, z);
            flow.Interact();
            return games;
        })];

        Assert.Equal([0, 1, 1], started);
    }

    [Fact]
    public void TheKeepersNameShowsToOneWhoComesNear()
    {
        using var arena = new Arena(DifficultyMode.Ghost);
        var keeper = arena.Test.Await(arena.Game.Get<ViewPool>().PopAsync<MrCao>("MrCao"))!;

        arena.Place(0, 3);

        var name = arena.Test.Text("PERSON_MrCao");
        // The list pattern accepts exactly one sign among the keeper's children, and it must be
        // live and carry the translated name.
        arena.Test.Until(() => keeper.Object.GetAllInChildren<WorldText>() is [{ IsLive: true } sign] && sign.Text == name, seconds: 5);
    }

    [Theory]
    [InlineData(DifficultyMode.Normal, true)]
    [InlineData(DifficultyMode.Ghost, false)]
    public void TheKeeperSellsToWhoeverUsesHimAndGreetsGhosts(DifficultyMode mode, bool sells)
    {
        using var arena = new Arena(mode);
        var keeper = arena.Test.Await(arena.Game.Get<ViewPool>().PopAsync<MrCao>("MrCao"))!;
        var uses = 0;
        keeper.OnInteracted += () => uses++;
        List<string> heard = [];
        arena.Place(0, 3);
        // The raycaster's target is set by hand, so that the keeper counts as what the player
        // looks at without the camera being aimed.
        arena.Game.Get<PlayerRaycaster>().FoundTarget = keeper.Object;
        // Listening starts after the player has been placed, so sounds that began earlier don't
        // count as a greeting.
        arena.Game.Runtime.Sounds.Started += sound => heard.Add(sound.Path);

        keeper.Interact();

        Assert.Equal((1, sells), (uses, arena.Game.Windows().IsOpen(WindowType.Shop)));
        Assert.Equal(!sells, heard.Contains("event:/Characters/MrCao/MrCaoHello"));
    }

    [Fact]
    public void TheKeeperCallsThePolicemanAndASecondFreezeLastsItsWholeTime()
    {
        using var arena = new Arena();
        var keeper = arena.Test.Await(arena.Game.Get<ViewPool>().PopAsync<MrCao>("MrCao"))!;
        arena.Place(25, -24);

        keeper.HandleBulletHit(BulletAttribute.Freeze);
        Assert.Equal(EnemyState.ChasePlayer, arena.Policeman.State);
        arena.Test.Run(3);
        keeper.Stun(StunType.Freeze);
        // This is 7.5 seconds after the first freeze but 4.5 after the second, and he must still
        // be frozen. One more second makes 5.5 after the second, by which time he must be free.
        arena.Test.Run(4.5f);
        Assert.True(keeper.IsFrozen);
        arena.Test.Run(1);

        Assert.False(keeper.IsFrozen);
    }

    /// <summary>
    /// The cat's patience ends between 7.5 and 8.5 seconds. Petting it makes even a stay of 20
    /// harmless.
    /// </summary>
    [Theory]
    [InlineData(7.5f, false, false)]
    [InlineData(8.5f, false, true)]
    [InlineData(20, true, false)]
    public void TheCatGivesAwayWhoLingersUnlessHePetsIt(float stay, bool pets, bool calls)
    {
        using var arena = WithCat(out var cat);

        arena.Place(-15, -11.5f);
        if (pets)
            cat.Interact();
        arena.Test.Run(stay);
        // Any petting must be over by now, with the view back in the player's own camera, before
        // he walks away.
        Assert.True(arena.IsFree && arena.Walker.Player.MainCamera.IsLive);
        arena.Place(-20, -20);
        arena.Test.Run(3);

        Assert.Equal(calls, arena.Story.Contains(EnemyState.MoveToPosition));
    }

    [Fact]
    public void WhoIsHitWhilePettingTheCatSeesByWhomAndStaysStunned()
    {
        using var arena = WithCat(out var cat);
        arena.Place(-15, -11.5f);
        cat.Interact();
        arena.Test.Run(1.5f);
        Assert.False(arena.Walker.Player.MainCamera.IsLive);

        arena.Walker.Player.StunPlayer(5);
        // Two seconds into a stun of 5, the hit has already given him back his own camera but not
        // his freedom. Four more seconds bring the total to 6, past the stun's end.
        arena.Test.Run(2);
        Assert.Equal((true, false), (arena.Walker.Player.MainCamera.IsLive, arena.IsFree));
        arena.Test.Run(4);
        Assert.True(arena.IsFree);
    }

    [Fact]
    public void AStunnedCatRefusesToBePettedOnlyForAWhileAndShrugsOffUnknownHits()
    {
        using var arena = WithCat(out var cat);
        var pettings = 0;
        cat.OnInteractionComplete += () => pettings++;

        // The first petting falls into the stun and is refused. Ten seconds later that stun has
        // worn off and Exploded is ignored, so the second goes through and the count is 1.
        cat.Stun(StunType.Hit);
        cat.Interact();
        arena.Test.Run(10);
        cat.Stun(StunType.Exploded);
        cat.Interact();
        arena.Test.Run(10);

        Assert.Equal(1, pettings);
    }

    [Fact]
    public void ADroneFreezesThePlayerCallsThoseOfItsPackThatAreNearAndLeavesHimTimeToRun()
    {
        // The first two posts are 17 apart, while the third is at least 30 from either, too far to
        // be called. Every route runs from its post to a point 4 further along z.
        Vector3[] posts = [new(-15, 0, 5), new(-15, 0, -12), new(15, 0, -15)];
        using var arena = new Arena(build: scene => scene.Container.BindInstance(new ScorpionDronePatrolPoints(
            [.. posts.Select(post => new[] { scene.Add("Post", post), scene.Add("Post", post + 4 * Vector3.UnitZ) })])));
        // With the neighbour switched off, whatever takes the player's freedom here comes from the
        // drones.
        arena.Neighbor.SetActiveAi(false);
        var drones = posts.Select((post, index) => arena.Test.Await(arena.Game.Get<ViewPool>().PopAsync<ScorpionDrone>(
            ScorpionDrone.Key, post, Quaternion.Identity, additionalData: $$"""{"index":{{index}}}"""))!).ToList();

        arena.Place(-15, 12);
        arena.Test.Until(() => drones[0].State == EnemyState.ChasePlayer);
        arena.Test.Step(3);
        Assert.Equal((EnemyState.Searching, EnemyState.Patrol), (drones[1].State, drones[2].State));
        arena.Test.Until(() => arena.Walker.State.HasState(PlayerState.IsFrozen));
        arena.Test.Until(() => arena.IsFree);

        // The player stays where he was frozen, and for 140 frames after the thaw none of the
        // drones may freeze him again.
        for (var frame = 0; frame < 140; frame++, arena.Test.Step())
            Assert.True(arena.IsFree);
    }

    /// <summary>
    /// The caller owns the returned Arena and must dispose it. The view is bound as an instance so
    /// that it can be fetched for the out parameter, and AlienCat is bound eagerly because no test
    /// resolves it.
    /// </summary>
    private static Arena WithCat(out AlienCatView cat)
    {
        var arena = new Arena(build: scene =>
        {
            var barrel = scene.Add("Cat", new(-15, 0, -10));
            scene.Container.BindInstance(barrel.Add(new AlienCatView(barrel)));
            scene.Container.Bind<AlienCat>().Eager();
        });
        cat = arena.Game.Get<AlienCatView>();
        return arena;
    }

    /// <summary>
    /// Each relay is a cube around the van's position at (35, 0, -20), so triggers of different
    /// sizes lie one inside the other.
    /// </summary>
    private static ColliderHandler Relay(Scene scene, float size) =>
        Arena.Zone(scene, "", new(35, 0, -20), new(size)).Add<ColliderHandler>();
}
