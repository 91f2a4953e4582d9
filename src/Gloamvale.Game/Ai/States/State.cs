using Gloamvale.Game.Ai.Perception;
using Gloamvale.Game.Core.Util;
using Gloamvale.Game.Skins;

namespace Gloamvale.Game.Ai.States;

/// <summary>One stretch of an enemy's behaviour. It is made anew for each entry, and its routine runs until the next change.</summary>
public abstract class State(BaseAI baseAI)
{
    public BaseAI BaseAI => baseAI;

    public abstract StateAiType StateType { get; }

    /// <summary>Its first step runs inside the change. A routine that asks for another state must end right after.</summary>
    public abstract IEnumerator<Wait> Start();

    /// <summary>Called once, before the next state is made: undoes what this one has set.</summary>
    public virtual void Dispose()
    {
    }
}

public abstract class State<TEnemy>(TEnemy enemy) : State(enemy) where TEnemy : BaseAI
{
    private readonly DestinationStuckDetector _stuckDetector = new(checkInterval: 3, confirmDelay: 1);

    protected TEnemy Enemy { get; } = enemy;

    protected Clock Clock => Enemy.Runtime.Clock;

    protected Random Random => Enemy.Runtime.Random;

    /// <summary>Sets off for the nearest place to the target that the enemy can get to.</summary>
    protected bool SetOff(Vector3 target, out Vector3 end)
    {
        _stuckDetector.Reset();
        return Enemy.TryGoToTargetPosition(target, out end);
    }

    /// <summary>Ask once in each frame. False when the enemy is there, when his path has ended, or when he gets no further.</summary>
    protected bool IsUnderWay(Vector3 goal, float reach)
    {
        var distance = Enemy.DistanceTo(goal);
        return distance > reach && !Enemy.NavAgent.HasArrived && !_stuckDetector.Update(distance, Clock.Delta);
    }

    /// <summary>Stands and plays the animation through once, turning to a point meanwhile if there is one.</summary>
    protected IEnumerator<Wait> Perform(AnimState animation, Vector3? facing = null)
    {
        Enemy.Halt(animation);

        // Asked for between two frames, the clip has not begun at the first look.
        for (var frames = 0; frames < 2 || IsPlaying(); frames++)
        {
            if (facing is { } point)
                Enemy.TurnTo(point);
            yield return Wait.NextFrame;
        }

        bool IsPlaying() => Enemy.CharacterSkin?.AnimatorController.IsStatePlaying(animation.Trigger() ?? "") == true;
    }
}

/// <summary>The enemy does nothing, and sees nothing, until he is given another state.</summary>
public sealed class NoneState(BaseAI enemy) : State(enemy)
{
    public override StateAiType StateType => StateAiType.None;

    public override IEnumerator<Wait> Start()
    {
        BaseAI.Halt(AnimState.Idle);
        yield break;
    }
}
