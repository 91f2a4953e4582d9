namespace Gloamvale.Game.Core.Audio;

/// <summary>What an object plays over and over, like steps or drips. Each sound keeps its holder, so that none makes garbage.</summary>
public sealed class RepeatedSounds(IAudioSystem audio, SceneObject source)
{
    private readonly Dictionary<string, IClipHolder?> _holders = [];

    public void Play(string sound)
    {
        if (_holders.TryGetValue(sound, out var holder))
            holder?.Play();
        else
            _holders[sound] = audio.PlaySound3DAtTransform(sound, source);
    }
}
