using Gloamvale.Engine.Animation;

namespace Gloamvale.Game.Core.Util;

public static class AnimationHelper
{
    public static bool AnimationIsPlayed(Animator animator, string stateName) => animator.Current().Name == stateName;

    /// <summary>A routine: once the second layer has reached the state, it waits a while and calls back.</summary>
    public static IEnumerator<Wait> CheckAnimationCompleted(Animator animator, string stateName, float delay, Action? completed)
    {
        yield return Wait.Until(() => animator.Current(1).Name == stateName);
        yield return Wait.Seconds(delay);
        completed?.Invoke();
    }

    /// <summary>Stands at the clip's end at once, as a door must that was opened in an earlier visit.</summary>
    public static void JumpToEnd(Animator animator, Clip clip)
    {
        animator.Play(clip with { Loops = false }, normalizedTime: 1);
        animator.Advance(0);
    }
}
