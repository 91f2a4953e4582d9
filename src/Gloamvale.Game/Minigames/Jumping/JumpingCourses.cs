/*
 * Describes two jumping courses as lists of jumps and builds them as templates. Build begins with
 * a raft and sets each piece from the exit of the one before, so a change to one jump shifts all
 * that follow. Lay places a piece with its collider and returns its foothold. The footholds, the
 * finish trigger and a pointer then go to JumpingPuzzlePathway.
 */
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.World;
using Gloamvale.Game.World.Triggers;

namespace Gloamvale.Game.Minigames.Jumping;

/// <summary>The courier's parcels over the east row. A course is told jump by jump, so every gap is as wide as it says.</summary>
public sealed class JumpingCourses : ITemplateSet
{
    private static readonly Piece Crate = new("Crate", new Vector3(2, 1.2f, 2));
    private static readonly Piece Present = new("Present", new Vector3(1.5f, 1, 1.5f));
    /// <summary>
    /// The only piece that is longer than it is wide. Its entry and exit lie 4 - 0.8 = 3.2 apart,
    /// while on the square pieces they coincide.
    /// </summary>
    private static readonly Piece Plank = new("Plank", new Vector3(0.8f, 0.45f, 4));
    private static readonly Piece Raft = new("Raft", new Vector3(3.1f, 0.3f, 3.1f));
    private static readonly Piece Finish = Raft with { Part = "Finish" };

    /// <summary>
    /// Each yaw is a direction within the course, not a turn from the last jump. The rises add up
    /// to 6, so the finish lies at height 18 after a start at 12.
    /// </summary>
    private static readonly Jump[] OverTheRoofs =
    [
        new(Crate, 20, 1, 0.3f), new(Crate, 55, 1.2f), new(Crate, 80, 1.4f), new(Present, 45, 1.4f), new(Plank, 0, 1.3f), new(Raft, -40),
        new(Crate, -85), new(Present, -100), new(Present, -70), new(Plank, -15), new(Raft, 25, 2, -0.4f),
        new(Crate, 75), new(Present, 95, 1.8f, 0.2f), new(Present, 65), new(Plank, 15), new(Present, -30), new(Finish, -80, 2.1f, -0.6f),
    ];

    private static readonly Jump[] UpToTheStars =
    [
        new(Crate, 165, 1.2f), new(Crate, 200), new(Present, 165), new(Plank, 190), new(Present, 160), new(Raft, 200),
        new(Present, 160, 1.7f), new(Present, 190, 1.7f), new(Plank, 175), new(Crate, 205), new(Raft, 245),
        new(Plank, 275), new(Present, 300, 1.7f), new(Present, 270, 1.7f), new(Crate, 225), new(Raft, 180),
        new(Present, 135, 1.7f), new(Plank, 100), new(Plank, 120), new(Present, 90, 1.7f), new(Finish, 130, 2.2f, -0.5f),
    ];

    public void AddTo(ContentCatalog content)
    {
        // JumpingPuzzleController pops a pathway by the id of its config, so that id has to equal
        // one of these names.
        content.AddTemplate("JumpingPuzzlePathway1", root => Build(root, new Vector3(35.5f, 12, -16), OverTheRoofs));
        content.AddTemplate("JumpingPuzzlePathway2", root => Build(root, new Vector3(47, 9, 24), UpToTheStars));
    }

    private static void Build(SceneObject root, Vector3 start, Jump[] jumps)
    {
        List<Foothold> footholds = [Lay(root, Raft, start, jumps[0].Yaw)];
        foreach (var (piece, yaw, gap, rise) in jumps)
        {
            // The gap is measured from edge to edge, so half of each piece is added. From the
            // first raft to the first crate that is 1.55 + 1 + 1 = 3.55.
            var way = footholds[^1].HalfWidth + gap + piece.Size.X / 2;
            footholds.Add(Lay(root, piece, footholds[^1].Exit + Ahead(yaw) * way + Vector3.UnitY * rise, yaw));
        }

        // The trigger is centred 1 above the last piece and 1.6 high, so it reaches from 0.2 to
        // 1.8 above the surface.
        var finish = root.AddTrigger("Finish", footholds[^1].Entry + Vector3.UnitY, new Vector3(1.8f, 1.6f, 1.8f)).Add<TriggerEnter>();
        root.Add(new JumpingPuzzlePathway(footholds, finish, PartsModel.Puzzles.AddTo(root, "Pointer")));
    }

    /// <summary>
    /// Entry and exit each lie half a width in from the ends, and the piece is centred between
    /// them.
    /// </summary>
    private static Foothold Lay(SceneObject root, Piece piece, Vector3 entry, float yaw)
    {
        var exit = entry + Ahead(yaw) * (piece.Size.Z - piece.Size.X);
        var thing = PartsModel.Puzzles.AddTo(root, piece.Part, (entry + exit) / 2);
        thing.LocalAngles = new Vector3(0, yaw, 0);
        // The box is lowered by half its height, so positions mean the top surface. The first
        // crate of the first course lies at 12.3, and its box reaches down to 11.1.
        thing.Add(new BoxCollider { Size = piece.Size, Center = -Vector3.UnitY * piece.Size.Y / 2, Surface = "Wood" });
        // Records compare by value. Finish has the size of Raft but another part, so it doesn't
        // count as a raft here.
        return new Foothold(entry, exit, piece.Size.X / 2, piece == Raft);
    }

    /// <summary>
    /// Yaw 0 looks along positive Z.
    /// </summary>
    private static Vector3 Ahead(float yaw) => Vector3.Transform(Vector3.UnitZ, Rotations.FromAngles(0, yaw));

    private sealed record Piece(string Part, Vector3 Size);

    private sealed record Jump(Piece Onto, float Yaw, float Gap = 1.5f, float Rise = 0.5f);
}
