/*
 * Presents an instantiated model and its animator as a character skin, and registers a template
 * for each skin in the wardrobe. Building a template instantiates the skin's model under the root,
 * then adds an animator and the component that ties both together. The template does not call
 * Init, so CurrSkin stays null until a caller does. SetShader and SetBaseTexture are a pair: the
 * first restyles the renderers' own materials, the second puts the remembered ones back.
 */
using Gloamvale.Engine.Animation;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Assets;

namespace Gloamvale.Game.Skins;

/// <summary>Stands in for the contract of a dressed character, with what the pool and the previews need of it.</summary>
public interface ICharacterSkin
{
    Skin CurrSkin { get; }
    Component SkinComponent { get; }
    Animator AnimatorController { get; }

    void Init(Skin skin);
    void SetAnimator(AnimatorController controller);
    Material[] SetShader(IReadOnlyList<string> names);
    void SetLayer(int layer);
    void SetBaseTexture();
}

public sealed class CharacterSkin(ModelInstance model, Animator animator) : Component, ICharacterSkin
{
    /// <summary>
    /// Read at construction, before SetShader can run, with one entry per renderer in the order of
    /// model.Renderers.
    /// </summary>
    private readonly Material[][] _standardMaterials = [.. model.Renderers.Select(renderer => renderer.Materials)];

    public Skin CurrSkin { get; private set; } = null!;
    public Component SkinComponent => this;
    public Animator AnimatorController => animator;

    public void Init(Skin skin) => CurrSkin = skin;

    public void SetAnimator(AnimatorController controller) => animator.Controller = controller;

    public Material[] SetShader(IReadOnlyList<string> names)
    {
        Material[] own = [.. model.Renderers.SelectMany(renderer => renderer.Materials.Select((_, slot) => renderer.OwnMaterial(slot)))];
        // Only the first name counts, and whatever is not the hologram shader gives the greyed
        // look.
        foreach (var material in own)
            material.Shading = names[0] == Const.AlphatestHologramShader ? Shading.Hologram : Shading.Greyed;
        return own;
    }

    public void SetLayer(int layer) => Object.SetLayerOfTree(layer);

    public void SetBaseTexture()
    {
        // Pairs by position, so the renderers must keep their order.
        foreach (var (renderer, materials) in model.Renderers.Zip(_standardMaterials))
            renderer.Materials = materials;
    }
}

public sealed class CharacterSkinTemplates : ITemplateSet
{
    public void AddTo(ContentCatalog content)
    {
        foreach (var skin in Wardrobe.Create().SelectMany(character => character.Skins))
        {
            content.AddTemplate(skin.PrefabsPath + skin.Id, root =>
                root.Add(new CharacterSkin(content.Require<Model>(skin.Model).Instantiate(root), root.Add<Animator>())));
        }
    }
}
