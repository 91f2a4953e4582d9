using Gloamvale.Game.Ai.Perception;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Player;
using Gloamvale.Game.Skins;

namespace Gloamvale.Game.Ai.States;

/// <summary>A man's run after the player. When it ends is for each man to say; the catch is decided in his physics step.</summary>
public abstract class ChasePlayerState<TMan>(TMan enemy, PlayerControllerNew player) : State<TMan>(enemy) where TMan : Man
{
    private const float PathEnd = 0.3f;
    private const float WorthRunning = 1;
    private const float SecondsBeforeFuming = 0.3f;

    private float _balked;

    public override StateAiType StateType => StateAiType.ChasePlayer;

    protected PlayerControllerNew Player => player;

    private bool IsFuming => _balked > SecondsBeforeFuming;

    public override void Dispose() => Enemy.DebugInfo.PredictedDestination = null;

    protected void Begin()
    {
        Enemy.Move(Enemy.RunSpeed, AnimState.Run);
        Enemy.Voice.Say(EnemyVoice.Hunt);
        Enemy.Publish<IEnemyChaseEvent, BaseAI>(Enemy);
    }

    /// <summary>One frame of the run. False when the player can't be got at.</summary>
    protected bool Pursue()
    {
        if (!Enemy.TryGoToTargetPosition(Goal(), out _))
            return false;

        var wasFuming = IsFuming;
        var isBalked = Enemy.NavAgent.Crossing is null && Enemy.NavAgent.RemainingDistance < (wasFuming ? WorthRunning : PathEnd);
        _balked = isBalked ? _balked + Clock.Delta : 0;
        if (isBalked)
            Enemy.TurnTo(Enemy.PlayerPosition);
        if (IsFuming && !wasFuming)
            Enemy.Halt(AnimState.Angry);
        else if (wasFuming && !IsFuming)
            Enemy.Move(Enemy.RunSpeed, AnimState.Run);
        return true;
    }

    private Vector3 Goal()
    {
        var (settings, now) = (Enemy.AiSettings, Enemy.PlayerPosition);
        if (!settings.enablePrediction)
            return now;

        var soon = PursuitPredictor.Predict(
            Enemy.Object.Position, now, Enemy.PlayerVelocity, settings.predictionLeadTime, settings.predictionMaxDistance);

        // A guess behind a wall would send him round by another room.
        var knee = Vector3.UnitY / 2;
        if (soon != now && Enemy.Runtime.Physics.IsWallBetween(now + knee, soon + knee))
            soon = now;
        Enemy.DebugInfo.PredictedDestination = soon;
        return soon;
    }
}
