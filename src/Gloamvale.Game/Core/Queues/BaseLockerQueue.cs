namespace Gloamvale.Game.Core.Queues;

/// <summary>
/// A state that any number of lockers can hold on, each counted once. A locker that was destroyed or collected is dropped at the next
/// request or scene change, and a scene's services with their scene, so that nothing stays locked by something that is gone.
/// </summary>
public abstract class BaseLockerQueue : IActionQueue, IDisposable
{
    private readonly List<WeakReference> _lockers = [];
    private readonly SceneDirector _scenes;
    private Container _sceneServices;

    protected BaseLockerQueue(Runtime runtime)
    {
        _scenes = runtime.Scenes;
        _sceneServices = _scenes.Active.Container;
        _scenes.ActiveChanged += OnSceneChanged;
    }

    Queue<Action>? IActionQueue.Actions { get; set; }

    bool IActionQueue.IsActionRunning { get; set; }

    public bool IsLocked => _lockers.Count > 0;

    public void Lock(object locker) => this.RunAction(() =>
    {
        Drop(locker);
        _lockers.Add(new WeakReference(locker));
    });

    public void Unlock(object locker) => this.RunAction(() => Drop(locker));

    /// <summary>The moment to bring the visible state in line with <see cref="IsLocked"/>.</summary>
    public abstract void QueueCompleted();

    public virtual void Dispose()
    {
        _scenes.ActiveChanged -= OnSceneChanged;
        _lockers.Clear();
    }

    private void OnSceneChanged(Scene scene) => this.RunAction(() =>
    {
        _lockers.RemoveAll(held => held.Target.IsMissing() || _sceneServices.Owns(held.Target));
        _sceneServices = scene.Container;
    });

    private void Drop(object locker) => _lockers.RemoveAll(held => held.Target == locker || held.Target.IsMissing());
}
