/*
 * Plays a random clip at a decoration unless the sounds are disabled, its type is cooling down, or
 * the type has no clips.
 */
namespace Gloamvale.Game.Core.Audio.Seasonal;

/// <summary>Lets decorations sound, with one cool-down for all of a type.</summary>
public sealed class ProximitySoundController(EnvironmentSoundsData soundsData, IAudioSystem audioSystem, Clock clock)
{
    private readonly Dictionary<ProximitySoundType, double> _nextAllowedTimeDictionary = [];

    public void TryPlaySound(ProximitySoundType type, SceneObject transform)
    {
        if (!soundsData.enable || _nextAllowedTimeDictionary.GetValueOrDefault(type) > clock.Time)
            return;

        // Find gives a default struct for an unlisted type, and its clips are null because no
        // initializer ran; the pattern rejects null and empty lists alike.
        if (soundsData.proximitySounds.Find(sound => sound.type == type) is not { clips: [_, ..] } entry)
            return;

        var random = transform.Runtime.Random;
        // At time 100 with delays 5 and 8, the type may sound again from 105, 106 or 107.
        _nextAllowedTimeDictionary[type] = clock.Time + random.Next(entry.minDelay, entry.maxDelay);
        audioSystem.PlaySound3DAtTransform(random.Pick(entry.clips), transform);
    }
}
