namespace Gloamvale.Game.Quests.Conditions;

public interface IConditionObserver
{
    void Update();
}

/// <summary>
/// Watches one thing in the game for as long as somebody observes it. It takes its node's inputs in the constructor, and its
/// services in injected fields.
/// </summary>
public abstract class QuestCondition
{
    private readonly List<IConditionObserver> _observers = [];
    private bool? _state;

    /// <summary>False until the first report. It is kept while nobody observes.</summary>
    public bool State => _state ?? false;

    public void Attach(IConditionObserver observer)
    {
        if (_observers.Contains(observer))
            return;

        _observers.Add(observer);
        if (_observers.Count == 1)
            StartTracking();
        else
            observer.Update();
    }

    public void Detach(IConditionObserver observer)
    {
        if (_observers.Remove(observer) && _observers.Count == 0)
            StopTracking();
    }

    public virtual void Reset()
    {
    }

    protected abstract void StartTracking();

    protected abstract void StopTracking();

    protected void SetState(bool state)
    {
        if (_state == state)
            return;

        _state = state;
        foreach (var observer in Enumerable.Reverse(_observers).ToArray())
            observer.Update();
    }
}

/// <summary>A condition whose state can be read off the world at any time, and is read again whenever that may have changed.</summary>
public abstract class FollowingCondition : QuestCondition
{
    protected abstract bool IsMet { get; }

    protected abstract void Subscribe();

    protected void Refresh() => SetState(IsMet);

    /// <summary>For events with a value that doesn't matter.</summary>
    protected void Refresh<T>(T _) => Refresh();

    protected sealed override void StartTracking()
    {
        Subscribe();
        Refresh();
    }
}
