namespace Gloamvale.Engine.Core;

/// <summary>Rotations in degrees. Angles are (pitch, yaw, roll); positive yaw turns +Z towards +X, positive pitch looks down.</summary>
public static class Rotations
{
    public static Quaternion FromAngles(Vector3 angles) => FromAngles(angles.X, angles.Y, angles.Z);

    public static Quaternion FromAngles(float pitch, float yaw, float roll = 0) =>
        Quaternion.CreateFromYawPitchRoll(float.DegreesToRadians(yaw), float.DegreesToRadians(pitch), float.DegreesToRadians(roll));

    /// <summary>Each angle lies in [0, 360). Looking straight up or down, all of the turn counts as yaw.</summary>
    public static Vector3 ToAngles(Quaternion rotation)
    {
        var axes = Matrix4x4.CreateFromQuaternion(rotation);
        var level = MathF.Sqrt(axes.M31 * axes.M31 + axes.M33 * axes.M33);
        var pitch = Degrees(-axes.M32, level);
        return level < 1e-4f
            ? new Vector3(pitch, Degrees(-axes.M13, axes.M11), 0)
            : new Vector3(pitch, Degrees(axes.M31, axes.M33), Degrees(axes.M12, axes.M22));

        static float Degrees(float y, float x) => Wrap(float.RadiansToDegrees(MathF.Atan2(y, x)));
    }

    public static Quaternion About(Vector3 axis, float degrees) =>
        Quaternion.CreateFromAxisAngle(Vector3.Normalize(axis), float.DegreesToRadians(degrees));

    /// <summary>The upright rotation whose forward is this direction.</summary>
    public static Quaternion Looking(Vector3 direction) => Quaternion.CreateFromYawPitchRoll(
        MathF.Atan2(direction.X, direction.Z), MathF.Atan2(-direction.Y, new Vector2(direction.X, direction.Z).Length()), 0);

    /// <summary>The shortest turn from one direction to another.</summary>
    public static Quaternion FromTo(Vector3 from, Vector3 to)
    {
        var (a, b) = (from.Normalized(), to.Normalized());
        var cosine = Vector3.Dot(a, b);
        return cosine > -0.999999f
            ? Quaternion.Normalize(new Quaternion(Vector3.Cross(a, b), 1 + cosine))
            : About(Vector3.Cross(a, MathF.Abs(a.Y) < 0.9f ? Vector3.UnitY : Vector3.UnitX), 180);
    }

    public static float Between(Quaternion a, Quaternion b)
    {
        var cosine = MathF.Abs(Quaternion.Dot(a, b));
        return cosine > 0.999999f ? 0 : float.RadiansToDegrees(2 * MathF.Acos(cosine));
    }

    public static float Between(Vector3 a, Vector3 b) =>
        float.RadiansToDegrees(MathF.Atan2(Vector3.Cross(a, b).Length(), Vector3.Dot(a, b)));

    public static Quaternion Towards(Quaternion from, Quaternion to, float mostDegrees)
    {
        var angle = Between(from, to);
        return angle <= mostDegrees ? to : Quaternion.Slerp(from, to, mostDegrees / angle);
    }

    /// <summary>The same angle in [0, 360); rounding noise just below a full turn counts as 0.</summary>
    public static float Wrap(float degrees)
    {
        var wrapped = degrees - 360 * MathF.Floor(degrees / 360);
        return wrapped > 359.9999f ? 0 : wrapped;
    }

    /// <summary>The same angle in [-180, 180).</summary>
    public static float Signed(float degrees) => Wrap(degrees + 180) - 180;
}
