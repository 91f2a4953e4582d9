/*
 * Lists the looks that one category of a quarter can wear and puts on the one that is chosen,
 * after a purchase if need be. Open takes the quarter and category and starts SpawnElements, which
 * makes an offer of each bundle in the config. A click goes to Choose, which either puts the look
 * on at once or goes through the store first. Both ways end in PutOn, which sets the look and then
 * renews the buttons of the offers. The list of offers is what PutOn and OnClose work on.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Skins.City;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Payouts;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Town;

/// <summary>All that one category can wear. What the player lacks is bought and put on in one go.</summary>
public sealed class CitySkinSelectElementController(
    CitySkinSelectElementView view, IWindowHandler windows, CitySkinDataHolder town, CitySkinProductHolder products,
    ElementProductViewSpawner spawner, CitySkinFacade facade, IStoreProvider store)
    : Controller<CitySkinSelectElementView>(view, windows), CitySkinSelectElementView.ICloseBtnEvent
{
    private readonly List<Offer> _offers = [];

    public override void Open(object? openData)
    {
        // The caller has to pass exactly this pair; anything else fails in the cast.
        var (quarter, category) = ((QuarterId, CategoryId))openData!;
        var texts = Runtime.Texts;
        // The title is put together from two translated terms, so it is set as finished text and
        // not as one term.
        ConcreteView.Panel.Title.Text = $"{texts.Get(IdParser.QuarterEquipTerm(quarter))}/{texts.Get(IdParser.CategoryTerm(category))}";
        SpawnElements(quarter, category).Forget(Runtime.Log);
    }

    public override void OnClose()
    {
        _offers.ForEach(offer => offer.View.Push());
        _offers.Clear();
    }

    public void OnEvent() => Close();

    private async Task SpawnElements(QuarterId quarter, CategoryId category)
    {
        var opening = Token;
        // The quarter and the category must both be in the config, for First throws when it finds
        // none. A category without bundles gives an empty list.
        var config = town.Config1.quarters!.First(each => each.quarterId == quarter).categories!.First(each => each.categoryId == category);
        foreach (var bundle in config.bundleIds ?? [])
        {
            var element = new ElementData(quarter, category, bundle);
            var product = products.Find(element.ProductName);

            // A look that this country's catalogue lacks is not offered; the others are.
            if (product is null && bundle != BundleId.Default)
                continue;

            // Each click holds the product and element of its own turn of the loop.
            var view = await spawner.Spawn(product, element, () => Choose(product, element), ConcreteView.ProductRoot, opening);
            _offers.Add(new Offer(view, product, element));
        }
    }

    private void Choose(ProductConcrete? product, ElementData element)
    {
        // No product means the default look, since SpawnElements leaves out other looks without
        // one. It costs nothing and goes on at once, like one that was bought before.
        if (product is null || products.IsBought(product.id))
        {
            PutOn(element);
            return;
        }

        // What was paid for is put on even if the window has been closed meanwhile.
        var opening = Token;
        store.BuyProduct(product.id, isBought =>
        {
            if (!isBought)
                return;

            // Once OnClose has emptied the list of offers, this sets the look in the town and has
            // no buttons to renew.
            PutOn(element);
            // The congratulations belong to the opening in which the look was bought, so they are
            // left out when that one is over.
            if (!opening.IsCancellationRequested)
                WindowHandler.OpenWindow(WindowType.CongratsPopup);
        });
    }

    private void PutOn(ElementData element)
    {
        // The look is set before the buttons are renewed, so that they can show the new state.
        facade.Set(element.QuarterId, element.CategoryId, element.BundleId);
        // All offers are renewed, not just the chosen one: the look that was worn until now has to
        // become choosable again.
        foreach (var (view, product, offered) in _offers)
            spawner.ShowButton(view, product, offered, () => Choose(product, offered)).Forget(Runtime.Log);
    }

    /// <summary>
    /// Holds what is needed to renew a button later. Product is null for the default look.
    /// </summary>
    private sealed record Offer(ElementProductView View, ProductConcrete? Product, ElementData Element);
}

[WindowTemplate(WindowType.CitySkinSelectElement, WindowAttribute.Modal)]
public sealed class CitySkinSelectElementView : ViewUi<CitySkinSelectElementController, CitySkinSelectElementView.ICloseBtnEvent>
{
    private ScrollArea _looks = null!;

    public interface ICloseBtnEvent : IEvent<ICloseBtnEvent>;

    public SidePanel Panel { get; private set; } = null!;

    public Element ProductRoot { get; private set; } = null!;

    /// <summary>Wherever the last visitor has left the list, the next one begins at its top.</summary>
    public override Task OnPop()
    {
        _looks.Offset = 0;
        return Task.CompletedTask;
    }

    protected override void Build(Element root)
    {
        Panel = root.Add<SidePanel>("Panel");
        root.AddHudPlate("Purse").At(Anchor.TopRight, -44, 48).AddPurse();
        _looks = Panel.Body.AddScrollArea("Looks").Sized(SidePanel.CardWidth).Growing();
        // The offers go straight into the content that the area scrolls, so a long list can
        // outgrow the panel.
        ProductRoot = _looks.Content!;
        OnClick(Panel.AddWayOut(Icons.Left), this.Event1);
    }
}
