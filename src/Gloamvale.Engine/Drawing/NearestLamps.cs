namespace Gloamvale.Engine.Drawing;

/// <summary>Picks the lamps that are lit. A lamp fades as the next one draws level with it, so none is seen to switch.</summary>
internal static class NearestLamps
{
    public const int Count = 4;

    private const float FadeDistance = 3;

    // A lamp on another floor is near, but lights nothing that one sees.
    private static readonly Vector3 Weights = new(1, 2.5f, 1);

    /// <summary>Fills the spans as the shader's <c>lampPlace</c> and <c>lampLight</c>.</summary>
    public static void Pick(List<Lamp> lamps, Vector3 eye, Span<Vector4> places, Span<Vector4> lights)
    {
        Span<(float Distance, int Index)> nearest = stackalloc (float, int)[Count + 1];
        nearest.Fill((float.MaxValue, -1));
        for (var i = 0; i < lamps.Count; i++)
        {
            var distance = ((lamps[i].Object.Position - eye) * Weights).Length() - lamps[i].Reach;
            if (distance >= nearest[Count].Distance || lamps[i].Power <= 0)
                continue;
            nearest[Count] = (distance, i);
            nearest.Sort();
        }

        for (var slot = 0; slot < Count; slot++)
        {
            (places[slot], lights[slot]) = (Vector4.Zero, Vector4.Zero);
            if (nearest[slot].Index < 0)
                continue;
            var lamp = lamps[nearest[slot].Index];
            var share = Maths.Clamp01((nearest[Count].Distance - nearest[slot].Distance) / FadeDistance);
            var color = lamp.Color.ToVector3();
            places[slot] = new Vector4(lamp.Object.Position - eye, 1 / MathF.Max(lamp.Reach * lamp.Reach, 1e-4f));
            lights[slot] = new Vector4(color * color * (lamp.Power * share), lamp.IsBaked ? 0 : 1);
        }
    }
}
