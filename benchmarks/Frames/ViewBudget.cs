using Gloamvale.Game.Core;

namespace Gloamvale.Benchmarks.Frames;

/// <summary>What a picture may hold, people and shadows included, by the kind of place from which it is taken.</summary>
internal sealed record ViewBudget(string Place, int Triangles, int Calls)
{
    public const float SewerCeiling = -3.75f;

    public static ViewBudget At(SceneObject view)
    {
        var rooms = view.Runtime.Drawing.Rooms;
        var room = rooms.RoomAt(view.Position + Vector3.UnitY);
        return Scenes.LevelOf(view.Runtime.Scenes.Active.Name) switch
        {
            Scenes.Level1 when room == rooms.Outside => new("outdoors", 60_000, 190),
            Scenes.Level1 when view.Position.Y < SewerCeiling => new("under ground", 35_000, 70),
            Scenes.Level1 => new("indoors", 50_000, 100),
            // The first picture is taken from the landing, and is of the nave.
            Scenes.Level2 when room.Name == "Nave" || view.Name == "Pt_View_Start" => new("nave", 50_000, 100),
            Scenes.Level2 => new("room", 35_000, 70),
            Scenes.Level3 when view.Name.EndsWith("Tube", StringComparison.Ordinal) => new("tube", 45_000, 110),
            Scenes.Level3 => new("dome", 60_000, 150),
            var arena when arena.EndsWith("_PvP", StringComparison.Ordinal) => new("arena", 60_000, 180),
            var other => throw new NotSupportedException($"{other} has no budgets."),
        };
    }

    public bool Allows(DrawCounts counts) => counts.Triangles <= Triangles && counts.Calls <= Calls;
}
