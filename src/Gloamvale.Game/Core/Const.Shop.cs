/*
 * Supplies the fixed strings by which shop, skin and inventory code names pooled views, products,
 * skins and animation clips, along with three maps from a catalogue page to such strings. The
 * values are what gets matched, and they often differ from the names of their constants. A
 * constant can thus be renamed freely, while a changed value no longer finds what is stored under
 * the old one.
 */
namespace Gloamvale.Game.Core;

public static partial class Const
{
    // Keys of the pooled views of shop, skins and inventory.
    public const string SHOP_ITEMS_LAYOUT_BIG = "ShopItemsLayoutBig";
    public const string SHOP_ITEMS_LAYOUT_SMALL = "ShopItemsLayoutSmall";
    /// <summary>
    /// This key is also the beginning of the three that follow, so keys have to be compared whole
    /// and not by prefix.
    /// </summary>
    public const string SHOP_PAGE = "ShopPage";
    public const string SHOP_PAGE_DOT = "ShopPageDot";
    public const string SHOP_PAGE_BUTTON = "ShopPageButton";
    public const string SHOP_PAGE_BUTTON_SEPARATOR = "ShopPageButtonSeparator"; // Not read.
    /// <summary>
    /// The value has no "Shop" in front, unlike the keys above, and the same goes for the next one.
    /// </summary>
    public const string SHOP_RESTORE_BUTTON = "RestoreButton";
    public const string SHOP_SEE_MORE_BUTTON = "SeeMoreButton";
    public const string PAYOUT_ITEM = "PayoutItem";
    public const string PAYOUT_ITEM_INFO = "PayoutItemInfo";
    public const string BUY_BUTTON_BIG = "BuyButtonBig";
    public const string BUY_BUTTON_SMALL = "BuyButtonSmall";
    public const string BUY_BUTTON_APPLES_BIG = "BuyButtonApplesBig";
    public const string BUY_BUTTON_APPLES_SMALL = "BuyButtonApplesSmall";
    public const string ADS_BUTTON_BIG = "AdsButtonBig";
    /// <summary>
    /// In this group a constant in mixed case equals its value letter for letter, while one in
    /// capitals does not: ADS_BUTTON_BIG stands for "AdsButtonBig".
    /// </summary>
    public const string AdsButtonBigGreen = "AdsButtonBigGreen";
    public const string ADS_BUTTON_SMALL = "AdsButtonSmall";
    public const string TimerButtonBigGreen = "TimerButtonBigGreen";
    public const string SPECIAL_LABEL_BIG = "SpecialLabelBig";
    public const string DEFAULT_PRODUCT_TEXT = "DefaultProductText";
    public const string AdsButtonSmallRed = "AdsButtonSmallRed";
    public const string BuyButtonSmallGreen = "BuyButtonSmallGreen";
    /// <summary>
    /// "Apples" comes last here but before the size in "BuyButtonApplesSmall", so keys cannot be
    /// composed from their parts by one rule.
    /// </summary>
    public const string BuyButtonSmallGreenApples = "BuyButtonSmallGreenApples";
    public const string BuyButtonBigBlue = "BuyButtonBigBlue";
    public const string BuyButtonBigGreen = "BuyButtonBigGreen";
    public const string BuyButtonBigPurple = "BuyButtonBigPurple";
    public const string VoteButtonBigGreen = "VoteButtonBigGreen";
    public const string VoteButtonSmallGreen = "VoteButtonSmallGreen";
    public const string ShopItemBigNew = "ShopItemBigNew";
    public const string GoldenPassShopItemBig = "GoldenPassShopItemBig";
    public const string TimerShopItemBigNew = "TimerShopItemBigNew";
    public const string TimerButtonSmallRed = "TimerButtonSmallRed";
    public const string ShopItemSmallNew = "ShopItemSmallNew";
    public const string GoldenPassShopItemSmall = "GoldenPassShopItemSmall";
    public const string TimerShopItemSmallNew = "TimerShopItemSmallNew";
    public const string LabelTimer = "LabelTimer";
    public const string InfoButton = "InfoButton";
    public const string NeighborSkinRenderedTexture = "NeighborSkinRenderedTexture";
    public const string NeighborSkinRenderer = "NeighborSkinRenderer";
    public const string TextLocalizedView = "TextLocalizedView";
    public const string ImageView = "ImageView";
    public const string LabelDiscountView = "LabelDiscountView";
    public const string BuyButtonSmallRed = "BuyButtonSmallRed";
    /// <summary>
    /// The next key begins with this one too, so a prefix match would confuse the page with its
    /// button.
    /// </summary>
    public const string HouseSkinCatalogPage = "HouseSkinCatalogPage";
    public const string HouseSkinCatalogPageButtonView = "HouseSkinCatalogPageButtonView";
    public const string InventoryViewCell = "InventoryViewCell";
    public const string BeltViewCell = "BeltViewCell";
    public const string InventoryItemsViewPoolConfig = "InventoryItemsViewPoolConfig";

