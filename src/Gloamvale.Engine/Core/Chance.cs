/*
 * Extends Random with picks and evenly spread points, the inside points being surface points
 * scaled by a random radius.
 */
namespace Gloamvale.Engine.Core;

/// <summary>What games ask of a source of chance such as <see cref="Runtime.Random"/>. Points are spread evenly.</summary>
public static class Chance
{
    extension(Random random)
    {
        public float Between(float least, float most) => float.Lerp(least, most, random.NextSingle());

        public T Pick<T>(IReadOnlyList<T> items) => items[random.Next(items.Count)];

        public Vector2 OnUnitCircle()
        {
            var (sin, cos) = MathF.SinCos(random.Between(0, MathF.Tau));
            return new Vector2(cos, sin);
        }

        // Half the radius holds a quarter of the area, so 0.25 must give 0.5.
        public Vector2 InsideUnitCircle() => random.OnUnitCircle() * MathF.Sqrt(random.NextSingle());

        public Vector3 OnUnitSphere()
        {
            // Slices of equal height have equal area on a sphere, so an even z spreads points
            // evenly.
            var z = random.Between(-1, 1);
            return new Vector3(random.OnUnitCircle() * MathF.Sqrt(1 - z * z), z);
        }

        public Vector3 InsideUnitSphere() => random.OnUnitSphere() * MathF.Cbrt(random.NextSingle());
    }
}
