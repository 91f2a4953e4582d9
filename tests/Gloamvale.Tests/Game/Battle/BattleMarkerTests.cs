using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Battle.Arena;
using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Ui.Battle;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Tests.Game.Battle;

public sealed class BattleMarkerTests
{
    [Fact]
    public void BothApplesAreMarkedUntilOneHasTheirs()
    {
        using var battle = Begin();
        var own = battle.Net.Test(1).Text("PvP/YOUR_CONSOLE");
        Assert.Equal([own, battle.Net.Test(1).Text("PvP/THEIR_CONSOLE")], Names());
        Put(battle, 0, new Vector3(25, 0, 0.5f));
        Assert.Equal([own], Names());

        IEnumerable<string> Names() => Discs(battle).Select(disc => disc.Object.Find("Name")!.Require<Label>().Text);
    }

    [Fact]
    public void ASiegesThiefIsLedHomeThoughHeHasNoAppleThere()
    {
        using var battle = Begin(PvPModeId.Siege);
        var (guard, thief) = (battle.Player(0, seenBy: 0), battle.Player(1, seenBy: 0));
        Put(battle, 0, guard.Object.Position + Vector3.UnitY * 30);
        Put(battle, 1, AppleNet.OfBase(battle.Network(0), PvPBase.A)!.Object.Position);
        Assert.True(thief.HasApple);
        var home = battle.Get<PvPSceneRefs>(1).ApplePoint(PvPBase.B)!.Position;
        battle.Player(1, seenBy: 1).Object.Require<NetPlayerController>().Place(home - new Vector3(6, 0, 0), yaw: 90, pitch: 0);
        battle.Net.Step(2);

        var disc = Assert.Single(Discs(battle, player: 1));
        Assert.Equal(battle.Net.Test(1).Text("PvP/CARRY_BRING_HOME"), disc.Object.Find("Name")!.Require<Label>().Text);
        Assert.False(disc.Object.Find("Arrow")!.Require<Image>().Shown);
    }

    [Fact]
    public void AStolenApplesMarkerHangsOnTheThiefAndAnArrowLeadsToHim()
    {
        using var battle = Begin();
        Put(battle, 0, new Vector3(25, 0, 0.5f));
        Put(battle, 0, new Vector3(20, 0, 0));
        var (me, thief) = (battle.Player(1, seenBy: 1).Object.Require<NetPlayerController>(), battle.Player(0, seenBy: 1).Object);
        var screen = battle.Net[1].Drawing.MainCamera!.PixelSize;
        Assert.True(Look(yaw: 270).HasArrow);
        Assert.InRange(Look(yaw: 270).Place.Y, screen.Y / 2, screen.Y);
        Assert.True(Look(yaw: 0).HasArrow);
        Assert.InRange(Look(yaw: 0).Place.X, screen.X * 0.9f, screen.X);

        var (place, hasArrow) = Look(yaw: 90);
        Assert.False(hasArrow);
        Assert.InRange(place.X, screen.X * 0.45f, screen.X * 0.55f);

        (Vector2 Place, bool HasArrow) Look(float yaw)
        {
            me.Place(thief.Position - new Vector3(9, 0, 0), yaw, 0);
            battle.Net.Step(2);
            var disc = Discs(battle, player: 1).First();
            var hasArrow = disc.Object.Find("Arrow")!.Require<Image>().Shown;
            Assert.NotEqual(hasArrow, disc.Object.Find("Name")!.Require<Label>().Shown);
            return (disc.ScreenRect.Center, hasArrow);
        }
    }

    [Fact]
    public void ANameGrowsWithTheDistance()
    {
        using var battle = Begin();
        Put(battle, 1, new Vector3(20, 0, -3));
        Assert.Equal(1, ScaleFrom(5), 0.05f);
        Assert.Equal(2, ScaleFrom(20), 0.05f);

        float ScaleFrom(float distance)
        {
            battle.Player(0, seenBy: 0).Object.Require<NetPlayerController>().Place(new Vector3(20 - distance, 0, -3), yaw: 90, pitch: 0);
            battle.Net.Step(2);
            return battle.Player(1, seenBy: 0).Object.Require<NetPlayerVisual>().NameTag!.Object.LocalScale.Y;
        }
    }

    [Fact]
    public void ANameIsCutByNoWallBesideItsOwnerButHiddenByOneBeforeHim()
    {
        using var battle = Begin();
        Put(battle, 1, new Vector3(-33.5f, 0, 12));
        Put(battle, 0, new Vector3(-33, 0, 4));
        Assert.True(Name().Material.IgnoresDepth);

        Put(battle, 0, new Vector3(-24, 0, 0));
        Assert.False(Name().Material.IgnoresDepth);

        // Under the stage, whose edge hides the name above the player's head.
        Put(battle, 1, Vector3.Zero);
        Put(battle, 0, new Vector3(0, 0, 9));
        Assert.True(Name().Material.IgnoresDepth);

        WorldText Name() => battle.Player(1, seenBy: 0).Object.Find("NameTag")!.Require<WorldText>();
    }

    private static TestBattle Begin(PvPModeId mode = PvPModeId.CaptureConsole)
    {
        var battle = new TestBattle(settings: new(1, mode, PvPMapId.City));
        battle.Net.Until(() => battle.Match(1).State == MatchState.Playing);
        return battle;
    }

    /// <summary>Moves a player as the host does.</summary>
    private static void Put(TestBattle battle, int player, Vector3 feet)
    {
        battle.Player(player, seenBy: 0).Object.Require<NetPlayerController>().TeleportOnHost(battle.Net[0].CreateObject("Point", feet));
        battle.Net.Run(0.5f);
    }

    private static IEnumerable<Image> Discs(TestBattle battle, int player = 0) =>
        battle.Net[player].Scenes.Active.Root.GetAllInChildren<PvPScreenMarker>()
        .Select(marker => marker.Object.Children[0].Require<Image>()).Where(disc => disc.Shown);
}
