/*
 * Small views for the shop: one opens the promocode window on a click, one only hands out its
 * button, and one has no members of its own.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Shop;

public sealed class PromocodeButton(Button button) : View
{
    [Inject] private readonly IWindowHandler _windows = null!;

    /// <summary>
    /// _windows is read at the click, not at waking.
    /// </summary>
    protected override void OnWake() => button.Clicked += () => _windows.OpenWindow(WindowType.PromocodeEnter);
}

/// <summary>The shop hangs its restoring of purchases on the button.</summary>
public sealed class RestoreButton(Button button) : View
{
    public Button Button => button;
}

public sealed class ShopItemsLayoutView : View;
