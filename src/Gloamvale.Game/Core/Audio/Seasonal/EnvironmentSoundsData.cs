namespace Gloamvale.Game.Core.Audio.Seasonal;

/// <summary>The sounds of a level's seasonal dressing. Delays are whole seconds, the longest one excluded.</summary>
public struct EnvironmentSoundsData()
{
    /// <summary>Concerns only the decorations that sound when the player comes near.</summary>
    public bool enable;
    public List<EnvironmentSound> environmentSounds = [];
    public List<ProximitySound> proximitySounds = [];
}

public struct EnvironmentSound()
{
    public EnvironmentSoundType type;
    public List<string> clips = [];
    public int minDelay;
    public int maxDelay;

    /// <summary>Asked before each play. Null for what is always heard.</summary>
    public Func<bool>? isHeard;

    /// <summary>A flight begins and ends on a circle of this radius around the player.</summary>
    public float pathPointsDistance;
    public float pathHeight;
    public float pathTime;
}

public struct ProximitySound()
{
    public ProximitySoundType type;
    public List<string> clips = [];
    public int minDelay;
    public int maxDelay;
}

public enum EnvironmentSoundType
{
    Binaural,
    FlyingAbovePlayer,
}

public enum ProximitySoundType
{
    NewYearAnimalBell,
    NewYearBigTree,
    NewYearSanta,
    NewYearAnimalIce,
    Pumpkin,
    Skeleton,
    Whisper,
    Witch,
}
