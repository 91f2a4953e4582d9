using Gloamvale.Engine.Animation;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Assets;

namespace Gloamvale.Game.Skins.Previews;

/// <summary>A camera and one character, for a window that shows the camera's picture.</summary>
[Template]
public class Npc3DPreview : SkinStand
{
    public Camera Camera { get; private set; } = null!;

    public void SetRenderTexture(Picture picture) => Camera.Target = picture;

    public Task CreateSkin(Skin skin) =>
        Show(skin, skin.Rarity == SkinRarity.EPIC ? skin.DifficultyAnimatorControllerName : skin.ShopAnimControllerName);

    /// <summary>Does nothing until the character's clips are there.</summary>
    public void PlayAnim(string trigger)
    {
        if (CurrentCharacterSkin?.AnimatorController is { } animator && animator.Has(trigger))
            animator.SetTrigger(trigger);
    }

    protected override void OnAttach()
    {
        base.OnAttach();
        Camera = SkinStage.AddCamera(Object);
    }
}

/// <param name="AnimatorController">Null for the skin's own.</param>
public readonly record struct RenderCharacterUiSetting(Picture RenderTexture, AnimatorController? AnimatorController, Vector3 RootRotation);

/// <summary>A preview that is set up by one record.</summary>
[Template]
public sealed class RenderCharacterUi : Npc3DPreview
{
    public async Task CreateSkin(Skin skin, RenderCharacterUiSetting setting)
    {
        SetRenderTexture(setting.RenderTexture);
        Root.LocalAngles = setting.RootRotation;
        await Show(skin, skin.DifficultyAnimatorControllerName);
        if (setting.AnimatorController is { } controller)
            CurrentCharacterSkin!.SetAnimator(controller);
    }
}
