/*
 * Shows a map of the town on which each placed quarter has a button with a photo of its building
 * as it is dressed now. Open pauses the game, listens for changes of skin and fills in the photos;
 * OnClose undoes this. The view builds the buttons once from its table of places and keeps their
 * photos by quarter. It raises two kinds of event, one for the fixed buttons and one for the
 * quarters, and the controller answers both, mostly by opening another window.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Skins.City;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Town;

/// <summary>A map with a button for each quarter, and the way to the bundles.</summary>
public sealed class CitySkinShopMainController(
    CitySkinShopMainView view, IWindowHandler windows, CitySkinDataHolder town, TimeManager time)
    : Controller<CitySkinShopMainView>(view, windows), CitySkinShopMainView.IBtnClick, CitySkinShopMainView.IQuarterBtnClick
{
    public override void Open(object? openData)
    {
        time.PauseGame(this);
        // Further windows open on top of this one and can change the town, so the map has to
        // listen for as long as it is open.
        town.Data.SkinChangedEvent += OnSkinChanged;
        ShowQuarters();
    }

    public override void OnClose()
    {
        town.Data.SkinChangedEvent -= OnSkinChanged;
        // The view keeps its photo elements and lets go of the pictures alone. The next Open shows
        // them again through ShowQuarters.
        ConcreteView.ClearPhotos();
        time.ResumeGame(this);
    }

    public void OnEvent(CitySkinShopMainView.BtnType button)
    {
        switch (button)
        {
            case CitySkinShopMainView.BtnType.Bundle:
                WindowHandler.OpenWindow(WindowType.CitySkinBundleShop);
                break;
            case CitySkinShopMainView.BtnType.SpecialOffer:
                WindowHandler.OpenWindow(WindowType.CitySkinSpecialOffer);
                break;
            case CitySkinShopMainView.BtnType.Props:
                WindowHandler.OpenWindow(WindowType.CitySkinProps);
                break;
            // Close arrives here, as would a value that has no case of its own.
            default:
                Close();
                break;
        }
    }

    /// <summary>
    /// The type of the argument tells the two handlers apart: a quarter comes here, a BtnType goes
    /// to the one above.
    /// </summary>
    public void OnEvent(QuarterId quarter) => WindowHandler.OpenWindow(WindowType.CitySkinQuarterEquip, quarter);

    // The map stays in view beside the window that dresses a quarter.
    private void OnSkinChanged(BundleId bundle, QuarterId quarter, CategoryId category) => ShowQuarters();

    private void ShowQuarters()
    {
        // A quarter can have several slots, but the map has one photo for it, and the building
        // stands for the whole. After any change the photos are shown anew from the current data,
        // so it doesn't matter which slot changed.
        foreach (var (quarter, category) in town.Data.Slots.Where(slot => slot.Category == CategoryId.Building))
            ConcreteView.ShowQuarter(new ElementData(quarter, category, town.Data.BundleOf(quarter, category)));
    }
}

[WindowTemplate(WindowType.CitySkinShopMain, WindowAttribute.Modal)]
public sealed class CitySkinShopMainView
    : ViewUi<CitySkinShopMainController, CitySkinShopMainView.IBtnClick, CitySkinShopMainView.IQuarterBtnClick>
{
    private static readonly Vector2 PhotoSize = new(168, 126);

    /// <summary>Where they lie on the map: north is up, as outside.</summary>
    private static readonly (QuarterId Quarter, Vector2 Place)[] Places =
    [
        (QuarterId.Mary, new(0.12f, 0.17f)), (QuarterId.Agata, new(0.49f, 0.12f)), (QuarterId.PoliceStation, new(0.89f, 0.12f)),
        (QuarterId.Bank, new(0.78f, 0.31f)), (QuarterId.Neighbor, new(0.49f, 0.5f)), (QuarterId.PetShop, new(0.89f, 0.5f)),
        (QuarterId.Shop, new(0.78f, 0.69f)), (QuarterId.Piter, new(0.12f, 0.81f)), (QuarterId.BoyHome, new(0.37f, 0.87f)),
        (QuarterId.Cafe, new(0.6f, 0.87f)), (QuarterId.ServiceStation, new(0.87f, 0.88f)),
    ];

    /// <summary>
    /// Filled while the view is built, with the quarters that have a place on the map.
    /// </summary>
    private readonly Dictionary<QuarterId, TownPhoto> _photos = [];

    public enum BtnType
    {
        Bundle = 0,
        SpecialOffer = 1,
        Props = 2,
        Close = 3,
    }

    public interface IBtnClick : IEvent<IBtnClick, BtnType>;

    public interface IQuarterBtnClick : IEvent<IQuarterBtnClick, QuarterId>;

    public void ShowQuarter(ElementData building)
    {
        // The town's slots and the table of places are separate lists. A quarter that has a slot
        // but no place is passed over.
        if (_photos.TryGetValue(building.QuarterId, out var photo))
            photo.Show(building.SpriteName);
    }

    public void ClearPhotos()
    {
        foreach (var photo in _photos.Values)
            photo.Clear();
    }

    protected override void Build(Element root)
    {
        root.AddTint();
        var map = root.AddImage("Map", TownArt.Map).At(Anchor.Center, 0, 26).Sized(1700, 960);
        foreach (var (quarter, place) in Places)
            AddQuarter(map, quarter, place);

        var bundles = map.AddButton("Bundles", "CITY_SKIN_BUNDLES", icon: Icons.Gift).At(Anchor.Left, 70, 0);
        OnClick(bundles, () => this.Event1(BtnType.Bundle));

        // Nothing is in them yet.
        var offers = map.AddColumn().Hidden();
        OnClick(offers.AddButton("SpecialOffer", null), () => this.Event1(BtnType.SpecialOffer));
        OnClick(offers.AddButton("Props", null), () => this.Event1(BtnType.Props));

        var close = root.AddWayOut("Close", Icons.Close, 84).At(Anchor.TopRight, -60, 34).Turned(5);
        OnClick(close, () => this.Event1(BtnType.Close));
    }

    /// <summary>
    /// Hangs one quarter's button on the map and keeps its photo, which stays without a picture
    /// until ShowQuarter is called for that quarter.
    /// </summary>
    private void AddQuarter(Element map, QuarterId quarter, Vector2 place)
    {
        var button = map.AddControl<Button>($"{quarter}", null, growth: 0.06f);
        (button.AnchorMin, button.AnchorMax, button.IgnoresLayout) = (place, place, true);
        // The negative gap lets the name lie over the edge of the photo. The button itself is
        // clear, so just those two are seen.
        button.LaidOut(new Column(-10)).Color = Color.Clear;
        // Gives a lean of -2, 0 or 2 that depends on the quarter's number alone, so a photo leans
        // the same way each time. A number of 500 would give 500 / 100 = 5, 5 % 3 = 2 and 2 * 2 -
        // 2 = 2; one of 300 would give -2.
        var photo = button.Add<TownPhoto>("Photo").Sized(PhotoSize.X, PhotoSize.Y).Turned((int)quarter / 100 % 3 * 2 - 2);
        var strip = button.AddSlip("Name", Color.White).Padded(new Insets(16, 6));
        strip.AddInk(IdParser.QuarterEquipTerm(quarter), size: 27).Aligned(Anchor.Center).Wraps = false;
        _photos[quarter] = photo;
        // Event2 raises the second of the view's two events, the one that carries a quarter; the
        // fixed buttons use Event1.
        OnClick(button, () => this.Event2(quarter));
    }
}
