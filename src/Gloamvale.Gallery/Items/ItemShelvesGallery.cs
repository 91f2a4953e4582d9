/*
 * Lays out a model for each item type on shelves sorted by height, hangs the bullets above, and
 * lets two keys leaf through the items in front of the camera. Models are found by key, with the
 * enum's name as the last part, so an item type without a model of that name makes Require fail.
 * Kinds fixes the order for leafing, while the shelves go by the measured size.
 */
using Gloamvale.Game.Contracts;

namespace Gloamvale.Gallery.Items;

/// <summary>Every item on a shelf, the bullets in the air above, and one item as near as the hand would hold it.</summary>
public sealed class ItemShelvesGallery : SceneDefinition
{
    private const int PerShelf = 23;
    private const float Spacing = 0.45f;
    private const float ShelfHeight = 0.5f;

    private static readonly ItemType[] Kinds = [.. Enum.GetValues<ItemType>().Where(kind => kind != ItemType.None)];

    public override string Name => "Gallery/ItemShelves";

    public override void Build(Scene scene)
    {
        scene.AddLawn();
        var eye = FreeCamera.AddTo(scene, new Vector3(0, 1.6f, -5), new Vector3(0, 1.5f, 0)).Object;
        FillShelves(scene);
        var bullets = scene.Runtime.Content.Keys<Model>("Models/Bullets/");
        // Subtracting half the count centres the row: five bullets get -2 to 2, which is x = -0.9
        // to 0.9.
        foreach (var (index, key) in bullets.Index())
            Show(scene.Add(key, new Vector3((index - bullets.Count / 2) * Spacing, 3.6f, 0)), key);

        var hint = scene.AddHint("N and B: the next item in the hand, and the one before");
        var hand = eye.AddChild("Hand", new Vector3(0.2f, -0.18f, 0.45f));
        hand.LocalAngles = new Vector3(0, -15, 0);
        SceneObject? held = null;
        // Nothing is held yet. The first N then gives index 0.
        var current = -1;
        scene.OnKey(Key.N, () => Hold(current + 1));
        // Adding the length less one steps back without going below zero: with 10 kinds, 3 becomes
        // 12, and 12 % 10 is 2. Max turns the initial -1 into 0, so the first B shows the last
        // item and not the one before it.
        scene.OnKey(Key.B, () => Hold(Math.Max(current, 0) + Kinds.Length - 1));

        void Hold(int index)
        {
            current = index % Kinds.Length;
            held?.Destroy();
            held = hand.AddChild("Held");
            Show(held, $"Models/Items/{Kinds[current]}");
            hint.Text = Kinds[current].ToString();
        }
    }

    /// <summary>The tallest stand on top, where there is room for them.</summary>
    private static void FillShelves(Scene scene)
    {
        // The query is lazy and makes the models as it is read, so it must be read only once; a
        // second pass would put every item into the scene again.
        var items = Kinds.Select(kind => Show(scene.Add(kind.ToString()), $"Models/Items/{kind}")).OrderBy(item => Extent(item).Size.Y);
        foreach (var (level, row) in items.Chunk(PerShelf).Index())
        {
            var top = (level + 1) * ShelfHeight;
            // The board is 0.04 thick and its centre lies 0.02 below top, so its upper face is
            // exactly at top.
            scene.Root.AddBlock(new Vector3(0, top - 0.02f, 0), new Vector3(PerShelf * Spacing, 0.04f, 0.4f), 0x6E4635);
            foreach (var (place, item) in row.Index())
            {
                // Subtracting the lowest point of the model sets its foot on the board, wherever
                // its origin is. Places 0 to 22 less 11 run from x = -4.95 to 4.95.
                var position = new Vector3((place - PerShelf / 2) * Spacing, top - Extent(item).Min.Y, 0);
                item.Object.SetPose(position, Rotations.FromAngles(0, 135));
            }
        }
    }

    private static ModelInstance Show(SceneObject place, string key) => place.Runtime.Content.Require<Model>(key).Instantiate(place);

    /// <summary>
    /// Joins the boxes of all nodes that have a mesh, each carried into the model's space first. A
    /// model without meshes gives the empty bounds.
    /// </summary>
    private static Bounds Extent(ModelInstance item) => item.Model.Nodes.Where(node => node.Mesh is not null)
        .Aggregate(Bounds.Empty, (all, node) => all.Including(node.Mesh!.Bounds.Transformed(node.ModelMatrix)));
}
