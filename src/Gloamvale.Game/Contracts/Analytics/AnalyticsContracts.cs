/*
 * Declares the contracts by which analytics events are looked up and typed. A caller passes one to
 * AnalyticProvider.GetEvent, which asks every source for handlers of exactly that type, and
 * Publish then takes its value types from the form the contract derives from. Contracts of the
 * same form, such as IOpenWindowDesignAe and ICloseWindowDesignAe, share one handler interface and
 * differ only in the type given to IEventFactory.Create. Changing a contract's values therefore
 * means changing its handlers too, since Publish casts them to the new form while running.
 */
using Gloamvale.Game.Contracts.Ads;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Contracts.Analytics;

public interface IWindowButtonDesignAe : IAnalyticsEvent<WindowType, ButtonId>;
public interface IWindowSwipeButtonDesignAe : IAnalyticsEvent<WindowType, ButtonId>;
/// <summary>
/// The values travel as one array in the third place, because Publish has no params form: callers
/// build the array themselves.
/// </summary>
public interface IWindowButtonWithValuesDesignAe : IAnalyticsEvent<WindowType, ButtonId, string[]>;
public interface IShopWindowButtonDesignAe : IAnalyticsEvent<WindowType, string>;
public interface IOpenWindowDesignAe : IAnalyticsEvent<WindowType>;
public interface IOpenWindowWithValueDesignAe : IAnalyticsEvent<WindowType, string>;
public interface ICloseWindowDesignAe : IAnalyticsEvent<WindowType>;
public interface IHudIconDesignAe : IAnalyticsEvent<IconId, SubEventId>;
public interface ISettingSetDesignAe : IAnalyticsEvent<SubEventId, string>;

public interface IActiveItemDesignAe : IAnalyticsEvent<bool, SubEventId, string>;
public interface IPlayerTakeItemDesignAe : IAnalyticsEvent<string>;
public interface IPlayerDropItemDesignAe : IAnalyticsEvent<SubEventId, string>;
public interface IPlayerThrowItemDesignAe : IAnalyticsEvent<SubEventId, string>;
public interface ITakeEnergyCellDesignAe : IAnalyticsEvent<int, string>;
public interface ISpentEnergyCellDesignAe : IAnalyticsEvent<int, string>;

public interface IItemRentVoteDesignAe : IAnalyticsEvent<ItemType>;
public interface IContinueRentDesignAe : IAnalyticsEvent<ItemType>;
public interface IEndOfRentDesignAe : IAnalyticsEvent<ItemType>;
public interface IPurchaseItemBusinessAe : IAnalyticsEvent<ProductConcrete>;
public interface IBuyItemDesignAe : IAnalyticsEvent<string>;
public interface ITakeRewardAchievementDesignAe : IAnalyticsEvent<string, SubEventId>;
public interface IDailyTaskRewardDesignAe : IAnalyticsEvent<string, SubEventId>;
public interface IPromoCodeRewardDesignAe : IAnalyticsEvent<WindowType, bool>;
public interface ISkinPlayDesignAe : IAnalyticsEvent<SkinTier, string>;
public interface IWheelOfFortuneRewardDesignAe : IAnalyticsEvent<SubEventId, string, int>;
/// <summary>
/// Has the same form as IWheelOfFortuneRewardDesignAe, so a handler made for one would also run for
/// the other: only the source's choice by contract type keeps them apart.
/// </summary>
public interface IVexelTvRewardDesignAe : IAnalyticsEvent<SubEventId, string, int>;
public interface IDailyBonusClaimRewardDesignAe : IAnalyticsEvent<int>;

public interface ICaughtEnemyDesignAe : IAnalyticsEvent<SubEventId, string, string>;
public interface IChasePlayerDesignAe : IAnalyticsEvent<SubEventId, string, string>;
public interface IEffectEntityDesignAe : IAnalyticsEvent<SubEventId, string, string, StunType>;

/// <summary>
/// Both values have the same type, so the compiler can't notice when they are swapped.
/// </summary>
public interface ILaunchGameDesignAe : IAnalyticsEvent<SubEventId, SubEventId>;
public interface ICloudSaveDesignAe : IAnalyticsEvent<string, string>;
public interface IPushOpenDesignAe : IAnalyticsEvent<int, int, string?>;
public interface IPushPermissionDesignAe : IAnalyticsEvent<string>;

public interface IEventSinkResourceAe : IAnalyticsEvent<ResourceCurrency, int, ResourceItemType, string>;
/// <summary>
/// Takes an ItemId where IEventSinkResourceAe takes free text, which limits the reason to the names
/// listed in that enum.
/// </summary>
public interface IEventSinkItemResourceAe : IAnalyticsEvent<ResourceCurrency, int, ResourceItemType, ItemId>;
public interface IEventSinkProductResourceAe : IAnalyticsEvent<ResourceCurrency, int, ProductConcrete>;
public interface IEventSinkChargeItemResourceAe : IAnalyticsEvent<ResourceCurrency, int, ResourceItemType, string>;
/// <summary>
/// The amount is a float here and an int in the neighbouring contracts. A caller may still pass an
/// int such as 5: the contract fixes the type as float, and the argument is converted.
/// </summary>
public interface IEventSourceResourceAe : IAnalyticsEvent<ResourceCurrency, float, ResourceItemType, string>;
public interface IEventSourceItemResourceAe : IAnalyticsEvent<ResourceCurrency, int, ResourceItemType, ItemId>;
public interface IEventSourcePlayResourceAe : IAnalyticsEvent<ResourceCurrency, int, string>;
/// <summary>
/// The product may be null, unlike in IEventSinkProductResourceAe. IApplesHolder draws the same
/// line: adding apples allows a null product, reducing them doesn't.
/// </summary>
public interface IEventSourceProductResourceAe : IAnalyticsEvent<ResourceCurrency, int, ProductConcrete?>;
public interface IEventSourceSkinboxResourceAe : IAnalyticsEvent<ResourceCurrency, int, SkinRarity>;
public interface IEventSourceSpecialOfferResourceAe : IAnalyticsEvent<ResourceCurrency, int>;

public interface ISceneLoadedDesignAe : IAnalyticsEvent<string>;
public interface ISceneTransitionDesignAe : IAnalyticsEvent<string, string>;

public interface IAdDesignAe : IAnalyticsEvent<SubEventId, string>;
public interface IAdsAe : IAnalyticsEvent<string, AnalyticsAdAction, AnalyticsAdType, string, AdPlacement>;
/// <summary>
/// Puts the long last and has no leading string, so the arguments of an IAdsAe call can't simply be
/// extended by one.
/// </summary>
public interface IDurationAdsAe : IAnalyticsEvent<AnalyticsAdAction, AnalyticsAdType, string, AdPlacement, long>;
public interface IErrorAdsAe : IAnalyticsEvent<AnalyticsAdAction, AnalyticsAdType, string, AdPlacement, AnalyticsAdError>;

// No source attaches these: they may be published, and nothing is sent.
public interface IEffectStunDesignAe : IAnalyticsEvent<SubEventId, string, string>;
public interface ISkinSelectDesignAe : IAnalyticsEvent<string, SkinTier, string>;
/// <summary>
/// Four of the five values are strings, and only their order tells them apart.
/// </summary>
public interface IEventSourceAdImpressionAe : IAnalyticsEvent<string, string, float, string, string>;
