/*
 * Checks rays, sweeps and overlaps against colliders at known places, so that the expected
 * distances can be worked out by hand. The queries run right after objects are created or changed,
 * with no step in between, so they have to go by the current poses. Results are compared as text
 * through Describe, which gives names with distances to two places, or directly by distance, point
 * and normal.
 */
using static Gloamvale.Tests.Engine.Physics.PhysicsBench;

namespace Gloamvale.Tests.Engine.Physics;

public sealed class QueryTests
{
    private static readonly Ray AlongX = new(Vector3.Zero, Vector3.UnitX);

    /// <summary>
    /// The near faces lie at 2 - 0.5 = 1.5 for the zone, 4 - 0.5 = 3.5 for the ball and 8.5 - 0.5 =
    /// 8 for the wall. A length of 5.4 ends just short of the capsule at 5.5, and the mask 1u
    /// &lt;&lt; 5 lets through layer 5 alone, which is the capsule's.
    /// </summary>
    [Theory]
    [InlineData(20, 0xFFu, false, "ball 3.5, capsule 5.5, wall 8")]
    [InlineData(20, 0xFFu, true, "zone 1.5, ball 3.5, capsule 5.5, wall 8")]
    [InlineData(5.4f, 0xFFu, false, "ball 3.5")]
    [InlineData(20, 1u << 5, true, "capsule 5.5")]
    public void ARaySeesWhatItAsksForAndNeverWhatItStartsIn(float length, uint mask, bool triggers, string expected)
    {
        using var test = new TestRuntime();
        test.Box("start box", Vector3.Zero);
        test.Ball("start ball", Vector3.Zero);
        test.Box("wall", Vector3.UnitX * 8.5f);
        test.Runtime.CreateObject("capsule", new Vector3(6, 0.4f, 0)).Add<CapsuleCollider>().Object.Layer = 5;
        test.Ball("ball", Vector3.UnitX * 4);
        test.Box("zone", Vector3.UnitX * 2, trigger: true);
        // The list starts with a stale entry, which the query has to clear away.
        List<Hit> hits = [default];

        test.Physics.RaycastAll(AlongX, length, new LayerMask(mask), hits, triggers, sorted: true);
        test.Physics.Raycast(AlongX, length, new LayerMask(mask), out var nearest, triggers);

        Assert.Equal(expected, Describe(hits));
        Assert.Equal(hits[0], nearest);
        Assert.All(hits, hit => AssertNear(-Vector3.UnitX, hit.Normal));
    }

    /// <summary>
    /// Squaring such a length overflows to infinity, yet the distances must come out finite: 40 -
    /// 0.5 = 39.5 for the ray, and 1 less for the ball of radius 1.
    /// </summary>
    [Theory]
    [InlineData(float.PositiveInfinity)]
    [InlineData(float.MaxValue)]
    public void ARayAndASweepMayBeInfinitelyLong(float length)
    {
        using var test = new TestRuntime();
        test.Box("wall", Vector3.UnitX * 40);

        test.Physics.Raycast(AlongX, length, LayerMask.All, out var ray);
        test.Physics.Sweep(Volume.Sphere(Vector3.Zero, 1), Vector3.UnitX, length, LayerMask.All, out var sweep);

        Assert.Equal(39.5, ray.Distance, 0.01);
        Assert.Equal(38.5, sweep.Distance, 0.01);
    }

    [Fact]
    public void AQuerySeesAtOnceWhatCodeHasChanged()
    {
        using var test = new TestRuntime();
        var door = test.Runtime.CreateObject("hinge", new Vector3(3, 0, 9));
        var leaf = door.AddChild("leaf").Add(new BoxCollider { Center = new Vector3(0, 0, -1) });
        Assert.False(test.Physics.Raycast(AlongX, 9, LayerMask.All, out _));

        (door.Position, door.Angles, door.LocalScale) = (new Vector3(5, 0, 0), new Vector3(0, 90, 0), new Vector3(2));
        // The centre (0, 0, -1) doubles to (0, 0, -2), and the turn by 90 degrees takes it to (-2,
        // 0, 0), so the box sits at x 3. Its half size has grown to 1, which puts the near face at
        // 2.
        Assert.True(leaf.Raycast(AlongX, 9, out var hit));
        AssertNear(new Vector3(2, 0, 0), hit.Point);

        leaf.Enabled = false;
        Assert.False(test.Physics.Raycast(AlongX, 9, LayerMask.All, out _));
    }

