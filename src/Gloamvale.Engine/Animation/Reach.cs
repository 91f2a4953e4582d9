namespace Gloamvale.Engine.Animation;

/// <summary>After animation, bends the two bones above its object (a hand) so that it comes as near to a target as it can.</summary>
public sealed class Reach : Component
{
    public SceneObject? Target { get; set; }

    /// <summary>0 leaves the animated pose, 1 reaches all the way.</summary>
    public float Weight { get; set; } = 1;

    internal void Solve()
    {
        if (Target.IsMissing() || Weight <= 0 || Object.Parent is not { Parent: { } upper } lower)
            return;

        var goal = Vector3.Lerp(Object.Position, Target.Position, Weight);
        var (toShoulder, toHand) = (upper.Position - lower.Position, Object.Position - lower.Position);
        var (a, b, c) = (toShoulder.Length(), toHand.Length(), Vector3.Distance(upper.Position, goal));
        var elbowAngle = float.RadiansToDegrees(MathF.Acos(Math.Clamp((a * a + b * b - c * c) / (2 * a * b), -1, 1)));

        // The elbow keeps bending the way the animation has it; a straight arm has no such way and takes any.
        var hinge = Vector3.Cross(toShoulder, toHand).Normalized();
        if (hinge == Vector3.Zero)
            hinge = Vector3.Transform(Vector3.UnitX, Rotations.Looking(toHand));

        lower.Rotation = Rotations.About(hinge, elbowAngle - Rotations.Between(toShoulder, toHand)) * lower.Rotation;
        upper.Rotation = Rotations.FromTo(Object.Position - upper.Position, goal - upper.Position) * upper.Rotation;
    }

    protected override void OnEnable() => Runtime.Animation.Reaches.Add(this);

    protected override void OnDisable() => Runtime.Animation.Reaches.Remove(this);
}
