using Gloamvale.Engine.Animation;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Core.Display;

namespace Gloamvale.Game.Skins;

/// <summary>A dressed character, as enemies, mini-games and previews drive it.</summary>
public interface ICharacterSkin
{
    /// <summary>None for a model that is no costume, like a drone's.</summary>
    Skin CurrSkin { get; set; }

    Component SkinComponent { get; }

    Animator AnimatorController { get; }

    Drawable SkinnedRenderer { get; }

    AnimationHandler AnimationHandler { get; }

    void Init(Skin skin);

    void SetAnimator(AnimatorController controller);

    /// <summary>Back to the controller for walking about.</summary>
    void ResetAnimator();

    /// <summary>The last name serves all further materials. They are this model's own, so the caller may set values on them.</summary>
    Material[] SetShader(IReadOnlyList<string> names);

    void SetLayer(int layer);

    /// <summary>Undoes every shader and freeze.</summary>
    void SetBaseTexture();

    void SetFreezeTexture();

    void SetAnimation(AnimState state);

    float GetIdleClipDuration();

    /// <summary>Of the first clip whose name contains the text; 0, and an error, when there is none.</summary>
    float GetClipDuration(string name);

    /// <summary>The clip that <see cref="AnimState.CustomIdle"/> plays.</summary>
    void SetCustomIdleAnimation(Clip clip);

    void ResetAllTriggers();

    /// <summary>How fast the gaits play.</summary>
    void SetMovementSpeedMultiplier(float value);
}

/// <summary>Props come and go with the clips, and share every look of the body.</summary>
public class CharacterSkin(ModelInstance model, Animator animator, AnimationHandler events) : Component, ICharacterSkin
{
    private const float MinAnimationSpeedMultiplier = 0.1f;

    private readonly AnimatorController _ownController = animator.Controller;
    private readonly Material[][] _standardMaterials = [.. model.Renderers.Select(renderer => renderer.Materials)];

    public Skin CurrSkin { get; set; } = null!;

    public Component SkinComponent => this;

    public Animator AnimatorController => animator;

    public Drawable SkinnedRenderer => model.Renderers[0];

    public AnimationHandler AnimationHandler => events;

    /// <summary>Puts the model below the root. Costumes hold no clips, and play those of the man who wears them.</summary>
    public static CharacterSkin Build(SceneObject root, Model model, Model clips)
    {
        var instance = Figures.Stand(model, root);
        var animator = root.Add(new Animator { Controller = CharacterAnimators.For(clips, model) });
        animator.SetFloat(CharacterAnimators.MoveSpeed, 1);
        return root.Add(new CharacterSkin(instance, animator, root.Add<AnimationHandler>()));
    }

    public void Init(Skin skin) => CurrSkin = skin;

    public void SetAnimator(AnimatorController controller) => animator.Controller = controller;

    public void ResetAnimator()
    {
        if (animator.Controller == _ownController)
            return;
        animator.Controller = _ownController;
        SetMovementSpeedMultiplier(1);
    }

    public virtual Material[] SetShader(IReadOnlyList<string> names)
    {
        List<Material> own = [];
        foreach (var renderer in model.Renderers)
        {
            for (var slot = 0; slot < renderer.Materials.Length; slot++)
            {
                own.Add(renderer.OwnMaterial(slot));
                own[^1].Shading = names[Math.Min(slot, names.Count - 1)] == Const.AlphatestHologramShader
                    ? Shading.Hologram : Shading.Greyed;
            }
        }

        return [.. own];
    }

    public void SetLayer(int layer) => Object.SetLayerOfTree(layer);

    public virtual void SetBaseTexture()
    {
        foreach (var (renderer, materials) in model.Renderers.Zip(_standardMaterials))
            renderer.Materials = materials;
    }

    public virtual void SetFreezeTexture()
    {
        foreach (var renderer in model.Renderers)
            renderer.SetFreezeShader();
    }

    public virtual void SetAnimation(AnimState state)
    {
        (animator.Enabled, animator.Speed) = (true, 1);
        if (state.Trigger() is not { } trigger || !animator.Has(trigger))
            return;

        // With two triggers set in one frame, the controller would take its first transition and not the later call.
        ResetAllTriggers();
        animator.SetTrigger(trigger);
    }

    public virtual float GetIdleClipDuration() =>
        LengthOf("Idle", static name => name.Contains("Shop", StringComparison.Ordinal) || name.Contains("idle", StringComparison.Ordinal));

    public float GetClipDuration(string name) => LengthOf(name, clip => clip.Contains(name, StringComparison.Ordinal));

    public void SetCustomIdleAnimation(Clip clip) => animator.Replace(CharacterAnimators.CustomIdleSlot, clip);

    public void ResetAllTriggers() => animator.ResetAll(ParameterKind.Trigger);

    public void SetMovementSpeedMultiplier(float value) =>
        animator.SetFloat(CharacterAnimators.MoveSpeed, Math.Max(value, MinAnimationSpeedMultiplier));

    private float LengthOf(string wanted, Func<string, bool> matches)
    {
        var found = animator.Controller.Clips.FirstOrDefault(clip => matches(clip.Name));
        if (found is null)
            Log.ErrorOnce($"Animation clip: {wanted} not found");
        return found?.Length ?? 0;
    }
}

public sealed class CharacterSkinTemplates : ITemplateSet
{
    public void AddTo(ContentCatalog content)
    {
        foreach (var skin in Wardrobe.Create().SelectMany(character => character.Skins))
        {
            content.AddTemplate(skin.PrefabsPath + skin.Id, root =>
            {
                CharacterSkin.Build(root, content.Require<Model>(skin.Model), content.Require<Model>(skin.ClipsModel));
                CostumeEffects.AddTo(root, skin.Id);
            });
        }
    }
}
