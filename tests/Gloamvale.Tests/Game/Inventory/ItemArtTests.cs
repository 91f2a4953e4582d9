/*
 * Checks the models and icons of the item kinds against limits of size, position and cost. Content
 * is read straight from the runtime, so the games are made without starting their services. Paths
 * are built from the names of the enum values, which means that a new kind needs a model and a
 * picture of the same name.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Inventory.Holding;
using Gloamvale.Game.Inventory.Items;
using Gloamvale.Game.Weapons;

namespace Gloamvale.Tests.Game.Inventory;

public sealed class ItemArtTests
{
    private static readonly ItemType[] Kinds = [.. Enum.GetValues<ItemType>().Where(kind => kind != ItemType.None)];

    [Fact]
    public void EveryKindHasALightModelThatFitsTheHand()
    {
        using var game = new TestGame(startServices: false);

        Assert.All(Kinds, kind =>
        {
            var model = game.Runtime.Content.Require<Model>($"Models/Items/{kind}");
            var drawn = model.Nodes.Where(node => node.Mesh is not null).ToList();
            // Mesh bounds are local to their node, so they are brought into model space before
            // they are joined.
            var bounds = drawn.Aggregate(Bounds.Empty, (all, node) => all.Including(node.Mesh!.Bounds.Transformed(node.ModelMatrix)));

            Assert.NotNull(model.FindNode("Vis_Body"));
            Assert.InRange(bounds.Size.Length(), 0.1f, 1.1f);
            // The model's origin is where the hand holds it, so it must lie within the bounds,
            // give or take 0.01.
            Assert.True(bounds.Grown(0.01f).Contains(Vector3.Zero), $"The grip of {kind} is beside it.");
            Assert.InRange(drawn.Sum(node => node.Mesh!.TriangleCount), 100, 1500);
            // Materials are summed over the nodes, so one that two nodes share counts twice.
            Assert.InRange(drawn.Sum(node => node.Materials.Length), 1, 3);
        });
    }

    [Fact]
    public void EveryKindHasAnIconThatIsNotCutOff()
    {
        using var game = new TestGame(startServices: false);

        Assert.All(Kinds, kind =>
        {
            using var icon = SkiaSharp.SKBitmap.FromImage(game.Runtime.Content.Require<Picture>($"Pictures/Items/{kind}").Image);
            var last = icon.Width - 1;
            // The width serves for both axes, so the icons are taken to be square.
            var rim = Enumerable.Range(0, last).SelectMany(i => new[] { (i, 0), (i, last), (0, i), (last, i) });

            Assert.DoesNotContain(rim, at => icon.GetPixel(at.Item1, at.Item2).Alpha > 0);
            Assert.True(icon.Pixels.Count(pixel => pixel.Alpha > 0) > icon.Width * icon.Height / 10, $"The icon of {kind} is too thin.");
        });
    }

    [Fact]
    public void EveryGunShootsForward()
    {
        using var game = new TestGame(startServices: false);
        var guns = Arsenal.Kinds.Where(game.Get<IItemFactory>().IsAssignableFrom<GunItem>).ToList();

        Assert.NotEmpty(guns);
        // Forward is +Z. A model without the muzzle node gives null, and null > 0.15f is false, so
        // it fails as well.
        Assert.All(guns, gun =>
            Assert.True(game.Runtime.Content.Require<Model>($"Models/Items/{gun}").FindNode("Pt_Muzzle")?.Position.Z > 0.15f));
    }
}
