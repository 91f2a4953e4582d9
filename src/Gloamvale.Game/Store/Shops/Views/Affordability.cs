using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Store.Shops.Views;

/// <summary>
/// Pales a button whose price the player can't pay yet, also under the pointer. It can still be pressed, and then leads to apples.
/// </summary>
public sealed class Affordability : Component
{
    private static readonly Color Pale = new(0.68f, 0.64f, 0.76f);

    [Inject] private readonly ISoftCoinHolder _coins = null!;

    private ControlColors _colors = null!;
    private ControlColors _paleColors = null!;
    private Button _button = null!;

    public ProductConcrete? Product
    {
        get;
        set
        {
            field = value;
            Refresh();
        }
    }

    public bool IsAffordable { get; private set; }

    protected override void OnAttach()
    {
        _button = Object.Require<Button>();
        _colors = _button.Colors;
        _paleColors = _colors with { Normal = Pale, Hovered = Pale };
    }

    protected override void OnEnable()
    {
        _coins.Changed += Refresh;
        Refresh();
    }

    protected override void OnDisable() => _coins.Changed -= Refresh;

    private void Refresh()
    {
        IsAffordable = Product is not { saleType: SaleType.Apples or SaleType.Gems } priced
            || priced.price <= _coins.CoinCount(priced.saleType);
        _button.Colors = IsAffordable ? _colors : _paleColors;
    }
}

public static class AffordabilityExtensions
{
    /// <summary>For a button that is built to show a price. <see cref="SetProduct"/> says which.</summary>
    public static Button ShowsAffordability(this Button button) => button.With(priced => priced.Object.Add<Affordability>());

    /// <param name="product">Null while the store is not ready, and nobody knows the price.</param>
    public static void ShowPrice(this Button button, ProductConcrete? product)
    {
        button.Caption!.Text = product?.GetPriceTag() ?? button.Runtime.Texts.Get("BUTTON_BUY");
        button.SetProduct(product);
    }

    /// <param name="product">What it buys; null when it buys nothing.</param>
    public static void SetProduct(this Button button, ProductConcrete? product) => button.Object.Require<Affordability>().Product = product;
}
