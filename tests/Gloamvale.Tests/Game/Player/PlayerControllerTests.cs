using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Damage;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Core.Util;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Inventory.Holding;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.Player.Movement;
using Gloamvale.Game.Player.Overlays;
using Gloamvale.Game.Player.Spawning;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.World.Triggers;
using Gloamvale.Tests.Engine.Physics;
using static Gloamvale.Tests.Engine.Physics.PhysicsBench;

namespace Gloamvale.Tests.Game.Player;

public sealed class PlayerControllerTests
{
    [Theory]
    [InlineData(StunType.Hit, "SELF_STUNNED")]
    [InlineData(StunType.Shocked, "SELF_SHOCKED")]
    [InlineData(StunType.Freeze, "SELF_FROZEN")]
    public void AnEffectHoldsHimInMidAirForItsTimeAndLeavesNothingBehind(StunType type, string message)
    {
        using var game = new TestGame();
        var walker = Walker.OnAFloor(game);
        walker.Walk(0.3f, Key.Space);
        var held = walker.Position;

        walker.Player.Stun(type, 2, silent: false);
        walker.Turn(90);
        walker.Walk(1.8f, Key.W, Key.C);

        Assert.Contains(game.Test.Text(message), game.Test.Texts());
        Assert.True(walker.State.HasState(PlayerState.IsFrozen) && game.Windows().IsOpen(WindowType.ScreenBlocker) && !walker.IsSitting);
        Assert.False(walker.Player.CanBeStunned(type, 1));
        AssertNear(held, walker.Position);

        game.Test.Run(1.4f);
        walker.Walk(0.5f, Key.W);
        game.Test.Run(0.5f);

        AssertNear(new Vector3(0, 0, 2), walker.Position, 0.05f);
        AssertNear(Vector3.UnitZ, walker.Player.MainCamera.Object.Forward, 0.001f);
        Assert.Equal(0, walker.Player.Settings.PlayerViewCamera.Object.Require<FreezeEffect>().EffectRange);
        Assert.Empty(game.ShownWindows());
        Assert.False(walker.State.HasState(PlayerState.IsFrozen));
    }

    [Fact]
    public void AnEffectShutsThePocketsWhichCouldNotBeClickedUnderIt()
    {
        using var game = new TestGame();
        var walker = Walker.OnAFloor(game);
        game.Windows().OpenWindow(WindowType.BackpackView);
        Assert.True(game.Windows().IsOpen(WindowType.BackpackView));

        walker.Player.Stun(StunType.Shocked, 1, silent: false);

        Assert.False(game.Windows().IsOpen(WindowType.BackpackView));
    }

    [Theory]
    [InlineData(BulletAttribute.Freeze)]
    [InlineData(BulletAttribute.Exploded)]
    public void AHitInTheFrameThatPausesTheGameLeavesTheWindowUsable(BulletAttribute bullet)
    {
        using var game = new TestGame();
        var walker = Walker.OnAFloor(game);
        game.Test.Press(Key.O);
        Assert.True(game.Get<TimeManager>().IsPaused);

        walker.Player.HandleBulletHit(bullet);
        Assert.False(walker.Player.CanBeStunned(StunType.Shocked, 1));
        game.Test.Press(Key.Escape);
        game.Test.Run(0.5f);

        Assert.Empty(game.ShownWindows());
        Assert.False(game.Get<TimeManager>().IsPaused);
        Assert.True(walker.Player.CanBeStunned(StunType.Shocked, 1));
    }

