/*
 * Opens a window of a given type with sample data. Open handles the types that need a setting or a
 * call of their own and gives the rest to the window handler, with the object that DataFor builds.
 * DataFor mixes fixed samples with data of the running game, for which it uses ItemOf,
 * RichestReward and Costumes. The caller has to await the task to learn of a failure.
 */
using Gloamvale.Game.Boot.Loading;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Ads;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Items;
using Gloamvale.Game.Minigames.PoliceCameras;
using Gloamvale.Game.Notifications;
using Gloamvale.Game.Quests.Catalogue;
using Gloamvale.Game.Quests.Rewards;
using Gloamvale.Game.Rewards.SeasonPass;
using Gloamvale.Game.Rewards.Wheel;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Skins.Boxes;
using Gloamvale.Game.Store.Offers;
using Gloamvale.Game.Story.Mars;
using Gloamvale.Game.Ui.Framework.Hud;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Alert;
using Gloamvale.Game.Ui.Popups.Confirmation;
using Gloamvale.Game.Ui.Popups.GenericCoins;
using Gloamvale.Game.Ui.Rewards.Panels;
using Gloamvale.Game.Ui.Rewards.SeasonPass;
using Gloamvale.Game.Ui.Skin;
using Gloamvale.Game.World.Locks;

namespace Gloamvale.Scripting.Commands;

/// <summary>Opens a window as the game would. Where there is a choice of data, it is the fullest that the game has.</summary>
public static class WindowSamples
{
    /// <param name="subject">
    /// An item's kind, a shop's name or a term, for the windows that show one; for the wheel of fortune the sector that wins.
    /// </param>
    public static async Task Open(WindowType type, string? subject, Runtime runtime)
    {
        // The winning sector has to be set before the wheel is opened below. A subject that is
        // absent or no whole number leaves the index as it was.
        if (type == WindowType.WheelOfFortune && int.TryParse(subject, out var sector))
            runtime.Need<WheelOfFortuneModel>().CheatWinIndex = sector;

        // These two are opened by their own controllers, so DataFor is not asked for them. Nothing
        // is awaited after StartGame, so the task ends as soon as that call returns.
        if (type == WindowType.AlienTablet)
            await runtime.Need<AlienTabletController>().ShowTablet();
        else if (type == WindowType.MinigamePoliceCamerasHud)
            runtime.Need<CamerasMiniGameFacade>().StartGame();
        else
            await runtime.Need<IWindowHandler>().OpenWindowAsync(type, DataFor(type, subject, runtime));
    }

