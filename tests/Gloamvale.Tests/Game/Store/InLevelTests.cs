/*
 * Plays store, rent, trap and skin box features inside a running level. Each test builds its own
 * TestGame and stands a player on a floor with Walker.OnAFloor, which can also add objects to the
 * scene. It then drives the game by short scripts passed to Play, or by calling the game's
 * services and running time forward. Results are read from what a player would notice, such as
 * open windows and texts, and from the inventory and data holders.
 */
using System.Text.RegularExpressions;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Rent;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Skins.Boxes;
using Gloamvale.Game.Store.Shops;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Queue;
using Gloamvale.Tests.Game.Player;

namespace Gloamvale.Tests.Game.Store;

public sealed class InLevelTests
{
    [Theory]
    [InlineData("B", "Shop")]
    [InlineData("N", "Shop")]
    [InlineData("O", "SettingsPopup")]
    [InlineData("Tab", "BackpackView")]
    public void TheKeyThatOpensAWindowClosesIt(string key, string window)
    {
        using var game = new TestGame();
        (game.Get<GlobalDataHolder>().Data.isTutorialActive, game.Get<GlobalDataHolder>().Data.gameLaunchCount) = (false, 99);
        Walker.OnAFloor(game);

        // The same key is pressed twice with a second between, so the second press must reach a
        // window that is already open and close it.
        game.Play($"wait 0.5\npress {key}\nuntil window {window} 2\nwait 1\npress {key}\nuntil not window {window} 2");
    }

    [Fact]
    public void ARentedWeaponShowsItsTimeGainsMoreForAnAdAndLeavesTheHandsAtTheEnd()
    {
        using var game = new TestGame();
        game.Get<GlobalDataHolder>().Data.isTutorialActive = false;
        Walker.OnAFloor(game);
        var (rents, hands) = (game.Get<InventoryItemRentManager>(), game.Get<PlayerInteractSystem>());

        rents.Rent(ItemType.Katana, 15);
        rents.Rent(ItemType.Pan, 100);
        game.Play("wait 1.5\npress 1\nwait 2\npress H\nwait 6\npress 2\nwait 2");
        // The pan starts with 100 seconds and the ad adds 1800. The script has run 11.5 seconds by
        // now, which leaves about 1888.5; the range allows for frames and for the ad.
        Assert.InRange(rents.GetRentTimeLeft(ItemType.Pan), 1880, 1892);
        Assert.Contains(DailyAdLimit.FormatCountDown(rents.GetRentTimeLeft(ItemType.Katana)), game.Test.Texts());

        // Holds messages back, as a film does.
        var prompts = game.Get<PromptMessageWindowValidator>();
        prompts.Block(this);
        // By the end of this wait 19.5 seconds have passed, so the katana's 15 are over, yet its
        // message must not show while prompts are blocked.
        game.Play("wait 8\nexpect not text TIME_OUT_RENT");
        // Only the message is held back: the weapon has to leave the hands on time.
        Assert.Null(hands.ItemInHands);
        prompts.Unblock(this);
        game.Play("until text TIME_OUT_RENT 2\nwait 1");
        Assert.Equal(0, game.Get<IInventoryProvider>().GetInventoryItemsCount(ItemType.Katana));
        // No text may still begin like a countdown, for example "12:05".
        Assert.DoesNotContain(game.Test.Texts(), text => Regex.IsMatch(text, @"^\d+:\d\d"));
    }

    [Fact]
    public void ARentedWeaponThatLiesAboutComesBackWhenItIsRentedAgain()
    {
        using var game = new TestGame();
        Walker.OnAFloor(game);
        var (rents, references) = (game.Get<InventoryItemRentManager>(), game.Get<ItemsReferencesMediator>());
        rents.Rent(ItemType.Katana, 60);
        game.Test.Run(0.5f);
        game.Test.Await(references.DropItem(game.Get<ItemsHolder>().GetItem(ItemType.Katana)!, forceThrow: true));
        game.Test.Run(1);
        // Makes sure that the katana really lies in the scene, or the checks after the second rent
        // would prove nothing.
        Assert.NotNull(references.FindReferenceInScene(ItemType.Katana));

        rents.Rent(ItemType.Katana, 60);
        game.Test.Run(0.5f);
        // The thrown katana must be gone from the scene and counted once in the inventory, so
        // renting again neither loses nor doubles it.
        Assert.Null(references.FindReferenceInScene(ItemType.Katana));
        Assert.Equal(1, game.Get<IInventoryProvider>().GetInventoryItemsCount(ItemType.Katana));
    }

