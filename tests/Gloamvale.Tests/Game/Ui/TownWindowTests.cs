/*
 * Tests how the town's looks are offered, bought and put up, one by one or as a bundle, and how
 * name plates in Level1 open the window of their quarter. The last two tests load the real level
 * and place the player at its plates. The others begin with Start, which feeds in Records and sets
 * the number of apples; they open a window, act, and compare what is worn, what is offered and
 * what is left to spend. After a click they step the game before they read the views.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Ads;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Player;
using Gloamvale.Game.Skins.City;
using Gloamvale.Game.Ui.Framework.Hud;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Town;
using Gloamvale.Scripting.Commands;
using Gloamvale.Tests.Game.Store;

namespace Gloamvale.Tests.Game.Ui;

public sealed class TownWindowTests
{
    /// <summary>
    /// The tests count on this set. It has three slots, and Winter fits each of them; Summer and
    /// Circus fit only the Bank's building, and Spring has no product. No slot lists the look of
    /// city_skin_all_snow, so the bundle shop is expected to leave it out. Circus has price 20 and
    /// discount 50, and is shown as 20 beside 40, which is 20 / (1 - 0.5).
    /// </summary>
    private const string Records = """
        {
          "CitySkinConfig": { "correctParseMarker": true, "quarters": [
            { "quarterId": "Bank", "categories": [
              { "categoryId": "Building", "bundleId": "Default", "bundleIds": ["Default", "Winter", "Spring", "Summer", "Circus"] },
              { "categoryId": "Decor", "bundleId": "None", "bundleIds": ["Default", "Winter"] }] },
            { "quarterId": "Cafe", "categories": [
              { "categoryId": "Building", "bundleId": "Default", "bundleIds": ["Default", "Winter"] }] }] },
          "ProductCatalogConcreteV2": { "correctParseMarker": true, "products": [
            { "id": "city_skin_bank_building_winter", "saleType": "Apples", "price": 30, "payouts": [{ "id": "CitySkinElement" }] },
            { "id": "city_skin_bank_building_summer", "saleType": "ForAds", "payouts": [{ "id": "CitySkinElement" }] },
            { "id": "city_skin_bank_building_circus", "saleType": "Apples", "price": 20, "discount": 50, "payouts": [{ "id": "CitySkinElement" }] },
            { "id": "city_skin_bank_decor_winter", "saleType": "Apples", "price": 15, "payouts": [{ "id": "CitySkinElement" }] },
            { "id": "city_skin_cafe_building_winter", "saleType": "Apples", "price": 30, "payouts": [{ "id": "CitySkinElement" }] },
            { "id": "city_skin_all_snow", "saleType": "Apples", "price": 1, "payouts": [{ "id": "CitySkinBundle" }] },
            { "id": "city_skin_all_winter", "saleType": "Apples", "price": 50, "payouts": [{ "id": "CitySkinBundle" }] },
            { "id": "city_skin_all_circus", "saleType": "Apples", "price": 40, "payouts": [{ "id": "CitySkinBundle" }] }] }
        }
        """;

    /// <summary>
    /// The tests find a look by the term on its first label; this one belongs to BundleId.Default.
    /// </summary>
    private const string AsItWas = "CITY_SKIN_DEFAULT_COLLECT";
    private const string Winter = "CITY_SKIN_WINTER_COLLECT";
    private const string Summer = "CITY_SKIN_SUMMER_COLLECT";
    private const string Circus = "CITY_SKIN_CIRCUS_COLLECT";

    /// <summary>
    /// The element window takes quarter and category as one tuple. Worn reads this same slot.
    /// </summary>
    private static readonly (QuarterId, CategoryId) BankBuilding = (QuarterId.Bank, CategoryId.Building);

    [Fact]
    public void ALookIsBoughtAndPutUpInOneGoAndEachStaysListedOnce()
    {
        // Winter costs 30, so 20 apples are too few and the first choice must change nothing. With
        // 20 more the second choice succeeds and leaves 20 + 20 - 30 = 10.
        using var game = Start(apples: 20);
        game.Windows().OpenWindow(WindowType.CitySkinQuarterEquip, QuarterId.Bank);
        game.Windows().OpenWindow(WindowType.CitySkinSelectElement, BankBuilding);
        game.Test.Step();

        // The spring look isn't in the catalogue, and so isn't offered.
        Assert.Equal(
            [$"{AsItWas}: BUTTON_SELECTED", $"{Winter}: 30<sprite=0>", $"{Summer}: 0<sprite=2>", $"{Circus}: 20<sprite=0>: 40<sprite=0>"],
            Offers(game));

        Choose(game, Winter);
        Assert.Equal((BundleId.Default, 20), (Worn(game), game.Apples()));

        game.Get<IApplesHolder>().AddGoldenApples(20, null);
        Choose(game, Winter);
        Assert.Equal((BundleId.Winter, 10), (Worn(game), game.Apples()));
        Assert.True(game.Windows().IsOpen(WindowType.CongratsPopup));
        game.Windows().CloseWindow(WindowType.CongratsPopup);

        // Four presses without a step between them. Both looks are owned by now, so the presses
        // only swap them and the last one wins; the list must not grow and the 10 apples must
        // stay.
        foreach (var name in (string[])[AsItWas, Winter, AsItWas, Winter])
            Button(game, name).Click();
        game.Test.Step(5);
        Assert.Equal(
            [$"{AsItWas}: CITY_SKIN_BUTTON_SELECT", $"{Winter}: BUTTON_SELECTED", $"{Summer}: 0<sprite=2>",
                $"{Circus}: 20<sprite=0>: 40<sprite=0>"],
            Offers(game));
        Assert.False(Button(game, Winter).Interactable);
        Assert.Equal(10, game.Apples());
    }

    /// <summary>Otherwise a second press would replace what the first has bought.</summary>
    [Fact]
    public void TheFocusBeginsOnWhatIsUpAndStaysOnWhatIsBought()
    {
        using var game = Start(apples: 30);
        // A key of the pad makes the pad the device in use before the window opens.
        game.Test.Press(Key.PadGuide);
        // Records gives this slot the bundle None, so a look is put up first for the focus to
        // begin on.
        game.Get<CitySkinFacade>().Set(QuarterId.Bank, CategoryId.Decor, BundleId.Default);
        game.Windows().OpenWindow(WindowType.CitySkinSelectElement, (QuarterId.Bank, CategoryId.Decor));
        game.Test.Run(1);
        Assert.Equal(AsItWas, FocusedLook());

        game.Test.Press(Key.PadDown);
        game.Test.Press(Key.PadSouth);
        game.Test.Run(1);
        // This press answers the congratulations. The focus must then be on Winter again, not back
        // on the first look.
        game.Test.Press(Key.PadSouth);
        game.Test.Run(1);
        Assert.False(game.Windows().IsOpen(WindowType.CongratsPopup));
        Assert.Equal(Winter, FocusedLook());
        // Pressing the look that is already up leaves it up. With the focus on the first look,
        // this press would bring Default back.
        game.Test.Press(Key.PadSouth);
        Assert.Equal(BundleId.Winter, game.Get<CitySkinDataHolder>().Data.BundleOf(QuarterId.Bank, CategoryId.Decor));

        string? FocusedLook() => game.Runtime.Interface.Focused?.Object.GetInChildren<Label>()?.Term;
    }

    [Fact]
    public void AClickOnAPictureBuysNothingAndPutsUpOnlyWhatIsOwned()
    {
        // Enough for Winter's 30, so an unchanged 100 shows that the picture sells nothing, not
        // that the money was short.
        using var game = Start(apples: 100);
        game.Windows().OpenWindow(WindowType.CitySkinSelectElement, BankBuilding);
        game.Test.Run(1);
        ClickPicture(Winter);
        Assert.Equal((BundleId.Default, 100), (Worn(game), game.Apples()));

        // Records the purchase without payment, which is why the apples stay at 100. The window is
        // then opened anew to show Circus as owned.
        game.Get<CitySkinProductHolder>().OnBought("city_skin_bank_building_circus");
        game.Windows().CloseWindow(WindowType.CitySkinSelectElement);
        game.Windows().OpenWindow(WindowType.CitySkinSelectElement, BankBuilding);
        game.Test.Run(1);
        ClickPicture(Circus);
        Assert.Equal((BundleId.Circus, 100), (Worn(game), game.Apples()));

        void ClickPicture(string name)
        {
            var photo = Views(game).Single(view => view.Object.GetInChildren<Label>()!.Term == name).Object.GetInChildren<TownPhoto>()!;
            var (x, y) = ((int)photo.ScreenRect.Center.X, (int)photo.ScreenRect.Center.Y);
            // Goes through the screen position, unlike Button.Click, so whatever lies at the
            // picture's centre gets the click. Whole pixels also keep a culture's decimal comma
            // out of the script.
            game.Play($"click {x} {y}\nwait 0.5");
        }
    }

    [Fact]
    public void WhoLeavesWhileHePaysGetsWhatHePaidFor()
    {
        using var game = Start(apples: 0);
        // Summer is sold for an ad, so the ads must be ready before it is chosen.
        game.Get<IAdvertisementHandler>().InitializeAds();
        game.Windows().OpenWindow(WindowType.CitySkinSelectElement, BankBuilding);
        Choose(game, Summer);
        // The window closes while the ad is still on: three steps after the choice, the look isn't
        // granted yet.
        game.Windows().CloseWindow(WindowType.CitySkinSelectElement);
        Assert.Equal(BundleId.Default, Worn(game));

        // The purchase has to finish without its window: the look is recorded once and put up, but
        // no congratulations appear over whatever the player does now.
        game.Test.Until(() => Worn(game) == BundleId.Summer, seconds: 20);
        Assert.Equal(["city_skin_bank_building_summer"], game.Get<CitySkinProductHolder>().Data.boughProducts!);
        Assert.False(game.Windows().IsOpen(WindowType.CongratsPopup));

        game.Windows().OpenWindow(WindowType.CitySkinSelectElement, BankBuilding);
        game.Test.Step();
        Assert.Contains($"{Summer}: BUTTON_SELECTED", Offers(game));
    }

    [Fact]
    public void TheSlotsShowWhatIsWornAndKeepTheirOrderThroughEveryVisit()
    {
        using var game = Start(apples: 0);
        var town = game.Get<CitySkinFacade>();
        // The visits go Bank, Cafe, Bank. Cafe has only a building in Records, yet the same three
        // slots are expected there.
        for (var visit = 0; visit < 3; visit++)
        {
            game.Windows().OpenWindow(WindowType.CitySkinQuarterEquip, visit == 1 ? QuarterId.Cafe : QuarterId.Bank);
            game.Test.Step();
            Assert.True(game.Get<TimeManager>().IsPaused);
            Assert.False(game.Get<IHudHandler>().IsHudActive);
            Assert.Equal(["CITY_SKIN_CATEGORY_BUILDING", "CITY_SKIN_CATEGORY_TERRITORY", "CITY_SKIN_CATEGORY_DECOR"], Slots());

            // Changes the Bank's look under the open window, to Winter on the first visit and to
            // Default on the later ones. Redrawing the slots must not reorder them.
            town.Set(QuarterId.Bank, CategoryId.Building, visit == 0 ? BundleId.Winter : BundleId.Default);
            game.Test.Step(2);
            Assert.Equal(["CITY_SKIN_CATEGORY_BUILDING", "CITY_SKIN_CATEGORY_TERRITORY", "CITY_SKIN_CATEGORY_DECOR"], Slots());
            // Leaving must undo both things that opening did: the pause and the hidden HUD.
            game.Test.Press(Key.Escape);
            Assert.False(game.Get<TimeManager>().IsPaused);
            Assert.True(game.Get<IHudHandler>().IsHudActive);
        }

        // A quarter that the town doesn't have leaves no half window behind, and the game goes on.
        game.Windows().OpenWindow(WindowType.CitySkinQuarterEquip, QuarterId.None);
        Assert.Single(game.Test.TakeExceptions());
        Assert.False(game.Windows().IsOpen(WindowType.CitySkinQuarterEquip));
        Assert.False(game.Get<TimeManager>().IsPaused);

        IEnumerable<string?> Slots() => game.Runtime.Scenes.Active.GetAll<QuarterEquipSlotView>()
            .Select(slot => slot.Object.GetInChildren<Label>()!.Term);
    }

    [Fact]
    public void AWholeBundleIsBoughtOnItsBillAndPutUpEverywhere()
    {
        using var game = Start(apples: 60);
        game.Windows().OpenWindow(WindowType.CitySkinShopMain);
        game.Test.Click("Bundles");
        game.Test.Step();
        Assert.Equal(
            [Winter, Circus],
            game.Runtime.Scenes.Active.GetAll<CitySkinBundleShopItemView>().Select(item => item.Object.GetInChildren<Label>()!.Term));

        game.Test.Click(Winter);
        game.Test.Step();
        // One line on the bill for each slot that Winter fits: the Bank's building and decor, and
        // the Cafe's building.
        Assert.Equal(3, game.Runtime.Scenes.Active.GetAll<BundleBillElementView>().Count());
        game.Test.Click("Buy");
        game.Test.Step(3);
        game.Test.Press(Key.PadEast);
        // Buying alone puts nothing up. The bundle costs 50 of the 60 apples, and each part now
        // counts as bought under its own product id.
        Assert.Equal((BundleId.Default, 10), (Worn(game), game.Apples()));
        Assert.True(game.Get<CitySkinProductHolder>().IsBought("city_skin_cafe_building_winter"));

        game.Test.Click("CITY_SKIN_BUTTON_SELECT");
        game.Test.Step();
        Assert.Equal(3, game.Get<CitySkinDataHolder>().Data.Slots.Count(
            slot => game.Get<CitySkinDataHolder>().Data.BundleOf(slot.Quarter, slot.Category) == BundleId.Winter));
        // The two kinds of button exclude each other, so exactly one may be present. With Winter
        // up everywhere there is nothing left to press it for.
        var state =
            Assert.Single(game.Runtime.Scenes.Active.GetAll<ClickableView>(), view => view is SelectedGreenBtnView or BuyBlueBtnView);
        Assert.False(state.Button.Interactable);

        // Closed windows unload their pictures: three hundred would take too much memory.
        foreach (var window in (WindowType[])[WindowType.CitySkinBundleBill, WindowType.CitySkinBundleShop, WindowType.CitySkinShopMain])
            game.Windows().CloseWindow(window);
        var content = game.Runtime.Content;
        Assert.DoesNotContain(content.Keys<Picture>("Pictures/CitySkins/"), content.IsLoaded<Picture>);
    }

    [Fact]
    public void APlayerWhoOwnsAllPartsOfABundleIsNotAskedToBuyIt()
    {
        using var game = Start(apples: 0);
        var products = game.Get<CitySkinProductHolder>();
        // Ownership is checked before each part is added, so none, one and two of the three parts
        // must all count as not owned.
        foreach (var id in (string[])["bank_building", "bank_decor", "cafe_building"])
        {
            Assert.False(game.Get<BundleDresser>().IsOwned(BundleId.Winter));
            products.OnBought($"city_skin_{id}_winter");
        }

        Assert.True(game.Get<BundleDresser>().IsOwned(BundleId.Winter));
        // No slot in Records lists this look. A bundle without parts must not pass as owned merely
        // because none is missing.
        Assert.False(game.Get<BundleDresser>().IsOwned(BundleId.Indian));

        // One part is up beforehand, so the preview must still offer to put on the rest.
        game.Get<CitySkinFacade>().Set(QuarterId.Bank, CategoryId.Decor, BundleId.Winter);
        game.Windows().OpenWindow(WindowType.CitySkinBundlePreview, BundleId.Winter);
        game.Test.Click("Use");
        Assert.Equal(BundleId.Winter, Worn(game));
        Assert.False(game.Get<BundleDresser>().CanPutOn(BundleId.Winter));
    }

    /// <summary>Stands before each sign, and presses the button that it offers.</summary>
    [Fact]
    public void EveryNamePlateOpensItsQuarter()
    {
        using var game = new TestGame();
        // Must come before the level is loaded, or the story would start with it.
        NoStoryCommand.LeaveOutStory(game.Runtime);
        game.Play("load Level1\nuntil ready");
        var plates = game.Runtime.Scenes.Active.GetAll<CitySkinNamePlate>().ToList();
        // A fixed count keeps the loop below from passing when it finds few plates or none.
        Assert.Equal(11, plates.Count);
        var hands = game.Get<PlayerControllerNew>().ViewCamera;

        foreach (var plate in plates)
        {
            // The player stands 1.6 in front of the plate and looks against its facing. A plate
            // that faces +X gives Atan2(-1, 0), a yaw of -90 degrees, and so a view towards -X.
            var (foot, facing) = (plate.Object.Position, plate.Object.Forward);
            var stand = foot + facing * 1.6f;
            var yaw = float.RadiansToDegrees(MathF.Atan2(-facing.X, -facing.Z));
            // The script needs decimal points whatever the culture, hence the invariant
            // formatting.
            game.Play(FormattableString.Invariant($"place {stand.X} {stand.Y} {stand.Z} {yaw} 20\nwait 0.3\npress E\nwait 0.2"));
            // The parent's name ends in the quarter, as in Pt_NamePlate_BoyHome. An ending that
            // isn't a QuarterId makes Parse throw and fails the test.
            var quarter = Enum.Parse<QuarterId>(plate.Object.Parent!.Name.Split('_')[^1]);
            var window = game.Windows().GetTopWindow()?.View as CitySkinQuarterEquipView;
            Assert.Equal(IdParser.QuarterEquipTerm(quarter), window?.Panel.Title.Term);
            // The view camera is off while the window is open, and must be on again before the
            // next plate is tried.
            Assert.False(hands.Enabled);
            game.Play("press Escape\nuntil not window CitySkinQuarterEquip 2");
            Assert.True(hands.Enabled);
        }
    }

    [Fact]
    public void WhoUsesANamePlateFromBehindLooksAtItsQuarterAndAfterwardsAsBefore()
    {
        using var game = new TestGame();
        NoStoryCommand.LeaveOutStory(game.Runtime);
        game.Play("load Level1\nuntil ready");
        var plate = game.Runtime.Scenes.Active.Find("Pt_NamePlate_BoyHome")!.GetInChildren<CitySkinNamePlate>()!.Object;
        // Stands 1.4 behind the plate and looks the way the plate faces, that is, at its back.
        var (stand, yaw) = (plate.Position - plate.Forward * 1.4f, Rotations.ToAngles(Rotations.Looking(plate.Forward)).Y);
        game.Play(FormattableString.Invariant($"place {stand.X} {stand.Y} {stand.Z} {yaw} 20\nwait 0.5"));
        var eyes = game.Get<PlayerControllerNew>().MainCamera.Object;
        var (place, view) = (eyes.Position, eyes.Forward);

        game.Play("press E\nuntil window CitySkinQuarterEquip 2\nwait 0.5");
        // The dot product is -1 when the eyes look straight at the front. Below -0.9 means within
        // about 26 degrees of that, where before the press they looked the opposite way.
        Assert.True(Vector3.Dot(eyes.Forward, plate.Forward) < -0.9f);
        game.Play("press Escape\nuntil not window CitySkinQuarterEquip 2\nwait 0.5");
        // Rounding to one decimal forgives a drift of less than 0.05 in place and direction.
        Assert.Equal((0, 0), (MathF.Round(Vector3.Distance(place, eyes.Position), 1),
            MathF.Round(Vector3.Distance(view, eyes.Forward), 1)));
    }

    private static BundleId Worn(TestGame game) => game.Get<CitySkinDataHolder>().Data.BundleOf(QuarterId.Bank, CategoryId.Building);

    private static IEnumerable<ElementProductView> Views(TestGame game) => game.Runtime.Scenes.Active.GetAll<ElementProductView>();

    /// <summary>
    /// Gives one string for each look, made of all its labels: the term where a label has one,
    /// otherwise its text. The name comes first, then the state or the price, so a discounted look
    /// has three parts.
    /// </summary>
    private static List<string> Offers(TestGame game) =>
        [.. Views(game).Select(view => string.Join(": ", view.Object.GetAllInChildren<Label>().Select(label => label.Term ?? label.Text)))];

    /// <summary>
    /// Single throws when a look is missing or listed twice, so each call also checks the list.
    /// </summary>
    private static Button Button(TestGame game, string name) =>
        Views(game).Single(view => view.Object.GetInChildren<Label>()!.Term == name).BtnView!.Button;

    /// <summary>
    /// The steps let the purchase and the redrawing of the offers go through before the caller
    /// reads them.
    /// </summary>
    private static void Choose(TestGame game, string name)
    {
        Button(game, name).Click();
        game.Test.Step(3);
    }

    private static TestGame Start(int apples)
    {
        // The records must be in place before the game reads its configuration, so they are set in
        // prepare.
        var game = new TestGame(prepare: runtime => runtime.SetRemoteRecords(Records));
        game.LoadWithWindows(build: scene =>
        {
            scene.Container.Bind<HudHandler>().As<IHudHandler>();
            scene.Container.Install(new CitySkinInstaller(isLevel: false));
            scene.Container.Install(new CitySkinUiInstaller());
        });
        // Adds the difference, which may be negative, so the balance is exact whatever the game
        // starts with: from 50, a wish for 20 adds -30.
        game.Get<IApplesHolder>().AddGoldenApples(apples - game.Apples(), null);
        return game;
    }
}