    /// <summary>
    /// The result is a plain object, so the compiler can't tell whether a window gets the type it
    /// expects; a new case has to match what that window reads. Types without a case get null, and
    /// most cases ignore the subject. Where one is used, its absence mostly picks a default:
    /// PopupText without a subject shows the text of CLOUD_DELETE_FAILED, and the item's view shows
    /// an apple. ChestView gets false for the subject "tutorial" and true for anything else, none
    /// included.
    /// </summary>
    private static object? DataFor(WindowType type, string? subject, Runtime runtime) => type switch
    {
        WindowType.ItemDescriptionView => ItemOf(subject ?? nameof(ItemType.Apple), runtime),
        WindowType.Shop => new ShopOpenData { ShopName = subject },
        WindowType.VexelPassRewardsWindow =>
            new VexelPassRewardPopupData(
                runtime.Need<VexelPassManager>().AnchorsData.MaxBy(step => step.GoldenPassRewards?.Length)!,
                isGolden: true, autoClose: false),
        WindowType.PopupNewspaper => (subject, (Action?)null),
        WindowType.PopupText or WindowType.SimplePopupText => runtime.Texts.Get(subject ?? "CLOUD_DELETE_FAILED"),
        WindowType.ErrorPopup => new ErrorPopupData(runtime.Texts.Get(subject ?? "POP_TEXT_SAVE_FAILED")),
        WindowType.AlertPopup =>
            new AlertPopupData("LOADING_SPACE_NOT_ENOUGH_SPACE_TITLE", "LOADING_SPACE_NOT_ENOUGH_SPACE_TEXT", "LOADING_SPACE_OK", null),
        WindowType.ConfirmationPopup => new ConfirmationPopupData(
            "CLOUD_DELETE_TITLE", "CLOUD_DELETE_TEXT", "CLOUD_DELETE", "CLOUD_DELETE_CANCEL", _ => { }, destroys: true),
        WindowType.GenericCoinsPopup =>
            new GenericCoinsPopupOpenData { BodyKey = "POP_TEXT_MINIGAME_REPLAY", Coins = 150, HasBlueButton = true },
        WindowType.ChestView => subject != "tutorial",
        WindowType.PopupCodeLock => runtime.Scenes.Active.GetAll<ICodeLock>().FirstOrDefault(),
        WindowType.QuestRewardWindow => new QuestRewardPopupData(RichestReward(runtime), () => { }),
        WindowType.QuestCompletedPopup =>
            new QuestCompletedPopupData(0, new QuestShareInfo(true, false, "GALLERY_MILESTONE", "GALLERY_MILESTONE", "")),
        WindowType.CommonWinPopup =>
            new CommonWinPopupData(null, RewardedState.JumpingPuzzleWin, [new() { id = PayoutId.GoldenApple, count = 150 }]),
        WindowType.CommonLosePopup => new CommonLosePopupData(),
        WindowType.RewardPanel => new RewardPanelOpenData(Icons.Apple, 30),
        WindowType.SimpleRewardPanel => new SimpleRewardPanelData(
            [new(Icons.Apple, 60), .. Costumes(runtime).Take(2).Select(skin => new SimpleRewardItem(null, 1, skin)), new(Icons.Gift, 1)],
            null, 60_000),
        WindowType.HudTimerBar => new HudTimerBarData { GetTimeLeft = () => 90 },
        WindowType.OpeningSkinBoxPanel or WindowType.SkinOhNoPanel or WindowType.EquippedSkinView => Costumes(runtime).First(),
        WindowType.SellSimilarSkins => new SellSimilarSkinsPopupData([.. Costumes(runtime).Take(4).Select(skin => skin.Id)], 1200),
        WindowType.MainMenuNote =>
            new ScheduledNotification { title = "REMINDER_TELEVISION_2_TITLE", description = "REMINDER_TELEVISION_2" },
        WindowType.BaseOfferPopup => new OfferWindowOpenData(subject ?? "starter_pack"),
        WindowType.CitySkinQuarterEquip => QuarterId.Agata,
        WindowType.CitySkinSelectElement => (QuarterId.Agata, CategoryId.Building),
        WindowType.CitySkinBundleBill =>
            (new ProductConcrete
            {
                id = IdParser.BundleProductName(BundleId.Gingerbread),
                saleType = SaleType.Apples,
                price = 450,
                discount = 10
            },
                BundleId.Gingerbread),
        WindowType.CitySkinBundlePreview => BundleId.Gingerbread,
        WindowType.SpaceArcadeLoadingWindow => new LoadingWindowOpenData(IsFakeLoading: true),
        _ => null,
    };

    /// <summary>
    /// Gives the item to describe, from the name of its kind.
    /// </summary>
    private static Item ItemOf(string name, Runtime runtime)
    {
        // The name must match in case: "Apple" is found, "apple" is refused. TryParse also takes a
        // number as the value of a kind.
        var kind = Enum.TryParse<ItemType>(name, out var known) ? known : throw new ScriptException($"there is no kind {name}");
        // An item that the holder already has is preferred; a new one is created only if there is
        // none, and it is not placed in the inventory here.
        return runtime.Need<ItemsHolder>().GetItem(kind) ?? runtime.Need<IInventoryProvider>().CreateItem(kind);
    }

    /// <summary>
    /// The longest list of payouts among the quest rewards. A reward without payouts counts as an
    /// empty list, and without any rewards the result is empty and not null.
    /// </summary>
    private static ProductPayout[] RichestReward(Runtime runtime) =>
        runtime.Need<IConfigHolder>().QuestsConfigs.questRewards?.Select(reward => reward.payouts ?? []).MaxBy(all => all.Length) ?? [];

    /// <summary>
    /// Visible costumes, the longest name in the current language first, so those who take the
    /// first few get the longest names. The query is lazy and sorts anew for each use. If there are
    /// no costumes, Take gives an empty list, but First in DataFor throws.
    /// </summary>
    private static IEnumerable<Skin> Costumes(Runtime runtime) =>
        runtime.Need<SkinsController>().GetAllSkinsList(includeHidden: false).OrderByDescending(skin => runtime.Texts.Get(skin.Id).Length);
}
