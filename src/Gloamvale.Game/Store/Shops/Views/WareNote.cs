using Gloamvale.Game.Store.Shops.Items;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Store.Shops.Views;

/// <summary>A line that tells what the thing under the pointer or in focus is good for, before it is bought.</summary>
public sealed class WareNote : Element, ILateUpdate
{
    [Inject] private readonly IWindowHandler _windows = null!;

    private Label _text = null!;
    private ShopItem? _shown;

    public void LateUpdate()
    {
        // What was bought, or is missing, is said in the same place.
        Opacity = _windows.IsOpen(WindowType.PopupText) ? 0 : 1;
        var item = Runtime.Interface.PointedAt?.Object.GetInParents<ShopItem>();
        if (item == _shown)
            return;

        _shown = item;
        _text.Term = item?.DescriptionKey;
    }

    protected override void OnAttach() => _text = this.AddHudText().Filling().With(text => (text.FontSize, text.Wraps) = (28, false));
}
