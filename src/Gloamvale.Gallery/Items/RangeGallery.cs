/*
 * Sets up a small firing range through the same spawn installers that take spawn data for the
 * neighbour and for items. PrepareAsync holds the scene back until the configuration is ready;
 * Build then lays the ground and its navigation mesh, adds the player, and installs the spawners
 * with places made on the spot. The neighbour's stand also serves the glass pane, which is given
 * it as its argument.
 */
using Gloamvale.Engine.Navigation;
using Gloamvale.Game.Ai;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Spawn;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Weapons;
using Gloamvale.Game.World.Glass;
using Gloamvale.Game.World.Spawners;

namespace Gloamvale.Gallery.Items;

/// <summary>The neighbour, a pane, and a row of every gun, bat and trap with its ammunition. O opens the second reborn offer.</summary>
public sealed class RangeGallery : SceneDefinition
{
    public override string Name => "Gallery/Range";

    // The neighbour reads his tuning only once, as he is made, so that it must be there by then.
    public override async Task PrepareAsync(Runtime runtime, IProgress<float> progress) =>
        await runtime.Scheduler.Until(() => runtime.Project.Resolve<IConfigHolder>().IsInit);

    public override void Build(Scene scene)
    {
        scene.AddLawn();
        // The box is 2 high with its centre at -1, so its upper face lies at height 0, where the
        // player and the stand are. It is baked before the neighbour's spawner is installed, so
        // that he has ground to walk on.
        scene.Runtime.Navigation.Mesh =
            NavMesh.Bake([new NavBox(new OrientedBox(-Vector3.UnitY, new Vector3(40, 2, 40), Quaternion.Identity))]);
        scene.AddPlayer(new Vector3(0, 0, -6));

        var stand = scene.Add("Stand");
        stand.LocalAngles = new Vector3(0, 180, 0);
        NpcSpawnData[] neighbor = [new("Neighbor", [new([])], stand)];
        // The same single neighbour is given for both lists of the spawn data.
        scene.Container.Install(new LevelSpawnerInstaller(new NpcLevelSpawnData(neighbor, neighbor)));

        var pane = scene.Add("Pane", new Vector3(3, 1.2f, 0));
        var size = new Vector3(1.6f, 1.6f, 0.05f);
        pane.Layer = Layers.Glass;
        pane.Add(new MeshRenderer(Shapes.Box(size), new Material(Color.Hex(0xBFE4FF, 0.4f)) { Blend = Blend.Alpha }));
        // The collider has the size of the mesh, so that what hits the pane agrees with what is
        // seen.
        pane.Add(new BoxCollider { Size = size });
        pane.Add(new BrokenGlass(stand));

        // The window handler is resolved at the key press and not here, so the binding need not
        // exist yet while this line runs.
        scene.Add("Offer").Add(new KeyAction(Key.O, () => scene.Container.Resolve<IWindowHandler>().OpenWindow(WindowType.PopupRebornV2)));

        // Each weapon kind and then each kind of ammunition gets a place, 1 apart, starting at x =
        // -17; the eighteenth stands at 0. The row is behind the player, who starts at z = -6. The
        // query is lazy and adds the places as it is read, so it must be read once only, as the
        // spread below does.
        var row = Arsenal.Kinds.Concat(Arsenal.Ammunition.Keys)
            .Select((kind, index) => (kind, scene.Add($"{kind}Place", new Vector3(index - 17, 0.4f, -9))));
        scene.Container.Install(
            new SpawnInstaller(new SpawnData(SpawnType.Main, [.. row.Select(at => new SpawnItemData($"{at.kind}", parent: at.Item2))])));
    }
}
