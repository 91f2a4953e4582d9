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

        // He is at their apple at once, and means to be home with it as quickly.
        cheat.Object.Require<NetPlayerController>().Place(apple.Object.Position, 0, 0);
        battle.Net.Run(1);
        Assert.False(seen.HasApple);
        Assert.InRange(Vector3.Distance(home, cheat.Object.Position), 0, 0.2f);

        // Shots from beside his enemy, from nowhere, and a hundred at once.
        Send(gun, "HoldServerRpc", PvPItemId.AppleGun);
        battle.Net.Run(1);
        Send(gun, "FireServerRpc", victim.Object.Position + new Vector3(1, 1, 0), -Vector3.UnitX);
        Send(gun, "FireServerRpc", new Vector3(float.PositiveInfinity), Vector3.UnitX);
        Send(gun, "FireServerRpc", cheat.Object.Position + Vector3.UnitY * 1.5f, new Vector3(float.NaN));
        for (var shot = 0; shot < 100; shot++)
            Send(gun, "FireServerRpc", cheat.Object.Position + Vector3.UnitY * 1.5f, Vector3.UnitY);
        battle.Net.Run(0.2f);
        Assert.Equal((9, PlayerNetState.Normal), (seen.Inventory.Apples, victim.State));

        // A weapon that he hasn't got, and one that isn't.
        Send(gun, "HoldServerRpc", PvPItemId.StickyDart);
        Send(gun, "HoldServerRpc", (PvPItemId)200);
        battle.Net.Run(0.5f);
        Assert.Equal(PvPItemId.AppleGun, seen.Held);

        Assert.Equal((MatchState.Playing, 0, 0), (battle.Match(0).State, battle.Match(0).ScoreRed, battle.Match(0).ScoreGreen));
        Assert.True(seen.TryHitOnHost(0, PvPWeaponId.CryoBlaster));
        battle.Net.Run(0.3f);
        Assert.Equal(PlayerNetState.Frozen, cheat.State);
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
