/*
 * Checks the drawing cost of the online maps with a full match in view. For each map it starts a
 * real match, then goes through the viewpoints: the first player is put at the viewpoint, the
 * others are spread before it, and after a short run the frames are measured, judged by
 * CountsBenchmark and captured. A map passes when no view is over its budget.
 */
using Gloamvale.Benchmarks.Online;
using Gloamvale.Game.Battle.Arena;
using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Battle.Rules;

namespace Gloamvale.Benchmarks.Frames;

/// <summary>
/// <c>arenas [MAP...]</c>: triangles and calls at every viewpoint of the online matches' places, with seven men 4 to 12 m
/// before the camera.
/// The pictures stay in <c>artifacts/arenas</c>.
/// </summary>
public sealed class ArenaBenchmark : OwnProcessBenchmark
{
    private const float Nearest = 4;
    /// <summary>
    /// Seven men have six gaps between them, which cover the 8 m from 4 to 12.
    /// </summary>
    private const float Spacing = 8 / 6f;
    private const float WidthOfView = 50;
    private const float WalkingSeconds = 1.5f;

    public override string Name => "arenas";

    public override bool IsRoutine => false;

    /// <summary>
    /// Counts the failures instead of stopping at the first, so that every chosen map is measured
    /// and printed.
    /// </summary>
    protected override bool Measure(string[] arguments) =>
        PvPMaps.Playable.Where(map => arguments is [] || arguments.Contains($"{map.Id}")).Count(map => !Measure(map)) == 0;

    private static bool Measure(PvPMapInfo map)
    {
        using var bench = new Bench();
        using var round = new MatchRound(1, new PvPBattleSettings(4, map.Modes[^1], map.Id), bench.Runtime);
        var game = bench.Runtime;
        round.Until(() => game.Network.Only<PvPMatch>() is { IsRunning: true }, 30);

        var overBudget = 0;
        foreach (var view in game.Scenes.Active.Container.Resolve<LevelModel>().All("Pt_View_").Select(node => node.Object))
        {
            // Player 0 takes the viewpoint itself, so the men are numbered from 0 by one less.
            foreach (var (number, player) in game.Network.All<NetPlayerState>().Index())
                player.Object.Require<NetPlayerController>().TeleportOnHost(number == 0 ? view : PlaceBefore(view, number - 1));
            round.Run(WalkingSeconds);
            overBudget += CountsBenchmark.Judge(view, bench.Measure(frames: 3)) ? 0 : 1;

            var picture = Directory.CreateDirectory("artifacts/arenas").FullName;
            bench.Loop.Screen.Capture(Path.Combine(picture, $"{map.Id}{Tour.NameOf(view)}.png"));
            bench.Frame();
        }

        Console.WriteLine($"{map.Id}: {overBudget} over budget");
        return overBudget == 0;
    }

    /// <summary>Spreads the men across the picture, each farther away than the last, but before any wall.</summary>
    private static SceneObject PlaceBefore(SceneObject view, int number)
    {
        // Multiplying by 3 modulo 7 visits each of the seven directions once while neighbours in
        // distance stand apart: men 0 to 6 get -25, 0, 25, -8.3, 16.7, -16.7 and 8.3 degrees.
        var direction = Rotations.FromAngles(0, view.Angles.Y + (number * 3 % 7 / 6f - 0.5f) * WidthOfView);
        var (eye, way) = (view.Position + Vector3.UnitY * 1.5f, Vector3.Transform(Vector3.UnitZ, direction));
        var distance = Nearest + number * Spacing;
        // The ray reaches 1 m past the man to keep that much room before a wall. Man 3 would stand
        // at 8 m; with a wall at 6 m he stands at 5.
        if (view.Runtime.Physics.Raycast(new Ray(eye, way), distance + 1, LayerMask.All, out var wall))
            distance = MathF.Max(1, wall.Distance - 1);
        // From the eye, 1.5 m up, down by 1.4 m: 0.1 m above the viewpoint's height.
        var place = view.Runtime.Scenes.Active.Add("Stand", eye + way * distance - Vector3.UnitY * 1.4f);
        place.LocalAngles = new Vector3(0, view.Angles.Y + 180, 0);
        return place;
    }
}
