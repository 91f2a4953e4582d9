using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Core;

/// <summary>Names and numbers that the whole game looks things up by.</summary>
public static partial class Const
{
    public const float PlayerRaycastLength = 2.5f;
    public const int TopSortWindow = 9999;
    public const int ApplesForReborn = 75;
    public const int ApplesForRebornLevel4 = 100;
    public const float TimeForReborn = 5f;
    public const float TimeForSpaceArcadeExit = 5f;
    public const int DaysOfWeek = 7;
    public const float PopupFadeInOutTime = 0.4f;
    public const float RestartFadeInTime = 3f;

    public const string SWIM_NAVIGATION_AREA_NAME = "Swim";
    public const int SWIM_NAVIGATION_AREA = 1;
    public const int SWIM_NAVIGATION_MASK = 1 << SWIM_NAVIGATION_AREA;

    // Items and places.
    public const string APPLE = "Apple";
    public const string SOUND_TRAP = "SoundTrap";
    public const string ELECTRO_TRAP = "ElectroTrap";
    public const string ICE_TRAP = "IceTrap";
    public const string BATTERY = "Battery";
    public const string RndTrap = "RndTrap";
    public const string MissionsZone = "MissionsZone";
    public const string VendingMachineShopName = "VendingMachine";
    public const string SEASON_REWARD = "EventFebruarySeasonReward2023";
    public const string ProductCatalogConcreteV2 = "ProductCatalogConcreteV2";
    public static readonly IReadOnlyList<string> LIST_TRAPS = [ICE_TRAP, SOUND_TRAP, ELECTRO_TRAP];

    // Content keys and their prefixes.
    public const string NeighborSkinsPrefabsPath = "Neighbor/SkinPrefabs/";
    public const string RemoteConfigsEnvironmentPath = "RemoteConfigs/Environment";
    public const string HouseSkinImagesPath = "HouseSkins/OldImages/";
    public const string HouseSkinPrefabsPath = "HouseSkins/Prefabs/";
    public const string InventoryItemsViewPoolableListPath = "InventoryItems/";
    public const string EventSpritesPath = "EventSprites/";
    public const string ShopInventorySpritesPath = "";

    // Looks of materials and their named values.
    public const string AlphatestHologramShader = "Custom/AlphatestHologramShader";
    public const string GrayscaleShader = "Grayscale";
    public const string ScanScale = "_ScanScale";
    public const string RimColor = "_RimColor";
    public const string GrayscaleAmount = "_GrayscaleAmount";
    public static readonly IReadOnlyList<string> DesaturatedShaders =
        ["Custom/Skins/SimpleLitDesaturated", "Custom/Skins/SimpleLitDesaturatedCutout"];

    // Quests.
    public const string FlowParamHelpArrowTarget = "HelpArrowTarget";
    public const string FlowParamQuestTaskId = "TaskId";
    public static readonly IReadOnlyList<string> GlobalQuestProperties =
        ["IsMusicalInstrumentsPazzleWasDone", "IsGarageWashingMachineWasDone"];

    public const string PlayerLayerName = "PlayerLayer";
    public const string EnemyLayerName = "EnemyLayer";
    public const string BulletLayerName = "Bullet";
    public const string DefaultLayerName = "Default";
    public const int PlayerLayer = Layers.Player;
    public const int EnemyLayer = Layers.Enemy;
    public const int BulletLayer = Layers.Bullet;
    public const int DefaultLayer = Layers.Default;

    // Labels of the content that is loaded at start.
    public static readonly IReadOnlyList<string> PreloadSprites = ["InventoryItemIcon", "CitySkinIcons", "UISprites", "NeighborSkinIcon"];
    public static readonly IReadOnlyList<string> PreloadAnimators = [];
    public static readonly IReadOnlyList<string> PreloadPrefabs = ["CommonPrefabs", "ShopUI"];
    public static readonly IReadOnlyList<string> PreloadBundles =
    [
        "CommonPrefabs", "InventoryItemIcon", "ShopUI", "CitySkinIcons", "UISprites", "NeighborSkinPrefab", "NeighborSkinIcon",
        "NeighborSkinAnimator",
    ];

    /// <summary>Where guns and hands look for ammunition and reusable things.</summary>
    public static InventoryType[] DefaultInventoryTypes => [InventoryType.Belt, InventoryType.Backpack];
}