    /// <summary>
    /// The first number picks the volume from the test's array, the second is its way to the wall's
    /// face at 4.5. The box is turned by 45 degrees, so its edge reaches sqrt(0.5) = 0.71 ahead;
    /// the capsule reaches 1 + 0.5 = 1.5.
    /// </summary>
    public static TheoryData<int, float> Volumes => new() { { 0, 4 }, { 1, 4.5f - MathF.Sqrt(0.5f) }, { 2, 3 } };

    [Theory]
    [MemberData(nameof(Volumes))]
    public void ASweepReportsWhatItOverlapsAtDistanceZeroAndThenWhatItMeets(int kind, float distance)
    {
        using var test = new TestRuntime();
        test.Box("wall", Vector3.UnitX * 5, new Vector3(1, 9, 9));
        // The volumes reach up to 0.5. This ball comes down to 0.4 and overlaps them, the next one
        // comes down to 0.55 and is missed by 0.05.
        test.Ball("touched", new Vector3(0, 0.9f, 0));
        test.Ball("missed", new Vector3(2, 1.05f, 0));
        Volume[] volumes =
        [
            Volume.Sphere(Vector3.Zero, 0.5f),
            Volume.Box(Vector3.Zero, Vector3.One, Rotations.FromAngles(0, 45)),
            Volume.Capsule(-Vector3.UnitX, Vector3.UnitX, 0.5f),
        ];
        List<Hit> hits = [];
        List<Collider> overlaps = [];

        test.Physics.SweepAll(volumes[kind], Vector3.UnitX, 9, LayerMask.All, hits, sorted: true);
        test.Physics.Overlap(volumes[kind], LayerMask.All, overlaps);

        Assert.Equal(FormattableString.Invariant($"touched 0, wall {distance:0.##}"), Describe(hits));
        AssertNear(-Vector3.UnitX, hits[1].Normal);
        Assert.Equal(4.5f, hits[1].Point.X, 0.01f);
        Assert.Equal("touched", Assert.Single(overlaps).Object.Name);
    }

    /// <summary>
    /// With the centre in the surface itself, the nearest point gives no direction for a normal,
    /// which must still come out as that of the floor's top.
    /// </summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(-6, -19.52f)]
    [InlineData(7.5f, 3)]
    public void ABallWhoseCentreLiesExactlyInASurfaceOverlapsIt(float x, float z)
    {
        using var test = new TestRuntime();
        test.Floor();

        Assert.True(test.Physics.Sweep(Volume.Sphere(new Vector3(x, 0, z), 0.2f), Vector3.UnitX, 1, LayerMask.All, out var hit));
        AssertNear(Vector3.UnitY, hit.Normal);
    }

    /// <summary>The library's iterative methods are at their worst with a small shape against a huge one.</summary>
    [Fact]
    public void SmallVolumesMeasureHugeTiltedBoxesExactly()
    {
        using var test = new TestRuntime();
        var slope = test.Box("slope", Vector3.Zero, new Vector3(120, 0.5f, 90)).Object;
        slope.Angles = new Vector3(26.6f, 40, 0);
        var random = new Random(1);
        for (var trial = 0; trial < 2000; trial++)
        {
            // Height is the gap between ball and slope: half the thickness, 0.25, and the radius,
            // 0.3, make 0.55 when they touch. At -0.4 the centre is inside the box but still
            // nearest to the upper face, as the sides are at least 1 away.
            var height = random.Between(-0.4f, 0.8f);
            var ball = Volume.Sphere(slope.ToWorld(new Vector3(random.Between(-59, 59), 0.55f + height, random.Between(-44, 44))), 0.3f);

            Assert.True(test.Physics.Sweep(ball, -slope.Up, 1, LayerMask.All, out var hit));
            Assert.Equal(MathF.Max(0, height), hit.Distance, 0.002f);
            AssertNear(slope.Up, hit.Normal, 0.01f);
        }
    }

    private static string Describe(List<Hit> hits) =>
        string.Join(", ", hits.Select(hit => FormattableString.Invariant($"{hit.Collider.Object.Name} {hit.Distance:0.##}")));
}
