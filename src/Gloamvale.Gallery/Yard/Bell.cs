/*
 * Runs on one clock, the time since the last ring: Update rings when it reaches Pause, and derives
 * from it a swing that fades out. Ring may also be called from outside, which restarts both.
 */
namespace Gloamvale.Gallery.Yard;

/// <summary>Rings now and then, and swings out.</summary>
public sealed class Bell : Component, IUpdate
{
    public const string Sound = "event:/Things/Bell";

    private const float Pause = 14;

    private Quaternion _rest;
    /// <summary>
    /// Starts at 12 of 14 seconds, so the first ring comes after two.
    /// </summary>
    private float _sinceRung = Pause - 2;

    public void Ring()
    {
        _sinceRung = 0;
        Runtime.Sounds.Play(Sound, Object);
    }

    public void Update()
    {
        _sinceRung += Clock.Delta;
        if (_sinceRung >= Pause)
            Ring();
        var swing = 32 * MathF.Sin(_sinceRung * 6) * MathF.Exp(-_sinceRung * 0.8f);
        Object.LocalRotation = _rest * Rotations.FromAngles(swing, 0);
    }

    protected override void OnAttach() => _rest = Object.LocalRotation;
}
