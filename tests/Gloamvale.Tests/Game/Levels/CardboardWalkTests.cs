/*
 * Surveys where the player's feet can get in the cardboard version of Level 1 and fails if they
 * come too deep or stand on a floor with nothing drawn beneath. DrawnGround sorts the drawn
 * triangles into square cells once, so that each of the thousands of places is compared only with
 * the triangles of its own cell. AssertNone then gathers the bad places into spots for a readable
 * message.
 */
using Gloamvale.Game.Core;

namespace Gloamvale.Tests.Game.Levels;

/// <summary>The cardboard town has the collision of the real town, but draws a ground of its own.</summary>
public sealed class CardboardWalkTests
{
    /// <summary>
    /// Floors lie at multiples of this height. IsOnFloor grants 0.02 of a storey, which is 0.07.
    /// </summary>
    private const float Storey = 3.5f;

    [Fact]
    public void NoWayLeadsUnderTheStreetsOrOverGroundThatIsNotDrawn()
    {
        using var level = new WalkedLevel(scene: Scenes.Level1Minecraft);
        var feet = level.Survey().ConvertAll(place => place.Feet);
        var ground = new DrawnGround(level.Level.Root);

        // Both checks below would pass if the survey got stuck near its start, so it must have
        // come far enough first.
        Assert.True(feet.Count > 5000, $"Only {feet.Count} places can be reached.");
        // One storey down, at -3.5, is still allowed; the 0.1 is slack for feet that sink in a
        // little.
        AssertNone("reached under the streets", feet.Where(place => place.Y < -Storey - 0.1f));
        AssertNone("on ground that isn't drawn", feet.Where(IsOnFloor).Where(place => !ground.LiesUnder(place)));
    }

    /// <summary>False on a hedge or a cupboard, where the player may stand a little higher.</summary>
    private static bool IsOnFloor(Vector3 feet) => MathF.Abs(feet.Y / Storey - MathF.Round(feet.Y / Storey)) < 0.02f;

    /// <summary>
    /// Places are grouped into blocks with sides of 4, so a large hole shows as a few spots with
    /// their counts instead of hundreds of points.
    /// </summary>
    private static void AssertNone(string what, IEnumerable<Vector3> places)
    {
        // One or two places may lie just beside an edge.
        var spots = places.GroupBy(place => Vector3.Round(place / 4)).Where(spot => spot.Count() > 2)
            .Select(spot => $"{spot.First():F1} ({spot.Count()})").ToList();
        Assert.True(spots.Count == 0, $"{spots.Count} spots are {what}: {string.Join(", ", spots.Take(40))}");
    }

    /// <summary>The triangles that face upwards, sorted by the square metres that they cover.</summary>
    private sealed class DrawnGround
    {
        private const float Tolerance = 0.3f;
        /// <summary>
        /// A share of the triangle's sides and not a length. It keeps a place on the seam between
        /// two triangles from falling through both.
        /// </summary>
        private const float Edge = 0.03f;

        /// <summary>
        /// A triangle is listed in each cell that its bounding rectangle touches, so looking into
        /// one cell is enough.
        /// </summary>
        private readonly Dictionary<(int, int), List<(Vector3 A, Vector3 B, Vector3 C)>> _triangles = [];

        public DrawnGround(SceneObject root)
        {
            foreach (var renderer in root.GetAllInChildren<MeshRenderer>())
            {
                var corners = renderer.Mesh.Vertices.Select(vertex => renderer.Object.ToWorld(vertex.Position)).ToArray();
                foreach (var triangle in renderer.Mesh.Indices.Chunk(3))
                    Add(corners[triangle[0]], corners[triangle[1]], corners[triangle[2]]);
            }
        }

        /// <summary>
        /// An empty cell gives null and a triangle beside the place gives NaN; both comparisons
        /// then come out false.
        /// </summary>
        public bool LiesUnder(Vector3 feet) =>
            _triangles.GetValueOrDefault(Cell(feet.X, feet.Z))?.Exists(triangle =>
                MathF.Abs(HeightAt(triangle, feet) - feet.Y) < Tolerance) == true;

        /// <summary>
        /// A plain cast cuts towards zero and would put -0.5 into cell 0 together with 0.5; Floor
        /// puts it into -1.
        /// </summary>
        private static (int, int) Cell(float x, float z) => ((int)MathF.Floor(x), (int)MathF.Floor(z));

        /// <summary>The triangle's height at this place, or NaN beside it.</summary>
        private static float HeightAt((Vector3 A, Vector3 B, Vector3 C) triangle, Vector3 at)
        {
            var (a, ab, ac) = (triangle.A, triangle.B - triangle.A, triangle.C - triangle.A);
            // Seen from above, b and c are the shares of ab and ac that lead to the place. With ab
            // (2, 1, 0), ac (0, 0, 2) and a place at x 0.5 and z 1 from a, the area is 4, b is
            // 0.25 and c is 0.5. Their sum is below 1, so the place is inside, 0.25 above a.
            var area = ab.X * ac.Z - ab.Z * ac.X;
            var (x, z) = (at.X - a.X, at.Z - a.Z);
            var (b, c) = ((x * ac.Z - z * ac.X) / area, (ab.X * z - ab.Z * x) / area);
            return b >= -Edge && c >= -Edge && b + c <= 1 + Edge ? a.Y + b * ab.Y + c * ac.Y : float.NaN;
        }

        private void Add(Vector3 a, Vector3 b, Vector3 c)
        {
            // Leaves out undersides and slopes steeper than about 72 degrees. Upright walls would
            // also bring the area that HeightAt divides by close to zero.
            if (Vector3.Cross(b - a, c - a).Normalized().Y < 0.3f)
                return;

            var (from, to) = (Vector3.Min(a, Vector3.Min(b, c)), Vector3.Max(a, Vector3.Max(b, c)));
            for (var x = (int)MathF.Floor(from.X); x <= to.X; x++)
            {
                for (var z = (int)MathF.Floor(from.Z); z <= to.Z; z++)
                {
                    if (!_triangles.TryGetValue((x, z), out var cell))
                        _triangles[(x, z)] = cell = [];
                    cell.Add((a, b, c));
                }
            }
        }
    }
}
