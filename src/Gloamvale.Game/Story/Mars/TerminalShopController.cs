/*
 * Opens the shop window, either when the player uses this object or through the shop input, for
 * which OnStart registers the same Interact.
 */
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.World;

namespace Gloamvale.Game.Story.Mars;

/// <summary>The vending flower.</summary>
public sealed class TerminalShopController : UsableObject
{
    [Inject] private readonly InputSystem _input = null!;
    [Inject] private readonly DifficultyDataHolder _difficulty = null!;

    public override void UpdateHud() => Offer(SpecialButtonStates.Shop);

    public override void Interact()
    {
        // A refusal is silent: no click is heard and no interact event goes out. The second test
        // keeps a repeated press from opening another shop window.
        if (!_difficulty.MayShop || WindowHandler.IsOpen(WindowType.Shop))
            return;

        WindowHandler.OpenWindow(WindowType.Shop);
        AudioSystem.PlaySound("event:/Level3/ShopClick");
        InvokeInteractEvent();
    }

    protected override void OnStart() => _input.SubscribeShopInteract(Object, Interact);
}
