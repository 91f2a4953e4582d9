using Gloamvale.Engine.Sound.Output;

namespace Gloamvale.Engine;

public sealed record RuntimeOptions
{
    /// <summary>The player's folder: saves, settings and the log.</summary>
    public required string DataFolder { get; init; }

    public string? ContentFolder { get; init; }

    public TextWriter? Console { get; init; }

    public IDesktop Desktop { get; init; } = new HeadlessDesktop();

    /// <summary>Of <see cref="Runtime.Random"/>; without one every run has another.</summary>
    public int? Seed { get; init; }

    /// <summary>
    /// Nothing depends on how fast the machine is: background work is done by the next frame, no frame runs out of time,
    /// and the calendar goes by the frames. For runs in fixed steps.
    /// </summary>
    public bool IsRepeatable { get; init; }

    /// <inheritdoc cref="Runtime.IsDeveloper"/>
    public bool IsDeveloper { get; init; }

    /// <summary>Given when somebody wants to see what a start spends its time on.</summary>
    public ThreadTrace? Trace { get; init; }

    /// <summary>Whether to open the sound card.</summary>
    public bool IsAudible { get; init; }

    /// <summary>Takes the place of the sound card, and is disposed with the runtime.</summary>
    public SoundDevice? SoundDevice { get; init; }
}
