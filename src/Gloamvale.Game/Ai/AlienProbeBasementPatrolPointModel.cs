/*
 * Gives the probe its default patrol points and those of each set whose lock doesn't bar the way,
 * then starts it; the remaining sets follow as their locks open, until Dispose stops listening.
 */
using Gloamvale.Game.World.Locks;

namespace Gloamvale.Game.Ai;

public sealed record PatrolPointSet(LockBase LockComponent, IReadOnlyList<SceneObject> PatrolPoints);

public sealed record AlienProbeBasementPatrolPointData(
    ProbeAI ProbeAlien, IReadOnlyList<PatrolPointSet> PatrolPointSets, IReadOnlyList<SceneObject> DefaultPatrolPoints);

/// <summary>Starts the basement's probe, and lengthens its round by the room behind each lock that opens.</summary>
public sealed class AlienProbeBasementPatrolPointModel(AlienProbeBasementPatrolPointData data) : IInitializable, IDisposable
{
    private readonly Dictionary<LockBase, Action> _lockListeners = [];

    public void Initialize()
    {
        data.ProbeAlien.AddPatrolPoints(data.DefaultPatrolPoints);
        foreach (var (guard, points) in data.PatrolPointSets)
        {
            // A lock on an inactive object bars nothing, so its points are added at once, like
            // those of an open lock. For the others the same delegate is both subscribed and
            // stored, because Dispose can only remove that very one.
            if (guard is { IsLocked: true, Object.IsActive: true })
                guard.OnLockOpen += _lockListeners[guard] = () => data.ProbeAlien.AddPatrolPoints(points);
            else
                data.ProbeAlien.AddPatrolPoints(points);
        }

        data.ProbeAlien.Init();
    }

    public void Dispose()
    {
        foreach (var (guard, listener) in _lockListeners)
            guard.OnLockOpen -= listener;
        _lockListeners.Clear();
    }
}
