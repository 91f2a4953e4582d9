using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Player.Controls;
using Gloamvale.Game.Player.Difficulty;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.World.Interaction;

namespace Gloamvale.Game.Story.Mars;

/// <summary>The customs desk: the box that holds the tablet, and the lock of the luggage chest.</summary>
/// <param name="hubBox">Is the box's lid.</param>
public sealed class LaunchMechanismController(InteractableObject hubBox, ParticleEmitter sparks) : Component
{
    [Inject] private readonly Level3ProgressDataHolder _progress = null!;
    [Inject] private readonly ChestInventoryController _chest = null!;
    [Inject] private readonly IAudioSystem _audio = null!;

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
        if (_progress.IsTabletTaken)
            UnlockChest();
    }

    private void HandleHubBoxInteract()
    {
        _audio.PlaySound(_cap.IsOpen ? "event:/Level3/HubBoxClose" : "event:/Level3/HubBoxOpen");
        _cap.Turn(!_cap.IsOpen);
    }
}

/// <summary>A pod whose lid, this object, opens and shuts.</summary>
public sealed class BoxKinderSurprise : UsableObject
{
    private Lid? _lid;

    public bool IsOpened => _lid is { IsOpen: true };

    public override void Interact()
    {
        PlayHere("event:/Level3/KinderSurpriseInteract");
        (_lid ??= new Lid(Object, -105)).Turn(!IsOpened);
        InvokeInteractEvent();
    }
}

/// <summary>The vending flower. Ghosts buy nothing.</summary>
public sealed class TerminalShopController : UsableObject
{
    [Inject] private readonly InputSystem _input = null!;
    [Inject] private readonly DifficultyDataHolder _difficulty = null!;

    public override void UpdateHud() => Offer(SpecialButtonStates.Shop);

    public override void Interact()
    {
        if (_difficulty.GetCurrentDifficultyMode == DifficultyMode.Ghost || WindowHandler.IsOpen(WindowType.Shop))
            return;

        WindowHandler.OpenWindow(WindowType.Shop);
        AudioSystem.PlaySound("event:/Level3/ShopClick");
        InvokeInteractEvent();
    }

    protected override void OnStart() => _input.SubscribeShopInteract(Object, Interact);
}
