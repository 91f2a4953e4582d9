/*
 * Opens and closes the lid of a box and unlocks the luggage chest. UnlockChest can be called from
 * outside, and OnStart calls it by itself when the saved progress says that the tablet has been
 * taken.
 */
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.World;
using Gloamvale.Game.World.Effects;

namespace Gloamvale.Game.Story.Mars;

/// <summary>The customs desk: the box that holds the tablet, and the lock of the luggage chest.</summary>
/// <param name="hubBox">Is the box's lid.</param>
public sealed class LaunchMechanismController(InteractableObject hubBox, ParticleEmitter sparks) : Component
{
    [Inject] private readonly Level3ProgressDataHolder _progress = null!;
    [Inject] private readonly ChestInventoryController _chest = null!;
    [Inject] private readonly IAudioSystem _audio = null!;
    [Inject] private readonly InputSystem _input = null!;

    private readonly Lid _cap = new(hubBox.Object, -115);

    public void UnlockChest()
    {
        _chest.IsLocked = false;
        sparks.Play();
        _audio.PlaySound3DAtTransform("event:/Level3/SparkAndStop", Object);
    }

    protected override void OnStart()
    {
        hubBox.OnInteracted += HandleHubBoxInteract;
        // Asked at each HUD update, so the label follows the lid.
        hubBox.OnUpdatedHud += () => _input.SpecialButtonTerm = _cap.IsOpen ? "HUD_CLOSE" : "HUD_OPEN";
        // The lock isn't restored from a save of its own; it follows from the tablet, sparks and
        // sound included.
        if (_progress.IsTabletTaken)
            UnlockChest();
    }

    private void HandleHubBoxInteract()
    {
        // Chosen before the turn, while IsOpen still tells the old state.
        _audio.PlaySound(_cap.IsOpen ? "event:/Level3/HubBoxClose" : "event:/Level3/HubBoxOpen");
        _cap.Turn(!_cap.IsOpen);
    }
}
