using Gloamvale.Game.Ai.Perception;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Player;
using Gloamvale.Game.Skins;

namespace Gloamvale.Game.Ai.States;

/// <summary>
/// A man's run after the player. The derived states decide when it ends, and the man's physics step when the player is caught.
/// </summary>
public abstract class ChasePlayerState<TMan>(TMan enemy, PlayerControllerNew player) : State<TMan>(enemy) where TMan : Man
{
    private float _balkedFor;

    public override StateAiType StateType => StateAiType.ChasePlayer;

    protected PlayerControllerNew Player => player;

    public override void Dispose() => Enemy.DebugInfo.PredictedDestination = null;

    protected void Begin()
    {
        Enemy.Move(Enemy.RunSpeed, AnimState.Run);
        Enemy.Voice.Say(EnemyVoice.Hunt);
        Enemy.Publish<IEnemyChaseEvent, BaseAI>(Enemy);
    }

    /// <summary>One frame of the run. False when for too long no way has led to the player, or only one that ends short of him.</summary>
    protected bool Pursue()
    {
        var (settings, goal) = (Enemy.AiSettings, Enemy.PlayerPosition);
        if (settings.enablePrediction)
        {
            Enemy.DebugInfo.PredictedDestination = goal = PursuitPredictor.Predict(
                Enemy.Object.Position, goal, Enemy.PlayerVelocity, settings.predictionLeadTime, settings.predictionMaxDistance);
        }

        // What is in the way may soon be gone.
        var isBalked = !Enemy.TryGoToTargetPosition(goal, out _) || Enemy.NavAgent.HasArrived;
        _balkedFor = isBalked ? _balkedFor + Clock.Delta : 0;
        return _balkedFor < Enemy.LostSightGraceTime;
    }
}
