namespace Gloamvale.Engine.Animation;

/// <summary>The part of a frame in which bones move: all animators, then all hands.</summary>
internal sealed class AnimationPass(Clock clock, Log log)
{
    // Figures out of view are posed in every fourth frame: a quick turn shows nothing stale.
    private const int FramesOfUnseenPose = 4;

    public WalkList<Animator> Animators { get; } = new();

    public WalkList<Reach> Reaches { get; } = new();

    public void Update()
    {
        var turn = clock.Frame;
        foreach (var animator in Animators)
        {
            log.Guard(animator, clock.DeltaOf(animator.Time), static (animator, seconds) => animator.Play(seconds));
            if (turn++ % FramesOfUnseenPose == 0 || animator.MayBeSeen)
                log.Guard(animator, static animator => animator.Pose());
        }

        foreach (var reach in Reaches)
            reach.Solve();
    }
}
