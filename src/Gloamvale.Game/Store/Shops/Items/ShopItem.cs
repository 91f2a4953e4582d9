using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.Util;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Rent;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Store.Shops.Contents;
using Gloamvale.Game.Store.Shops.Views;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.NoInternet;
using Gloamvale.Game.Ui.Popups.Payouts;
using Gloamvale.Game.Ui.Skin;
using SkiaSharp;

namespace Gloamvale.Game.Store.Shops.Items;

/// <summary>An item that leaves the shop's pages when it has nothing more to offer.</summary>
public interface IShopItemValidate
{
    bool Validate();
}

/// <summary>The card of one entry of the shops' record. It buys its product itself.</summary>
public class ShopItem(bool isBig) : ElementView, ILateUpdate
{
    public static readonly Vector2 BigSize = new(386, 690);
    public static readonly Vector2 SmallSize = new(300, 336);

    /// <summary>So long the button rests after each purchase: a double click buys one thing.</summary>
    private const float RestSeconds = 0.5f;

    private static readonly Key[] KeysThatBuy = [Key.PadSouth];
    private static readonly Artwork Glow = new DrawnArtwork(new Vector2(256), DrawGlow);

    [Inject] private readonly ViewPool _pool = null!;
    [Inject] private readonly IConfigHolder _configs = null!;
    [Inject] private readonly NoInternetDisablerFactory _blockers = null!;
    [Inject] private readonly InventoryItemRentManager _rents = null!;
    [Inject] private readonly ItemsHolder _items = null!;
    [Inject] private readonly IAudioSystem _audio = null!;

    private readonly List<View> _views = [];
    private Image _lit = null!;
    private Image _background = null!;
    private Label _title = null!;
    private Element _buttonParent = null!;
    private NoInternetDisabler? _offlineBlocker;
    private bool _isBuying;
    private bool _isSpare;

    /// <summary>With the entry's id, the product's id, and whether it was bought. Subscribers are dropped at the push.</summary>
    public event Action<string?, string, bool>? ItemPurchased;

    public ShopItemConfig ShopItemConfig { get; private set; } = null!;

    public string? TitleKey => _title.Term;

    /// <summary>What is said about the only thing in it; null for a bundle.</summary>
    public string? DescriptionKey =>
        _isSpare ? "SHOP_SPARE_TEXT"
        : ShopItemConfig.ProductConcrete?.Payouts is [var only] ? only.DescriptionTerm(_configs.ItemsConfig) : null;

    /// <summary>Null outside the shop's window.</summary>
    public IShopCounter? Shop { get; set; }

    /// <summary>The whole item. It takes the focus, and a press on it counts for the buy button.</summary>
    public Button Card { get; private set; } = null!;

    /// <summary>The room for its picture.</summary>
    public Element Content { get; private set; } = null!;

    public BuyButton? BuyButton
    {
        get;
        set
        {
            field = value;
            _offlineBlocker?.Dispose();
            _offlineBlocker = value is null
                ? null
                : _blockers.Create(value.Root, value.Button, scale: 2, manageButtonState: false, customDisableColor: true);
            value?.Button.Focusable = false;
            value?.Button.LitWhile = () => Card.IsPointedAt;
            value?.KeyToIt.Keys = KeysThatBuyNow;
        }
    }

    /// <summary>Can be had now: an ad may have to wait.</summary>
    public bool IsForSale => BuyButton is { Button.IsInteractable: true };

    [Inject] protected IStoreProvider Store { get; set; } = null!;
    [Inject] protected IWindowHandler Windows { get; set; } = null!;
    [Inject] protected StoreSpriteHolder Sprites { get; set; } = null!;
    [Inject] protected AddedEffectManager Effects { get; set; } = null!;

    protected bool IsBig => isBig;

    protected virtual bool IsBuyAllowed => ShopItemConfig.IsBuyAllowed(Store);

    public virtual async Task Populate(ShopItemConfig config)
    {
        (ShopItemConfig, Card.Object.Name, _title.Term) = (config, config.id ?? "", TitleOf(config));
        ShowBackground(config.background);

        var button = config.button;
        button.view = string.IsNullOrEmpty(button.view) ? DefaultButton(config.ProductConcrete) : button.view;
        if (button.view is null || config.ProductConcrete is not { } product)
            return;

        var view = await button.CreateView<BuyButton>(_pool, _buttonParent, Token);
        AddContent(BuyButton = view);
        view.Button.Clicked += () => Buy(product).Forget(Log);
        PopulateButton(view, product);
    }

