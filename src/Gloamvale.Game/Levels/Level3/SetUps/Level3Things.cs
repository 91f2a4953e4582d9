/*
 * Lays out everything that can be picked up in the level, and the things that hold energy cells
 * back. The holders are set up first, on the Pt_Cell_ nodes; the spawn data then names those nodes
 * as the parents of the cells. Cell numbers thus link a node, a Uid and a way of being held.
 * Templates at the end build the pods and the sock when their keys are spawned.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Core.Spawn;
using Gloamvale.Game.Inventory.Holding;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Story.Mars;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.World;
using Gloamvale.Game.World.Spawners;

namespace Gloamvale.Game.Levels.Level3.SetUps;

/// <summary>The cells and what holds them, the tools, the pods to throw, and each mode's arms.</summary>
internal sealed class Level3Things : ILevelSetUp
{
    private const string SeedPod = "SeedPod";
    private const string PodModel = "Models/Level3/SeedPod";
    private const string SockModel = "Models/Level3/Sock";
    private const string Sock = "NeighborsSock";
    /// <summary>
    /// Must stay below FirstFlyingCell in Level3Inhabitants, which numbers the bees' cells from 12.
    /// </summary>
    private const int LaidOutCells = 11;

    public IEnumerable<string> Models => [PodModel, SockModel, ItemTemplates.ModelOf(ItemType.EnergyCell)];

    public void SetUp(LevelBuilder level)
    {
        foreach (var box in new[] { "West", "East", "Court", "Dock" })
            level.Usable($"Vis_Surprise{box}Lid", $"Col_Surprise{box}Lid", new BoxKinderSurprise());
        foreach (var number in new[] { "09", "10", "11" })
        {
            var pile = new EnergyCellShovelContainer(level.IconOf(ItemType.Shovel));
            // Hangs the cell's node below the molehill, so a cell spawned on that node belongs to
            // the pile. These three numbers are among those that Cell marks as unavailable to
            // take.
            level.Node($"Pt_Cell_{number}").SetParent(level.Usable($"Vis_Molehill_{number}", $"Col_Molehill_{number}", pile).Object);
        }

        SetUpTallBud(level);
        SpawnItemData[] pods = [.. level.Nodes("Pt_Pod_").Select(place => new SpawnItemData(SeedPod, place.Position, place.Angles))];
        level.Container.Install(new SpawnInstaller(
            new(SpawnType.EnergyCell, [.. Enumerable.Range(1, LaidOutCells).Select(number => Cell(level, number))]),
            new(SpawnType.Main, [Laid(level, ItemType.Nippers), Laid(level, ItemType.Shovel), .. pods]),
            new(SpawnType.Main, [new(Sock, level.Node("Pt_SurpriseDock").Position)]),
            Arms(level, SpawnType.Ghost, 4, 6, ItemType.IceTrap, ItemType.Shocker),
            Arms(level, SpawnType.Normal, 4, 6, ItemType.IceTrap, ItemType.Shocker),
            Arms(level, SpawnType.Hard, 3, 4, ItemType.IceTrap, ItemType.Shocker),
            Arms(level, SpawnType.Insane, 2, 2)));
    }

    /// <summary>Its flower is out of reach, so using its stem gives the advice to throw something.</summary>
    private static void SetUpTallBud(LevelBuilder level)
    {
        const string Advice = "MARS_NEEDS_THROW";
        // Pt_Cell_03 is where cell 3 will be spawned, and Cell gives that one CollisionAwake.
        var (flower, stem, hold) = (level.Node("Vis_TallBud"), level.Node("Col_TallBud"), level.Node("Pt_Cell_03"));
        var cup = flower.AddChild("Cup", Vector3.UnitY * -0.3f);
        var body = cup.Add(new SphereCollider { Radius = 0.75f });
        // The cell is looked up at the moment of the call, since it is not there yet during
        // set-up. The result is true only if ShakeLoose returns true; then the assignment, whose
        // value is false, switches the cup's collider off and is negated to true. With no cell in
        // the hold the answer is false and the collider stays on.
        cup.Add(new ClingingPlant(flower, Advice)
        {
            LetsGo = () => hold.GetInChildren<EnergyCellView>()?.ShakeLoose() == true && !(body.Enabled = false),
        });

        stem.Layer = Layers.Glass;
        // This second plant has no LetsGo, so the stem cannot free the cell; it shakes the same
        // flower with the same advice.
        var touched = stem.Add(new ClingingPlant(flower, Advice));
        stem.Add(new InteractableObject()).OnInteracted += () => touched.Shake();
    }

    [Template(SeedPod)]
    internal static void BuildPod(SceneObject root) => BuildProp(root, PodModel);

    [Template(Sock)]
    internal static void BuildSock(SceneObject root)
    {
        BuildProp(root, SockModel);
        // Follows BuildProp, which makes the sock takeable; the pods skip this step.
        root.SetKinematic(true);
    }

    private static void BuildProp(SceneObject root, string model)
    {
        root.AddTakeable(root.Runtime.Content.Require<Model>(model), ItemSize.Small);
        root.Add<View>();
    }

    private static SpawnItemData Cell(LevelBuilder level, int number)
    {
        // Cell 3 sits in the tall bud, and 9 to 11 lie under the molehills. Cells 4 to 6 are held
        // back in the same way as those, while 1, 2, 7 and 8 are free from the start.
        var hold = number switch
        {
            3 => BackpackItemViewAttribute.CollisionAwake,
            4 or 5 or 6 or >= 9 => BackpackItemViewAttribute.UnavailableToTake,
            _ => BackpackItemViewAttribute.None,
        };
        // Position and angles stay at their defaults because the parent node, Pt_Cell_03 for
        // number 3, supplies the place.
        var cell = ItemSpawns.Fixed(ItemType.EnergyCell, default, default, EnergyCellSpawner.UidOf(number), hold);
        return cell with { parent = level.Node($"Pt_Cell_{number:00}") };
    }

    /// <summary>
    /// The blaster is in every list. Normal adds trap and shocker, 4 cryo batteries and 6
    /// batteries, 13 items in all; Insane has 5. Numbers count from 1, so a larger amount needs
    /// further Pt_ nodes in the model.
    /// </summary>
    private static SpawnData Arms(LevelBuilder level, SpawnType mode, int cryoBatteries, int batteries, params ItemType[] more) => new(mode,
    [
        .. more.Append(ItemType.Blaster).Select(kind => Laid(level, kind)),
        .. Enumerable.Range(1, cryoBatteries).Select(number => Laid(level, ItemType.CryoBattery, number)),
        .. Enumerable.Range(1, batteries).Select(number => Laid(level, ItemType.Battery, number)),
    ]);

    /// <summary>
    /// Kind and number give both the node and the identity: battery 2 lies at Pt_Battery_02 as
    /// mars-Battery-2. The mode is not part of either, so modes share places and identities.
    /// </summary>
    private static SpawnItemData Laid(LevelBuilder level, ItemType kind, int number = 1)
    {
        var place = level.Node($"Pt_{kind}_{number:00}");
        return ItemSpawns.Fixed(kind, place.Position, place.Angles, $"mars-{kind}-{number}");
    }
}
