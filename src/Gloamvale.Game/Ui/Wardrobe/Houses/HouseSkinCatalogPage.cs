/*
 * Sets the cards that the catalogue window places on its root side by side, 28 apart, and supplies
 * the template for the button of a page's tab.
 */
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Store.Shops.Pages;

namespace Gloamvale.Game.Ui.Wardrobe.Houses;

/// <summary>The cards of one kind.</summary>
[Template]
public sealed class HouseSkinCatalogPage : ContentPage
{
    public HouseSkinCatalogPages ShopPanel { get; set; }

    protected override void Build(Element root) => root.LaidOut(new Row(28));

    [Template(Const.HouseSkinCatalogPageButtonView)]
    internal static void Tab(SceneObject root) => root.Add(new ShopPageButton());
}