    [Fact]
    public void WhatIsBoughtSaysAtOnceWhereItLies()
    {
        using var game = new TestGame();
        Walker.OnAFloor(game);
        game.Give(PayoutId.GoldenApple, 500);
        // The rows share one game and build on each other: every row needs the earlier places
        // full, so their order matters.
        foreach (var (product, area, news) in new[]
        {
            ("sound_trap", InventoryType.Belt, game.Test.Text("INVENTORY_TO_BELT", game.Test.Text("ITEM_NOISE_TRAP"))),
            ("ice_trap", InventoryType.Backpack, game.Test.Text("INVENTORY_TO_BELT", game.Test.Text("ITEM_ICE_TRAP"))),
            ("electro_trap", InventoryType.Chest, $"{game.Test.Text("ITEM_ELECTRIC_TRAP")} · {game.Test.Text("PLACED_IN_THE_CHEST")}"),
        })
        {
            // Fills with pans all places that come before the expected one, until none has space.
            // The first row has nothing to fill if the belt leads the list.
            while (InventoryProvider.BaseInventoryTypes.TakeWhile(each => each != area).Any(game.Get<IInventoryProvider>().HasSpace))
                game.Give(PayoutId.BackPackItem, 1, nameof(ItemType.Pan));
            game.Test.Step();

            game.Get<IStoreProvider>().BuyProduct(product);
            game.Test.Run(0.1f);
            Assert.Contains(news, game.Test.Texts());
        }
    }

    [Fact]
    public void AMachineOpensItsOwnShop()
    {
        using var game = new TestGame();
        Walker.OnAFloor(game, scene => scene.Add("Machine", new Vector3(0, 1, 1.5f)).Add(new BoxCollider { Size = new Vector3(1, 2, 1) })
            .Object.Add(new InteractableShop(Const.VendingMachineShopName)));

        game.Play("wait 1\npress E\nuntil window Shop 2\nwait 1");

        // Every shop uses the same window type, so the shop's name shows which one was opened.
        Assert.Contains(game.Runtime.Texts.Get("SHOP_NAME_VendingMachine"), game.Test.Texts());
    }

    [Fact]
    public void TheFreeBoxFloatsUntilItIsUsedAndOpensOnce()
    {
        using var game = new TestGame();
        FreeSkinboxController giver = null!;
        Walker.OnAFloor(game, scene => giver = scene.Add("Giver", new Vector3(0, 1, 1)).Add<FreeSkinboxController>());

        giver.SpawnFreeSkinBox();
        // A second call must not add another box, which Assert.Single checks below.
        giver.SpawnFreeSkinBox();
        game.Test.Run(2);
        var box = Assert.Single(giver.Object.GetAllInChildren<SkinBox>());
        // After two seconds the box is still about as high as its giver, so it has not fallen.
        Assert.InRange(box.Object.Position.Y, 0.9f, 1.1f);
        box.WorldItem.Interact();
        // Used twice within one frame, the box must still count as one opening.
        box.WorldItem.Interact();
        game.Test.Step(3);

        Assert.Equal((1, false), (game.Get<SkinboxesDataHolder>().Data.skinboxesOpened, box.Object.IsActive));
        Assert.True(game.Windows().IsOpen(WindowType.OpeningSkinBoxPanel));

        // The game stands still while the window is open.
        game.Play("until text \"SKINBOX_EQUIP\" 10\nwait 0.5\nclick Equip\nuntil window EquippedSkinView 3");
        // The pause has to last through the change from the opening panel to the equipped skin,
        // and ends only with Ok.
        Assert.True(game.Get<TimeManager>().IsPaused);
        game.Play("click Ok\nwait 0.2");
        Assert.False(game.Get<TimeManager>().IsPaused);
    }
}
