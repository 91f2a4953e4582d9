/*
 * Checks the siege mode from both sides of the network: mounting a catapult, aiming, firing, its
 * shield, and how a rider is thrown off. Begin starts a match of one against one and returns the
 * host's copy of the green catapult; Mount brings a player to a catapult through the host and lets
 * him ask for the seat from his own side. Changes need time to cross the network, so a test has to
 * run the net between an action and what it checks on the other side.
 */
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Battle.Arena;
using Gloamvale.Game.Battle.Catapults;
using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Tests.Game.Battle;

public sealed class SiegeTests
{
    [Fact]
    public void ARiderThrowsAStoneThatFreezesEnemiesWhereItLands()
    {
        using var battle = Begin(out var green);
        var (rider, target) = (battle.Player(1, seenBy: 1).Object.Require<NetPlayerController>(), battle.Player(0, seenBy: 0));
        Mount(battle, 1, green);
        // The green catapult is the second one on the client too, so this is its copy of the one
        // mounted on the host.
        Assert.Same(battle.Network(1).All<CatapultNet>()[1], rider.Mount);

        Assert.All(["CatStone", "Slingshot"], part =>
            Assert.True(battle.Net[1].Drawing.MainCamera!.Sees(rider.Mount!.Object.Find(part)!.Require<MeshRenderer>().Bounds), part));

        // The catapult turns with the rider's look.
        var aim = rider.AimRay;
        var point = rider.Mount!.AimPoint(aim, out _);
        Assert.InRange(Vector3.Distance(rider.Object.Position.Flat(), point.Flat()), 6, 37.5f);
        // The ring is small while no enemy stands where the stone would land, and grows to 35 once
        // one does.
        Assert.Equal(20, AimSize());
        var foot = battle.Net[1].Drawing.MainCamera!.WorldToScreen(point);
        Assert.InRange(Vector2.Distance(Ring().ScreenRect.Center, new Vector2(foot.X, foot.Y)), 0, 3);
        target.Object.Require<NetPlayerController>().Place(point + new Vector3(0, 0.1f, 0), 0, 0);
        battle.Net.Run(0.5f);
        Assert.Equal(35, AimSize());
        // One metre beside the point still has to be hit, because the stone works on an area.
        target.Object.Require<NetPlayerController>().Place(point + new Vector3(1, 0.1f, 0), 0, 0);
        battle.Get<PvPControls>(1).Fire();
        battle.Net.Run(1);
        // The stone is still in the air after one second, so firing alone must not harm the
        // target.
        Assert.Equal(PlayerNetState.Normal, target.State);
        battle.Net.Until(() => target.State != PlayerNetState.Normal, seconds: 2);
        // A shot that still existed would put 0 here and fail the range, so this checks both that
        // the stone is gone and that the catapult is loading.
        Assert.InRange(battle.Network(1).Only<CatapultShot>() is null ? green.ReloadLeft : 0, 3, 5);

        // The rider sees how long the catapult still loads.
        Assert.Contains($"{MathF.Ceiling(rider.Mount.ReloadLeft)}", battle.Net.Test(1).Texts());
        // Fired while loading, so no new shot may appear on the host.
        battle.Get<PvPControls>(1).Fire();
        battle.Net.Run(0.5f);
        Assert.Empty(battle.Network(0).All<CatapultShot>());

        float AimSize() => Ring().Size.X;

        Image Ring() => battle.Net[1].Scenes.Active.Root.GetAllInChildren<Image>().Single(image => image.Artwork == HudIcons.Ring);
    }

