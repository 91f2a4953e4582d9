/*
 * Checks that a player who comes back after a hit gets a place where his enemy neither sees him
 * nor is close to him. Finds is the measure for both tests. The first asks PvPHideouts directly
 * for a new place while the enemy is set all over the walkable ground of an arena, and the second
 * plays real hits with an enemy who waits beside his victim.
 */
using Gloamvale.Engine.Physics;
using Gloamvale.Game.Battle.Arena;
using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Player.Movement;
using Gloamvale.Scripting.Piloting;

namespace Gloamvale.Tests.Game.Battle;

public sealed class HideoutTests
{
    private const float Reach = 12;
    private const float Sight = 45;

    /// <summary>On it a look may graze a corner, and rounding decides.</summary>
    private static readonly Vector3 OffTheGrid = new(0.013f, 0, 0.007f);

    [Theory]
    [InlineData(PvPMapId.City)]
    [InlineData(PvPMapId.Basement)]
    [InlineData(PvPMapId.MarsBase)]
    [InlineData(PvPMapId.MarsCity)]
    public void WhereverAnEnemyIsHeNeitherSeesNorSoonReachesWhoeverComesBack(PvPMapId arena)
    {
        using var battle = Begin(arena);
        var (player, enemy) = (battle.Player(0, seenBy: 0), battle.Player(1, seenBy: 0).Object);
        var map = new WalkMap(new Terrain(player.Object, PlayerMovementSettings.Ground, []));
        map.Refresh();
        var point = battle.Get<PvPSceneRefs>(0).SpawnPoint(PvPBase.A, 0);
        // Takes each tenth place that can be reached on foot. ToList ends the search before the
        // loop starts to move the enemy and the point.
        foreach (var (place, _) in map.Spread(map.PlaceNear(player.Object.Position)!).Where((_, index) => index % 10 == 0).ToList())
        {
            // No frame is stepped in this loop, so nothing moves the enemy away again before the
            // check.
            enemy.Position = place.Feet + OffTheGrid;
            var last = point.Position;
            battle.Get<PvPHideouts>(0).Move(point, player);
            Assert.NotEqual(last, point.Position);
            Assert.False(Finds(enemy, point.Position), $"{enemy.Position} finds {point.Position}");
        }
    }

    [Fact]
    public void WhoeverWaitsBesideAPlayerWhomHeHasGotWaitsInVain()
    {
        using var battle = Begin(PvPMapId.MarsBase);
        var (player, enemy) = (battle.Player(1, seenBy: 0), battle.Player(0, seenBy: 0).Object);
        for (var hit = 0; hit < 5; hit++)
        {
            Assert.True(player.TryHitOnHost(0, PvPWeaponId.AppleGun));
            battle.Net.Run(1);
            // One second after the hit the enemy steps right beside him, so the place he has is
            // bad and he needs another before he is back to normal.
            enemy.Require<NetPlayerController>().Place(player.Object.Position + Vector3.UnitX, 0, 0);
            battle.Net.Until(() => player.State == PlayerNetState.Normal);
            Assert.False(Finds(enemy, player.Object.Position), $"{enemy.Position} finds {player.Object.Position}");
            Assert.InRange(Vector3.Distance(player.Object.Position, battle.Player(1, seenBy: 1).Object.Position), 0, 0.1f);
        }
    }

    private static TestBattle Begin(PvPMapId arena)
    {
        var battle = new TestBattle(settings: new(1, PvPModeId.TeamFight, arena));
        battle.Net.Until(() => battle.Match(0).State == MatchState.Playing);
        return battle;
    }

    /// <summary>
    /// Within 12 m a wall doesn't help, and beyond 45 m even an open view doesn't count. At 30 m it
    /// depends on whether a wall stands between the enemy's eyes and the other's chest.
    /// </summary>
    private static bool Finds(SceneObject enemy, Vector3 feet) => Vector3.Distance(enemy.Position, feet) is var distance
        && (distance < Reach || (distance < Sight && !enemy.Runtime.Physics.IsWallBetween(enemy.Position + Vector3.UnitY * 1.6f, feet + Vector3.UnitY * 1.1f)));
}
