using Gloamvale.Game.Contracts;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.World;
using Gloamvale.Game.World.Spawners;

namespace Gloamvale.Game.Levels.Level1.SetUps;

/// <summary>Apples and odds and ends to throw, at the player's own gate and under the neighbour's tree. No quest needs them.</summary>
internal sealed class Level1Windfalls : ILevelSetUp
{
    private const string Gate = "Pt_Default";
    private const string Tree = "Pt_AppleTree";

    /// <summary>These go into the pockets. Each lies so far east and north of its anchor.</summary>
    private static readonly (string Anchor, float X, float Z, ItemType Kind)[] Items =
    [
        (Gate, -1.3f, 2.9f, ItemType.Apple), (Gate, -1.75f, 3.1f, ItemType.Apple), (Gate, -1.6f, 2.55f, ItemType.Apple),
        (Gate, 1.3f, 3.05f, ItemType.PaperRoll),
        (Tree, 1.1f, -0.9f, ItemType.Apple), (Tree, 1.6f, -0.3f, ItemType.Apple),
    ];

    /// <summary>These only borrow a kind's model, and are carried in the arms.</summary>
    private static readonly (string Anchor, float X, float Z, ItemType Looks)[] Props =
    [
        (Gate, -2.3f, 3f, ItemType.EmptyBucket), (Gate, 2.1f, 1.9f, ItemType.Pumpkin), (Tree, 0.9f, -1.6f, ItemType.EmptyBucket),
    ];

    public IEnumerable<string> Models => Items.Concat(Props).Select(thing => ItemTemplates.ModelOf(thing.Item4)).Distinct();

    public void SetUp(LevelBuilder level)
    {
        foreach (var (index, (anchor, x, z, kind)) in Items.Index())
        {
            // The tutorial goes without the level's spawn groups.
            var spot = new ItemSpot(kind, $"windfall-{index}");
            level.With(anchor, at => level.Scene.Add("Windfall", at.Position + new Vector3(x, 0, z)).Add(spot));
        }

        foreach (var (index, (anchor, x, z, looks)) in Props.Index())
        {
            level.With(anchor, at =>
            {
                var prop = level.Scene.Add(looks.ToString());
                prop.AddTakeable(prop.Runtime.Content.Require<Model>(ItemTemplates.ModelOf(looks)))
                    .StandOn(at.Position + new Vector3(x, 0, z));
                prop.WearTownsOwn($"{looks}");
                prop.Add<AutoRotateWorldItem>();
                prop.Add(new WorldItemSaver($"windfall-prop-{index}"));
            });
        }
    }
}
