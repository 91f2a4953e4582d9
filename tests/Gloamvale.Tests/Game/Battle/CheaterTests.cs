using System.Linq.Expressions;
using System.Reflection;
using Gloamvale.Engine.Network;
using Gloamvale.Game.Battle.Arena;
using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Battle.Weapons;

namespace Gloamvale.Tests.Game.Battle;

public sealed class CheaterTests
{
    [Fact]
    public void WhoeverCheatsGainsNothingAndTheMatchGoesOn()
    {
        using var battle = new TestBattle(delay: 0.05f);
        battle.Net.Until(() => battle.Match(1).State == MatchState.Playing);
        battle.Net.Run(1.5f);
        var (cheat, seen) = (battle.Player(1, seenBy: 1), battle.Player(1, seenBy: 0));
        var (gun, home) = (cheat.Object.Require<IceGun>(), cheat.Object.Position);
        var apple = AppleNet.OfBase(battle.Network(0), PvPBase.A)!;
        var victim = battle.Player(0, seenBy: 0);

        // The cheat puts himself beside the enemies' apple, from where the host sends him back.
        cheat.Object.Require<NetPlayerController>().Place(apple.Object.Position, 0, 0);
        battle.Net.Run(1);
        Assert.False(seen.HasApple);
        Assert.InRange(Vector3.Distance(home, cheat.Object.Position), 0, 0.2f);

        // Shots from beside the enemy, from nowhere, and a hundred at once.
        Send(gun, "HoldServerRpc", PvPItemId.AppleGun);
        battle.Net.Run(1);
        Send(gun, "FireServerRpc", victim.Object.Position + new Vector3(1, 1, 0), -Vector3.UnitX);
        Send(gun, "FireServerRpc", new Vector3(float.PositiveInfinity), Vector3.UnitX);
        Send(gun, "FireServerRpc", cheat.Object.Position + Vector3.UnitY * 1.5f, new Vector3(float.NaN));
        for (var shot = 0; shot < 100; shot++)
            Send(gun, "FireServerRpc", cheat.Object.Position + Vector3.UnitY * 1.5f, Vector3.UnitY);
        battle.Net.Run(0.2f);
        Assert.Equal((9, PlayerNetState.Normal), (seen.Inventory.Apples, victim.State));

        // A weapon that the cheat hasn't got, and one that doesn't exist.
        Send(gun, "HoldServerRpc", PvPItemId.StickyDart);
        Send(gun, "HoldServerRpc", (PvPItemId)200);
        battle.Net.Run(0.5f);
        Assert.Equal(PvPItemId.AppleGun, seen.Held);

        Assert.Equal((MatchState.Playing, 0, 0), (battle.Match(0).State, battle.Match(0).ScoreRed, battle.Match(0).ScoreGreen));
        Assert.True(seen.TryHitOnHost(0, PvPWeaponId.CryoBlaster));
        battle.Net.Run(0.3f);
        Assert.Equal(PlayerNetState.Frozen, cheat.State);
    }

    /// <summary>The cheat is never too fast, and ignores being put back.</summary>
    [Theory]
    [InlineData(40, false)]
    [InlineData(-3, false)]
    [InlineData(0, false)]
    [InlineData(0, true)]
    public void NobodyFetchesAnAppleOverUnderOrThroughWalls(float height, bool isOftenSilent)
    {
        using var battle = new TestBattle(delay: 0.05f);
        battle.Net.Until(() => battle.Match(1).State == MatchState.Playing);
        var (cheat, seen) = (battle.Player(1, seenBy: 1).Object, battle.Player(1, seenBy: 0));
        seen.Object.Require<NetPlayerController>().TeleportOnHost(battle.Net[0].CreateObject("Point", new Vector3(32, 0, -4.2f)));
        battle.Net.Run(1.5f);
        var apple = AppleNet.OfBase(battle.Network(0), PvPBase.A)!;
        cheat.Require<Body>().IsKinematic = true;

        Vector3[] way =
            [cheat.Position, cheat.Position with { Y = height }, apple.Object.Position with { Y = height }, apple.Object.Position];
        var place = way[0];
        for (var (frame, next) = (0, 1); next < way.Length; frame++)
        {
            place = Vector3.Distance(place, way[next]) < 0.15f
                ? way[next++]
                : place + (way[next] - place).Normalized() * 6.9f * TestRuntime.FrameTime;
            cheat.Position = place;
            if (isOftenSilent && frame % 50 == 0)
                battle.Net.Relay.Cut.Add(1);
            else if (frame % 50 == 45)
                battle.Net.Relay.Cut.Clear();
            battle.Net.Step();
            Assert.True(seen.Object.Position.Y is > -0.5f and < 4, $"He says {place}, and is seen at {seen.Object.Position}");
        }
        battle.Net.Relay.Cut.Clear();
        battle.Net.Run(2);

        Assert.Equal(AppleState.AtBase, apple.State);
        Assert.InRange(Vector3.Distance(seen.Object.Position, apple.Object.Position), 10, 100);
    }

