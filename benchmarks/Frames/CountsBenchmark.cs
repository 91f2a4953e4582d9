using Gloamvale.Game.Ai;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Skins.City;

namespace Gloamvale.Benchmarks.Frames;

/// <summary>
/// <c>counts [chased] [LEVEL...] [BUNDLE...] [VIEW...]</c>: only the triangles and calls at every viewpoint, which needs no quiet machine.
/// With "chased" the level's men stand right before the camera, except in the sewers, where they never go. The first level's town wears
/// each bundle in turn; "fullest" is the mixture of them that has the most triangles.
/// </summary>
public sealed class CountsBenchmark : OwnProcessBenchmark
{
    private const string Chased = "chased";
    private const string Fullest = "fullest";

    public override string Name => "counts";

    /// <summary>The routine benchmark "level" counts the same.</summary>
    public override bool IsRoutine => false;

    /// <summary>Prints a viewpoint's line; false when it is over its budget.</summary>
    internal static bool Judge(SceneObject view, List<FrameCost> frames, string more = "")
    {
        var counts = new DrawCounts(
            Bench.Median(frames.ConvertAll(frame => frame.Counts.Calls)), Bench.Median(frames.ConvertAll(frame => frame.Counts.Triangles)));
        var budget = ViewBudget.At(view);
        Console.WriteLine($"  {Tour.NameOf(view),-18}{budget.Place,-13}{counts.Triangles,7:N0} triangles{counts.Calls,5} calls{more}"
            + (budget.Allows(counts) ? "" : $"   over {budget.Triangles:N0} / {budget.Calls}"));
        return budget.Allows(counts);
    }

    protected override bool Measure(string[] arguments) =>
        Tour.Chosen(Tour.Levels, arguments).Count(level => !Measure(level, arguments)) == 0;

    private static bool Measure(string level, string[] arguments)
    {
        using var bench = new Bench();
        var tour = new Tour(bench);
        tour.Load(level);
        string[] looks = [.. arguments.Intersect([Fullest, .. Enum.GetNames<BundleId>()])];
        if (looks is [])
            return Measure(level, bench, tour, arguments);

        return looks.Count(look =>
        {
            Dress(bench.Runtime, look);
            Console.WriteLine($"{look}:");
            return !Measure(level, bench, tour, [.. arguments.Except(looks)]);
        }) == 0;
    }

    private static bool Measure(string level, Bench bench, Tour tour, string[] arguments)
    {
        var overBudget = tour.Visit([.. arguments.Except([Chased])], view =>
        {
            if (arguments.Contains(Chased))
                BringMenBefore(view);
            return bench.Measure(frames: 3);
        }).Count(stop => !Judge(stop.View, stop.Result));
        Console.WriteLine($"{level} with {tour.Company}: {overBudget} over budget");
        return overBudget == 0;
    }

    private static void Dress(Runtime runtime, string look)
    {
        var services = runtime.Scenes.Active.Container;
        foreach (var (quarter, category) in services.Resolve<CitySkinDataHolder>().Data.Slots.ToList())
        {
            var bundle = look == Fullest ? Enum.GetValues<BundleId>().MaxBy(Triangles) : Enum.Parse<BundleId>(look);
            services.Resolve<CitySkinFacade>().Set(quarter, category, bundle);

            int Triangles(BundleId each) =>
                CityElement.FindLook(runtime.Content, each, IdParser.SpriteName(quarter, category, each))?.Mesh?.TriangleCount ?? 0;
        }

        while (!services.Resolve<CitySkinSpawnHandler>().IsDressed)
            runtime.Step(Bench.FrameTime);
    }

    private static void BringMenBefore(SceneObject view)
    {
        foreach (var (index, man) in view.Runtime.Scenes.Active.GetAll<Man>().Index())
        {
            var place = view.Position + view.Forward.Flat().Normalized() * 3 + view.Right * (index - 0.5f);
            if (view.Runtime.Navigation.Nearest(place, within: 2) is { } floor && floor.Position.Y > ViewBudget.SewerCeiling)
                man.SetPositionAndRotation(floor.Position, Rotations.FromAngles(0, view.Angles.Y + 180));
        }
    }
}
