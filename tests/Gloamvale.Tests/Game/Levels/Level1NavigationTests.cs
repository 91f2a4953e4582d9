/*
 * Checks the first level's navigation mesh against the anchors and links that stand in its scene.
 * Two tests load the gallery's scene and build the mesh with AddNavigation, then let an agent walk
 * over it or query it for single points. The third loads the real scene in two stages and compares
 * the mesh from before activation with the one in use after it.
 */
using Gloamvale.Engine.Navigation;

namespace Gloamvale.Tests.Game.Levels;

public sealed class Level1NavigationTests
{
    // Enemies don't go into the sewers, so places below this height don't count.
    private const float SewerCeiling = -3.8f;

    /// <summary>The menu's camera high above the town, and the player's tree house, whose ramp is too steep for agents.</summary>
    private static readonly string[] OutOfReach = ["Pt_View_Menu", "Pt_View_TreeHouse"];

    private static readonly string[] Places = ["Pt_View_", "Pt_NeighborPatrol_", "Pt_PolicePatrol_", "Pt_CatapultTarget_"];

    [Fact]
    public void AnAgentWalksFromTheStreetToEveryPlaceAboveTheSewersWithoutALink()
    {
        using var game = new TestGame();
        var level = game.Test.Load("Gallery/Level").Container.Resolve<LevelModel>();
        level.AddNavigation();
        // Without links the agent has the mesh alone, so a place that can be reached only over a
        // link is reported as missed.
        level.Root.GetAllInChildren<NavLink>().ForEach(link => link.Enabled = false);
        var agent = game.Runtime.CreateObject("Agent").Add(new NavAgent { Speed = 8 });

        // The query stays lazy until string.Join below. Each place is walked to and described
        // before the next walk begins, so the agent's position in the message is where this very
        // walk ended.
        var missed = Places.SelectMany(level.All)
            .Where(place => place.Object.Position.Y > SewerCeiling && !OutOfReach.Contains(place.Name) && !Reaches(place.Object.Position))
            .Select(place => $"{place.Name} at {place.Object.Position}, stopped at {agent.Object.Position}");

        Assert.Equal("", string.Join('\n', missed));
        // A prefix that matches no anchor would let the check above pass without a single walk.
        Assert.All(Places, prefix => Assert.NotEmpty(level.All(prefix)));

        bool Reaches(Vector3 goal)
        {
            agent.Warp(level["Pt_Default"].Object.Position);
            agent.GoTo(goal);
            // 600 steps of 0.1 s give each walk at most a minute of game time.
            for (var frame = 0; frame < 600 && !agent.HasArrived; frame++)
                game.Runtime.Step(0.1f);
            return Vector3.Distance(agent.Object.Position, goal) < 0.8f;
        }
    }

    [Fact]
    public void TheMeshIsMadeBeforeTheSceneIsBuilt()
    {
        using var game = new TestGame();
        var load = game.Runtime.Scenes.Load("Level1", activate: false);
        game.Test.Until(() => load.IsReady, seconds: 0);
        // Read before Activate, because afterwards a mesh made during the build could not be told
        // from a prepared one.
        var prepared = game.Runtime.Navigation.LastSource?.Mesh;

        load.Activate();
        game.Test.Step();

        Assert.NotNull(prepared);
        Assert.Same(prepared, game.Runtime.Navigation.Mesh);
    }

    [Fact]
    public void EveryLinkBeginsAndEndsOnTheMesh()
    {
        using var game = new TestGame();
        var level = game.Test.Load("Gallery/Level").Container.Resolve<LevelModel>();
        var mesh = level.AddNavigation();

        Assert.All(level.Root.GetAllInChildren<NavLink>(), link =>
        {
            Assert.NotNull(mesh.Nearest(link.Start, NavLink.Reach));
            Assert.NotNull(mesh.Nearest(link.End, NavLink.Reach));
        });
        Assert.Equal("Swim", mesh.Nearest(new Vector3(-14, -1, 8), 1)?.Area);
    }
}
