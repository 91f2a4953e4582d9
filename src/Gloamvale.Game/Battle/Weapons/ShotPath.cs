using Gloamvale.Engine.Network;
using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Battle.Rules;

namespace Gloamvale.Game.Battle.Weapons;

/// <summary>What a player's shot meets on the host: the arena as it is, and each enemy where the shooter's screen shows him.</summary>
internal sealed class ShotPath
{
    private readonly NetworkWorld _network;
    private readonly (ulong Client, PvPBase Team) _shooter;
    private readonly FlightPath _arena;
    private readonly FlightPath _body;
    private NetPlayerState? _enemy;

    /// <param name="runtime">The host's.</param>
    /// <param name="radius">Of what flies.</param>
    /// <param name="shooter">It passes by him and his mates.</param>
    /// <param name="flying">What flies, if it has a body.</param>
    public ShotPath(Runtime runtime, float radius, (ulong Client, PvPBase Team) shooter, SceneObject? flying = null)
    {
        (_network, _shooter) = (runtime.Network, shooter);
        _arena = new FlightPath(runtime.Physics, radius, collider => collider.Object == flying || PlayerOf(collider) is not null);
        _body = new FlightPath(runtime.Physics, radius, collider => PlayerOf(collider) != _enemy);
    }

    public bool TryHit(Vector3 from, Vector3 step, out Hit nearest)
    {
        var isHit = _arena.TryHit(from, step, out nearest);
        foreach (var player in _network.All<NetPlayerState>())
        {
            if (player.Owner == _shooter.Client || !TeamRules.IsEnemy(_shooter.Team, player.Base))
                continue;

            // The enemy stays where he is; the shot's way is moved by the difference instead.
            _enemy = player;
            var moved = player.Object.Position - player.Object.Require<NetPlayerTrail>().SeenBy(_shooter.Client);
            if (_body.TryHit(from + moved, step, out var hit) && !(isHit && nearest.Distance < hit.Distance))
                (isHit, nearest) = (true, hit with { Point = hit.Point - moved });
        }
        return isHit;
    }

    private static NetPlayerState? PlayerOf(Collider collider) => collider.Object.GetInParents<NetPlayerState>();
}
