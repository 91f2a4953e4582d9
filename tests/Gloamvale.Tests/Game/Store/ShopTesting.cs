/*
 * Puts a test in front of a working shop and finds its way around the cards. Start builds a game
 * on a folder of saves and loads a scene through LoadShopScene; after that Give hands out payouts,
 * OpenShop opens the window, and Cards and Card look up what it holds. Both lookups read the
 * window on top, so the shop has to be open before them. Snapshot stands apart: it copies the
 * saves so that a second game can start from them.
 */
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Processes;
using Gloamvale.Game.Notifications;
using Gloamvale.Game.Store;
using Gloamvale.Game.Store.Offers;
using Gloamvale.Game.Store.Shops;
using Gloamvale.Game.Store.Shops.Items;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Payouts;

namespace Gloamvale.Tests.Game.Store;

/// <summary>The real store and shop in a scene that has nothing else.</summary>
public static class ShopTesting
{
    /// <param name="records">Members of a document of remote records.</param>
    public static TestGame Start(TempFolder folder, string records = "", bool startServices = true)
    {
        // The braces are added here, so the caller passes bare members; an empty string gives the
        // document {}.
        var game = new TestGame(folder.Path, runtime => runtime.SetRemoteRecords("{" + records + "}"), startServices);
        game.LoadShopScene();
        return game;
    }

    public static void LoadShopScene(this TestGame game, string name = Scenes.MenuScene)
    {
        game.LoadWithWindows(name, scene =>
        {
            scene.Container.Install(new ProcessInstaller());
            scene.Container.Bind<UiCoinsUpdater>();
            scene.Container.Bind<AddedEffectManager>();
            scene.Container.Install(new ShopInstaller());
            scene.Container.Install(new MainMenuOfferPlacesInstaller());
            scene.Container.Install(new NotificationsMenuInstaller());
        });
        game.Test.Step(5);
    }

    /// <summary>The saves as a kill in this moment would leave them.</summary>
    public static TempFolder Snapshot(this TempFolder folder)
    {
        var copy = new TempFolder();
        // Files ending in .lock stay behind, so the copy carries no lock of the game that still
        // runs.
        foreach (var file in Directory.GetFiles(folder.Path, "*", SearchOption.AllDirectories).Where(file => !file.EndsWith(".lock")))
        {
            var target = copy[Path.GetRelativePath(folder.Path, file)];
            // File.Copy creates no folders, so those of the relative path have to exist first.
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            File.Copy(file, target);
        }
        return copy;
    }

    public static void Give(this TestGame game, PayoutId id, int count = 0, string? name = null) =>
        game.Get<IPayoutProvider>().GivePayout("Test", [new ProductPayout { id = id, count = count, name = name }]);

    public static void OpenShop(this TestGame game, string? name = null)
    {
        game.Windows().OpenWindow(WindowType.Shop, new ShopOpenData { ShopName = name });
        game.Test.Step();
    }

    /// <summary>All cards of the window on top, also those on hidden pages.</summary>
    public static List<ShopItem> Cards(this TestGame game) =>
        game.Windows().GetTopWindow()!.View.Canvas.Object.GetAllInChildren<ShopItem>(includeInactive: true);

    /// <summary>The card of an item. Its page is opened first.</summary>
    public static ShopItem Card(this TestGame game, string id)
    {
        // Throws when no card has the id; of several cards with the same id the last one counts.
        var card = game.Cards().Last(each => each.ShopItemConfig.id == id);
        var pages = ((Shop)game.Windows().GetTopWindow()!).ConcreteView.Pages;
        // A card that is already active leaves the page as it is; for a hidden one the shop turns
        // to its first page.
        if (!card.Object.IsActiveInHierarchy)
            pages.ShowFirstPage();
        return card;
    }
}
