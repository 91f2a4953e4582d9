using Gloamvale.Engine.Sound.Output;

namespace Gloamvale.Engine;

public sealed record RuntimeOptions
{
    /// <summary>The player's folder: saves, settings and the log.</summary>
    public required string DataFolder { get; init; }

    public string? ContentFolder { get; init; }

    public TextWriter? Console { get; init; }

    public IDesktop Desktop { get; init; } = new HeadlessDesktop();

    /// <summary>Whether to open the sound card.</summary>
    public bool IsAudible { get; init; }

    /// <summary>Takes the place of the sound card, and is disposed with the runtime.</summary>
    public SoundDevice? SoundDevice { get; init; }
}
