/*
 * Shows a trail between two points on the held saber for a moment after each melee stroke. AddTo
 * builds the points and the renderer, Strike notes the time when the gun reports a stroke, and
 * Update switches the trail by it.
 */
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Battle.Weapons;
using Gloamvale.Game.World.Effects;

namespace Gloamvale.Game.Battle.Players;

/// <summary>The light that a struck saber throws ahead, as far as its blow reaches.</summary>
public sealed class SaberTrail(IceGun gun, SwordTrailRenderer trail) : Component, IUpdate
{
    private const float StrokeSeconds = 0.16f;
    private const float Foot = 0.4f;
    private const float Tip = 1.5f;

    /// <summary>
    /// So long ago that the trail stays off until the first stroke.
    /// </summary>
    private double _struckAt = double.NegativeInfinity;

    /// <summary>If the player holds the saber.</summary>
    public static void AddTo(SceneObject item, NetPlayerState state, IceGun gun)
    {
        if (state.Held != PvPItemId.Lightsaber)
            return;

        var (foot, tip) = (item.AddChild("TrailFoot", Vector3.UnitY * Foot), item.AddChild("TrailTip", Vector3.UnitY * Tip));
        var color = NetPlayerNameTag.ColorFor(state.Base) with { A = 0.5f };
        item.Add(new SaberTrail(gun, item.Add(new SwordTrailRenderer(foot, tip, color, trailFrameLength: 8) { IsDisabled = true })));
    }

    /// <summary>
    /// A stroke at 10.00 shows until 10.16, and another one meanwhile starts the time anew.
    /// </summary>
    public void Update() => trail.IsDisabled = Clock.Time - _struckAt > StrokeSeconds;

    protected override void OnStart() => gun.Shown += Strike;

    protected override void OnDestroy() => gun.Shown -= Strike;

    /// <summary>
    /// Other weapons leave the time as it was.
    /// </summary>
    private void Strike(PvPWeaponId weapon) => _struckAt = PvPWeapons.IsMelee(weapon) ? Clock.Time : _struckAt;
}
