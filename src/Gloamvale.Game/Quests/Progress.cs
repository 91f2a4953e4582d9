/*
 * Tracks how far a quest condition has come, as a flag or as a count towards a maximum. Writing
 * through the properties raises ProgressEvent after the value is stored, so a handler reads the
 * new state; writing the public fields raises nothing.
 */
using Gloamvale.Engine.Storage;

namespace Gloamvale.Game.Quests;

[JsonKinds(typeof(BoolProgress), typeof(CountProgress))]
public interface IProgress
{
    /// <summary>Raised by every write, also one that changes nothing.</summary>
    event Action? ProgressEvent;

    bool IsCompleted { get; }
}

public sealed class BoolProgress : IProgress
{
    public bool isCompleted;

    public event Action? ProgressEvent;

    public bool IsCompleted
    {
        get => isCompleted;
        set
        {
            isCompleted = value;
            ProgressEvent?.Invoke();
        }
    }
}

public sealed class CountProgress : IProgress
{
    public int count;
    public int max;

    public CountProgress()
    {
    }

    public CountProgress(int count, int max) => (this.count, this.max) = (count, max);

    public event Action? ProgressEvent;

    public int Count
    {
        get => count;
        set
        {
            count = value;
            ProgressEvent?.Invoke();
        }
    }

    public int Max => max;

    /// <summary>
    /// A count beyond the maximum is completed too, as at 5 of 3, and so is an object from the
    /// empty constructor, at 0 of 0.
    /// </summary>
    public bool IsCompleted => count >= max;

    public override string ToString() => $"[{count}/{max}]";
}
