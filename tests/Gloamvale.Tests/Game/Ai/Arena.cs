/*
 * Sets up a small level with both men, a yard and a player, for tests of how the enemies behave.
 * The constructor builds the scene in a callback, steps the game until both men are initialized,
 * and only then starts to write down the neighbour's states. Tests then move the player with
 * Place, add objects with Point or Zone, and advance time through Test. Disposing the arena
 * disposes the game it runs in.
 */
using Gloamvale.Engine.Navigation;
using Gloamvale.Game.Ai;
using Gloamvale.Game.Ai.States;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.World.Triggers;
using Gloamvale.Tests.Game.Player;

namespace Gloamvale.Tests.Game.Ai;

/// <summary>
/// A floor whose part west of x = 20 is the yard. The neighbour stands at the origin and the policeman at x = 35, both facing north
/// and without a round; the player begins far from both.
/// </summary>
internal sealed class Arena : IDisposable
{
    public Arena(DifficultyMode mode = DifficultyMode.Normal, Action<Scene>? build = null,
        Action<Runtime>? prepare = null, params OrientedBox[] walls)
    {
        Game = new TestGame(prepare: prepare);
        Game.Get<DifficultyDataHolder>().SetDifficultyLevel(mode);
        Game.Get<GlobalDataHolder>().Data.isTutorialActive = false;
        Walker = Walker.OnAFloor(Game, scene =>
        {
            foreach (var wall in walls)
                scene.Add("Wall", wall.Center).Add(new BoxCollider { Size = wall.Size });
            // The floor box spans x from -25 to 45 and z from -25 to 25, with its top at y = 0.
            // The walls go into the mesh as well as into the scene, so that paths lead around what
            // bodies bump into.
            scene.Runtime.Navigation.Mesh = NavMesh.Bake(
                [new NavBox(Box(new(10, -1, 0), new(70, 2, 50))), .. walls.Select(wall => new NavBox(wall))]);

            // Reaches from x = -30 to 20 and z = -30 to 30, past the floor's edges on three sides,
            // so only the eastern border lies on the floor.
            var yard = Zone(scene, "Yard", new(-5, 0, 0), new(50, 20, 60));
            scene.Container.BindInstance(yard.Add<MultiTriggerZone>()).WithId("Yard");
            // The empty lists of points leave both men without a round; tests that need one set it
            // themselves.
            scene.Container.Install(new LevelSpawnerInstaller(new(
                [new("Neighbor", [new([])], scene.Add("Home")), new("Policeman", [new([])], scene.Add("Beat", new(35, 0, 0)))], [])));
            var player = scene.Root.Find("Player")!;
            player.Add(new TargetTriggersInteractor(player.Require<PlayerControllerNew>()));
            // About 28 units from the neighbour and 58 from the policeman.
            scene.Root.Find("Start")!.Position = new Vector3(-20, 0, -20);
            // Runs after the mesh is baked, so a collider added here stops bodies but is unknown
            // to the paths, unless the callback bakes a new mesh.
            build?.Invoke(scene);
        });
        // Neighbor and Policeman are null until the spawner has made them, so nothing may use them
        // before this wait is over.
        Test.Until(() => Game.Get<NpcLevelSpawner>() is { Neighbor.IsInitialized: true, Policeman.IsInitialized: true });
        // Subscribed after the wait, so Story leaves out the states announced while he was being
        // set up.
        Neighbor.OnStateChanged += (enemy, _) => Story.Add(enemy.State);
    }

    public TestGame Game { get; }

    public TestRuntime Test => Game.Test;

    public Walker Walker { get; }

    public Neighbor Neighbor => Game.Get<NpcLevelSpawner>().Neighbor!;

    public Policeman Policeman => Game.Get<NpcLevelSpawner>().Policeman!;

    /// <summary>The neighbour's states so far.</summary>
    public List<EnemyState> Story { get; } = [];

    public bool IsFree => !Walker.State.HasState(PlayerState.IsCaught) && !Walker.State.HasState(PlayerState.IsControlDisabled);

    public static OrientedBox Box(Vector3 center, Vector3 size) => new(center, size, Quaternion.Identity);

    public static SceneObject Zone(Scene scene, string tag, Vector3 center, Vector3 size)
    {
        // The tag also serves as the object's name.
        var zone = scene.Add(tag, center);
        zone.Tag = tag;
        zone.Add(new BoxCollider { Size = size, IsTrigger = true });
        return zone;
    }

    public SceneObject Point(float x, float z) => Game.Runtime.Scenes.Active.Add("Point", new Vector3(x, 0, z));

    /// <summary>Puts the player there, and lets the zones notice it.</summary>
    public void Place(float x, float z, float y = 0)
    {
        Walker.Place(new Vector3(x, y, z));
        // A trigger notices a moved body only when the game steps, so the player's new place
        // counts from here on.
        Test.Step(3);
    }

    public void Dispose() => Game.Dispose();
}
