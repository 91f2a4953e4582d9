/*
 * Lets a level object open the shop window through the input system. Injection subscribes Interact
 * for this object, and destruction unsubscribes it.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Core.Interaction;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Store.Shops;

/// <summary>A thing in a level that opens a shop. Without a name it is the main one.</summary>
public sealed class InteractableShop(string? shopName = null) : Component, IInteractable
{
    private IWindowHandler _windows = null!;
    private InputSystem? _input;

    public event Action? OnInteracted;

    [Inject]
    public void Constructor(IWindowHandler windows, InputSystem input)
    {
        (_windows, _input) = (windows, input);
        input.SubscribeShopInteract(Object, Interact);
    }

    public void UpdateHud() => _input!.SpecialButtonState = SpecialButtonStates.Shop;

    public void Interact()
    {
        // While the shop is open, a further press neither opens it again nor raises OnInteracted.
        if (_windows.IsOpen(WindowType.Shop))
            return;
        _windows.OpenWindow(WindowType.Shop, new ShopOpenData { ShopName = shopName });
        OnInteracted?.Invoke();
    }

    /// <summary>
    /// The input is null if the component is destroyed before injection.
    /// </summary>
    protected override void OnDestroy() => _input?.UnsubscribeShopInteract(Object);
}
