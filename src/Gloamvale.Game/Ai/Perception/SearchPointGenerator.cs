namespace Gloamvale.Game.Ai.Perception;

public static class SearchPointGenerator
{
    private const float MinVelocitySqr = 0.01f;

    /// <summary>Points on a circle, the first of them the way the player went. Those that the sampler refuses are left out.</summary>
    public static List<Vector3> Generate(
        Vector3 center, Vector3 lastVelocity, int count, float radius, Func<Vector3, Vector3?> sampler, Func<float> random01)
    {
        List<Vector3> points = [];
        for (var i = 0; i < count && radius > 0; i++)
        {
            var leads = i == 0 && lastVelocity.Flat().LengthSquared() > MinVelocitySqr;
            var way = leads ? lastVelocity.Flat().Normalized() : Heading(random01());
            if (sampler(center + way * radius) is { } point)
                points.Add(point);
        }

        return points;
    }

    private static Vector3 Heading(float turns) => new(MathF.Cos(turns * MathF.Tau), 0, MathF.Sin(turns * MathF.Tau));
}
