using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Spawn;

namespace Gloamvale.Game.Ai;

public interface INeighborStunnedEvent : IEvent<INeighborStunnedEvent>;

/// <summary>Stands in for the base of all walking enemies, with what their spawner sets.</summary>
public abstract class BaseAI : BaseBehaviour
{
    public IReadOnlyList<SceneObject> PatrolPoints { get; private set; } = [];

    public bool IsAgentEnabled { get; set; }

    public void SetPatrolPoints(IReadOnlyList<SceneObject> points) => PatrolPoints = points;

    public virtual void SetActiveAi(bool isActive) => Object.IsActive = isActive;
}

public sealed class Neighbor : BaseAI;

public sealed class Policeman : BaseAI;
