/*
 * Shows one of Brancy's four photos on a small tilted print. The template collects the photo
 * meshes under their item type names and builds one renderer; each time the view is popped, it
 * looks up the name in its spawn data and swaps the mesh. That name must therefore be spelled
 * exactly like the ItemType member, as in "BrancyPhoto3".
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Ui.Framework.Views;

namespace Gloamvale.Game.Story.Town;

public sealed class BrancyQuest2PhotoAdditionData
{
    public string? meshName;
}

/// <summary>One of Brancy's photos on show. Its spawn data say which; without a name it stays what it was.</summary>
public sealed class BrancyQuest2PhotoView(MeshRenderer meshFilter, IReadOnlyDictionary<string, Mesh> meshes)
    : View<BrancyQuest2PhotoAdditionData>
{
    public const string Key = "BrancyPhotoOnShow";

    public override void OnPop()
    {
        if (additionalData.meshName is { Length: > 0 } name)
        {
            // The result of the lookup is also the visibility: an unknown name hides the print and
            // keeps the old mesh, and a later known name shows it again.
            meshFilter.Enabled = meshes.TryGetValue(name, out var mesh);
            meshFilter.Mesh = mesh ?? meshFilter.Mesh;
        }

        base.OnPop();
    }

    [Template(Key)]
    internal static void Build(SceneObject root)
    {
        ItemType[] kinds = [ItemType.BrancyPhoto1, ItemType.BrancyPhoto2, ItemType.BrancyPhoto3, ItemType.BrancyPhoto4];
        var photos = kinds.ToDictionary(
            kind => $"{kind}", kind => root.Runtime.Content.Require<Model>(ItemTemplates.ModelOf(kind)).FindNode("Vis_Body")!);
        // One photo lends its materials for good. Only the mesh is swapped later, so all four must
        // suit them.
        var (print, first) = (root.AddChild("Print", Vector3.UnitY * 0.03f), photos.Values.First());
        (print.LocalScale, print.LocalAngles) = (new Vector3(1.6f), new Vector3(-12, 0, 0));
        var looks = print.Add(new MeshRenderer(first.Mesh!, first.Materials) { Reach = 12, CastsShadow = false });
        root.Add(new BrancyQuest2PhotoView(looks, photos.ToDictionary(photo => photo.Key, photo => photo.Value.Mesh!)));
    }
}