    // Products, skins and the clips of the skin catalogue.
    public const string NO_ADS_PERMANENT_PRODUCT_ID = "gloamvale_noads";
    /// <summary>
    /// The sale is a product with its own id, so a comparison with the regular id alone does not
    /// match it.
    /// </summary>
    public const string NO_ADS_SALE_PERMANENT_PRODUCT_ID = "gloamvale_noads_sale";
    /// <summary>
    /// Written in another pattern than the two ids above: a test for the "gloamvale_" prefix misses
    /// it.
    /// </summary>
    public const string NO_ADS_1_DAY_PRODUCT_ID = "NOADS_1_DAY";
    public const string StoreId_skin_house = "skin_house";
    /// <summary>
    /// Although the constant is named like a house skin, its value does not start with
    /// "skin_house", so it has to be compared by itself.
    /// </summary>
    public const string StoreId_skin_house_minecraft = "minecraft_mode";
    public const string StoreId_skin_tier1 = "skin_tier1";
    public const string StoreId_skin_tier2 = "skin_tier2";
    public const string StoreId_skin_tier3 = "skin_tier3";
    /// <summary>
    /// The value does not mention the neighbour, whereas the policeman's default names him. One key
    /// cannot be derived from the other by swapping a word, as it can for the two pixelman skins.
    /// </summary>
    public const string SKIN_NEIGHBOUR_DEFAULT = "SKIN_DEFAULT";
    public const string SKIN_POLICEMAN_DEFAULT = "SKIN_POLICEMAN_DEFAULT";
    public const string SKIN_NEIGHBOUR_3_PIXELMAN = "SKIN_NEIGHBOUR_3_PIXELMAN";
    public const string SKIN_POLICEMAN_3_PIXELMAN = "SKIN_POLICEMAN_3_PIXELMAN";
    /// <summary>
    /// Starts with the whole default key and ends in lower case, so neither a prefix match nor an
    /// upper-cased copy will do for it.
    /// </summary>
    public const string SKIN_DEFAULT_minecraft = "SKIN_DEFAULT_minecraft";
    public const string SkinCatalogAnimationIdle = "Idle";
    public const string SkinCatalogAnimationRun = "Run";
    public const string SkinCatalogAnimationCatch = "Catch";
    public const string SkinCatalogAnimationInsane = "Insane";

    /// <summary>
    /// The one map of the three with an entry for None, so a lookup for that page succeeds here.
    /// The entry for Skins does not follow the pattern of Modes and Offers, so the key cannot be
    /// built from the page's name.
    /// </summary>
    public static readonly IReadOnlyDictionary<HouseSkinCatalogPages, string> HouseSkinCatalogPagesKeys =
        new Dictionary<HouseSkinCatalogPages, string>
        {
            [HouseSkinCatalogPages.None] = "None",
            [HouseSkinCatalogPages.Modes] = "HouseSkinCatalog_Modes",
            [HouseSkinCatalogPages.Offers] = "HouseSkinCatalog_Offers",
            [HouseSkinCatalogPages.Skins] = "BUTTON_SKINS",
        };

    /// <summary>
    /// None has no entry: the indexer throws for it, while TryGetValue returns false. Callers have
    /// to rule that page out first or use the latter.
    /// </summary>
    public static readonly IReadOnlyDictionary<HouseSkinCatalogPages, string> HouseSkinCatalogItemsByType =
        new Dictionary<HouseSkinCatalogPages, string>
        {
            [HouseSkinCatalogPages.Modes] = "HouseSkinCatalogItemModeView",
            [HouseSkinCatalogPages.Offers] = "HouseSkinCatalogItemOfferView",
            [HouseSkinCatalogPages.Skins] = "HouseSkinCatalogItemSkinView",
        };

    /// <summary>
    /// Covers the same three pages as the map of item views. A new page needs an entry in both, or
    /// its items get a view key but no button key.
    /// </summary>
    public static readonly IReadOnlyDictionary<HouseSkinCatalogPages, string> HouseSkinCatalogItemsButtonByType =
        new Dictionary<HouseSkinCatalogPages, string>
        {
            [HouseSkinCatalogPages.Modes] = "BuyButtonHouseMode",
            [HouseSkinCatalogPages.Offers] = "BuyButtonHouseOffer",
            [HouseSkinCatalogPages.Skins] = "BuyButtonHouseSkin",
        };
}
