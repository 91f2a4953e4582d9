namespace Gloamvale.Engine.Tweens;

/// <summary>Reads its starting value when it begins, not when it is made, so that steps of a sequence follow on each other.</summary>
internal sealed class ValueTween<T>(Tweener tweener, object? target, float seconds, Func<T> read, Action<T, float> show)
    : Tween(tweener, target)
{
    private T _start = default!;
    private bool _hasBegun;

    private protected override float Length => seconds > 0 ? seconds : 0;

    private protected override void Show(float time)
    {
        if (!_hasBegun)
            (_start, _hasBegun) = (read(), true);

        var share = time < 0 ? 0 : time >= Length ? 1 : time / Length;
        show(_start, Easing is null ? Ease.OutQuad(share) : Easing(share));
    }
}
