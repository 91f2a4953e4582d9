namespace Gloamvale.Engine.Animation;

/// <summary>The part of a frame in which bones move: all animators, then all hands.</summary>
internal sealed class AnimationPass(Clock clock, Log log)
{
    public WalkList<Animator> Animators { get; } = new();

    public WalkList<Reach> Reaches { get; } = new();

    public void Update()
    {
        foreach (var animator in Animators)
            log.Guard((animator, seconds: clock.DeltaOf(animator.Time)), static call => call.animator.Advance(call.seconds));
        foreach (var reach in Reaches)
            reach.Solve();
    }
}
