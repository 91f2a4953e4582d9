/*
 * Stuns a trap victim that touches the object and pushes it out along the object's forward axis.
 * WayOut picks the side and the length, from the free space that Room measures with a sphere
 * sweep.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Damage;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Data.Records;

namespace Gloamvale.Game.World.Hazards;

/// <summary>Stuns what touches it, and throws it clear: back to its own side, or else through to the other.</summary>
public sealed class ShockOnTouch : Component, IContactListener
{
    private const float BodyRadius = 0.25f;

    [Inject] private readonly IAudioSystem _audio = null!;
    [Inject] private readonly DifficultyDataHolder _difficulty = null!;
    private readonly List<Hit> _inTheWay = [];

    public float PushTime { get; init; } = 0.3f;

    public float PushDistance { get; init; } = 1.5f;

    public void OnContactBegan(Contact contact)
    {
        var touching = contact.Other.Object;
        if (touching.Get<ITrapDamageable>() is not { } victim)
            return;

        var seconds = _difficulty.GetCurrentDifficultySettings.shockedDuration;
        if (victim.CanBeStunned(StunType.Shocked, seconds))
            victim.Stun(StunType.Shocked, seconds, silent: false);
        // The push comes even if the victim can't be stunned.
        touching.MoveTo(touching.Position + WayOut(touching.Position), PushTime);
        _audio.PlaySound3DAtPosition(WorldSounds.Electro, Object.Position);
    }

    private Vector3 WayOut(Vector3 feet)
    {
        var back = Object.Forward * (Vector3.Dot(feet - Object.Position, Object.Forward) < 0 ? -1 : 1);
        var (behind, beyond) = (Room(feet, back), Room(feet, -back));
        // The victim's own side wins with at least half the push distance free, or with no less
        // room than the far side. For 1.5 that half is 0.75: 0.8 behind wins over 1.5 beyond, but
        // 0.5 behind and 1.2 beyond sends it 1.2 through to the other side.
        return behind >= PushDistance / 2 || behind >= beyond ? back * behind : -back * beyond;
    }

    private float Room(Vector3 feet, Vector3 way)
    {
        // The centre lies 0.5 above the feet and the radius is 0.25, so the sphere starts 0.25
        // clear of level ground.
        var body = Volume.Sphere(feet + Vector3.UnitY * 2 * BodyRadius, BodyRadius);
        Runtime.Physics.SweepAll(body, way, PushDistance, Layers.StaticObstacleLayerMask, _inTheWay, sorted: true);
        // The object itself must not count as an obstacle, or it would block the way through to
        // the far side.
        _inTheWay.RemoveAll(hit => hit.Collider.Object == Object);
        return _inTheWay is [var nearest, ..] ? nearest.Distance : PushDistance;
    }
}
