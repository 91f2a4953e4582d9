using Gloamvale.Game.Core.Util;

namespace Gloamvale.Game.World.Triggers;

/// <summary>A trigger that cares only for the player. A stun, after which physics begins anew, is no second entry.</summary>
public class PlayerZone : Component, ITriggerListener
{
    private const int FramesToReturn = 10;

    private Routine? _doubt;

    public event Action? Entered;
    public event Action? Left;

    public bool IsPlayerInside { get; private set; }

    public void OnTriggerEntered(Collider other)
    {
        if (!other.Object.IsPlayer())
            return;

        _doubt?.Stop();
        if (IsPlayerInside)
            return;

        IsPlayerInside = true;
        other.Object.Get<HandlerActivateFunctionalComponent>()?.Watch(Doubt);
        OnEntered();
        Entered?.Invoke();
    }

    public void OnTriggerLeft(Collider other)
    {
        if (other.Object.IsPlayer())
            Leave();
    }

    protected virtual void OnEntered()
    {
    }

    protected virtual void OnLeft()
    {
    }

    private void Leave()
    {
        if (!IsPlayerInside)
            return;

        IsPlayerInside = false;
        OnLeft();
        Left?.Invoke();
    }

    private void Doubt(SceneObject player)
    {
        _doubt?.Stop();
        if (IsPlayerInside)
            _doubt = Routines.Start(LeaveUnlessHeReturns());
    }

    private IEnumerator<Wait> LeaveUnlessHeReturns()
    {
        yield return Wait.Seconds(FramesToReturn * Clock.FixedStep);
        Leave();
    }
}