    [Theory]
    [InlineData(StunType.Hit, true)]
    [InlineData(StunType.Hit, false)]
    [InlineData(StunType.Freeze, true)]
    public void AnEffectNeverSwallowsTheFadeBeforeARestart(StunType type, bool comesFirst)
    {
        using var game = new TestGame();
        game.Runtime.Scenes.Add(new TestRuntime.InlineScene(Scenes.LoadingScene, _ => { }));
        var walker = Walker.OnAFloor(game);
        var losses = 0;
        game.Get<RebornHandler>().OnPlayerLoose += () => losses++;

        if (comesFirst)
            walker.Player.Stun(type, 1, silent: false);
        game.Get<RebornHandler>().Reload();
        if (!comesFirst)
            walker.Player.Stun(type, 1, silent: false);

        game.Test.Run(2.9f);
        Assert.Equal(0, losses);
        game.Test.Run(0.12f);
        Assert.Equal((1, Scenes.Level1), (losses, game.Get<SceneController>().ActiveLevelName));
    }

    [Theory]
    [InlineData(StunType.Shocked)]
    [InlineData(StunType.Freeze)]
    public void APauseHoldsAnEffectStillAndItsTimeToo(StunType type)
    {
        using var game = new TestGame();
        var walker = Walker.OnAFloor(game);
        walker.Player.Stun(type, 1, silent: false);
        game.Test.Run(0.5f);

        game.Test.Press(Key.O);
        var view = walker.Player.MainCamera.Object.Rotation;
        game.Test.Run(3);
        Assert.Equal(view, walker.Player.MainCamera.Object.Rotation);

        game.Test.Press(Key.Escape);
        game.Test.Run(0.3f);
        Assert.True(walker.State.HasState(PlayerState.IsFrozen));
        game.Test.Run(0.3f);
        Assert.False(walker.State.HasAnyState(PlayerState.IsFrozen | PlayerState.IsControlDisabled));
    }

    [Fact]
    public void BetweenTwoSafeZonesThatHeTouchesAtOnceHeStaysSafe()
    {
        using var game = new TestGame();
        var walker = Walker.OnAFloor(game, scene =>
        {
            foreach (var z in new[] { 0, 2.3f })
                scene.Add("Strip", Vector3.UnitZ * z).Add(new BoxCollider { Size = new(2), IsTrigger = true }).Object.Tag = "StopChasing";
        });

        walker.Walk(0.6f, Key.W);
        Assert.True(walker.State.HasState(PlayerState.IsPlayerInSafeZone));
        walker.Walk(0.6f, Key.W);
        Assert.False(walker.State.HasState(PlayerState.IsPlayerInSafeZone));
    }

    [Fact]
    public void ACatchOutlastsARunningFreezeAndARebirthGivesHimHisViewBack()
    {
        using var game = new TestGame();
        var walker = Walker.OnAFloor(game);
        walker.Turn(40);
        game.Test.Step();
        walker.Player.FreezePlayer(1);

        game.Get<RebornHandler>().RebornStart();
        walker.Player.Object.Angles = new Vector3(0, 200, 0);
        walker.Walk(2, Key.W);
        Assert.True(walker.State.HasState(PlayerState.IsCaught | PlayerState.IsControlDisabled));

        game.Get<RebornHandler>().Reborn();
        walker.Walk(0.5f, Key.W);
        AssertNear(Vector3.Transform(Vector3.UnitZ * 2, Rotations.FromAngles(0, 40)), walker.Position, 0.05f);
    }

    [Theory]
    [InlineData(StunType.Hit)]
    [InlineData(StunType.Shocked)]
    [InlineData(StunType.Freeze)]
    [InlineData((StunType)99)]
    public void ATrapIsHeardAndItsEndDoesNotFreeACaughtPlayer(StunType type)
    {
        using var game = new TestGame();
        var walker = Walker.OnAFloor(game);
        List<int> noises = [];
        walker.Player.OnMakingNoise += (_, level) => noises.Add(level);
        walker.Player.Catch();

        walker.Player.Stun(type, 0.5f, silent: true);
        walker.Walk(2, Key.W);

        Assert.Equal([3], noises);
        AssertNear(Vector3.Zero, walker.Position, 0.05f);
        walker.Player.UnCatch();
        walker.Walk(0.5f, Key.W);
        Assert.True(walker.Position.Z > 1);
    }