    [Fact]
    public void OnlyOneOfItsOwnTeamRidesACatapultAndHisShieldGoesWithHim()
    {
        using var battle = Begin(out var green);
        battle.Player(0, seenBy: 0).Object.Require<NetPlayerController>().Place(green.Seat + Vector3.UnitX, 0, 0);
        battle.Net.Run(0.2f);
        // Asked by the host's player, who is red and stands right beside the seat; he is refused
        // and told why.
        green.RequestMountOrLeave();
        Assert.True(green.IsFree);
        Assert.Contains(battle.Net.Test(0).Text("PvP/CATAPULT_THEIRS"), battle.Net.Test(0).Texts());

        Mount(battle, 1, green);
        var there = battle.Network(1).All<CatapultNet>()[1];
        there.RaiseShield(true);
        battle.Net.Run(0.3f);
        Assert.True(green.IsShieldActive && there.IsShieldActive);
        // With the shield raised the catapult does not fire.
        there.Fire(new Ray(there.Seat, Vector3.UnitX));
        battle.Net.Run(0.5f);
        Assert.Empty(battle.Network(0).All<CatapultShot>());

        // The same request that mounts a free catapult leaves it when it comes from the rider.
        there.RequestMountOrLeave();
        battle.Net.Run(0.7f);
        Assert.True(green.IsFree && !green.IsShieldActive && !there.IsShieldActive);
        Assert.Null(battle.Player(1, seenBy: 1).Object.Require<NetPlayerController>().Mount);
        // The body must answer to physics again, or the player could not move as before.
        Assert.False(battle.Player(1, seenBy: 1).Object.Require<Body>().IsKinematic);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void ARiderWhoIsTakenOutFallsOffAndAimsNoMore(int rider)
    {
        using var battle = Begin(out _);
        var (catapult, team) = (battle.Network(0).All<CatapultNet>()[rider], (PvPBase)rider);
        Mount(battle, rider, catapult);
        Assert.True(IsAimShown());

        // The other player's apple gun takes the rider out with one hit, decided on the host.
        battle.Player(rider, seenBy: 0).TryHitOnHost((ulong)(1 - rider), PvPWeaponId.AppleGun);
        battle.Net.Run(0.5f);

        Assert.True(catapult.IsFree);
        Assert.False(IsAimShown());
        var home = battle.Get<PvPSceneRefs>(0).SpawnPoint(team, 0).Position;
        Assert.InRange(Vector3.Distance(home, battle.Player(rider, rider).Object.Position), 0, 0.2f);

        bool IsAimShown() => battle.Network(rider).All<CatapultNet>()[rider].Object.Find("Aim")!.Require<LineRenderer>().Enabled;
    }

    [Fact]
    public void APlayerWhoMountsACatapultDuringAThrowKeepsHisApple()
    {
        using var battle = Begin(out var green);
        var rider = battle.Player(1, seenBy: 1);
        battle.Get<PvPControls>(1).Choose(PvPItemId.Apple);
        battle.Net.Until(() => rider.Held == PvPItemId.Apple);

        // The button stays down while he mounts, so the throw is charging and has not been let go.
        battle.Net[1].Input.FeedKey(Key.MouseRight, isDown: true);
        Mount(battle, 1, green);

        // A throw released by mounting would leave nine.
        Assert.Equal(10, rider.Inventory.Apples);
        Assert.False(battle.Get<PvPControls>(1).IsCharging);
    }

    [Fact]
    public void NoArrowsLeadTheGuardsAwayFromTheirApple()
    {
        using var siege = Begin(out _);
        using var theft = new TestBattle();
        // The red arrows are hidden in a siege and the green ones stay; the battle with default
        // settings shows the red ones.
        Assert.Equal((false, true), (IsShown(siege, "Vis_RedChalk"), IsShown(siege, "Vis_GreenChalk")));
        Assert.True(IsShown(theft, "Vis_RedChalk"));

        static bool IsShown(TestBattle battle, string arrows) => battle.Get<LevelModel>(0).Find(arrows)!.Object.IsActiveInHierarchy;
    }

    private static TestBattle Begin(out CatapultNet green)
    {
        var battle = new TestBattle(settings: new(1, PvPModeId.Siege, PvPMapId.City));
        // Waits for the client's view of the match, since its tests act from there as well.
        battle.Net.Until(() => battle.Match(1).State == MatchState.Playing);
        green = battle.Network(0).All<CatapultNet>()[1];
        // The tests pick catapults by index, so a changed order should fail here and not later in
        // a puzzling way.
        Assert.Equal(PvPBase.B, green.Team);
        return battle;
    }

    private static void Mount(TestBattle battle, int player, CatapultNet catapult)
    {
        var beside = battle.Net[0].CreateObject("Beside");
        beside.Position = catapult.Seat + new Vector3(0, 0, 1);
        // The host moves the player, and the half second after it lets his own side learn the new
        // place before he looks for a catapult near him.
        battle.Player(player, seenBy: 0).Object.Require<NetPlayerController>().TeleportOnHost(beside);
        battle.Net.Run(0.5f);
        // Uses the player's own copy of the network, because the request has to come from him and
        // not from the host.
        CatapultNet.NearestFree(battle.Network(player),
            battle.Player(player, player).Object.Position, catapult.Team)!.RequestMountOrLeave();
        battle.Net.Run(0.5f);
        Assert.Equal((ulong)player, catapult.Rider);
    }
}