    [Fact]
    public void ACheatCannotMoveThroughAWallInTinySteps()
    {
        using var battle = new TestBattle();
        battle.Net.Until(() => battle.Match(1).State == MatchState.Playing);
        var (cheat, seen) = (battle.Player(1, seenBy: 1).Object, battle.Player(1, seenBy: 0).Object);
        seen.Require<NetPlayerController>().TeleportOnHost(battle.Net[0].CreateObject("Point", new Vector3(14.6f, 0, -5.5f)));
        battle.Net.Run(1);
        cheat.Require<Body>().IsKinematic = true;
        for (var frame = 0; frame < 150; frame++)
        {
            cheat.Position -= Vector3.UnitX * 0.01f;
            battle.Net.Step();
            Assert.InRange(seen.Position.X, 14.19f, 14.61f);
        }
    }

    /// <summary>A game moves other players without regard to walls, so that they can push its own player into one.</summary>
    [Fact]
    public void WhoIsPushedIntoAWallIsNoCheat_AndComesOutOnHisSide()
    {
        using var battle = new TestBattle();
        battle.Net.Until(() => battle.Match(1).State == MatchState.Playing);
        var (pushed, seen) = (battle.Player(1, seenBy: 1).Object, battle.Player(1, seenBy: 0).Object);
        seen.Require<NetPlayerController>().TeleportOnHost(battle.Net[0].CreateObject("Point", new Vector3(14.5f, 0, -5.5f)));
        battle.Player(0, seenBy: 0).Object.Require<NetPlayerController>().TeleportOnHost(
            battle.Net[0].CreateObject("Point", new Vector3(15, 0, -5.5f)));
        battle.Net.Run(1);
        pushed.Require<Body>().IsKinematic = true;
        foreach (var (x, believed) in new[] { (14.05f, 14.05f), (14.5f, 14.5f), (14.05f, 14.05f), (13.5f, 14.05f) })
        {
            pushed.Position = pushed.Position with { X = x };
            battle.Net.Run(0.3f);
            Assert.InRange(seen.Position.X, believed - 0.02f, believed + 0.02f);
        }
    }

    [Fact]
    public void ACheatWhoMovesFarAwayIsSeenAndHitWhereTheHostBelievesHim()
    {
        using var battle = new TestBattle(players: 3, new(2, PvPModeId.CaptureConsole, PvPMapId.City), delay: 0.05f);
        Assert.True(battle.Session(0).StartBattle());
        battle.Net.Until(() => battle.Match(2).State == MatchState.Playing);
        battle.Net.Run(1.5f);
        var (cheat, home) = (battle.Player(1, seenBy: 1), battle.Player(1, seenBy: 0).Object.Position);
        cheat.Object.Require<Body>().IsKinematic = true;
        for (var frame = 0; frame < 150; frame++)
        {
            cheat.Object.Position = new Vector3(300);
            battle.Net.Step();
        }

        Assert.All([0, 2], viewer => Assert.InRange(Vector3.Distance(home, battle.Player(1, viewer).Object.Position), 0, 0.1f));
        var host = battle.Player(0, seenBy: 0);
        var shooter = battle.Net[0].CreateObject("Point", home + new Vector3(0, 0, -4));
        host.Object.Require<NetPlayerController>().TeleportOnHost(shooter);
        host.TryHoldOnHost(PvPItemId.AppleGun);
        battle.Net.Run(1);
        Send(host.Object.Require<IceGun>(), "FireServerRpc", host.Object.Position + Vector3.UnitY * 1.5f, Vector3.UnitZ);
        battle.Net.Until(() => cheat.State == PlayerNetState.Frozen, seconds: 1);
    }

    [Fact]
    public void NobodyShootsFromBehindTheWallAtWhichHeStands()
    {
        using var battle = new TestBattle(delay: 0.05f);
        battle.Net.Until(() => battle.Match(1).State == MatchState.Playing);
        var (shooter, seen) = (battle.Player(1, seenBy: 1), battle.Player(1, seenBy: 0));
        seen.Object.Require<NetPlayerController>().TeleportOnHost(battle.Net[0].CreateObject("Point", new Vector3(14.8f, 0, -5.5f)));
        seen.TryHoldOnHost(PvPItemId.AppleGun);
        battle.Net.Run(1.5f);

        // The shot claims to begin on the other side of the thin wall.
        var eye = shooter.Object.Position + Vector3.UnitY * 1.5f;
        Send(shooter.Object.Require<IceGun>(), "FireServerRpc", eye - new Vector3(1.6f, 0, 0), -Vector3.UnitX);
        battle.Net.Run(0.5f);
        Assert.Equal(10, seen.Inventory.Apples);

        Send(shooter.Object.Require<IceGun>(), "FireServerRpc", eye + new Vector3(1.6f, 0, 0), Vector3.UnitX);
        battle.Net.Run(0.5f);
        Assert.Equal(9, seen.Inventory.Apples);
    }

    /// <summary>Calls what only the game itself should call.</summary>
    private static void Send(NetComponent component, string method, params object[] arguments)
    {
        var target = component.GetType().GetMethod(method, BindingFlags.Instance | BindingFlags.NonPublic)!;
        Type[] types = [.. target.GetParameters().Select(parameter => parameter.ParameterType)];
        var call = typeof(NetComponent).GetMethods(BindingFlags.Instance | BindingFlags.NonPublic)
            .Single(each => each.Name == "Call" && each.GetGenericArguments().Length == types.Length);
        call.MakeGenericMethod(types).Invoke(component, [target.CreateDelegate(Expression.GetActionType(types), component), .. arguments]);
    }
}