    [Fact]
    public void AGivenRotationTurnsTheBodyAndPitchesOnlyTheCamera()
    {
        using var game = new TestGame();
        var player = Walker.OnAFloor(game).Player;
        var rotation = Rotations.FromAngles(new Vector3(25, 70, 10));

        player.View.SetRotation(rotation);
        game.Test.Step(2);

        AssertNear(Vector3.UnitY, player.Object.Up, 0.001f);
        AssertNear(Vector3.Transform(Vector3.UnitZ, rotation), player.MainCamera.Object.Forward, 0.001f);
    }

    [Fact]
    public void AListenerThatThrowsDoesNotKeepHimWithoutControl()
    {
        using var game = new TestGame();
        var walker = Walker.OnAFloor(game);
        walker.Player.StopPlayer();
        walker.State.OnStateChange += Fail;

        walker.Player.UnStopPlayer();
        walker.State.OnStateChange -= Fail;

        Assert.False(walker.State.HasState(PlayerState.IsControlDisabled));
        Assert.NotEmpty(game.Test.TakeExceptions());

        static void Fail() => throw new InvalidOperationException("A quest is broken.");
    }

    [Fact]
    public void StoppingThePlayerIsReportedOnceAndLeavesHimInHisZones()
    {
        using var game = new TestGame();
        var (entries, stops) = (0, 0);
        var walker = Walker.OnAFloor(game, scene =>
        {
            var zone = scene.Add("Home");
            zone.Tag = "StopChasing";
            zone.Add(new BoxCollider { Size = new Vector3(4), IsTrigger = true });
            zone.Add<TriggerEnter>().TriggerEnterEvent += _ => entries++;
        });
        walker.Player.Object.Require<HandlerActivateFunctionalComponent>().ToggleKinematicEvent += _ => stops++;

        foreach (var (change, reported) in new (Action, int)[]
        {
            (walker.Player.StopPlayer, 1), (walker.Player.StopPlayer, 1), (walker.Player.UnStopPlayer, 2),
        })
        {
            change();
            game.Test.Step();
            Assert.Equal((1, reported, true), (entries, stops, walker.State.HasState(PlayerState.IsPlayerInSafeZone)));
        }

        walker.Walk(1, Key.W);
        Assert.False(walker.State.HasState(PlayerState.IsPlayerInSafeZone));
    }

    [Fact]
    public void WithoutControlHeComesToAHalt()
    {
        using var game = new TestGame();
        var walker = Walker.OnAFloor(game);
        walker.Hold(Key.W);
        game.Test.Run(0.5f);

        walker.Player.ChangePlayerInputState(false);
        game.Test.Run(3);

        Assert.InRange(walker.Position.Z, 2, 3.5f);
    }

    [Fact]
    public void SlowingBulletsAddUpToAStandstillAndWearOff()
    {
        using var game = new TestGame();
        var walker = Walker.OnAFloor(game);

        walker.Player.HandleBulletHit(BulletAttribute.SlowDown);
        walker.Walk(1, Key.W);
        Assert.Equal(2.8f, walker.Position.Z, 0.05f);

        for (var bullet = 0; bullet < 5; bullet++)
            walker.Player.HandleBulletHit(BulletAttribute.SlowDown);
        Assert.Equal(0, game.Get<PlayerMovement>().SpeedMultiplier);
        for (var bullet = 0; bullet < 6; bullet++)
            walker.Player.HandleBulletStop(BulletAttribute.SlowDown);
        Assert.Equal(1, game.Get<PlayerMovement>().SpeedMultiplier);
    }

    [Theory]
    [InlineData(PlayerSpawnPointType.Portal, 9)]
    [InlineData(PlayerSpawnPointType.BasementDoor, 0)]
    public void ARememberedSpawnPointIsUsedOnceIfTheLevelHasIt(PlayerSpawnPointType remembered, float x)
    {
        using var game = new TestGame();
        game.Get<PlayerDataHolder>().Data.rememberedSpawnPoint = remembered;

        Assert.Equal(x, Walker.OnAFloor(game).Position.X, 0.01f);
        Assert.Equal(0, Walker.OnAFloor(game).Position.X, 0.01f);
    }

