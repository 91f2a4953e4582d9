/*
 * Small stateless helpers for floats and vectors; both MoveTowards forms return the target itself
 * once it is within reach, so repeated steps end exactly there.
 */
namespace Gloamvale.Engine.Core;

public static class Maths
{
    /// <summary>Length 1; a zero vector stays zero.</summary>
    public static Vector3 Normalized(this Vector3 vector) => vector.LengthSquared() < 1e-12f ? Vector3.Zero : Vector3.Normalize(vector);

    public static Vector3 Flat(this Vector3 vector) => vector with { Y = 0 };

    public static float Clamp01(float value) => Math.Clamp(value, 0, 1);

    /// <summary>Where the value lies between the two ends, 0 to 1.</summary>
    public static float Fraction(float from, float to, float value) => from == to ? 0 : Clamp01((value - from) / (to - from));

    /// <summary>
    /// CopySign points the step at the target: from 2 to 10 by at most 3 gives 5, from 9 gives 10.
    /// </summary>
    public static float MoveTowards(float from, float to, float most) =>
        MathF.Abs(to - from) <= most ? to : from + MathF.CopySign(most, to - from);

    public static Vector3 MoveTowards(Vector3 from, Vector3 to, float most) =>
        Vector3.Distance(from, to) <= most ? to : from + (to - from).Normalized() * most;
}
