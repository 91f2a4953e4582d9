using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Skins.City;
using Gloamvale.Game.Ui.Framework.Views;

namespace Gloamvale.Game.Ui.Town;

/// <summary>A look that a category can have, with a button that buys it or puts it on.</summary>
[Template(Key)]
public sealed class ElementProductView : ElementView
{
    public const string Key = "CitySkinProduct";

    private Button _card = null!;
    private TownPhoto _photo = null!;
    private Label _name = null!;

    public Element BtnRoot { get; private set; } = null!;

    /// <summary>It goes back with this view, or when another takes its place.</summary>
    public ClickableView? BtnView
    {
        get;
        set
        {
            (field?.Button)?.With(button => (button.Focusable, button.LitWhile) = (true, null));
            if (value != field)
                field?.Push();
            field = value;
            (field?.Button)?.With(button => (button.Focusable, button.LitWhile) = (false, IsPressedByKeys));
        }
    }

    /// <summary>The focus begins on what is up.</summary>
    public bool IsWorn
    {
        get => _card.IsChosen;
        set => _card.IsDefault = _card.IsChosen = value;
    }

    /// <summary>
    /// A click on the picture chooses, and buys nothing. Keys, which can't choose between picture and price, light up the price
    /// that they press.
    /// </summary>
    private bool IsPressedByKeys() => Runtime.Input.LastDevice != InputDevice.Mouse && _card.HasFocus;

    public void SetSprite(string key) => _photo.Show(key);

    public void SetHeaderText(string term) => _name.Term = term;

    public override void OnPush()
    {
        BtnView = null;
        _photo.Clear();
        base.OnPush();
    }

    protected override void Build(Element root)
    {
        (_card, _photo, _name, var column) = root.AddLookCard(SidePanel.CardWidth - 54, 232);
        _card.Clicked += () =>
        {
            if (BtnView is SelectedGreenBtnView || IsPressedByKeys())
                BtnView?.Button.Click();
        };
        BtnRoot = column.AddRow();
    }
}

public sealed class ElementProductViewSpawner(ViewPool pool, CitySkinProductHolder products, CitySkinDataHolder town)
{
    /// <param name="product">Null for what is free.</param>
    public async Task<ElementProductView> Spawn(
        ProductConcrete? product, ElementData element, Action click, Element parent, CancellationToken token)
    {
        var view = await pool.Place<ElementProductView>(ElementProductView.Key, parent, token);
        view.SetSprite(element.SpriteName);
        view.SetHeaderText(IdParser.ElementTerm(element.BundleId));
        await ShowButton(view, product, element, click);
        return view;
    }

    public async Task ShowButton(ElementProductView view, ProductConcrete? product, ElementData element, Action click)
    {
        view.IsWorn = element.BundleId == town.Data.BundleOf(element.QuarterId, element.CategoryId);
        view.BtnView = product is not null && !products.IsBought(product.id)
            ? await pool.PlacePrice(product, view.BtnRoot, view.BtnView, view.Token)
            : await pool.PlaceChoice(!view.IsWorn, view.BtnRoot, view.BtnView, view.Token);
        view.BtnView.SubscribeClick(click);
    }
}
