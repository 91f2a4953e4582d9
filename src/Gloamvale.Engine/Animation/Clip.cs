namespace Gloamvale.Engine.Animation;

/// <summary>A moment of a clip that code wants to hear of.</summary>
public readonly record struct ClipEvent(string Name, float Time, string Text = "", float Number = 0)
{
    /// <summary>It also fires when its clip is cut short before its time.</summary>
    public bool IsSure { get; init; }
}

/// <summary>A component that hears the clip events of the animator on its object.</summary>
public interface IClipEventReceiver
{
    /// <summary>The events that it can't do without. The content check looks for each in the animator's clips.</summary>
    IEnumerable<string> AwaitedEvents => [];

    void OnClipEvent(ClipEvent clipEvent);
}

/// <summary>Values at rising times in seconds; between two of them a value is blended, unless it is stepped.</summary>
public sealed record Keyframes<T>(float[] Times, T[] Values, bool IsStepped = false)
{
    internal T At(float time, Func<T, T, float, T> blend)
    {
        var (next, end) = (0, Times.Length);
        while (next < end)
        {
            var middle = (next + end) / 2;
            (next, end) = Times[middle] <= time ? (middle + 1, end) : (next, middle);
        }

        if (next == 0 || next == Times.Length || IsStepped)
            return Values[Math.Max(next - 1, 0)];

        return blend(Values[next - 1], Values[next], Maths.Fraction(Times[next - 1], Times[next], time));
    }
}

/// <summary>What a clip does to the local pose of the object with this name; a channel that it leaves alone is null.</summary>
public sealed record BoneTrack(
    string Bone, Keyframes<Vector3>? Position = null, Keyframes<Quaternion>? Rotation = null, Keyframes<Vector3>? Scale = null);

/// <summary>A movement of some length. It never changes, so any number of animators share it.</summary>
public sealed record Clip(string Name, float Length)
{
    public IReadOnlyList<BoneTrack> Tracks { get; init; } = [];

    /// <summary>For clips that move something else than bones: gets the animator's object and the share of the clip, 0 to 1.</summary>
    public Action<SceneObject, float>? Show { get; init; }

    /// <summary>The model that was asked for this clip and lacks it. Playing such a stand-in is an error.</summary>
    public string? MissingFrom { get; init; }

    public bool Loops { get; init; }

    /// <summary>By rising time.</summary>
    public IReadOnlyList<ClipEvent> Events { get; private init; } = [];

    public Clip Looping() => this with { Loops = true };

    /// <summary>A time past the end means the very end.</summary>
    public Clip WithEvent(string name, float time, string text = "", float number = 0) => With(new ClipEvent(name, time, text, number));

    /// <summary>For what the game hangs on: if the clip is cut short before this event, it fires at that moment.</summary>
    public Clip WithSureEvent(string name, float time, string text = "", float number = 0) =>
        With(new ClipEvent(name, time, text, number) { IsSure = true });

    private Clip With(ClipEvent added) =>
        this with { Events = [.. Events.Append(added with { Time = Math.Clamp(added.Time, 0, Length) }).OrderBy(known => known.Time)] };
}
