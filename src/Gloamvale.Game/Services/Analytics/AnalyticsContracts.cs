/*
 * Declares analytics events as interfaces without members of their own: the type arguments of
 * IAnalyticsEvent fix which values an event carries and in what order. Several events share the
 * same arguments, so there the interface alone tells them apart.
 */
using Gloamvale.Game.Configs;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.World.Damage;

namespace Gloamvale.Game.Services.Analytics;

public interface IWindowButtonDesignAe : IAnalyticsEvent<WindowType, ButtonId>;

public interface IWindowButtonWithValuesDesignAe : IAnalyticsEvent<WindowType, ButtonId, string[]>;

/// <summary>
/// Takes the same arguments as IWindowButtonDesignAe, so the compiler won't notice if one is used
/// for the other.
/// </summary>
public interface IWindowSwipeButtonDesignAe : IAnalyticsEvent<WindowType, ButtonId>;

public interface IOpenWindowDesignAe : IAnalyticsEvent<WindowType>;

public interface IOpenWindowWithValueDesignAe : IAnalyticsEvent<WindowType, string>;

public interface ICloseWindowDesignAe : IAnalyticsEvent<WindowType>;

public interface ISettingSetDesignAe : IAnalyticsEvent<SubEventId, string>;

public interface IActiveItemDesignAe : IAnalyticsEvent<bool, SubEventId, string>;

public interface IPlayerThrowItemDesignAe : IAnalyticsEvent<SubEventId, string>;

public interface IEffectStunDesignAe : IAnalyticsEvent<SubEventId, string, string>;

public interface IEffectEntityDesignAe : IAnalyticsEvent<SubEventId, string, string, StunType>;

/// <summary>
/// Both values are plain strings, so swapping them still compiles.
/// </summary>
public interface ICloudSaveDesignAe : IAnalyticsEvent<string, string>;

public interface IEventSourceItemResourceAe : IAnalyticsEvent<ResourceCurrency, int, ResourceItemType, ItemId>;

public interface IEventSourceProductResourceAe : IAnalyticsEvent<ResourceCurrency, int, ProductConcrete>;

public interface IEventSourceSkinboxResourceAe : IAnalyticsEvent<ResourceCurrency, int, SkinRarity>;

public interface IEventSourceSpecialOfferResourceAe : IAnalyticsEvent<ResourceCurrency, int>;

/// <summary>
/// Carries the same four values as IEventSourceItemResourceAe; the direction lies in the choice of
/// interface, not in the payload.
/// </summary>
public interface IEventSinkItemResourceAe : IAnalyticsEvent<ResourceCurrency, int, ResourceItemType, ItemId>;

public interface IEventSinkProductResourceAe : IAnalyticsEvent<ResourceCurrency, int, ProductConcrete>;
