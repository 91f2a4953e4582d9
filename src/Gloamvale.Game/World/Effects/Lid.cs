namespace Gloamvale.Game.World.Effects;

/// <summary>Something that is placed shut, and opens by so many degrees about its own x.</summary>
public sealed class Lid(SceneObject hinge, float degrees, float seconds = 1)
{
    private readonly Quaternion _closed = hinge.LocalRotation;
    private Tween? _turning;
    private float _angle;

    /// <summary>Already while it opens.</summary>
    public bool IsOpen { get; private set; }

    public Tween Turn(bool open)
    {
        IsOpen = open;
        _turning?.Stop();
        return _turning = hinge.Runtime.Tweens.To(hinge, () => _angle, Show, open ? degrees : 0, seconds);
    }

    private void Show(float angle) => (_angle, hinge.LocalRotation) = (angle, _closed * Rotations.FromAngles(angle, 0));
}
