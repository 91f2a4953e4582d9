using Gloamvale.Engine.Animation;

namespace Gloamvale.Game.Core.Util;

public static class AnimatorExtensions
{
    /// <summary>Whether the base layer is in, or blending into, a state of this name or tag that has not come to its end.</summary>
    public static bool IsStatePlaying(this Animator animator, string nameOrTag, bool isLoopAllowed = false) =>
        animator.Current().IsStatePlaying(nameOrTag, isLoopAllowed) || animator.Next().IsStatePlaying(nameOrTag, isLoopAllowed);

    public static bool IsStatePlaying(this StateInfo state, string nameOrTag, bool isLoopAllowed = false) =>
        (state.Name == nameOrTag || state.Tag == nameOrTag) && ((isLoopAllowed && state.Loops) || state.NormalizedTime < 1);
}
