/*
 * Counts how often one enemy, the neighbour or the policeman, is stunned or paralysed in the way
 * the task asks for. Initialize reads the kind of stun and starts Watch, which waits for the
 * spawner to be ready before it picks the enemy and subscribes. From then on each fitting state
 * change is progress, until Dispose unsubscribes.
 */
using Gloamvale.Game.Ai;
using Gloamvale.Game.Ai.States;
using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Rewards.SeasonPass.Tasks.Kinds;

/// <summary>The task's data says who, its subdata how.</summary>
public sealed class StunEnemyNpcTask(NpcLevelSpawner characters, Scene scene) : BaseTask
{
    private StunType _stun;
    private BaseAI? _enemy;

    public override void Initialize(TaskData taskData, Action<ITask> progressUpdated)
    {
        base.Initialize(taskData, progressUpdated);
        _stun = Parse<StunType>(Config.subdata);
        Watch().Forget(scene.Runtime.Log);
    }

    public override void Dispose()
    {
        base.Dispose();
        _enemy?.OnStateChanged -= OnStateChanged;
    }

    private async Task Watch()
    {
        await scene.Runtime.Scheduler.Until(() => characters.IsInit, Token);
        _enemy = Config.data switch
        {
            nameof(NpcLevelSpawner.Neighbor) => characters.Neighbor,
            nameof(NpcLevelSpawner.Policeman) => characters.Policeman,
            _ => throw new InvalidOperationException("StunEnemyNpcTask data: " + Config.data),
        };
        _enemy?.OnStateChanged += OnStateChanged;
    }

    private void OnStateChanged(BaseAI enemy, State state)
    {
        // None takes any stun. Hit also takes a Stunned state whatever the enemy's own StunType,
        // but Paralyzed only if that type is Hit.
        var isRightStun = _stun == StunType.None || enemy.StunType == _stun
            || (_stun == StunType.Hit && state.StateType == StateAiType.Stunned);
        if (isRightStun && state.StateType is StateAiType.Paralyzed or StateAiType.Stunned)
            UpdateProgress();
    }
}
