/*
 * Wraps the player's two animators, so that callers set parameters by name and never pick an
 * animator themselves. The parameters meet the transitions that PlayerAnimators builds, and those
 * choose the clips. The one thing kept here is a callback, which an event of the tablet clip runs.
 */
using Gloamvale.Engine.Animation;
using Gloamvale.Game.Inventory.Holding;

namespace Gloamvale.Game.Player.Hands;

/// <summary>The player's two animators: that of the body, and that of the hands, whose setters begin with "Item".</summary>
public sealed class PlayerAnimation(Animator animator, PlayerIK playerIK, Animator itemAnimator)
{
    private static readonly (ItemSize Size, string Flag)[] SizeFlags =
    [
        (ItemSize.Big, HandsParameter.BigItem), (ItemSize.Middle, HandsParameter.MiddleItem),
        (ItemSize.Small, HandsParameter.SmallItem), (ItemSize.Pistol, HandsParameter.PistolItem),
    ];

    private Action? _customAction;

    public PlayerIK IK => playerIK;

    public Animator ItemAnimator => itemAnimator;

    /// <summary>
    /// The next state is looked at too, so a swing counts from the start of its blend. As the
    /// current state it counts only until its clip has played once.
    /// </summary>
    public bool IsAttacking => itemAnimator.Next().Tag == PlayerAnimators.MeleeTag
        || itemAnimator.Current() is { Tag: PlayerAnimators.MeleeTag, NormalizedTime: < 1 };

    public void SetTrigger(string name) => animator.SetTrigger(name);

    public void ResetTrigger(string name) => animator.ResetTrigger(name);

    public void SetFloat(string name, float value) => animator.SetFloat(name, value);

    public void SetBool(string name, bool value) => animator.SetBool(name, value);

    public void SetInteger(string name, int value) => animator.SetInt(name, value);

    public void ResetAllBool() => animator.ResetAll(ParameterKind.Bool);

    /// <summary>Drops every trigger of the body that is still waiting.</summary>
    public void AnimTrigger(string name)
    {
        animator.ResetAll(ParameterKind.Trigger);
        animator.SetTrigger(name);
    }

    public void ItemSetFloat(string name, float value) => itemAnimator.SetFloat(name, value);

    public void ItemSetBool(string name, bool value) => itemAnimator.SetBool(name, value);

    public void ItemSetInteger(string name, int value) => itemAnimator.SetInt(name, value);

    public void ItemResetTrigger(string name) => itemAnimator.ResetTrigger(name);

    /// <summary>Drops every trigger of the hands that is still waiting.</summary>
    public void ItemSetTrigger(params ReadOnlySpan<string> names)
    {
        // Cleared once, before the loop, so that the names of one call wait together; a second
        // call would drop those still waiting from the first.
        itemAnimator.ResetAll(ParameterKind.Trigger);
        foreach (var name in names)
            itemAnimator.SetTrigger(name);
    }

    public void SetItemSize(ItemSize size)
    {
        // All four flags are written, so at most one is true. None matches no row and clears them
        // all.
        foreach (var (flagSize, flag) in SizeFlags)
            itemAnimator.SetBool(flag, flagSize == size);
    }

    public void ResetItemSize() => SetItemSize(ItemSize.None);

    public StateInfo GetNextAnimatorState() => itemAnimator.Next();

    public void SetActionWhenAnimFinished(Action? action) => _customAction = action;

    /// <summary>
    /// Called by name, from the event on the TakeTablet clip. The action is kept, so it runs at
    /// each raising until it is replaced or set to null.
    /// </summary>
    public void TakeTabletAnimationEnd() => _customAction?.Invoke();
}