    /// <summary>The view goes back to the pool with the item.</summary>
    public void AddContent(View view)
    {
        _views.Add(view);
        view.Pushed += _ => _views.Remove(view);
    }

    /// <summary>Brings the buy button in line with what may be bought now, and the words with what the player has.</summary>
    public virtual void UpdateButton()
    {
        var isVote = ShopItemConfig.ProductConcrete is { IsForVote: true };
        BuyButton?.IsAllowed = !_isBuying && IsBuyAllowed && (!isVote || _rents.CanVote);
        if (!isVote && !IsBuyAllowed)
            BuyButton?.SetAcquired();
        if (ShopItemConfig.ProductConcrete is { IsForVote: false, Payouts: [{ id: PayoutId.BackPackItem } only] } product
            && EnumNames.TryParse(only.name, out ItemType type))
            ShowOwned(type, product.IsForRent);
        if (IsBuyAllowed && !_isBuying)
            ShowPrice();
    }

    /// <summary>All of it is one button, and is lit when a press would buy.</summary>
    public void LateUpdate() => _lit.Shown = Card.IsPointedAt && IsForSale && BuyButton!.IsAffordable;

    /// <summary>Its time is over. It only hides, since it is still its owner's to give back.</summary>
    public void Expire() => Disable();

    public override void Clear()
    {
        BuyButton = null;
        ItemPurchased = null;
        Shop = null;
        _isBuying = false;
        _isSpare = false;
        _views.ToList().ForEach(view => view.Push());
        base.Clear();
    }

    protected TView? ViewOf<TView>() where TView : View => _views.OfType<TView>().FirstOrDefault();

    protected virtual string? DefaultButton(ProductConcrete? product) => product?.saleType switch
    {
        SaleType.RealMoney => isBig ? Const.BuyButtonBigGreen : Const.BuyButtonSmallGreen,
        SaleType.Vote => isBig ? Const.VoteButtonBigGreen : Const.VoteButtonSmallGreen,
        SaleType.Gems when product.price > 0 => isBig ? BuyButtonTemplates.GemsBig : BuyButtonTemplates.GemsSmall,
        SaleType.Apples when product.price > 0 => isBig ? Const.BUY_BUTTON_APPLES_BIG : Const.BuyButtonSmallGreenApples,
        _ => null,
    };

    protected virtual void PopulateButton(BuyButton button, ProductConcrete product) => button.Button.SetProduct(product);

    /// <summary>Runs to its end whatever becomes of the item; the token says whether it may still be written into.</summary>
    protected virtual Task<bool> Purchase(ProductConcrete product, CancellationToken token) => Pay(product);

    /// <param name="granted">What it changes is saved together with the goods.</param>
    protected async Task<bool> Pay(ProductConcrete product, Action? granted = null)
    {
        var answer = Store.BuyAsync(product.id, granted);
        if (!answer.IsCompleted)
            Windows.OpenWindow(WindowType.ShopScreenBlocker, answer);
        return await answer;
    }

    protected virtual async Task ShowAddedEffect(ProductConcrete product, CancellationToken token)
    {
        // Apples fly to their counter instead.
        if (product.IsForVote || product.Payouts.All(payout => payout.id == PayoutId.GoldenApple))
            return;

        var sprite = await Sprites.GetSprite(ShopItemConfig.GetFirstSkinId()) ?? ViewOf<ImageView>()?.Image.Artwork;
        if (sprite is not null && !token.IsCancellationRequested)
            AddContent(await Effects.ShowEffect(product.Payouts is [{ count: > 1 } only] ? only.count : 1, sprite, Content));
    }

