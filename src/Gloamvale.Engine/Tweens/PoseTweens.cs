namespace Gloamvale.Engine.Tweens;

/// <summary>Tweens of a scene object's pose; the object is their target.</summary>
public static class PoseTweens
{
    extension(SceneObject target)
    {
        public Tween MoveTo(Vector3 position, float seconds) =>
            target.Runtime.Tweens.To(target, () => target.Position, value => target.Position = value, position, seconds);

        public Tween MoveLocalTo(Vector3 position, float seconds) =>
            target.Runtime.Tweens.To(target, () => target.LocalPosition, value => target.LocalPosition = value, position, seconds);

        public Tween MoveLocalBy(Vector3 offset, float seconds) => target.Runtime.Tweens.Drive(
            target, seconds, () => target.LocalPosition, (start, share) => target.LocalPosition = start + offset * share);

        /// <summary>The short way.</summary>
        public Tween RotateTo(Quaternion rotation, float seconds) =>
            target.Runtime.Tweens.To(target, () => target.Rotation, value => target.Rotation = value, rotation, seconds);

        /// <summary>The short way.</summary>
        public Tween RotateLocalTo(Vector3 angles, float seconds) => target.Runtime.Tweens.To(
            target, () => target.LocalRotation, value => target.LocalRotation = value, Rotations.FromAngles(angles), seconds);

        /// <summary>About the object's own axes, by as many turns as the angles say.</summary>
        public Tween RotateBy(Vector3 angles, float seconds) => target.Runtime.Tweens.Drive(
            target, seconds, () => target.LocalRotation,
            (start, share) => target.LocalRotation = start * Rotations.FromAngles(angles * share));

        public Tween ScaleTo(Vector3 scale, float seconds) =>
            target.Runtime.Tweens.To(target, () => target.LocalScale, value => target.LocalScale = value, scale, seconds);

        public Tween ScaleTo(float scale, float seconds) => target.ScaleTo(new Vector3(scale), seconds);

        /// <summary>On a smooth path from where it is through points of the world; linear easing gives it an even speed.</summary>
        public Tween MoveThrough(IReadOnlyList<Vector3> points, float seconds) => target.Runtime.Tweens.Drive(
            target, seconds, () => new SmoothPath([target.Position, .. points]), (path, share) => target.Position = path.At(share));

        /// <summary>Swells by the amount, swings back and forth, and ends as it began.</summary>
        public Tween PunchScale(Vector3 amount, float seconds, int swings = 3) => target.Runtime.Tweens
            .Drive(target, seconds, () => target.LocalScale, (start, share) => target.LocalScale = start + amount * Swing(share, swings))
            .Eased(Ease.Linear);

        /// <summary>Trembles about its place by up to so many metres, and ends as it began.</summary>
        public Tween Shake(float strength, float seconds, int swings = 12) => target.Runtime.Tweens
            .Drive(target, seconds, () => target.LocalPosition, (start, share) => target.LocalPosition =
                start + strength * new Vector3(Swing(share, swings), Swing(share, swings * 1.37f), Swing(share, swings * 0.71f)))
            .Eased(Ease.Linear);
    }

    private static float Swing(float share, float swings) => float.SinPi(share * swings) * (1 - share);
}
