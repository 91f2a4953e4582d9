/*
 * Plays the sounds of steps, jumps and landings, and reports steps and landings as noise to the
 * player controller on the same object. A jump is heard but reports no noise.
 */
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
    private IClipHolder? _jumpSound;
    private IClipHolder? _landSound;

    private PlayerControllerNew Player => Object.Require<PlayerControllerNew>();

    public void PlayFootStepAudio(string surface)
    {
        // An unknown surface sounds like Stone. That fallback is looked up at every call, so Stone
        // must stay in the list above, or each step would throw.
        _audioSystem.PlaySound(StepSounds.GetValueOrDefault(surface, StepSounds[PlainSurface]));
        Player.SetNoise(NoiseLevel.Footstep);
    }

    public void PlayJumpSound() => Play(ref _jumpSound, JumpSound);

    public void PlayLandingSound()
    {
        Play(ref _landSound, LandSound);
        Player.SetNoise(NoiseLevel.Landing);
    }

    /// <summary>The holder is kept, since each new one would be garbage.</summary>
    private void Play(ref IClipHolder? holder, string path)
    {
        // The first call stores its holder through the ref, so jump and landing each keep their
        // own.
        if (holder is null)
            holder = _audioSystem.PlaySound3DAtTransform(path, Object);
        else
            holder.Play();
    }
}
