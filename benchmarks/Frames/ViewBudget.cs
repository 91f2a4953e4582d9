using Gloamvale.Game.Core;

namespace Gloamvale.Benchmarks.Frames;

/// <summary>
/// What a picture may hold, people and shadows included, by the kind of place from which it is taken: a tenth more than the fullest.
/// </summary>
internal sealed record ViewBudget(string Place, int Triangles, int Calls)
{
    public const float SewerCeiling = -3.75f;

    public static ViewBudget At(SceneObject view)
    {
        var rooms = view.Runtime.Drawing.Rooms;
        var room = rooms.RoomAt(view.Position + Vector3.UnitY);
        return Scenes.LevelOf(view.Runtime.Scenes.Active.Name) switch
        {
            Scenes.Level1 when room == rooms.Outside => new("outdoors", 66_500, 210),
            Scenes.Level1 when view.Position.Y < SewerCeiling => new("under ground", 7_200, 30),
            Scenes.Level1 => new("indoors", 30_500, 103),
            // This viewpoint stands on the landing and looks into the nave.
            Scenes.Level2 when room.Name == "Nave" || view.Name == "Pt_View_Start" => new("nave", 55_000, 99),
            Scenes.Level2 => new("room", 14_700, 38),
            Scenes.Level3 when view.Name.EndsWith("Tube", StringComparison.Ordinal) => new("tube", 51_000, 117),
            Scenes.Level3 => new("dome", 68_500, 125),
            var arena when arena.EndsWith("_PvP", StringComparison.Ordinal) => new("arena", 66_500, 155),
            var other => throw new NotSupportedException($"{other} has no budgets."),
        };
    }

    public bool Allows(DrawCounts counts) => counts.Triangles <= Triangles && counts.Calls <= Calls;
}
