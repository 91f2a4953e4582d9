/*
 * Steps a test runtime frame by frame and captures what its loopback device renders, so that tests
 * can judge sound by numbers. Record steps first and renders second, so a frame's samples follow
 * that frame's changes. The interleaved buffer is then split into even samples for the left ear
 * and odd ones for the right. Without a device the steps still run and the recording stays at
 * zero.
 */
using Gloamvale.Engine.Sound;
using Gloamvale.Engine.Sound.Output;

namespace Gloamvale.Tests.Engine.Sound;

/// <summary>A runtime with a listener, whose sound is recorded in memory.</summary>
public sealed class Studio : IDisposable
{
    /// <summary>
    /// Covers two channels for a fiftieth of a second, so a recording has the length asked for only
    /// while TestRuntime.FrameTime is also 1/50 s.
    /// </summary>
    private const int SamplesInFrame = 2 * SoundDevice.LoopbackRate / 50;

    public Studio(bool hasDevice = true, string? contentFolder = null)
    {
        Device = hasDevice ? SoundDevice.OpenLoopback() : null;
        Test = new TestRuntime(contentFolder: contentFolder, soundDevice: Device);
        Head = Test.Runtime.CreateObject("Head");
        Sounds.Ears = () => Head;
    }

    public SoundDevice? Device { get; }
    public TestRuntime Test { get; }
    public SceneObject Head { get; }
    public SoundMixer Sounds => Test.Runtime.Sounds;

    public Recording Record(float seconds)
    {
        var samples = new float[(int)MathF.Round(seconds / TestRuntime.FrameTime) * SamplesInFrame];
        for (var at = 0; at < samples.Length; at += SamplesInFrame)
        {
            Test.Step();
            Device?.Render(samples.AsSpan(at, SamplesInFrame));
        }

        return new Recording([.. samples.Where((_, i) => i % 2 == 0)], [.. samples.Where((_, i) => i % 2 == 1)]);
    }

    public void Dispose() => Test.Dispose();
}

public sealed record Recording(float[] Left, float[] Right)
{
    public double Level => Strength(Left) + Strength(Right);

    public double LeftToRight => Strength(Left) / Strength(Right);

    /// <summary>Grows with the share of high notes, whatever the level.</summary>
    public double Brightness => Strength(Left.Zip(Left.Skip(1), (a, b) => b - a)) / Strength(Left);

    public bool IsSilent => Level < 1e-4;

    /// <summary>
    /// Root of the mean square. Average throws on an empty sequence, so a recording needs at least
    /// one frame.
    /// </summary>
    private static double Strength(IEnumerable<float> samples) => Math.Sqrt(samples.Average(sample => (double)sample * sample));
}
