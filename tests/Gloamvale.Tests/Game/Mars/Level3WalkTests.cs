/*
 * Gives the shared walk tests what they need to know of Level 3: its bounds, goals, short ways and
 * lookouts, and how to open it with cards and bees switched off. The tests here let random walkers
 * stray through the level and ask the navigation which points an enemy can reach.
 */
using Gloamvale.Engine.Navigation;
using Gloamvale.Game.Ai;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.World.Locks;
using Gloamvale.Tests.Game.Levels;

namespace Gloamvale.Tests.Game.Mars;

public sealed class Level3WalkTests : LevelWalkTests
{
    /// <summary>
    /// Comes to "TemplateResource-Level3QuestChains", the key under which Open registers a template
    /// that does nothing.
    /// </summary>
    private const string Chain = $"{nameof(TemplateResource)}-{nameof(TemplateResource.Level3QuestChains)}";

    protected override Bounds World { get; } = new(new Vector3(-48, -2.1f, -8), new Vector3(44, 17, 66));

    protected override string[] Goals => ["Pt_ShipActivationPanel", "Pt_SpaceArcadeLvl3", "Pt_Neighbor"];

    protected override (string Name, Vector3 From, Vector3 To)[] ShortWays =>
    [
        ("out of the pool", new(-43, -2, 24), new(-34, 0, 24)),
        ("into the basin", new(-5.5f, 0, 18), new(-2.5f, 0, 18)),
        ("up the ramp", new(2, 0, 61), new(12, 3.5f, 58)),
        ("over the dune", new(33, 0, 22), new(38, 1.6f, 20)),
    ];

    protected override string[] Aloft => ["Pt_View_Skywalk", "Pt_View_SkywalkEast", "Pt_View_Quay"];

    [Fact]
    public void WhoPressesRandomKeysForThreeMinutesStaysInTheWorldAndGetsHome() => AssertThatStrayersStayInTheWorldAndGetHome(walkers: 20);

    [Fact]
    public void EnemiesReachTheirWholeRoundAndTheStationButNoSafePlace()
    {
        using var level = Open();
        // The agent never has to walk. Reaches only reads the path that GoTo leaves, and no frame
        // runs in between.
        var agent = level.Game.Runtime.CreateObject("Walker").Add<NavAgent>();
        agent.Warp(level.Level["Pt_Neighbor"].Object.Position);
        string[] rounds = ["Pt_NeighborPatrol", "Pt_DronePatrol", "Pt_Scorpion", "Pt_View_Station"];

        Assert.Empty(rounds.SelectMany(level.Level.All).Where(point => !Reaches(point.Object.Position)).Select(point => point.Name));
        Assert.DoesNotContain(["Pt_Default", "Pt_Mary", "Pt_ShipActivationPanel"], name => Reaches(level.Level[name].Object.Position));

        bool Reaches(Vector3 place)
        {
            agent.GoTo(place);
            // A path may end short of its goal, so its last corner must lie within 0.7 m of the
            // place. A path without corners counts as not reaching it.
            return agent.Path.Corners is [.., var end] && Vector3.Distance(end.Position, place) < 0.7f;
        }
    }

    private protected override WalkedLevel Open()
    {
        // The template is added in prepare because that runs before the scene loads.
        var level = new WalkedLevel(scene: Scenes.Level3, prepare: game => game.Runtime.Content.AddTemplate(Chain, static _ => { }));
        var scene = level.Game.Runtime.Scenes.Active;
        scene.GetAll<LockKey>().ForEach(card => card.Object.IsActive = false);
        scene.GetAll<ProbeAI>().ForEach(bee => bee.Object.IsActive = false);
        return level;
    }
}
