/*
 * Flies a projectile on the host and shows it wherever it is spawned. InitOnHost has to run before
 * the spawn, because OnSpawned publishes the weapon it stored and builds the path from its
 * shooter. From then on FixedUpdate either ends the bullet for its age, moves it a step, or stops
 * it at a hit. OnHit sends the impact to the clients, tells glass, shield or player, and leaves
 * the despawn to Finish.
 */
using Gloamvale.Engine.Network;
using Gloamvale.Game.Battle.Arena;
using Gloamvale.Game.Battle.Catapults;
using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Online.Logging;
using Gloamvale.Game.Ui.Framework.Views;

namespace Gloamvale.Game.Battle.Weapons;

/// <summary>What a gun shoots. The host moves it, and ends it at the first thing that it meets.</summary>
public sealed class IceBullet : NetComponent, IUpdate, IFixedUpdate
{
    public const string TemplateKey = "Battle/Bullet";
    public const float Radius = 0.2f;

    private const float GrowSeconds = 0.2f;
    private const float SeedScale = 0.001f;

    private readonly Replicated<PvPWeaponId> _weapon = new();
    [Inject] private readonly PvPLog _log = null!;
    [Inject] private readonly ViewPool _pool = null!;
    [Inject] private readonly IAudioSystem _audio = null!;
    private (ulong Client, PvPBase Team) _shooter;
    /// <summary>
    /// Waits here until OnSpawned, where the host copies it into the replicated _weapon.
    /// </summary>
    private PvPWeaponId _pendingWeapon;
    private Vector3 _velocity;
    private double _despawnAt;
    /// <summary>
    /// Set on the host alone; elsewhere it stays null, and FixedUpdate returns before using it.
    /// </summary>
    private ShotPath _path = null!;
    private bool _isDone;
    private SceneObject? _visual;
    private double _spawnedAt;

    /// <summary>
    /// Grows linearly from 0.001 to full size in 0.2 s: at 0.1 s it is 0.001 + 0.999 * 0.5 =
    /// 0.5005. Only the visual is scaled, while hits use Radius from the start.
    /// </summary>
    public static float GrowScale(float seconds) => SeedScale + (1 - SeedScale) * Maths.Clamp01(seconds / GrowSeconds);

    /// <summary>Before it is spawned.</summary>
    public void InitOnHost(NetPlayerState shooter, PvPWeaponId weapon, Vector3 direction, WeaponStats stats)
    {
        (_shooter, _pendingWeapon) = ((shooter.Owner, shooter.Base), weapon);
        (_velocity, _despawnAt) = (direction.Normalized() * stats.BulletSpeed, Clock.Time + stats.BulletLifetime);
    }

    public void Update() => _visual?.LocalScale = new Vector3(GrowScale((float)(Clock.Time - _spawnedAt)));

    public void FixedUpdate()
    {
        if (!IsSpawned || !Network.IsHost || _isDone)
            return;

        // Checked before the move, so a bullet whose time is up can't hit anything in this step.
        if (Clock.Time >= _despawnAt)
        {
            Finish("lifetime");
            return;
        }

        var step = _velocity * Clock.FixedStep;
        if (_path.TryHit(Object.Position, step, out var hit))
        {
            // Moves only as far as the contact, before OnHit, which sends and logs this position
            // as the place of impact.
            Object.Position += step.Normalized() * hit.Distance;
            OnHit(hit.Collider);
        }
        else
        {
            Object.Position += step;
        }
    }

    protected override void OnSpawned()
    {
        // Must precede the lookup below, which reads _weapon to choose the model.
        if (Network.IsHost)
            (_weapon.Value, _path) = (_pendingWeapon, new ShotPath(Runtime, Radius, _shooter));
        _spawnedAt = Clock.Time;
        // Without a model the bullet is unseen, but still flies and hits.
        if (PvPShot.Of(_weapon.Value)?.Bullet is not { } model)
            return;

        _visual = Object.AddChild("Visual");
        _visual.LocalScale = new Vector3(SeedScale);
        Runtime.Content.Require<Model>(model).InstantiateShadowless(_visual);
    }

    [Template(TemplateKey, Label = NetworkWorld.TemplateLabel)]
    internal static void Build(SceneObject root)
    {
        root.Add<NetworkTransform>();
        root.Add<IceBullet>();
    }

    [ClientCall]
    private void ImpactClientRpc(Vector3 at)
    {
        if (PvPShot.Of(_weapon.Value)?.Splash is not var (effect, sound))
            return;

        _pool.PopAsync<View>(effect, at, Quaternion.Identity).Forget(Log);
        _audio.PlaySound3DAtPosition(sound, at);
    }

    /// <summary>
    /// Glass and shield don't return early: whatever was hit, exactly one Finish follows. The
    /// impact call goes out first, while the bullet is still spawned.
    /// </summary>
    private void OnHit(Collider collider)
    {
        var weapon = _weapon.Value;
        Call(ImpactClientRpc, Object.Position);
        Network.Only<PvPMatch>()?.BreakGlassOnHost(PvPGlass.Of(collider), $"bullet shooter={_shooter.Client} weapon={weapon}");
        if (collider.Object.GetInParents<CatapultNet>() is { } catapult && catapult.IsShield(collider))
            catapult.ShieldHitOnHost(Object.Position, $"bullet shooter={_shooter.Client} weapon={weapon}");
        if (collider.Object.GetInParents<NetPlayerState>() is not { } player)
        {
            Finish($"hit {collider.Object.Name}");
            return;
        }

        // A hit that the player's state refuses still ends the bullet; the result is only logged.
        var isApplied = player.TryHitOnHost(_shooter.Client, weapon);
        Finish($"hit player={player.Owner} effect={PvPWeapons.EffectOf(weapon)} applied={isApplied}");
    }

    private void Finish(string reason)
    {
        // Keeps a later FixedUpdate from moving the bullet or hitting a second time.
        _isDone = true;
        _log.Info($"bullet: end shooter={_shooter.Client} weapon={_weapon.Value} {reason} at={Object.Position}");
        Network.Despawn(Object);
    }
}
