/*
 * Runs a person's moods as objects, of which the machine holds at most one. Idle lasts until
 * something replaces it, the timed states count down and then call the follower given to their
 * constructor, and the thrown state ends when the body comes to rest. Exit unsubscribes, thaws or
 * makes the body kinematic again, so states have to be changed through SetState.
 */
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.Display;

namespace Gloamvale.Game.People;

public interface INpcState
{
    void Enter();

    void Update();

    void Exit();
}

public sealed class NpcStateMachine
{
    public INpcState? CurrentState { get; private set; }

    public void SetState(INpcState? state)
    {
        // The old state must clean up before the new one touches the same things, and CurrentState
        // must be set before Enter, where PlaySoundByTrigger reads it.
        CurrentState?.Exit();
        CurrentState = state;
        state?.Enter();
    }

    public void Update() => CurrentState?.Update();
}

public class NpcIdleState(Npc npc) : INpcState
{
    private IClipHolder? _sound;

    public virtual void Enter()
    {
        // Subscribed before the clip is triggered, so that its start event is not missed. Without
        // a handler idle stays silent.
        npc.AnimationHandler?.OnAnimationStart += StartSound;
        npc.AnimationHandler?.OnAnimationEnd += StopSound;
        npc.Act(npc.Character.Idle);
    }

    public virtual void Update()
    {
    }

    public virtual void Exit()
    {
        npc.AnimationHandler?.OnAnimationStart -= StartSound;
        npc.AnimationHandler?.OnAnimationEnd -= StopSound;
    }

    private void StartSound() => _sound = npc.PlaySoundByTrigger();

    private void StopSound()
    {
        _sound?.Stop();
        _sound = null;
    }
}

/// <summary>A reaction that lasts for some seconds, and then gives way to another.</summary>
public abstract class NpcTimedState(Npc npc, NpcMood mood, Action next) : INpcState
{
    private float _timeLeft;

    protected Npc Npc => npc;

    public virtual void Enter()
    {
        _timeLeft = mood.Seconds;
        npc.Act(mood);
        npc.PlaySoundByTrigger();
    }

    public virtual void Update()
    {
        // With 1.5 seconds and steps of 0.5 the third update gives way; a mood of 0 seconds does
        // so at the first.
        _timeLeft -= npc.Runtime.Clock.Delta;
        if (_timeLeft <= 0)
            next();
    }

    public virtual void Exit()
    {
    }
}

public class NpcHappyState(Npc npc) : NpcTimedState(npc, npc.Character.Happy, npc.MakeIdle);

public sealed class NpcAngryState(Npc npc) : NpcTimedState(npc, npc.Character.Angry, npc.MakeIdle);

public sealed class NpcSadState(Npc npc) : NpcTimedState(npc, npc.Character.Sad, npc.MakeIdle);

/// <summary>
/// With the default moods, 3 seconds of shock and 2 of anger pass before he is idle again.
/// </summary>
public sealed class NpcShockedState(Npc npc) : NpcTimedState(npc, npc.Character.Electrocuted, npc.MakeAngry);

public sealed class NpcFrozenState(Npc npc) : NpcTimedState(npc, new NpcMood("", npc.Character.FreezeDuration), npc.MakeAngry)
{
    private readonly Ice _ice = new(npc.Renderers);

    public override void Enter()
    {
        base.Enter();
        // The countdown runs in Update and not in the animator, so the state still ends while the
        // animator is off.
        Npc.Animator.Enabled = false;
        _ice.Freeze();
    }

    public override void Exit()
    {
        Npc.Animator.Enabled = true;
        _ice.Thaw();
    }
}

public sealed class NpcThrownState(Npc npc) : INpcState
{
    private const float AtRest = 0.01f;

    private bool _isThrown;

    public void Enter()
    {
        _isThrown = false;
        // Pitch and roll are cleared before rotation is frozen, so he flies upright and keeps his
        // heading.
        npc.Object.Angles = new Vector3(0, npc.Object.Angles.Y, 0);
        (npc.Rigidbody.IsKinematic, npc.Rigidbody.HasGravity, npc.Rigidbody.Frozen) = (false, true, FrozenAxes.Rotation);
    }

    public void Update()
    {
        var speed = npc.Rigidbody.Velocity.Length();
        if (_isThrown && speed < AtRest)
            npc.MakeIdle();
        // Noted after the test, because the body may still have no speed in the first updates.
        // Speeds of 0, 3 and 0.005 in turn do nothing, mark the throw and end it.
        _isThrown |= speed > 0;
    }

    public void Exit() => (npc.Rigidbody.IsKinematic, npc.Rigidbody.HasGravity) = (true, false);
}
