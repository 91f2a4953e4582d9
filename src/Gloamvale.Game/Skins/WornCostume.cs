using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Skins;

/// <summary>
/// Keeps a figure in the costume that the player has chosen for the character. The bones stay, so that films and clips move it as before.
/// </summary>
public sealed class WornCostume(NpcType man, ModelInstance figure) : Component
{
    private const string Body = "Body";

    [Inject] private readonly SkinsController _skins = null!;

    private SceneObject? _costume;

    private Drawable OwnBody => figure.Renderers.First(renderer => renderer.Object.Name == Body);

    /// <summary>Does nothing for anybody without a wardrobe.</summary>
    public static void AddTo(ModelInstance figure, string modelKey)
    {
        foreach (var man in (ReadOnlySpan<NpcType>)[NpcType.Neighbor, NpcType.Policeman])
        {
            if (modelKey == Wardrobe.ModelOf(man))
                figure.Object.Add(new WornCostume(man, figure));
        }
    }

    protected override void OnEnable()
    {
        _skins.SubscribeOnSkinSelect(man, PutOn);
        PutOn(_skins.GetSelectedSkin(man));
    }

    protected override void OnDisable() => _skins.UnSubscribeOnSkinSelect(man, PutOn);

    private void PutOn(Skin skin)
    {
        _costume?.Destroy();
        _costume = null;
        var model = Runtime.Content.Require<Model>(skin.Model);
        OwnBody.Enabled = model == figure.Model || model.FindNode(Body) is null;
        if (OwnBody.Enabled)
            return;

        _costume = Object.AddChild("Costume");
        _costume.Layer = OwnBody.Object.Layer;
        _costume.Add(BoneSetter.Bind(model, Body, Object)).Reach = OwnBody.Reach;
    }
}

/// <summary>Hangs a mesh of one model on the skeleton of another whose bones have the same names.</summary>
public static class BoneSetter
{
    public static SkinnedRenderer Bind(Model model, string mesh, SceneObject skeletonRoot)
    {
        var node = model.FindNode(mesh)!;
        var bones = node.Skin!.BoneNodes.Select(index => skeletonRoot.Find(model.Nodes[index].Name) ?? skeletonRoot);
        return new SkinnedRenderer(node.Mesh!, node.Skin, [.. bones], node.Materials);
    }
}
