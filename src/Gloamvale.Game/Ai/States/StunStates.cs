using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Skins;

namespace Gloamvale.Game.Ai.States;

/// <summary>The enemy is out of action for a while. The state holds the record of the stun, and its looks and sounds.</summary>
public abstract class KnockedOutState(BaseAI enemy, StunType type, float? duration, BaseStunVisualization looks) : State<BaseAI>(enemy)
{
    protected virtual string? Sound => null;

    public override IEnumerator<Wait> Start()
    {
        var seconds = Enemy.GetStunSeconds(type, duration);
        Enemy.SetParalyzedInfo(type, seconds);
        Enemy.SetTarget(null);

        // The player can walk through a stunned enemy, who might block a doorway.
        Enemy.Object.Require<Collider>().LetsThrough = LayerMask.Of(Layers.Player);
        if (Enemy is Man)
            Enemy.Publish<IEnemyEffectEvent, StunType, BaseAI>(StateType == StateAiType.Stunned ? StunType.Hit : type, Enemy);
        Enemy.TellStun(type, seconds);

        var isPlain = StateType == StateAiType.Stunned && Enemy is not Man { HasPlainStuns: false };
        looks.Stun(Enemy, isPlain ? StunType.Hit : type, (Enemy as Man)?.RootSpewEffect ?? Enemy.Object, isPlain ? null : Sound);
        yield return Wait.Seconds(seconds);

        // Not left to the change, which an enemy whose AI is off would refuse.
        Dispose();
        Enemy.Recover();
    }

    public override void Dispose()
    {
        Enemy.SetParalyzedInfo(StunType.None, 0);
        Enemy.Object.Get<Collider>()?.LetsThrough = default;
        looks.Stop(Enemy);
    }
}

public abstract class StunnedState(BaseAI enemy, StunType type, float? duration, BaseStunVisualization looks)
    : KnockedOutState(enemy, type, duration, looks)
{
    public override StateAiType StateType => StateAiType.Stunned;
}

/// <summary>Frozen or shocked.</summary>
public abstract class ParalyzedState(BaseAI enemy, StunType type, float? duration, BaseStunVisualization looks)
    : KnockedOutState(enemy, type, duration, looks)
{
    public override StateAiType StateType => StateAiType.Paralyzed;
}

/// <summary>Held still until another state comes.</summary>
public abstract class GrabbedState(Man enemy) : State<Man>(enemy)
{
    public override StateAiType StateType => StateAiType.Grabbed;

    public override IEnumerator<Wait> Start()
    {
        Enemy.NavAgent.Enabled = false;
        Enemy.Halt(AnimState.Idle);
        Enemy.SetTarget(null);
        yield break;
    }

    public override void Dispose() => Enemy.NavAgent.Enabled = true;
}

/// <summary>A loose body, until it has flown and come to rest. Then the man chases the player.</summary>
public abstract class ThrownState(Man enemy) : State<Man>(enemy)
{
    private const float ThrowMass = 5;
    private const float RestingSpeed = 0.01f;

    private readonly float _previousMass = enemy.Rigidbody.Mass;

    public override StateAiType StateType => StateAiType.Thrown;

    public override IEnumerator<Wait> Start()
    {
        var body = Enemy.Rigidbody;
        Enemy.NavAgent.Enabled = false;
        Enemy.Halt(AnimState.Stun);
        Enemy.Object.Rotation = Rotations.FromAngles(0, Enemy.Object.Angles.Y);
        body.IsKinematic = false;
        body.HasGravity = true;
        body.Frozen = FrozenAxes.Rotation;
        body.Mass = ThrowMass;
        body.Velocity = default;
        yield return Wait.Until(() => body.Velocity.Length() > RestingSpeed);
        yield return Wait.Until(() => body.Velocity.Length() <= RestingSpeed);

        Enemy.Idle();
        if (!Enemy.NavAgent.IsOnMesh)
            yield break;

        Enemy.SetTarget(Enemy.PlayerController);
        Enemy.Chase();
    }

    public override void Dispose()
    {
        var body = Enemy.Rigidbody;
        body.IsKinematic = true;
        body.HasGravity = false;
        body.Frozen = default;
        body.Mass = _previousMass;
        Enemy.NavAgent.Enabled = true;
    }
}

/// <summary>Rages at somebody, and patrols again.</summary>
public abstract class AngryState(Man enemy, SceneObject provoker) : State<Man>(enemy)
{
    public override StateAiType StateType => StateAiType.Angry;

    public override IEnumerator<Wait> Start()
    {
        yield return Wait.For(Perform(AnimState.Angry, provoker.Position));
        Enemy.Patrol();
    }
}
