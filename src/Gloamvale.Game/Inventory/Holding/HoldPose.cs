namespace Gloamvale.Game.Inventory.Holding;

/// <summary>
/// How a thing is held: its pose at the hold position of its size, and the places of the palms in the thing's own space.
/// A palm at no angle is ready to shake hands: fingers forward, thumb up.
/// </summary>
public sealed record HoldPose(Vector3 ItemPos, Vector3 ItemRot, Vector3 RightPos, Vector3 RightRot, Vector3 LeftPos, Vector3 LeftRot)
{
    // From corner to corner.
    private const float LargestSmall = 0.33f;
    private const float LargestMiddle = 0.55f;

    private static readonly Vector3 FarthestPalm = new(0.34f, 0.22f, 0.1f);
    private static readonly Vector3 Mirror = new(-1, 1, 1);
    private static readonly Vector3 MirrorAngles = new(1, -1, -1);

    // These four are in the fist, which closes round the thing's origin.

    /// <summary>A gun.</summary>
    public static HoldPose Aimed => InTheFist(new Vector3(-2, -5, 0), new Vector3(-4, -8, 0));

    /// <summary>A key, turned so that its bit is seen.</summary>
    public static HoldPose Pointed =>
        InTheFist(new Vector3(-24, -32, 0), new Vector3(-16, -22, 0)).Shifted(new Vector3(-0.014f, 0.012f, 0.03f));

    /// <summary>
    /// A card or a picture, which stands on its origin and is seen along +Z. It is held low, so that it doesn't cover a face.
    /// </summary>
    public static HoldPose Shown
    {
        get
        {
            var pose = InTheFist(new Vector3(10, 14, 4), new Vector3(-10, -24, -10)).Shifted(new Vector3(-0.025f, 0.03f, 0.02f));
            return pose with { ItemPos = pose.ItemPos + new Vector3(0.015f, -0.045f, 0) };
        }
    }

    /// <summary>A bat or a tool, which stands along +Y.</summary>
    public static HoldPose ByTheHandle => InTheFist(new Vector3(32, 0, -12), new Vector3(18, -10, -12));

    /// <summary>Left out, the fingers are those of the thing's size.</summary>
    public FingerTransforms? Right { get; init; }

    public FingerTransforms? Left { get; init; }

    public static ItemSize SizeOf(Bounds shape) => shape.Size.Length() switch
    {
        <= LargestSmall => ItemSize.Small,
        <= LargestMiddle => ItemSize.Middle,
        _ => ItemSize.Big,
    };

    public static HoldPose For(ItemSize size, Bounds shape) => size switch
    {
        ItemSize.Small => OnThePalm(shape),
        ItemSize.Pistol => Aimed,
        ItemSize.Middle or ItemSize.Big => BetweenTheHands([shape.Min, shape.Max]),
        _ => new(default, default, default, default, default, default),
    };

    /// <summary>
    /// Held where it is widest, with its longer side across. Its top is at the hold position, so that it never covers the crosshair.
    /// </summary>
    /// <param name="points">Of its surface.</param>
    public static HoldPose BetweenTheHands(IReadOnlyList<Vector3> points)
    {
        var size = BoxAround(points).Size;
        var itemRot = new Vector3(0, size.Z > 1.3f * size.X ? -90 : 0, 0);
        var turned = points.Select(point => Vector3.Transform(point, Rotations.FromAngles(itemRot))).ToList();
        var box = BoxAround(turned);
        var waist = turned.Where(point => MathF.Abs(point.X - box.Center.X) >= 0.42f * box.Size.X).Average(point => point.Y);
        var palm = Vector3.Min(new Vector3(0.47f * box.Size.X, box.Max.Y - waist, 0.4f * box.Size.Z), FarthestPalm);
        return Of(-new Vector3(box.Center.X, box.Max.Y, box.Min.Z), itemRot, palm with { Y = -palm.Y }, new Vector3(-16, -4, -10));
    }

    /// <summary>The thing is moved, and the hands stay where they are.</summary>
    public HoldPose Shifted(Vector3 offset)
    {
        var back = Vector3.Transform(offset, Quaternion.Conjugate(Rotations.FromAngles(ItemRot)));
        return this with { ItemPos = ItemPos + offset, RightPos = RightPos - back, LeftPos = LeftPos - back };
    }

    /// <summary>The thing is turned about its handle, and the hands stay as they are.</summary>
    public HoldPose Twisted(float degrees)
    {
        var back = Rotations.FromAngles(0, -degrees);
        return this with
        {
            ItemRot = Rotations.ToAngles(Rotations.FromAngles(ItemRot) * Rotations.FromAngles(0, degrees)),
            RightPos = Vector3.Transform(RightPos, back),
            RightRot = Rotations.ToAngles(back * Rotations.FromAngles(RightRot)),
        };
    }

    private static Bounds BoxAround(IEnumerable<Vector3> points) => points.Aggregate(Bounds.Empty, (box, point) => box.Including(point));

    private static HoldPose InTheFist(Vector3 itemRot, Vector3 palmRot) =>
        Of(default, itemRot, Vector3.Transform(new Vector3(0.018f, 0, -0.012f), Rotations.FromAngles(palmRot)), palmRot);

    private static HoldPose OnThePalm(Bounds shape)
    {
        var itemRot = new Vector3(-6, -25, 0);
        var resting = Vector3.Transform(shape.Center with { Y = shape.Min.Y }, Rotations.FromAngles(itemRot));
        return Of(-resting, itemRot, new Vector3(0.008f, 0, -0.02f), new Vector3(-10, -25, -84));
    }

    /// <summary>From the right palm's pose at the hold position; the left one mirrors it.</summary>
    private static HoldPose Of(Vector3 itemPos, Vector3 itemRot, Vector3 palm, Vector3 palmRot)
    {
        var toItem = Quaternion.Conjugate(Rotations.FromAngles(itemRot));
        return new(itemPos, itemRot, Place(palm), Turn(palmRot), Place(palm * Mirror), Turn(palmRot * MirrorAngles));

        Vector3 Place(Vector3 point) => Vector3.Transform(point - itemPos, toItem);

        Vector3 Turn(Vector3 angles) => Rotations.ToAngles(toItem * Rotations.FromAngles(angles));
    }
}
