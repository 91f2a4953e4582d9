using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Items;
using Gloamvale.Game.Quests.Help;
using Gloamvale.Game.Ui.Framework.Hud;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Level.Pockets;
using Gloamvale.Game.Ui.Popups.Toast;
using Gloamvale.Tests.Game.Inventory;
using Gloamvale.Tests.Game.Player;

namespace Gloamvale.Tests.Game.Ui;

public sealed class HudTests : IDisposable
{
    private readonly TestGame _game = new();
    private readonly Walker _walker;

    public HudTests() => _walker = Walker.OnAFloor(_game);

    private TestRuntime Test => _game.Test;

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(SpecialButtonStates.Inactive, Key.E, "")]
    [InlineData(SpecialButtonStates.TakeItem, Key.E, "interact")]
    [InlineData(SpecialButtonStates.Locked, Key.MouseLeft, "interact")]
    [InlineData(SpecialButtonStates.Fire, Key.PadRightTrigger, "fire")]
    [InlineData(SpecialButtonStates.Fire, Key.R, "")]
    [InlineData(SpecialButtonStates.Fire, Key.E, "")]
    [InlineData(SpecialButtonStates.ReloadGun, Key.R, "reload")]
    [InlineData(SpecialButtonStates.ReloadGun, Key.E, "")]
    [InlineData(SpecialButtonStates.InteractHomeDoor, Key.PadWest, "home")]
    public void AKeyDoesWhatTheSpecialButtonOffersAndNothingWhileTheHudIsHidden(SpecialButtonStates state, Key key, string expected)
    {
        var (input, heard) = (_game.Get<InputSystem>(), "");
        input.OnInteract += () => heard += "interact";
        input.OnFire += () => heard += "fire";
        input.OnReloadGun += () => heard += "reload";
        input.OnHomeDoor += () => heard += "home";

        foreach (var isShown in new[] { false, true })
        {
            _game.Get<HudHandler>().SetHudActive(isShown);
            input.SpecialButtonState = state;
            Test.Step();
            Test.Press(key);
        }

        Assert.Equal(expected, heard);
    }

    [Fact]
    public void AThrowThatIsBeingChargedEndsAlsoWhenAWindowOpensOverIt()
    {
        var (input, ends) = (_game.Get<InputSystem>(), 0);
        input.OnThrowEnd += () => ends++;
        input.ThrowButtonState = ThrowButtonStates.Throw;
        _walker.Hold(Key.MouseRight);
        Test.Run(0.1f);

        Test.Press(Key.Escape);
        _walker.Hold(Key.MouseRight, false);
        Test.Run(0.1f);

        Assert.Equal(1, ends);
    }

    [Fact]
    public void ApplesThatComeOrGoAreSeenBesideTheirCountOneChangeAtATime()
    {
        var apples = _game.Get<IApplesHolder>();
        apples.AddGoldenApples(5, ResourceItemType.Play, ItemId.Cheat);
        apples.AddGoldenApples(7, ResourceItemType.Play, ItemId.Cheat);
        Test.Run(0.5f);
        Assert.Equal(["+ 5"], Changes());

        Test.Run(1);
        apples.ReduceGoldenApples(2, ResourceItemType.Play, ItemId.GetHint);
        Test.Run(0.5f);
        Assert.Equal(["- 2"], Changes());

        IEnumerable<string> Changes() => Test.Texts().Where(text => text is ['+' or '-', ' ', ..]);
    }

    [Fact]
    public void AFrozenPlayerCanStillReachTheSettings()
    {
        _walker.Player.Stun(StunType.Freeze, 5, silent: false);
        Test.Run(0.2f);

        Test.Press(Key.Escape);
        Test.Run(0.5f);
        Test.Click("Close");

        Assert.DoesNotContain("Popup", _game.ShownWindows().Replace("PopupText", ""));
    }

    [Fact]
    public void TheButtonsChangeSidesForALeftHandedPlayer()
    {
        _game.Get<ScreenHintsHandler>().ScreenHints[ScreenHintType.SitJump].ShowHint("Jump here.");
        string[] parts = ["Jump", "HintSitJump"];
        Test.Step();
        Assert.All(parts, part => Assert.True(CenterOf(part).X > Test.Runtime.Interface.ScreenSize.X / 2));
        _game.Get<SettingsHolder>().LeftHanded = true;
        Test.Step();
        Assert.All(parts, part => Assert.True(CenterOf(part).X < Test.Runtime.Interface.ScreenSize.X / 2));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AToastStandsAboveWhatSomebodySaysWhicheverComesFirst(bool isToastFirst)
    {
        Action[] texts =
        [
            () => _game.Windows().OpenWindow(WindowType.PopupText, "The guards step aside."),
            () => _game.Get<ScreenHintsHandler>().ScreenHints[ScreenHintType.Main].ShowHint("One lever.\nTwo levers.\nThree levers."),
        ];
        foreach (var show in isToastFirst ? texts : texts.Reverse())
        {
            show();
            Test.Run(0.2f);
        }

        Assert.True(PlaceOf("Toast").End.Y < PlaceOf("HintMain").Y);
    }

    [Fact]
    public void DigitsAndTheWheelGoThroughTheBeltAndBackToEmptyHands()
    {
        var (first, second) = (Give(ItemType.Apple, InventoryType.Belt), Give(ItemType.Battery, InventoryType.Belt));
        ItemType[] belt = [.. new[] { first, second }.OrderBy(item => item.Coord.x).Select(item => item.Type)];
        List<ItemType?> held = [];

        Do(() => Test.Press(Key.Digit2));
        Do(() => Test.Press(Key.Digit2));
        for (var turn = 0; turn < 3; turn++)
            Do(() => Test.Runtime.Input.FeedWheel(-Vector2.UnitY));

        Assert.Equal([belt[1], null, belt[0], belt[1], null], held);

        void Do(Action press)
        {
            press();
            Test.Run(1.5f);
            held.Add(_game.Get<ItemsHolder>().GetItemByAttribute(ItemAttribute.InHands)?.Type);
        }
    }

    [Fact]
    public void WhatIsPickedUpHasItsNameAboveItsOwnCellAlsoOnASmallBelt()
    {
        foreach (var (kind, cell) in new[] { ("Apple", "Belt1"), ("Gear", "Belt2") })
        {
            _game.Play($"spawn {kind}\nwait 1\nface {kind}\nwait 0.3\npress E\nwait 1");
            Assert.Equal(CenterOf(cell).X, CenterOf("PickedUp").X, 2f);
            Assert.True(CenterOf("PickedUp").Y < CenterOf(cell).Y, "It hides behind the belt, or lies below it.");
            Test.Press(Key.V);
            Test.Run(0.5f);
        }
    }

    [Theory]
    [InlineData("Backpack3", InventoryType.Backpack)]
    [InlineData("Chest1", InventoryType.Belt)]
    [InlineData("Title", InventoryType.Belt)]
    [InlineData(null, null)]
    public void ADraggedItemGoesIntoAFreeCellButNeverIntoTheChestAndOutsideIsDropped(string? target, InventoryType? area)
    {
        Give(ItemType.Apple, InventoryType.Belt);
        _game.Windows().OpenWindow(WindowType.ChestView, true);
        Test.Run(0.6f);

        Test.Drag(CenterOf("Belt1"), target is null ? new Vector2(8, 400) : CenterOf(target));
        Test.Click("Close");
        Test.Run(2);

        Assert.Equal(area, _game.Get<ItemsHolder>().GetItemsInInventory(ItemType.Apple).SingleOrDefault()?.Coord.ToInventoryType());
        Assert.Equal(1, Test.Runtime.Clock.TimeScale);
    }

    [Fact]
    public void APileThatOnlyInPartFitsOntoAnotherIsNotToldThatThePocketsAreFull()
    {
        _game.Fill("b0 StickyBullet9, b1 Apple, b2 Pan, b3 StickyBullet5");
        _game.Windows().OpenWindow(WindowType.BackpackView, null);
        Test.Run(0.6f);
        Test.Drag(CenterOf("Belt4"), CenterOf("Belt1"));
        Test.Run(0.2f);

        Assert.Equal("b0 StickyBullet10, b1 Apple, b2 Pan, b3 StickyBullet4", _game.Contents());
        Assert.Empty(Test.Texts("INVENTORY_FULL"));
    }

    [Fact]
    public void WhatAShopSaysBelowItsShelvesDoesntCoverTheBeltOnceItIsClosed()
    {
        _game.Windows().OpenWindow(WindowType.BackpackView, null);
        _game.Windows().OpenWindow(WindowType.PopupText, new PopupTextData("Ice trap: onto the belt", TextPositionY: -90, IsSlim: true));
        Test.Run(0.6f);
        var place = PlaceOf("Toast");
        _game.Windows().CloseWindow(WindowType.BackpackView);
        Test.Run(0.6f);

        Assert.True(place.End.Y > PlaceOf("Belt1").Y && PlaceOf("Toast").End.Y < PlaceOf("Belt1").Y);
    }

    [Fact]
    public void ThePadCarriesAnItemFromTheBeltIntoTheBackpack()
    {
        var apple = Give(ItemType.Apple, InventoryType.Belt);

        foreach (var key in new[] { Key.PadUp, Key.PadWest, Key.PadDown, Key.PadSouth, Key.PadEast })
        {
            Test.Press(key);
            Test.Run(0.2f);
        }

        Assert.True(apple.ContainsInInventory(InventoryType.Backpack));
        Assert.Empty(_game.ShownWindows());
        Assert.False(_walker.IsSitting);
    }

    [Fact]
    public void ThePadBeginsOnTheChestsFirstThingAndTakesItOut()
    {
        _game.Windows().OpenWindow(WindowType.ChestView, false);
        Test.Run(0.6f);

        foreach (var key in new[] { Key.PadGuide, Key.PadSouth, Key.PadSouth })
        {
            Test.Press(key);
            Test.Run(0.5f);
        }

        Assert.True(_game.Get<IInventoryProvider>().ContainsInInventory(ItemType.Apple, InventoryType.Belt));
    }

    [Theory]
    [InlineData("Chest1", InventoryType.Chest, InventoryType.Belt)]
    [InlineData("Belt1", InventoryType.Belt, InventoryType.Backpack)]
    [InlineData("Backpack1", InventoryType.Backpack, InventoryType.Belt)]
    public void OneClickMovesAThingToTheNextPlaceThatCanHoldIt(string cell, InventoryType from, InventoryType to)
    {
        foreach (var isByShift in new[] { false, true })
        {
            var gear = Give(ItemType.Gear, from);
            _game.Windows().OpenWindow(WindowType.ChestView, true);
            Test.Run(0.6f);

            var (x, y) = (CenterOf(cell).X, CenterOf(cell).Y);
            _game.Play(isByShift ? $"hold Left Shift\nclick {x} {y}\nrelease Left Shift" : $"point {x} {y}\npress MouseRight");
            Test.Run(0.2f);

            Assert.Equal((to, "ChestView"), (gear.Coord.ToInventoryType(), _game.ShownWindows()));
            _game.Windows().CloseWindow(WindowType.ChestView);
            gear.RemoveAllUnits();
        }
    }

    [Theory]
    [InlineData("Chest1", InventoryType.Chest)]
    [InlineData("Belt1", InventoryType.Belt)]
    public void LookingAtAThingInTheChestAllocatesNothing(string cell, InventoryType area)
    {
        Give(ItemType.Gear, area);
        _game.Windows().OpenWindow(WindowType.ChestView, true);
        Test.Run(0.6f);
        Test.Runtime.Input.FeedPointer(CenterOf(cell));
        Test.Run(3);

        var before = GC.GetAllocatedBytesForCurrentThread();
        Test.Run(1);

        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    [Theory]
    [InlineData("press MouseRight")]
    [InlineData("press MouseLeft\nclick Equip")]
    public void OntoTheBeltAThingTakesTheFreePlaceAndTheOthersKeepTheirs(string keys)
    {
        var (pumpkin, magnet) = (Give(ItemType.Pumpkin, InventoryType.Belt), Give(ItemType.Magnet, InventoryType.Belt));
        var pan = Give(ItemType.Pan, InventoryType.Backpack);
        _game.Windows().OpenWindow(WindowType.BackpackView);
        Test.Run(0.6f);
        var place = CenterOf("Backpack1");

        _game.Play($"point {place.X} {place.Y}\n{keys}\nwait 0.2");

        Assert.Equal((0, 1, 2), (pumpkin.Coord.x, magnet.Coord.x, pan.Coord.x));
        Assert.True(pan.ContainsInInventory(InventoryType.Belt));
    }

    [Theory]
    [InlineData(ItemType.Gear)]
    [InlineData(ItemType.Pan)]
    public void OntoAFullBeltAThingChangesPlacesWithOneOther(ItemType wanted)
    {
        foreach (var type in (ItemType[])[ItemType.Pan, ItemType.Battery, ItemType.Magnet, ItemType.Pumpkin])
            Give(type, InventoryType.Belt);
        Give(wanted, InventoryType.Backpack);
        var before = Belt();

        _game.Windows().OpenWindow(WindowType.BackpackView);
        Test.Run(0.6f);
        var place = CenterOf("Backpack1");
        _game.Play($"point {place.X} {place.Y}\npress MouseRight");

        Assert.Equal([.. before.SkipLast(1), wanted], Belt());

        List<ItemType> Belt() =>
            [.. _game.Get<ItemsHolder>().GetItems(item => item.ContainsInInventory(InventoryType.Belt))
                .OrderBy(item => item.Coord.x).Select(item => item.Type)];
    }

    [Fact]
    public void TheChestTeachesWithOneAppleAndOffersNoArrowsWhereNothingScrolls()
    {
        foreach (var _ in Enumerable.Range(0, 2))
        {
            _game.Windows().CloseWindow(WindowType.ChestView);
            _game.Windows().OpenWindow(WindowType.ChestView, false);
            Test.Run(0.6f);
        }
        Assert.Equal(1, _game.Get<IInventoryProvider>().GetInventoryItemsCount(ItemType.Apple));
        var cell = CenterOf("Chest1");
        var chest = (ChestView)_game.Windows().GetTopWindow()!.View;
        Assert.False(chest.Object.Find("DownChestSlots")!.Require<Button>().IsInteractable);
        chest.ScrollBackpackContent(ChestArrowsBtnType.UpChestSlots);
        chest.ScrollBackpackContent(ChestArrowsBtnType.DownChestSlots);
        Assert.Equal(cell, CenterOf("Chest1"));
        Assert.Single(Test.Texts("TUTOR_CHEST_SWIPE"));

        Test.Click("Chest1");
        Test.Click("Equip");
        Test.Step();

        Assert.True(_game.Get<IInventoryProvider>().ContainsInInventory(ItemType.Apple, InventoryType.Belt));
        Assert.Empty(Test.Texts("TUTOR_CHEST_SWIPE"));
    }

    [Fact]
    public void TheBackpackBeginsOnWhatIsInIt()
    {
        Give(ItemType.GoldKey, InventoryType.Backpack);
        _game.Windows().OpenWindow(WindowType.BackpackView);
        Test.Run(0.6f);
        Test.Press(Key.PadGuide);
        Test.Step();

        Assert.Equal("Backpack1", Test.Runtime.Interface.Focused?.Object.Name);
    }

    private Vector2 CenterOf(string name) => PlaceOf(name).Center;

    private Rect PlaceOf(string name) => Test.Runtime.Interface.Canvases.OrderBy(canvas => canvas.Order)
        .Select(canvas => canvas.Object.Find(name)).OfType<SceneObject>().Last().Require<Element>().ScreenRect;

    private Item Give(ItemType type, InventoryType area)
    {
        var inventory = _game.Get<IInventoryProvider>();
        var item = inventory.CreateItem(type);
        inventory.PlaceInInventory(item, area);
        Test.Run(0.1f);
        return item;
    }
}