    [Fact]
    public void AMiniGameInBetweenLeavesTheStorysSpawnPointToTheStory()
    {
        using var game = new TestGame();
        var (player, session) = (game.Get<PlayerDataHolder>(), game.Get<SessionDataHolder>());
        player.Data.rememberedSpawnPoint = PlayerSpawnPointType.Portal;

        session.Data.miniGameType = MiniGameType.Lever;
        Assert.Equal(0, Walker.OnAFloor(game).Position.X, 0.01f);
        session.Data.miniGameType = MiniGameType.None;
        Assert.Equal(9, Walker.OnAFloor(game).Position.X, 0.01f);
    }

    [Theory]
    [InlineData(ItemSize.Big, true, true, true)]
    [InlineData(ItemSize.Small, true, true, false)]
    [InlineData(ItemSize.Big, false, false, false)]
    public void TheHandsThatAnItemNeedsEndOnItsAnchors(ItemSize size, bool carries, bool rightHolds, bool leftHolds)
    {
        using var game = new TestGame();
        var walker = Walker.OnAFloor(game);
        var eye = walker.Player.MainCamera.Object;
        var (right, left) = (eye.AddChild("Right", new Vector3(0.2f, -0.1f, 0.4f)), eye.AddChild("Left", new Vector3(-0.2f, -0.1f, 0.4f)));
        walker.Player.Animation.IK.SetItemSize(size);
        walker.Player.Animation.IK.SetAcnhors(right, left);
        walker.State.SetState(PlayerState.CarryItem, carries);

        walker.Walk(0.3f, Key.W);

        Assert.Equal((rightHolds, leftHolds), (IsOn("BipRHand", right), IsOn("BipLHand", left)));

        // An anchor is the middle of the palm, and the bone begins at the wrist.
        bool IsOn(string hand, SceneObject anchor) => Vector3.Distance(eye.Find(hand)!.Position, anchor.ToWorld(new(0, 0, -0.06f))) < 0.03f;
    }

    [Fact]
    public void AGestureReportsItsMiddleAndEndsInThePoseForWhatTheHandsHold()
    {
        using var game = new TestGame();
        var player = Walker.OnAFloor(game).Player;
        var (animation, moments) = (player.Animation, 0);
        player.Settings.PlayerAnimationEventReceiver.MidCarryInteractAnimEvent += () => moments++;
        animation.ItemSetBool(HandsParameter.BigItem, true);
        animation.OnTakeFromInventoryWithoutAnim();

        animation.OnCarryInteract(TypeCarryAnimation.Magnet);
        game.Test.Run(1.5f);
        Assert.Equal((1, "carry"), (moments, animation.ItemAnimator.Current().Name));

        animation.OnThrowItem();
        animation.OnHideInventoryItem();
        game.Test.Run(0.5f);
        Assert.Equal("idle", animation.ItemAnimator.Current().Name);
    }

    [Fact]
    public void AnItemsBlockerThrowsItemsBackAndLetsThePlayerThrough()
    {
        using var game = new TestGame();
        var walker = Walker.OnAFloor(game, scene => scene.Add("Blocker", Vector3.UnitZ * 2)
            .Add(new BoxCollider { Size = new Vector3(20, 20, 1), IsTrigger = true }).Object.Add<ItemsBlocker>());
        var item = game.Test.Ball("Apple", new Vector3(3, 1, 0), 0.1f).Floating();
        item.Object.Add(game.Runtime.Scenes.Active.Container.Create<WorldItem>());
        item.Velocity = Vector3.UnitZ * 4;

        walker.Walk(1, Key.W);

        AssertNear(Vector3.UnitZ * -2, item.Velocity);
        Assert.Equal(4, walker.Position.Z, 0.05f);
    }
}
