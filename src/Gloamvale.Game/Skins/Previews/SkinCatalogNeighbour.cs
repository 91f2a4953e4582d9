using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Assets;

namespace Gloamvale.Game.Skins.Previews;

/// <summary>A slot of a catalogue. Costumes that the player owns are in colour, the others are grey; only the front slot moves.</summary>
[Template]
public class SkinCatalogNeighbour : SkinStand
{
    private const float SecondsInColour = 1.5f;
    private const float SecondsToGrey = 2;

    public async Task InitSkin(Skin skin)
    {
        Runtime.Tweens.StopFor(Root);
        await Show(skin, skin.ShopAnimControllerName);
        CurrentCharacterSkin!.SkinComponent.Object.LocalRotation = Quaternion.Identity;
        SetDesaturatedShader(1);
    }

    public async Task SetSkin(Skin skin, bool isFrontNeighbour)
    {
        await InitSkin(skin);
        var model = CurrentCharacterSkin!;
        var materials = model.SetShader(Const.DesaturatedShaders);
        SetGrey(materials, skin.IsUnlocked || isFrontNeighbour ? 0 : 1);
        model.AnimatorController.Speed = isFrontNeighbour ? 1 : 0;
        if (skin.IsUnlocked || !isFrontNeighbour)
            return;

        // A locked skin shows what it could be, then freezes and fades. Tied to the stand's root, this ends when the model leaves.
        _ = Runtime.Tweens.Sequence(Root)
            .Pause(SecondsInColour)
            .Call(() => model.AnimatorController.Speed = 0)
            .Then(Runtime.Tweens.Number(this, 0, 1, SecondsToGrey, grey => SetGrey(materials, grey)))
            .Unscaled();
    }

    public void PlayAnim(string state) => CurrentCharacterSkin?.AnimatorController.Play(state);
}
