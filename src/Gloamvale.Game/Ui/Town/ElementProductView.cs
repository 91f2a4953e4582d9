using Gloamvale.Game.Configs;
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

    private TownPhoto _photo = null!;
    private Label _name = null!;

    public Element BtnRoot { get; private set; } = null!;

    /// <summary>It goes back with this view, or when another takes its place.</summary>
    public ClickableView? BtnView
    {
        get;
        set
        {
            if (value != field)
                field?.Push();
            field = value;
        }
    }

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
        (_photo, _name, var column) = root.AddLookCard(SidePanel.CardWidth - 54, 232);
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

    /// <summary>A button that stays what it was keeps the focus.</summary>
    public async Task ShowButton(ElementProductView view, ProductConcrete? product, ElementData element, Action click)
    {
        if (product is not null && !products.IsBought(product.id))
        {
            view.BtnView = await pool.PlacePrice(product, view.BtnRoot, view.BtnView, view.Token);
        }
        else
        {
            var worn = town.Data.BundleOf(element.QuarterId, element.CategoryId);
            view.BtnView = await pool.PlaceChoice(element.BundleId != worn, view.BtnRoot, view.BtnView, view.Token);
        }

        view.BtnView.SubscribeClick(click);
    }
}
