namespace Gloamvale.Game.World.Triggers;

/// <summary>A trigger that knows which colliders are inside it.</summary>
public sealed class CollisionProvider : Component, ITriggerListener
{
    private const float ValidationInterval = 1;
    private static readonly Predicate<Collider> IsGone = collider => collider.IsDestroyed || !collider.Object.IsActiveInHierarchy;

    private readonly List<Collider> _activeColliders = [];

    public event Action<Collider>? OnColliderEnterHandler;
    public event Action<Collider>? OnColliderExitHandler;
    public event Action<CollisionProvider, Collider>? OnCurrentTriggerEnterHandler;
    public event Action? OnActiveCollidersListChanged;

    /// <summary>A copy.</summary>
    public List<Collider> ActiveColliders => _activeColliders.FindAll(collider => !IsGone(collider));

    /// <summary>Whether a collider of that very object is inside. It allocates nothing.</summary>
    public bool Contains(SceneObject thing)
    {
        foreach (var collider in _activeColliders)
        {
            if (collider.Object == thing && collider.Enabled && !IsGone(collider))
                return true;
        }

        return false;
    }

    public void OnTriggerEntered(Collider other)
    {
        if (!_activeColliders.Contains(other))
            _activeColliders.Add(other);
        Log.Raise(OnColliderEnterHandler, other);
        OnCurrentTriggerEnterHandler?.Invoke(this, other);
        Log.Raise(OnActiveCollidersListChanged);
        Routines.Start(Validate());
    }

    public void OnTriggerLeft(Collider other)
    {
        // What was switched off has not walked out, and a sensor that was put on later hears of ends whose beginning it has missed.
        if (_activeColliders.Remove(other) && !IsGone(other))
            Log.Raise(OnColliderExitHandler, other);
        Log.Raise(OnActiveCollidersListChanged);
    }

    protected override void OnDisable() => Routines.StopAll();

    private IEnumerator<Wait> Validate()
    {
        yield return Wait.Seconds(ValidationInterval);
        if (_activeColliders.RemoveAll(IsGone) > 0)
            Log.Raise(OnActiveCollidersListChanged);
    }
}
