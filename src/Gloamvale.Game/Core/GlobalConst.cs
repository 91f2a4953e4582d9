namespace Gloamvale.Game.Core;

public static class GlobalConst
{
    /// <summary>Long loading loops yield a frame once this many seconds of real time have passed since their last yield.</summary>
    public const float MaxDeltaTime = 1f / 30;
}
