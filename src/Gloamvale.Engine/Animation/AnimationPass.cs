namespace Gloamvale.Engine.Animation;

/// <summary>The part of a frame in which bones move: all animators, then all hands.</summary>
internal sealed class AnimationPass(Clock clock, Log log)
{
    public WalkList<Animator> Animators { get; } = new();

    public WalkList<Reach> Reaches { get; } = new();

    public void Update()
    {
        foreach (var animator in Animators)
            log.Guard(animator, clock.DeltaOf(animator.Time), static (animator, seconds) => animator.Advance(seconds));
        foreach (var reach in Reaches)
            reach.Solve();
    }
}
