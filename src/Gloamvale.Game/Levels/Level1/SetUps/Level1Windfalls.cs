using Gloamvale.Engine.Storage;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Ui.Framework.Views;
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
            var spot = new Spot(kind, $"windfall-{index}");
            level.With(anchor, at => level.Scene.Add("Windfall", at.Position + new Vector3(x, 0, z)).Add(spot));
        }

        foreach (var (index, (anchor, x, z, looks)) in Props.Index())
        {
            level.With(anchor, at =>
            {
                var prop = level.Scene.Add(looks.ToString(), at.Position + new Vector3(x, 0, z));
                StandOnGround(prop.AddTakeable(prop.Runtime.Content.Require<Model>(ItemTemplates.ModelOf(looks))));
                prop.WearTownsOwn($"{looks}");
                prop.Add(new WorldItemSaver($"windfall-prop-{index}"));
            });
        }
    }

    private static void StandOnGround(WorldItem thing) => thing.Object.Position += Vector3.UnitY * (0.03f - thing.Shape.Min.Y);

    // Not one of the level's spawn groups, which the tutorial goes without.
    private sealed class Spot(ItemType kind, string uid) : Component
    {
        [Inject] private readonly ViewPool _pool = null!;
        [Inject] private readonly BackpackItemUtils _setUp = null!;

        protected override void OnStart() => LayOut().Forget(Log);

        private async Task LayOut()
        {
            var data = Json.Write(new BackpackItemAdditionalData { uid = uid });
            var view = await _pool.PopAsync<BackpackItem>(kind.ToString(), Object.Position, Object.Rotation, additionalData: data);
            StandOnGround(view!.WorldItem);
            await _setUp.InitializeBackpackItem(view);
        }
    }
}
