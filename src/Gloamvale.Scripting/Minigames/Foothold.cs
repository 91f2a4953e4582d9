using Gloamvale.Game.Minigames.Jumping;

namespace Gloamvale.Scripting.Minigames;

/// <summary>A piece of a jumping course, from the middle of its near end to that of its far end.</summary>
public readonly record struct Foothold(Vector3 Entry, Vector3 Exit, float HalfWidth)
{
    /// <summary>From the start to the finish.</summary>
    public static List<Foothold> Of(JumpingPuzzlePathway course) =>
        [.. course.Object.GetAllInChildren<BoxCollider>().Where(box => !box.IsTrigger).Select(Of)];

    public bool Carries(Vector3 feet)
    {
        var along = Exit - Entry;
        var nearest = Entry + along * (along == Vector3.Zero ? 0 : Maths.Clamp01(Vector3.Dot(feet - Entry, along) / along.LengthSquared()));
        return MathF.Abs(feet.Y - Entry.Y) < 0.15f && Vector3.Distance(feet, nearest) < HalfWidth + 0.6f;
    }

    private static Foothold Of(BoxCollider box)
    {
        var (middle, half) = (box.Object.Position, box.Object.Forward * (box.Size.Z - box.Size.X) / 2);
        return new(middle - half, middle + half, box.Size.X / 2);
    }
}
