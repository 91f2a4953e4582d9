using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Core.Interaction;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Story.Mars;

/// <summary>The vending flower. Ghosts buy nothing.</summary>
public sealed class TerminalShopController : UsableObject
{
    [Inject] private readonly InputSystem _input = null!;
    [Inject] private readonly DifficultyDataHolder _difficulty = null!;

    private bool IsOpen => _difficulty.GetCurrentDifficultyMode != DifficultyMode.Ghost;

    public override void UpdateHud()
    {
        if (IsOpen)
            Offer(SpecialButtonStates.Shop);
    }

    public override void Interact()
    {
        if (!IsOpen || WindowHandler.IsOpen(WindowType.Shop))
            return;

        WindowHandler.OpenWindow(WindowType.Shop);
        AudioSystem.PlaySound("event:/Level3/ShopClick");
        InvokeInteractEvent();
    }

    protected override void OnStart() => _input.SubscribeShopInteract(Object, Interact);
}
