using Gloamvale.Game.Ai.States;

namespace Gloamvale.Game.Ai;

/// <summary>One more chaser for the pursuit theme: while a scene asks for it, or the neighbour is still hunting.</summary>
public sealed class VignetteController(SceneObject? vignette = null) : Component, IUpdate
{
    [Inject] private readonly ChaseSoundController _music = null!;
    [Inject] private readonly NpcLevelSpawner _characters = null!;

    public bool IsNeedChasingMusic { get; set; }

    private bool IsNeighborHunting => _characters.Neighbor?.CurrentState.StateType
        is StateAiType.ChasePlayer or StateAiType.Jump or StateAiType.WalkToDestination or StateAiType.Search;

    public void Update()
    {
        if (IsNeedChasingMusic || IsNeighborHunting)
            _music.StartChase(this);
        else
            _music.StopChase(this);
    }

    protected override void OnWake() => vignette?.IsActive = false;

    protected override void OnDisable() => _music.StopChase(this);
}
