/*
 * Fills a scrolling grid with one item for each product that stands for a bundle; a click on an
 * item opens that bundle's bill. Open starts SpawnBundles and doesn't wait for it, so the items
 * appear one after another. The spawner takes each item from the pool and gives it name, picture
 * and click. The controller keeps the items in a list, for OnClose has to push them back.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Town;

/// <summary>A shelf with all bundles that are sold.</summary>
public sealed class CitySkinBundleShopController(
    CitySkinBundleShopView view, IWindowHandler windows, IStoreProvider store, BundleProductViewSpawner spawner)
    : Controller<CitySkinBundleShopView>(view, windows), CitySkinBundleShopView.ICloseBtnClick
{
    private readonly List<CitySkinBundleShopItemView> _bundleShopItemViews = [];

    public override void Open(object? openData) => SpawnBundles().Forget(Runtime.Log);

    public override void OnClose()
    {
        _bundleShopItemViews.ForEach(item => item.Push());
        _bundleShopItemViews.Clear();
    }

    public void OnEvent() => Close();

    private async Task SpawnBundles()
    {
        // Read once before the loop, so that a later opening's token isn't used for items of this
        // one.
        var opening = Token;
        // Products whose id names no bundle are left out. The result is copied into a list because
        // the loop waits between its steps.
        foreach (var product in store.GetProducts(product => IdParser.BundleOf(product.id) is not null).ToList())
        {
            // The filter above let through just the ids that name a bundle, so there is a value
            // here.
            var bundle = IdParser.BundleOf(product.id)!.Value;
            // The bill casts what it is given to a pair of product and bundle, so the order and
            // types of this pair have to match its Open.
            _bundleShopItemViews.Add(await spawner.Spawn(
                bundle, () => WindowHandler.OpenWindow(WindowType.CitySkinBundleBill, (product, bundle)), ConcreteView.Content, opening));
        }
    }
}

[WindowTemplate(WindowType.CitySkinBundleShop, WindowAttribute.Modal)]
public sealed class CitySkinBundleShopView : ViewUi<CitySkinBundleShopController, CitySkinBundleShopView.ICloseBtnClick>
{
    private const int Columns = 5;

    public interface ICloseBtnClick : IEvent<ICloseBtnClick>;

    public Element Content { get; private set; } = null!;

    protected override void Build(Element root)
    {
        // Five items of 320 and 190 for the rest make a width of 1790.
        var dialog = root.AddDialog("CITY_SKIN_SHELF", width: Columns * CitySkinBundleShopItemView.Size.X + 190);
        // Two rows of 330 and 36 more make 696. Up to ten bundles fill two rows; the eleventh
        // starts a third, which is reached by scrolling.
        var area = dialog.Body.AddScrollArea("Shelves").Sized(null, 2 * CitySkinBundleShopItemView.Size.Y + 36);
        // The grid is both what the area scrolls and the parent that the spawner puts items under,
        // so the two have to be the same element.
        Content = area.Content = area.Add("Grid")
            .LaidOut(new Grid(CitySkinBundleShopItemView.Size, Columns: Columns) { Alignment = Anchor.TopLeft });
        dialog.Buttons.Shown = false;
        OnClick(dialog.CloseButton, this.Event1);
    }
}

/// <summary>A picture that leans on its piece of the shelf, with its name on the edge.</summary>
[Template(Key)]
public sealed class CitySkinBundleShopItemView : ClickableView
{
    public const string Key = "CitySkinBundleShopItem";

    public static readonly Vector2 Size = new(320, 330);

    private TownPhoto _image = null!;
    private Label _bundleNameText = null!;

    public void SetData(string term, string sprite, Action click)
    {
        _bundleNameText.Term = term;
        _image.Show(sprite);
        // The click comes with the data, for an item from the pool may have stood for another
        // bundle.
        SubscribeClick(click);
    }

    public override void OnPush()
    {
        // Let go of before the item goes back; SetData shows the next picture.
        _image.Clear();
        base.OnPush();
    }

    protected override void Build(Element root)
    {
        // As wide as the whole item, while the picture above it is narrower.
        root.AddImage("Shelf", TownArt.Shelf).At(Anchor.Bottom, 0, -66).Sized(Size.X, 36);
        Button = root.AddControl<Button>("Bundle", null, growth: 0.03f).Filling(new Insets(14, 8)).LaidOut(new Column(26));
        // The button fills the item but is drawn clear, so the photo and the slip are what is
        // seen, while the space around them can be clicked too.
        Button.Color = Color.Clear;
        _image = Button.Add<TownPhoto>("Photo").Sized(284, 213).Turned(-1.5f);
        var tag = Button.AddSlip("Name", Color.White).Padded(new Insets(14, 6));
        _bundleNameText = tag.AddInk(size: 28).Aligned(Anchor.Center).With(name => name.Wraps = false);
        // The name keeps to one line and to a width of 256, so its slip stays near the 284 of the
        // photo.
        _bundleNameText.MaxSize = new Vector2(256, 50);
    }
}

public sealed class BundleProductViewSpawner(ViewPool pool)
{
    public async Task<CitySkinBundleShopItemView> Spawn(BundleId bundle, Action click, Element parent, CancellationToken token)
    {
        var item = await pool.Place<CitySkinBundleShopItemView>(CitySkinBundleShopItemView.Key, parent, token);
        item.SetData(IdParser.ElementTerm(bundle), IdParser.SpriteName(bundle), click);
        return item;
    }
}
