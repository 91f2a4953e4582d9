using Gloamvale.Game.Core.Queues;

namespace Gloamvale.Game.Quests.Hubs;

/// <summary>
/// Tells a link's observers one step at a time: what they do may come back and change the very link that is telling them.
/// A step that fails is logged, and the next one runs.
/// </summary>
internal sealed class HubObservers(Log log) : IActionQueue
{
    private readonly List<IConditionHubStateObserver> _observers = [];

    public Queue<Action>? Actions { get; set; }

    public bool IsActionRunning { get; set; }

    public void QueueCompleted()
    {
    }

    public void Add(IConditionHubStateObserver observer, IConditionHubChain link) => Run(() =>
    {
        if (_observers.Contains(observer))
            return;

        _observers.Add(observer);
        observer.HubStateHandle(link.State);
    });

    public void Remove(IConditionHubStateObserver observer) => Run(() => _observers.Remove(observer));

    public void Clear() => Run(_observers.Clear);

    public void Notify(bool? state) => Run(() =>
    {
        foreach (var observer in Enumerable.Reverse(_observers).ToArray())
            observer.HubStateHandle(state);
    });

    private void Run(Action step) => this.RunAction(() => log.Raise(step));
}
