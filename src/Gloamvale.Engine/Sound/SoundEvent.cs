namespace Gloamvale.Engine.Sound;

/// <summary>One entry of the event table: what is heard when a path is played.</summary>
public sealed class SoundEvent
{
    public required string Path { get; init; }

    /// <summary>Content keys; each play takes one.</summary>
    public required string[] Files { get; init; }

    public SoundChoice Choice { get; init; }
    public string Bus { get; init; } = "bus:/Sounds";

    /// <summary>Loaded ahead with the other events of this group.</summary>
    public string? Group { get; init; }

    /// <summary>While its group is loaded, playing one of these paths plays this event instead.</summary>
    public string[] InPlaceOf { get; init; } = [];

    public bool Loop { get; init; }

    /// <summary>Ends by itself, but is long enough that its player may want to stop it: no one-shot.</summary>
    public bool Held { get; init; }

    public float Volume { get; init; } = 1;

    /// <summary>Each play is up to this share higher or lower.</summary>
    public float PitchSpread { get; init; }

    public float FadeIn { get; init; }
    public float FadeOut { get; init; } = 0.08f;

    /// <summary>At full volume within so many metres.</summary>
    public float Near { get; init; } = 1;

    /// <summary>Silent from so many metres on; 0 for a sound without a place.</summary>
    public float Far { get; init; }

    /// <summary>Heard half as loud midway, as a warning must be. Other sounds are much fainter there, as in nature.</summary>
    public bool FadesEvenly { get; init; }

    /// <summary>Echoes in rooms even without a place, as one's own steps do.</summary>
    public bool Echoes { get; init; }

    /// <summary>Muffled while the listener is indoors, as the wind is.</summary>
    public bool Outdoors { get; init; }

    public SoundParameter[] Parameters { get; init; } = [];

    public bool HasPlace => Far > 0;

    public bool IsOneShot => !Loop && !Held;
}

public enum SoundChoice
{
    /// <summary>Any file but the one played last.</summary>
    Random,
    InTurn,
}

/// <summary>A value from 0 to 1 that changes a playing sound: at 1 its volume and its high notes are multiplied by these.</summary>
public sealed record SoundParameter(string Name, float Volume = 1, float Brightness = 1);
