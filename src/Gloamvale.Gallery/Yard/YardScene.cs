/*
 * Assembles the garden from named points in its model: the walker's start, the crates, the bell,
 * the strolling stops and the chimney. PrepareAsync gets the models and navigation ready, and
 * Build then uses them without waiting. The walker and the bell are finally handed to YardWindow.
 */
using Gloamvale.Engine.Navigation;
using Gloamvale.Engine.Sound;
using Gloamvale.Game.Levels;

namespace Gloamvale.Gallery.Yard;

/// <summary>All of the engine in one small garden.</summary>
public sealed class YardScene : SceneDefinition
{
    private const string Garden = "Models/Yard";
    private const string Neighbor = "Models/People/Neighbor";

    public override string Name => "Yard";

    public override Task PrepareAsync(Runtime runtime, IProgress<float> progress) =>
        Task.WhenAll(runtime.PrepareNavigationAsync([Garden]), runtime.Content.GetAsync<Model>(Neighbor));

    public override void Build(Scene scene)
    {
        var content = scene.Runtime.Content;
        scene.Runtime.Drawing.Atmosphere = Dusk.Atmosphere;
        var level = new LevelModel(scene.Add("Level"), content.Require<Model>(Garden));
        level.AddNavigation();

        var start = level["Pt_Start"].Object;
        var walker = scene.Add("Walker").Add<Walker>();
        // Walker limits pitch to 85 either way, so an angle given as 350 would end at 85; Signed
        // is applied first to avoid that.
        walker.Place(start.Position, start.Angles.Y, Rotations.Signed(start.Angles.X));

        foreach (var crate in level.All("Vis_Crate"))
            crate.Object.Add<Crate>();
        var bell = level["Vis_Bell"].Object.Add<Bell>();

        // The model needs at least one such point, as the first is where the neighbour is placed.
        // The order found here is the order walked.
        Vector3[] stops = [.. level.All("Pt_Stroll").Select(stop => stop.Object.Position)];
        scene.Add("Neighbor", stops[0]).Add(new Stroller(content.Require<Model>(Neighbor), stops) { Step = "event:/Neighbour/Step" });

        AddEvening(scene, chimney: level["Pt_Smoke"].Object);
        YardWindow.AddTo(scene, level, walker, bell);
    }

    private static void AddEvening(Scene scene, SceneObject chimney)
    {
        scene.Add("Wind").Add(new SoundEmitter { Path = "event:/Ambience/Wind" });
        scene.Add("Crickets", new Vector3(6, 0, -6)).Add(new SoundEmitter { Path = "event:/Ambience/Crickets" });
        Dusk.AddSmoke(chimney);
        Dusk.AddFireflies(scene.Add("Fireflies", new Vector3(0, 1, -2)), new Vector3(22, 1.4f, 16));
    }
}
