using Gloamvale.Game.Configs;
using Gloamvale.Game.Store.Shops.Items;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Store.Shops.Views;

/// <summary>A line that tells what the thing under the pointer or in focus is good for, before it is bought.</summary>
public sealed class WareNote : Element, ILateUpdate
{
    [Inject] private readonly IWindowHandler _windows = null!;

    private Label _text = null!;
    private ShopItemConfig? _shown;

    public void LateUpdate()
    {
        // Makes way for the toast that tells of a purchase, as it stands in the same place.
        Opacity = _windows.IsOpen(WindowType.PopupText) ? 0 : 1;

        // The same card shows another thing once the shelves have been filled anew.
        var card = Runtime.Interface.PointedAt?.Object.GetInParents<ShopItem>();
        if (card?.ShopItemConfig == _shown)
            return;

        _shown = card?.ShopItemConfig;
        _text.Term = _shown is null ? null : card!.DescriptionKey;
    }

    protected override void OnAttach() => _text = this.AddHudText().Filling().With(text => (text.FontSize, text.Wraps) = (28, false));
}