    protected override void Build(Element root)
    {
        root.Size = isBig ? BigSize : SmallSize;
        Card = root.AddControl<Button>("Card", SkinArt.Card, growth: 0.03f).Filling();
        Card.Clicked += () => BuyButton?.Button.Click();

        _lit = Card.AddImage("Lit", SkinArt.SaleFrame).Filling().Hidden();
        var (middle, side) = isBig ? (-30f, 320f) : (-14f, 168f);
        Card.AddImage("Glow", Glow).At(Anchor.Center, 0, middle).Sized(side * 1.2f + 50, side * 1.2f + 50);
        _background = Card.AddIcon(Icons.Star, side).At(Anchor.Center);
        Content = Card.Add("Content").At(Anchor.Center, 0, middle).Sized(side, side);
        _title = Card.AddHudText().At(Anchor.Top, 0, isBig ? 22 : 10).Sized(isBig ? 350 : 276, isBig ? 64 : 48);
        (_title.FontSize, _title.Wraps) = (isBig ? 42 : 32, false);
        _buttonParent = Card.Add("Button").At(Anchor.Center, 0, isBig ? 270 : 116);
    }

    /// <summary>A thumb that only walks along the shelves should know that one press buys.</summary>
    private IReadOnlyList<Key> KeysThatBuyNow() =>
        Card.HasFocus && BuyButton is { Button.Interactable: true } ? KeysThatBuy : [];

    private void ShowPrice()
    {
        if (ShopItemConfig.ProductConcrete is { saleType: SaleType.Apples or SaleType.Gems or SaleType.RealMoney } product)
            BuyButton?.SetPrice(product);
    }

    private void ShowOwned(ItemType type, bool isForRent)
    {
        var owned = _items.GetItemsInInventory(type).FindAll(item => item.HasAttribute(ItemAttribute.Rent) == isForRent);
        var picture = ViewOf<ImageView>();
        if (!isForRent)
        {
            _isSpare = owned.Count > 0 && _configs.ItemsConfig.GetConfByItemType(type).stackableCount == 1;
            var isInChest = owned.TrueForAll(item => item.ContainsInInventory(InventoryType.Chest));
            picture?.SetNote(owned.Count == 0 ? null : isInChest ? "SHOP_IN_CHEST" : "SHOP_OWNED", owned.CountItems(), isOwned: true);
        }
        else if (owned.Count > 0 && _rents.GetRentTimeLeft(type) is > 0 and var seconds)
        {
            picture?.SetNote("SHOP_RENTED", (seconds + 59) / 60, isOwned: true);
        }
        else
        {
            picture?.SetNote("SHOP_RENT_MINUTES", _rents.DurationOf(type) / 60);
        }
    }

    private static void DrawGlow(SKCanvas canvas, Vector2 size)
    {
        using var disc = Sketch.Circle(size / 2, size.X / 6);
        canvas.Outline(disc, SkinColors.Lilac with { A = 0.5f }, size.X / 3, blur: size.X / 14);
    }

    private string? TitleOf(ShopItemConfig config) => config switch
    {
        { title: [_, ..] } => config.title,
        { ProductConcrete: null } => config.id,
        { ProductConcrete.Payouts: [var first, ..] } => first.NameTerm(_configs.ItemsConfig) ?? config.storeId,
        _ => config.storeId,
    };

    private void ShowBackground(ProductImage image)
    {
        _background.Shown = !string.IsNullOrEmpty(image.sprite);
        _background.Position = new Vector2(image.offsetX, -image.offsetY);
        _background.Object.LocalScale = new Vector3(image.scale > 0 ? image.scale : 1);
        if (_background.Shown)
            Sprites.Show(_background, image.sprite, Token);
    }

    private async Task Buy(ProductConcrete product)
    {
        var token = Token;
        _audio.PlaySound(UiSounds.Button);
        _isBuying = true;
        UpdateButton();

        var isBought = await Purchase(product, token);
        token.ThrowIfCancellationRequested();
        ItemPurchased?.Invoke(ShopItemConfig.id, product.id, isBought);
        token.ThrowIfCancellationRequested();
        if (isBought)
        {
            ShowAddedEffect(product, token).Forget(Log);
            await Runtime.Scheduler.Delay(RestSeconds, TimeKind.Unscaled, token);
        }

        _isBuying = false;
        UpdateButton();
    }
}

/// <summary>For what an ad pays for, whose button waits between two ads.</summary>
public sealed class TimerShopItem(bool isBig) : ShopItem(isBig)
{
    protected override string DefaultButton(ProductConcrete? product) => IsBig ? Const.TimerButtonBigGreen : Const.TimerButtonSmallRed;

    protected override void PopulateButton(BuyButton button, ProductConcrete product) =>
        (button as TimerBuyButton ?? throw new InvalidDataException("Shop timer button is null")).Follow(product);
}
