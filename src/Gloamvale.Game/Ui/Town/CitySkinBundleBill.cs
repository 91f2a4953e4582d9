/*
 * Shows the pictures of a bundle's elements and one button that sells the bundle or puts it on.
 * Open takes the product and the bundle, then starts two tasks that it doesn't wait for: ShowState
 * for the button and SpawnElements for the pictures. ShowState is where the kind of button is
 * settled, and it runs again after a purchase, after putting on and when the window is unblocked.
 * The views come from the pool and are held in fields until OnClose pushes them back.
 */
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Payouts;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Town;

/// <summary>What is in a bundle and what it costs. Once it is bought, the whole town puts it on from here.</summary>
public sealed class CitySkinBundleBillController(
    CitySkinBundleBillView view, IWindowHandler windows, BundleBillElementViewSpawner spawner, BundleDresser dresser,
    ViewPool pool, IStoreProvider store) : Controller<CitySkinBundleBillView>(view, windows), CitySkinBundleBillView.IBtnClickEvent
{
    private readonly List<BundleBillElementView> _elementViews = [];
    private ProductConcrete _product = null!;
    private BundleId _bundle;
    /// <summary>
    /// The button that stands in BuyBtnRoot, or null until the first ShowState of an opening has
    /// placed one.
    /// </summary>
    private ClickableView? _state;

    public override void Open(object? openData)
    {
        (_product, _bundle) = ((ProductConcrete, BundleId))openData!;
        // ElementsOf is a lazy query. The list runs it once, so the count and the pictures agree.
        var elements = dresser.ElementsOf(_bundle).ToList();
        ConcreteView.SetWords(IdParser.ElementTerm(_bundle), elements.Count);
        ShowState().Forget(Runtime.Log);
        SpawnElements(elements).Forget(Runtime.Log);
    }

    public override void OnClose()
    {
        _elementViews.ForEach(element => element.Push());
        _elementViews.Clear();
        _state?.Push();
        // ShowState offers this view for reuse, so one that has gone back to the pool must not be
        // left here for the next opening.
        _state = null;
    }

    /// <summary>The preview may have put it on.</summary>
    public override void Unblock() => ShowState().Forget(Runtime.Log);

    public void OnEvent(CitySkinBundleBillView.BtnType button)
    {
        if (button == CitySkinBundleBillView.BtnType.Preview)
            WindowHandler.OpenWindow(WindowType.CitySkinBundlePreview, _bundle);
        else
            Close();
    }

    private async Task ShowState()
    {
        // Ownership is read once, before the wait. The same answer picks the view and, further
        // down, its click, so a price can't end up with PutOn behind it if a purchase comes
        // through in between.
        var (before, root, isOwned) = (_state, ConcreteView.BuyBtnRoot, dresser.IsOwned(_bundle));
        _state = isOwned
            ? await pool.PlaceChoice(dresser.CanPutOn(_bundle), root, before, Token)
            : await pool.PlacePrice(_product, root, before, Token);
        // After a purchase the choice takes the place of the price, and the price button goes back
        // here. If the same view was used again, pushing it would take away the button in use.
        if (before != _state)
            before?.Push();
        _state.SubscribeClick(isOwned ? PutOn : Buy);
    }

    private async Task SpawnElements(List<ElementData> elements)
    {
        // The token is taken once, so pictures still to come belong to this opening even if the
        // window is opened anew meanwhile.
        var opening = Token;
        foreach (var element in elements)
            _elementViews.Add(await spawner.Spawn(element, ConcreteView.Content, opening));
    }

    private void PutOn()
    {
        // The dresser sets just the slots that are owned and don't wear the bundle yet: with four
        // owned slots and one already dressed, three are set. ShowState then asks again whether
        // anything is left to put on.
        dresser.PutOn(_bundle);
        ShowState().Forget(Runtime.Log);
    }

    private void Buy()
    {
        var opening = Token;
        store.BuyProduct(_product.id, isBought =>
        {
            // A failed purchase leaves the bill as it stands, and a bill that was closed meanwhile
            // must get no new button.
            if (!isBought || opening.IsCancellationRequested)
                return;

            // Buying doesn't dress the town yet. The price turns into a choice, and pressing that
            // calls PutOn.
            ShowState().Forget(Runtime.Log);
            WindowHandler.OpenWindow(WindowType.CongratsPopup);
        });
    }
}

[WindowTemplate(WindowType.CitySkinBundleBill, WindowAttribute.Modal)]
public sealed class CitySkinBundleBillView : ViewUi<CitySkinBundleBillController, CitySkinBundleBillView.IBtnClickEvent>
{
    private const int Columns = 6;

    private Label _name = null!;
    private Label _count = null!;

    public enum BtnType
    {
        Close = 0,
        Preview = 1,
    }

    public interface IBtnClickEvent : IEvent<IBtnClickEvent, BtnType>;

    public Element Content { get; private set; } = null!;

    public Element BuyBtnRoot { get; private set; } = null!;

    public void SetWords(string name, int count)
    {
        _name.Term = name;
        _count.SetTerm("CITY_SKIN_BILL_TEXT", count);
    }

    protected override void Build(Element root)
    {
        root.AddTint();
        root.AddHudPlate("Purse").At(Anchor.TopRight, -44, 48).AddPurse();
        var paper = root.AddImage("Bill", TownArt.TillPaper).At(Anchor.Center)
            .Sized(860).LaidOut(new Column(20)).Padded(new Insets(60, 56));
        _name = paper.AddInkHeading(size: 52).Aligned(Anchor.Center);
        _count = paper.AddInk(size: 30).Aligned(Anchor.Center);
        AddRule();
        // Six pictures of 112 take 672 of the 740 that a rule spans. Eight elements make a row of
        // six and one of two.
        Content = paper.Add("Elements").LaidOut(new Grid(BundleBillElementView.Size, 12, Columns));
        AddRule();
        var buttons = paper.AddRow(36);
        var preview = buttons.AddButton("Preview", "CITY_SKIN_PREVIEW", ButtonKind.Secondary, Icons.Photo).Smaller();
        OnClick(preview, () => this.Event1(BtnType.Preview));
        // Stays empty here; ShowState puts the fitting button into it.
        BuyBtnRoot = buttons.AddRow();
        var close = paper.AddWayOut("Close", Icons.Close, 80).At(Anchor.TopRight, 26, -14).Turned(5);
        OnClick(close, () => this.Event1(BtnType.Close));

        void AddRule() => paper.AddImage("Rule", color: Paper.Pencil).Sized(740, 3);
    }
}

[Template(Key)]
public sealed class BundleBillElementView : ElementView
{
    public const string Key = "BundleBillElement";

    public static readonly Vector2 Size = new(112, 84);

    private TownPhoto _icon = null!;

    public void SetSprite(string key) => _icon.Show(key);

    public override void OnPush()
    {
        // The picture is let go before the view returns to the pool, where it waits for another
        // element.
        _icon.Clear();
        base.OnPush();
    }

    protected override void Build(Element root) => _icon = root.Add<TownPhoto>("Photo").Filling();
}

public sealed class BundleBillElementViewSpawner(ViewPool pool)
{
    public async Task<BundleBillElementView> Spawn(ElementData element, Element parent, CancellationToken token)
    {
        var view = await pool.Place<BundleBillElementView>(BundleBillElementView.Key, parent, token);
        // The photo is made in Build, so the picture can be set only on a view that has been
        // placed.
        view.SetSprite(element.SpriteName);
        return view;
    }
}
