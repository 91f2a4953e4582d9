using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.People.Markers;
using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.World;
using Gloamvale.Game.World.Triggers;

namespace Gloamvale.Game.Story.Mars;

/// <param name="Stem">Has its origin where it grows from.</param>
/// <param name="Cut">The place for the nippers.</param>
/// <param name="Body">All of it that can be touched.</param>
public sealed record Vine(SceneObject Stem, InteractableObject Cut, SceneObject Body);

/// <param name="First">Has a cell among its children.</param>
/// <param name="Second">Moors the ferry, as the third does.</param>
public sealed record LianData(Vine First, Vine Second, Vine Third, SceneObject TargetHint, Picture HintSprite, Ferry Ferry);

/// <summary>The greenhouse's three vines, which only the nippers cut. They are whole again at every visit.</summary>
public sealed class LianController(
    LianData data, Scene scene, HintModel hints, TargetTriggersInteractor places, Level3ProgressDataHolder progress, InputSystem input,
    ItemsHolder items, IAudioSystem audio, PlayerInteractSystem hands) : IInitializable
{
    private readonly HashSet<Vine> _cut = [];

    public void Initialize()
    {
        places.OnPlayerWalkToLocation += ShowHint;
        foreach (var vine in new[] { data.First, data.Second, data.Third })
        {
            vine.Cut.OnInteracted += () => TryToCut(vine).Forget(scene.Runtime.Log);
            vine.Cut.OnUpdatedHud += OnUpdateHud;
        }
    }

    private void ShowHint(TargetTriggersInteractor.Locations location)
    {
        if (location != TargetTriggersInteractor.Locations.GreenHouse || progress.IsLianHintUsed)
            return;

        var marker = new HintSettings(data.TargetHint, HintType.AttentionIcon, HintAxis.Top, CutomSprite: data.HintSprite);
        hints.ShowHint(marker).Forget(scene.Runtime.Log);
    }

    private void OnUpdateHud() =>
        input.SpecialButtonState = items.CanTakeFromInventory(ItemType.Nippers) ? SpecialButtonStates.Interact : SpecialButtonStates.Locked;

    private async Task TryToCut(Vine vine)
    {
        if (!items.CanTakeFromInventory(ItemType.Nippers, out var nippers))
        {
            input.SpecialButtonState = SpecialButtonStates.Inactive;
            audio.PlaySound(MarsSounds.CanNotTake);
            return;
        }

        await hands.SwapToItem(nippers, hideIfSame: false);
        if (!_cut.Add(vine))
            return;

        audio.PlaySound3DAtPosition("event:/Level3/Snip", vine.Cut.Object.Position);
        vine.Stem.GetInChildren<EnergyCellView>()?.SetAvailabilityToTakeItem(true);
        DisableVine(vine);
        if (vine == data.Second)
        {
            hints.HideHint(data.TargetHint);
            progress.SetLianHintUsed();
        }
        if (_cut.Contains(data.Second) && _cut.Contains(data.Third))
            data.Ferry.CastOff();
    }

    // The tweens are the vine's own, so cutting the next one stops none of them.
    private void DisableVine(Vine vine)
    {
        var stem = vine.Stem;
        vine.Cut.Object.IsActive = vine.Body.IsActive = false;
        scene.Runtime.Tweens.Sequence(stem)
            .Then(stem.RotateLocalTo(stem.LocalAngles + new Vector3(9, 0, 6), 1).Eased(Ease.OutElastic))
            .Then(stem.ScaleTo(0, 0.8f))
            .Call(() => stem.IsActive = false);
    }
}
