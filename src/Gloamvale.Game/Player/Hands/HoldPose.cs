namespace Gloamvale.Game.Player.Hands;

/// <summary>
/// How a thing is held: its pose at the hold position of its size, and the places of the palms in the thing's own space.
/// A palm at no angle is ready to shake hands: fingers forward, thumb up.
/// </summary>
public sealed record HoldPose(Vector3 ItemPos, Vector3 ItemRot, Vector3 RightPos, Vector3 RightRot, Vector3 LeftPos, Vector3 LeftRot)
{
    // From corner to corner.
    private const float LargestSmall = 0.33f;
    private const float LargestMiddle = 0.55f;

    private static readonly Vector3 Mirror = new(-1, 1, 1);
    private static readonly Vector3 MirrorAngles = new(1, -1, -1);

    // These four are in the fist, which closes round the thing's origin.

    /// <summary>A gun.</summary>
    public static HoldPose Aimed => InTheFist(new Vector3(-2, -5, 0), new Vector3(-4, -8, 0));

    /// <summary>A key, turned so that its bit is seen.</summary>
    public static HoldPose Pointed => InTheFist(new Vector3(-24, -32, 0), new Vector3(-16, -22, 0));

    /// <summary>A card or a picture, which stands on its origin and is seen along +Z.</summary>
    public static HoldPose Shown => InTheFist(new Vector3(10, 14, 4), new Vector3(-10, -24, -10)) with { ItemPos = new(0, 0.03f, 0) };

    /// <summary>A bat or a tool, which stands along +Y.</summary>
    public static HoldPose ByTheHandle => InTheFist(new Vector3(20, -6, -6), new Vector3(12, -12, -6));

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
        ItemSize.Middle or ItemSize.Big => BetweenTheHands(shape),
        _ => new(default, default, default, default, default, default),
    };

    private static HoldPose InTheFist(Vector3 itemRot, Vector3 palmRot) =>
        Of(default, itemRot, Vector3.Transform(new Vector3(0.018f, 0, -0.012f), Rotations.FromAngles(palmRot)), palmRot);

    private static HoldPose OnThePalm(Bounds shape)
    {
        var itemRot = new Vector3(-6, -25, 0);
        var resting = Vector3.Transform(shape.Center with { Y = shape.Min.Y }, Rotations.FromAngles(itemRot));
        return Of(-resting, itemRot, new Vector3(0.008f, 0, -0.02f), new Vector3(-10, -25, -84));
    }

    // Its top is at the hold position, so that it never covers the crosshair; its longer side lies across.
    private static HoldPose BetweenTheHands(Bounds shape)
    {
        var itemRot = new Vector3(0, shape.Size.Z > 1.3f * shape.Size.X ? -90 : 0, 0);
        var box = shape.Transformed(Matrix4x4.CreateFromQuaternion(Rotations.FromAngles(itemRot)));
        var itemPos = -new Vector3(box.Center.X, box.Max.Y, box.Min.Z);
        var palm = new Vector3(MathF.Min(box.Size.X / 2, 0.34f), -MathF.Min(box.Size.Y / 2, 0.13f), MathF.Min(box.Size.Z / 2, 0.08f));
        return Of(itemPos, itemRot, palm, new Vector3(-22, -4, -8));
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
