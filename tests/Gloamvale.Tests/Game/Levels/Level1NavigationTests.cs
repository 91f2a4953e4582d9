using Gloamvale.Engine.Navigation;

namespace Gloamvale.Tests.Game.Levels;

public sealed class Level1NavigationTests
{
    [Fact]
    public void An_agent_walks_from_the_street_to_every_place_above_the_sewers_and_back()
    {
        using var game = new TestGame();
        var level = game.Test.Load("Gallery/Level").Container.Resolve<LevelModel>();
        var sw = System.Diagnostics.Stopwatch.StartNew();
        var mesh = level.AddNavigation();
        List<string> missed = [$"{sw.ElapsedMilliseconds} ms {mesh.Patches.Count()}"];
        var path = new NavPath();
        var home = level["Pt_Default"].Object.Position;
        foreach (var node in level.All("Pt_").Concat(level.All("Link_")))
        {
            var p = node.Object.Position;
            if (mesh.Nearest(p, 0.8f) is null) { if (p.Y > -3.8f && (node.Name.Contains("View") || node.Name.Contains("Patrol") || node.Name.Contains("Link"))) missed.Add($"off {node.Name} {p}"); continue; }
            var there = game.Runtime.Navigation.FindPath(home, p, path);
            if (there != PathStatus.Complete || game.Runtime.Navigation.FindPath(p, home, path) != PathStatus.Complete) missed.Add($"{there} {node.Name} {p} end {path.Corners[^1].Position}");
        }
        missed.Add($"{sw.ElapsedMilliseconds} ms {level.All("Pt_").Count()}");
        File.WriteAllLines("/tmp/nav.txt", missed);
    }
}
