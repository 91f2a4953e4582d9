namespace Gloamvale.Engine.Tweens;

/// <summary>Each maps the share of the time gone, 0 to 1, to the share of the way.</summary>
public static class Ease
{
    public static float Linear(float t) => t;

    public static float InQuad(float t) => t * t;

    public static float OutQuad(float t) => 1 - InQuad(1 - t);

    public static float InOutSine(float t) => (1 - float.CosPi(t)) / 2;

    public static float OutExpo(float t) => t >= 1 ? 1 : 1 - MathF.Pow(2, -10 * t);

    public static float OutCirc(float t) => MathF.Sqrt(OutQuad(t));

    /// <summary>Overshoots by a tenth and comes back.</summary>
    public static float OutBack(float t) => 1 + (t - 1) * (t - 1) * (2.7f * t - 1);

    public static float OutElastic(float t) => 1 - (1 - OutExpo(t)) * float.CosPi(t * 6.5f);

    /// <summary>A ball that is dropped on the goal: each hop is half as long as the one before, and a quarter as high.</summary>
    public static float OutBounce(float t)
    {
        var time = t * 2.75f;
        var (top, halfLength) = time switch { < 1 => (0f, 1f), < 2 => (1.5f, 0.5f), < 2.5f => (2.25f, 0.25f), _ => (2.625f, 0.125f) };
        return 1 - InQuad(halfLength) + InQuad(time - top);
    }

    /// <summary>Hops off before it sets out, and lands like <see cref="OutBounce"/>.</summary>
    public static float InOutBounce(float t) => t < 0.5f ? (1 - OutBounce(1 - 2 * t)) / 2 : (1 + OutBounce(2 * t - 1)) / 2;
}
