using System.Collections.Frozen;
using Gloamvale.Game.Core.Audio;

namespace Gloamvale.Game.Player;

/// <summary>The sounds of the player's feet, and the noise that they make for enemies.</summary>
public sealed class PlayerAudioController : Component
{
    private const string JumpSound = "event:/Player/Jump";
    private const string LandSound = "event:/Player/Land";
    private const string PlainSurface = "Stone";

    private static readonly FrozenDictionary<string, string> StepSounds =
        new[] { "Grass", "Gravel", "Stone", "Wood", "Tiles", "Metal", "Water" }
            .ToFrozenDictionary(surface => surface, surface => $"event:/Player/Steps/{surface}");

    [Inject] private readonly IAudioSystem _audioSystem = null!;

    private PlayerControllerNew Player => Object.Require<PlayerControllerNew>();

    public void PlayFootStepAudio(string surface)
    {
        _audioSystem.PlaySound(StepSounds.GetValueOrDefault(surface, StepSounds[PlainSurface]));
        Player.SetNoise(NoiseLevel.Footstep);
    }

    public void PlayJumpSound() => _audioSystem.PlaySound3DAtTransform(JumpSound, Object);

    public void PlayLandingSound()
    {
        _audioSystem.PlaySound3DAtTransform(LandSound, Object);
        Player.SetNoise(NoiseLevel.Landing);
    }
}
