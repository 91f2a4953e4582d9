using System.Diagnostics;

namespace Gloamvale.Engine.Core;

public enum TimeKind
{
    /// <summary>Follows the time scale.</summary>
    Game,

    /// <summary>Goes on while the game is paused.</summary>
    Unscaled,

    /// <summary>Never stops, and counts long frames in full.</summary>
    Real,
}

/// <summary>The three times of a run, in seconds. They change only between frames.</summary>
public sealed class Clock
{
    public const float FixedStep = 0.02f;

    // The only bound on a frame's physics steps: one of their own would let all else outrun the bodies.
    private const float LongestFrame = 1f / 3;

    private double _unstepped;
    private long _frameBegan = Stopwatch.GetTimestamp();

    public float TimeScale
    {
        get;
        set => field = float.IsFinite(value) && value >= 0 ? value : throw new ArgumentOutOfRangeException(nameof(value));
    } = 1;

    /// <summary>Holds game and unscaled time, as if another program had covered this one.</summary>
    public bool IsStopped { get; set; }

    public long Frame { get; private set; }
    public double Time { get; private set; }
    public double UnscaledTime { get; private set; }
    public double RealTime { get; private set; }
    public float Delta { get; private set; }
    public float UnscaledDelta { get; private set; }
    public float RealDelta { get; private set; }

    /// <summary>How far game time has come from the last physics step towards the next, 0 to 1.</summary>
    public float StepFraction => Math.Clamp((float)_unstepped / FixedStep, 0, 1);

    /// <summary>What this frame has taken so far, for work that spreads itself over frames.</summary>
    public double SpentInFrame => IsRepeatable ? 0 : Stopwatch.GetElapsedTime(_frameBegan).TotalSeconds;

    /// <inheritdoc cref="RuntimeOptions.IsRepeatable"/>
    public bool IsRepeatable { get; internal init; }

    internal bool IsInBackground { get; set; }

    public double Now(TimeKind kind) => kind switch
    {
        TimeKind.Game => Time,
        TimeKind.Unscaled => UnscaledTime,
        _ => RealTime,
    };

    public float DeltaOf(TimeKind kind) => kind switch
    {
        TimeKind.Game => Delta,
        TimeKind.Unscaled => UnscaledDelta,
        _ => RealDelta,
    };

    /// <summary>Begins a frame and returns how many physics steps are due in it.</summary>
    internal int Advance(float seconds)
    {
        _frameBegan = Stopwatch.GetTimestamp();
        Frame++;
        RealDelta = seconds;
        UnscaledDelta = IsStopped || IsInBackground ? 0 : Math.Min(seconds, LongestFrame);
        Delta = UnscaledDelta * TimeScale;
        RealTime += RealDelta;
        UnscaledTime += UnscaledDelta;
        Time += Delta;

        _unstepped += Delta;
        var due = (int)(_unstepped / FixedStep);
        _unstepped -= due * (double)FixedStep;
        return due;
    }
}
