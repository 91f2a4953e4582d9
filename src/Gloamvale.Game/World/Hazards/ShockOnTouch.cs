using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Damage;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Data.Records;

namespace Gloamvale.Game.World.Hazards;

/// <summary>Stuns what touches it, and throws it to the south, as far as there is room.</summary>
public sealed class ShockOnTouch : Component, IContactListener
{
    private const float BodyRadius = 0.25f;

    [Inject] private readonly IAudioSystem _audio = null!;
    [Inject] private readonly DifficultyDataHolder _difficulty = null!;

    public float PushTime { get; init; } = 0.3f;

    public float PushDistance { get; init; } = 1.5f;

    public void OnContactBegan(Contact contact)
    {
        var touching = contact.Other.Object;
        if (touching.Get<ITrapDamageable>() is not { } victim || Runtime.Tweens.IsTweening(touching))
            return;

        var seconds = _difficulty.GetCurrentDifficultySettings.shockedDuration;
        if (victim.CanBeStunned(StunType.Shocked, seconds))
            victim.Stun(StunType.Shocked, seconds, silent: false);
        var body = Volume.Sphere(touching.Position + Vector3.UnitY * 2 * BodyRadius, BodyRadius);
        var isBlocked = Runtime.Physics.Sweep(body, -Vector3.UnitZ, PushDistance, Layers.StaticObstacleLayerMask, out var wall);
        touching.MoveTo(touching.Position - Vector3.UnitZ * (isBlocked ? wall.Distance : PushDistance), PushTime);
        _audio.PlaySound3DAtPosition(WorldSounds.Electro, Object.Position);
    }
}
