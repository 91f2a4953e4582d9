namespace Gloamvale.Game.Core;

/// <summary>Names and numbers that the whole game looks things up by.</summary>
public static partial class Const
{
    public const float PlayerRaycastLength = 2.5f;
    public const int TopSortWindow = 9999;
    public const int ApplesForReborn = 75; // Not read: each mode has its own rebornPrice.
    public const int ApplesForRebornLevel4 = 100; // Not read either.
    public const float TimeForReborn = 5f; // Not read.
    public const float TimeForSpaceArcadeExit = 5f; // Not read.
    public const int DaysOfWeek = 7; // Not read.
    public const float PopupFadeInOutTime = 0.4f; // Not read.
    public const float RestartFadeInTime = 3f; // Not read.

    public const string SWIM_NAVIGATION_AREA_NAME = "Swim";
    public const int SWIM_NAVIGATION_AREA = 1;
    public const int SWIM_NAVIGATION_MASK = 1 << SWIM_NAVIGATION_AREA; // Not read.

    // Items and places.
    public const string APPLE = "Apple"; // Not read.
    public const string SOUND_TRAP = "SoundTrap";
    public const string ELECTRO_TRAP = "ElectroTrap";
    public const string ICE_TRAP = "IceTrap";
    public const string BATTERY = "Battery"; // Not read.
    public const string RndTrap = "RndTrap";
    public const string MissionsZone = "MissionsZone";
    public const string VendingMachineShopName = "VendingMachine";
    public const string SEASON_REWARD = "EventFebruarySeasonReward2023"; // Not read.
    public const string ProductCatalogConcreteV2 = "ProductCatalogConcreteV2";
    public static readonly IReadOnlyList<string> LIST_TRAPS = [ICE_TRAP, SOUND_TRAP, ELECTRO_TRAP];

    // Content keys and their prefixes.
    public const string NeighborSkinsPrefabsPath = "Neighbor/SkinPrefabs/";
    public const string RemoteConfigsEnvironmentPath = "RemoteConfigs/Environment"; // Not read.
    public const string HouseSkinImagesPath = "HouseSkins/OldImages/"; // Not read.
    public const string HouseSkinPrefabsPath = "HouseSkins/Prefabs/"; // Not read.
    public const string InventoryItemsViewPoolableListPath = "InventoryItems/"; // Not read.
    public const string EventSpritesPath = "EventSprites/"; // Not read.
    public const string ShopInventorySpritesPath = ""; // Not read.

    // Looks of materials and their named values.
    public const string AlphatestHologramShader = "Custom/AlphatestHologramShader";
    public const string GrayscaleShader = "Grayscale"; // Not read.
    public const string ScanScale = "_ScanScale";
    public const string RimColor = "_RimColor";
    public const string GrayscaleAmount = "_GrayscaleAmount"; // Not read.
    public static readonly IReadOnlyList<string> DesaturatedShaders =
        ["Custom/Skins/SimpleLitDesaturated", "Custom/Skins/SimpleLitDesaturatedCutout"];

    // Quests.
    public const string FlowParamHelpArrowTarget = "HelpArrowTarget"; // Not read.
    public const string FlowParamQuestTaskId = "TaskId";
    public static readonly IReadOnlyList<string> GlobalQuestProperties =
        ["IsMusicalInstrumentsPazzleWasDone", "IsGarageWashingMachineWasDone"];

    public const string PlayerLayerName = "PlayerLayer"; // Not read.
    public const string EnemyLayerName = "EnemyLayer"; // Not read.
    public const string BulletLayerName = "Bullet"; // Not read.
    public const string DefaultLayerName = "Default"; // Not read.
    public const int PlayerLayer = Layers.Player;
    public const int EnemyLayer = Layers.Enemy;
    public const int BulletLayer = Layers.Bullet; // Not read.
    public const int DefaultLayer = Layers.Default; // Not read.

    // Labels of the content that is loaded at start.
    public static readonly IReadOnlyList<string> PreloadSprites = ["InventoryItemIcon", "CitySkinIcons", "UISprites", "NeighborSkinIcon"];
    public static readonly IReadOnlyList<string> PreloadAnimators = [];
    public static readonly IReadOnlyList<string> PreloadPrefabs = ["CommonPrefabs", "ShopUI"];
    public static readonly IReadOnlyList<string> PreloadBundles = // Not read.
    [
        "CommonPrefabs", "InventoryItemIcon", "ShopUI", "CitySkinIcons", "UISprites", "NeighborSkinPrefab", "NeighborSkinIcon",
        "NeighborSkinAnimator",
    ];
}
