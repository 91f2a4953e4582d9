/*
 * Flies one stone along an arc worked out from three replicated values, the start, the target and
 * the time of the throw, so no positions are sent on the way. InitOnHost keeps the throw,
 * OnSpawned publishes it on the host, and Update then places the stone on each machine by the
 * shared server time. The host alone sweeps for hits in FixedUpdate; a hit or the end of the
 * flight leads to Land, which settles glass, shield and freezing and despawns the stone.
 */
using System.Globalization;
using Gloamvale.Engine.Network;
using Gloamvale.Game.Battle.Arena;
using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Battle.Weapons;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Online.Logging;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Weapons.Bullets;

namespace Gloamvale.Game.Battle.Catapults;

/// <summary>A stone on its way, which every computer reckons for itself. The host says where it lands, and whom it freezes.</summary>
public sealed class CatapultShot : NetComponent, IUpdate, IFixedUpdate
{
    public const string TemplateKey = "Battle/Stone";
    public const float FlightSeconds = 1.8f;

    private const float Radius = 0.3f;
    private const float ChestHeight = 0.8f;

    private readonly Replicated<Vector3> _from = new();
    private readonly Replicated<Vector3> _to = new();
    private readonly Replicated<double> _thrownAt = new();
    [Inject] private readonly PvPLog _log = null!;
    [Inject] private readonly ViewPool _pool = null!;
    [Inject] private readonly IAudioSystem _audio = null!;
    private CatapultNet _source = null!;
    private (ulong Client, PvPBase Team) _rider;
    /// <summary>
    /// Held back until OnSpawned, where the host copies it into the replicated values.
    /// </summary>
    private (Vector3 From, Vector3 To) _pending;
    private (float Radius, float FreezeSeconds) _force;
    /// <summary>
    /// Where the last sweep ended. It is kept apart from Object.Position, which Update moves
    /// between physics steps.
    /// </summary>
    private Vector3 _last;
    private FlightPath _path = null!;
    private bool _isDone;

    /// <summary>
    /// 0.9 s after the throw this is 0.5. A server time still behind the throw counts as 0, but
    /// nothing caps the value at 1.
    /// </summary>
    private float Progress => MathF.Max(0, (float)(Network.ServerTime - _thrownAt.Value)) / FlightSeconds;

    /// <summary>Before it is spawned.</summary>
    public void InitOnHost(CatapultNet source, ulong rider, PvPBase team, Vector3 from, Vector3 to, PvPMatchConfig config)
    {
        (_source, _rider, _pending) = (source, (rider, team), (from, to));
        _force = (config.CatapultRadius, config.CatapultFreezeSeconds);
    }

    public void Update()
    {
        if (IsSpawned && !_isDone)
            Object.Position = PositionAt(Progress);
    }

    public void FixedUpdate()
    {
        if (!IsSpawned || !Network.IsHost || _isDone)
            return;

        var next = PositionAt(Progress);
        // Sweeps the whole stretch since the last step, so that a thin collider between two
        // positions is not skipped. At distance 0 the stone lands at _last and not at the hit
        // point.
        if (_path.TryHit(_last, next - _last, out var hit))
            Land(hit.Distance > 0 ? hit.Point : _last, hit.Collider);
        else if (Progress >= 1)
            Land(_to.Value, null);
        else
            _last = next;
    }

    protected override void OnSpawned()
    {
        _path = new FlightPath(Runtime.Physics, Radius, IsPassedBy);
        if (Network.IsHost)
            (_from.Value, _to.Value, _thrownAt.Value) = (_pending.From, _pending.To, Network.ServerTime);
        // Read after the host has filled _from. The first sweep starts here too.
        _last = Object.Position = _from.Value;
    }

    [Template(TemplateKey, Label = NetworkWorld.TemplateLabel)]
    internal static void Build(SceneObject root)
    {
        CatapultParts.AddPart(root, "Boulder", default);
        root.Add<CatapultShot>();
    }

    [ClientCall]
    private void ImpactClientRpc(Vector3 at)
    {
        // Keeps Update from moving the stone on along its arc.
        _isDone = true;
        Object.Position = at;
        _pool.PopAsync<View>(BulletTemplates.ImpactOf(BulletTemplates.BlasterGrenade), at, Quaternion.Identity).Forget(Log);
        _audio.PlaySound3DAtPosition("event:/InventoryItems/Impacts/Snowball", at);
    }

    private Vector3 PositionAt(float progress) => CatapultRules.ShotPositionAt(_from.Value, _to.Value, progress);

    /// <summary>Mates, and all of a catapult but another one's shield.</summary>
    private bool IsPassedBy(Collider collider) =>
        collider.Object.GetInParents<NetPlayerState>()?.Base == _rider.Team
        || (collider.Object.GetInParents<CatapultNet>() is { } catapult && (catapult == _source || !catapult.IsShield(collider)));

    private void Land(Vector3 at, Collider? on)
    {
        _isDone = true;
        Network.Only<PvPMatch>()?.BreakGlassOnHost(PvPGlass.Of(on), $"catapult rider={_rider.Client}");
        // IsPassedBy lets through all of a catapult but another one's shield, so a catapult found
        // here means that its shield was hit.
        var shielded = on?.Object.GetInParents<CatapultNet>();
        if (shielded is not null)
            shielded.ShieldHitOnHost(at, $"stone rider={_rider.Client}");
        else
            Call(ImpactClientRpc, at);

        var frozen = 0;
        foreach (var player in Network.All<NetPlayerState>())
        {
            var chest = player.Object.Position + Vector3.UnitY * ChestHeight;
            // The rider whose shield was hit is spared even within the radius; without a shield
            // hit nobody is left out this way. The freeze is tried last, so only players in reach
            // are asked, and only those it takes hold of are counted.
            if (player.Owner != shielded?.Rider && CatapultRules.IsHit(at, _rider.Team, player.Base, chest, _force.Radius)
                && player.TryFreezeByCatapultOnHost(_rider.Client, _force.FreezeSeconds))
                frozen++;
        }

        _log.Info(string.Create(
            CultureInfo.InvariantCulture,
            $"catapult: shot landed rider={_rider.Client} team={_rider.Team} at={at} target={_to.Value} "
            + $"miss={Vector3.Distance(at, _to.Value):F2}m on={on?.Object.Name ?? "target"} frozen={frozen}"));
        Network.Despawn(Object);
    }
}
