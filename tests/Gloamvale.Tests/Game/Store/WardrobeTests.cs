/*
 * Plays through the wardrobe: buying, wearing, filtering and closing, for both the neighbour and
 * the policeman, and also checks the costume models and the draws from boxes. Most tests start a
 * shop game on a temporary folder, open the top bar window, choose a card and then compare what
 * SkinsController has selected with what the preview shows. Opening and choosing each let a second
 * of game time pass, because windows and costume changes take time and clicks made too early are
 * ignored. The box test needs no window and calls its controller directly.
 */
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Skins.Previews;
using Gloamvale.Game.Skins.Selection;
using Gloamvale.Game.Store.Shops.Views;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Wardrobe;
using Gloamvale.Tests.Game.Ui;

namespace Gloamvale.Tests.Game.Store;

public sealed class WardrobeTests : IDisposable
{
    private const string Laundry = "SKIN_NEIGHBOUR_1_LAUNDRY";
    private const string Bee = "SKIN_NEIGHBOUR_2_BEE";

    private readonly TempFolder _folder = new();

    public void Dispose() => _folder.Dispose();

    [Fact]
    public void ACostumeIsBoughtPutOnKeptAndTakenOffAgain()
    {
        // The first game is disposed at the end of this block, before the second one opens the
        // same folder. What the second game finds worn can therefore only come from the save.
        using (var game = ShopTesting.Start(_folder))
        {
            game.Give(PayoutId.GoldenApple, 120);
            Open(game);
            Choose(game, Bee);
            game.Test.Click("Buy");
            // 120 apples are too few for this costume, so nothing is paid and it stays locked.
            Assert.Equal((120, true), (game.Apples(), game.Get<SkinsController>().IsSkinLocked(Bee)));

            // The failed purchase has opened this popup, which must be gone before the next one is
            // tried.
            game.Windows().CloseWindow(WindowType.PopupNotEnoughApples);
            Choose(game, Laundry);
            game.Test.Click("Buy");
            game.Test.Click("Change");
            // The laundry costume costs exactly the 120 apples given, which leaves 0.
            Assert.Equal((0, Laundry), (game.Apples(), Worn(game)));
        }

        using var next = new TestGame(_folder.Path);
        next.LoadShopScene();
        Assert.Equal(Laundry, Worn(next));
        Open(next);
        Choose(next, "SKIN_DEFAULT");
        next.Test.Click("Change");
        // After this button the focus must be on the card of the costume that is now worn, not on
        // the one worn before.
        next.Test.Press(Key.PadGuide);
        Assert.Equal(("SKIN_DEFAULT", "SKIN_DEFAULT"), (Worn(next), next.Runtime.Interface.Focused?.Object.Name));
    }

    [Theory]
    [InlineData(Key.Return)]
    [InlineData(Key.PadSouth)]
    public void TwoQuickPressesOnACostumeBuyNothing(Key key)
    {
        using var game = ShopTesting.Start(_folder);
        game.Give(PayoutId.GoldenApple, 500);
        Open(game);
        Choose(game, Laundry);
        // This puts the focus on the wardrobe, so that the key under test reaches the chosen
        // costume.
        game.Test.Press(Key.PadGuide);
        game.Test.Press(key);
        game.Test.Press(key);
        // The focus has moved on to Buy, but the second press came too soon to count, so all 500
        // apples are still there.
        Assert.Equal(("Buy", 500), (game.Runtime.Interface.Focused?.Object.Name, game.Apples()));

        // Half a second later the same key does buy. The range only asks that something was paid,
        // so the test doesn't depend on the price.
        game.Test.Run(0.5f);
        game.Test.Press(key);
        Assert.InRange(game.Apples(), 0, 499);
    }

    /// <summary>The arrow keys still work while a man changes. The buttons are for the costume that he shows then.</summary>
    [Fact]
    public void AClickWhileTheManIsChangingIsIgnored()
    {
        using var game = ShopTesting.Start(_folder);
        Open(game);
        game.Test.Run(1);
        game.Test.Click(Laundry);
        // A tenth of a second is too short for the change to end, so the next click falls into it
        // and must be dropped.
        game.Test.Run(0.1f);
        game.Test.Click(Bee);
        game.Test.Run(1);
        Assert.Equal(Laundry, Shown(game));

        // No time is run between these presses, so the focus moves on while the man is still
        // changing. Once he has had two seconds, he must wear the costume of the focused card and
        // not one that was passed on the way.
        game.Test.Press(Key.PadRight);
        for (var press = 0; press < 3; press++)
            game.Test.Press(Key.PadLeft);
        game.Test.Run(2);
        Assert.NotEqual(Laundry, Shown(game));
        Assert.Equal(game.Runtime.Interface.Focused?.Object.Name, Shown(game));
    }

    [Fact]
    public void TheRightStickTurnsTheManOnlyWhenItIsPushedSideways()
    {
        using var game = ShopTesting.Start(_folder);
        Open(game);
        var man = game.Runtime.Scenes.Active.GetAll<Npc3DPreview>().Single();

        // Only the second stick is moved, first straight along Y, which must leave the angle
        // within 0.1 of zero.
        game.Runtime.Input.FeedSticks(default, -Vector2.UnitY);
        game.Test.Run(0.3f);
        Assert.Equal(0, man.Root.LocalAngles.Y, 0.1);

        game.Runtime.Input.FeedSticks(default, Vector2.UnitX);
        game.Test.Run(0.3f);
        // 30 to 90 in 0.3 seconds allows a turning speed of 100 to 300 per second, so the exact
        // speed can be tuned without breaking the test.
        Assert.InRange(man.Root.LocalAngles.Y, 30, 90);
    }

    [Fact]
    public void AManHasAllOfHisAnimationsInEveryCostume()
    {
        using var game = ShopTesting.Start(_folder);
        var pool = game.Get<SkinsPool>();
        List<string> faults = [];
        // Each man's usual costume is the measure for all of his others. The ids of those that
        // differ are gathered first, so that one failing run names them all.
        foreach (var (_, usual, all) in Wardrobe.Create())
        {
            var expected = ActsOf(usual);
            faults.AddRange(all.Where(skin => !ActsOf(skin).SequenceEqual(expected)).Select(skin => skin.Id));
        }
        Assert.Empty(faults);

        // Sets every state in the order of the enum and notes the animation that the animator ends
        // up in. Two equal lists thus mean that the costumes agree state by state.
        List<string> ActsOf(Skin skin)
        {
            var figure = game.Test.Await(pool.Pop(skin));
            var animator = figure.AnimatorController;
            return [.. Enum.GetValues<AnimState>().Select(state =>
            {
                figure.SetAnimation(state);
                game.Test.Step(2);
                // After two steps the animator may still be blending. The wanted animation is then
                // the next one, while the current one still belongs to the state before.
                return $"{state}: {(animator.IsInTransition() ? animator.Next() : animator.Current()).Name}";
            })];
        }
    }

    /// <summary>Films, the menu's garden and the mini-games have such figures.</summary>
    [Fact]
    public void AFigureOfTheManWearsWhatHeWears()
    {
        using var game = ShopTesting.Start(_folder);
        var (skins, model) = (game.Get<SkinsController>(), Wardrobe.ModelOf(NpcType.Neighbor));
        // The figure is the man's plain model with a WornCostume added, with no wardrobe window or
        // preview involved.
        game.Runtime.Content.AddTemplate("Man", root =>
            WornCostume.AddTo(root.Runtime.Content.Require<Model>(model).Instantiate(root), model));
        var person = game.Runtime.Content.Require<Template>("Man").Instantiate(game.Runtime.Scenes.Active.Container);
        var usual = Drawn();

        skins.UnlockSkin(Laundry, null);
        skins.EquipSkin(NpcType.Neighbor, skins.GetSkin(Laundry)!);
        // The list must hold just the costume's own body, which also proves that the usual one is
        // no longer drawn.
        Assert.Equal([game.Runtime.Content.Require<Model>($"Models/People/Skins/{Laundry}").FindNode("Body")!.Mesh!], Drawn());
        skins.EquipSkin(NpcType.Neighbor, skins.GetDefaultSkin(NpcType.Neighbor));
        game.Test.Step();
        Assert.Equal(usual, Drawn());

        // Takes only bodies that are enabled, not destroyed and bound to a BipRoot bone. Hidden or
        // replaced bodies therefore don't count, nor do skinned meshes that hang on other bones.
        List<Mesh> Drawn() => [.. person.GetAllInChildren<SkinnedRenderer>()
            .Where(body => body is { Enabled: true, IsDestroyed: false } && body.Bones.Any(bone => bone.Name == "BipRoot"))
                .Select(body => body.Mesh)];
    }

    [Fact]
    public void OneKeyClosesAllPagesOfTheWardrobeAndUnloadsItsCostumes()
    {
        using var game = ShopTesting.Start(_folder);
        var closed = 0;
        game.Windows().OpenWindow(
            WindowType.SkinSelectorTopBar, new SkinSelectorTopBarPopupData(SelectSkinTab.PolicemanSkin, NpcType.Policeman, () => closed++));
        game.Test.Run(1);
        Choose(game, "SKIN_POLICEMAN_3_LIGHTHOUSE");
        game.Test.Click("NeighbourSkin");
        game.Test.Run(1);
        Assert.Equal("SkinSelectorTopBar NeighbourSKinV2", game.ShownWindows());
        // The policeman's model must have gone with his page, so that only the neighbour's is
        // left.
        Assert.Single(game.Runtime.Scenes.Active.GetAll<CharacterSkin>());

        game.Test.Press(Key.Escape);
        game.Test.Run(0.5f);

        // One press closes the page and the bar together, and the callback runs once, not once for
        // each page.
        Assert.Equal(("", 1), (game.ShownWindows(), closed));
        Assert.Empty(game.Runtime.Scenes.Active.GetAll<CharacterSkin>());
        // Removing the figures isn't enough: the model of a costume that was only looked at must
        // leave the loaded content as well.
        Assert.False(game.Runtime.Content.IsLoaded<Model>("Models/People/Skins/SKIN_POLICEMAN_3_LIGHTHOUSE"));
    }

    [Fact]
    public void TheDrumDressesTheManWhoseCostumeStandsInFront()
    {
        // With this record the tab opens the SkinsCatalog page, the drum, which the check of the
        // shown windows confirms.
        using var game = ShopTesting.Start(_folder, """ "AbConfig": { "correctParseMarker": true } """);
        var skins = game.Get<SkinsController>();
        // The costume has to be owned, or the drum couldn't put it on the man.
        skins.UnlockSkin("SKIN_POLICEMAN_1_HEDGE", null);
        game.Windows().OpenWindow(WindowType.SkinSelectorTopBar,
            new SkinSelectorTopBarPopupData(SelectSkinTab.PolicemanSkin, NpcType.Policeman));
        game.Test.Run(1);
        Assert.Equal("SkinSelectorTopBar SkinsCatalog", game.ShownWindows());

        game.Test.Click("ShiftDown");
        game.Test.Run(2);
        game.Test.Click("Select0");
        // The neighbour must still wear his default costume, since the selection belongs to the
        // policeman in front.
        Assert.Equal(("SKIN_POLICEMAN_1_HEDGE", "SKIN_DEFAULT"), (skins.GetSelectedSkin(NpcType.Policeman).Id, Worn(game)));
        game.Test.Run(1);
        Assert.Empty(new ScreenAudit(game.Test).TextFaults());

        game.Test.Press(Key.Escape);
        game.Test.Run(0.5f);
        Assert.Equal("", game.ShownWindows());
        Assert.Empty(game.Runtime.Scenes.Active.GetAll<CharacterSkin>());
    }

    [Fact]
    public void ALabelOfTheRecordHangsWholeOnItsCostumeUntilThatIsBought()
    {
        using var game = ShopTesting.Start(_folder, """
            "SkinCatalogViewConfig": { "correctParseMarker": true, "items": [
              { "storeId": "SKIN_NEIGHBOUR_1_LAUNDRY", "contents": [{ "type": "SpecialLabel", "data": { "data": "SHOP_LABEL_ONCE" } }] },
              { "storeId": "SKIN_NEIGHBOUR_3_DIVER", "contents": [{ "type": "SpecialLabel", "data": { "data": "SHOP_LABEL_ONCE" } }] }] }
            """);
        game.Give(PayoutId.GoldenApple, 120);
        Open(game);
        // The cards are read in scene order, so this also fixes that the diver stands before the
        // laundry costume.
        Assert.Equal(["SKIN_NEIGHBOUR_3_DIVER", Laundry], Labelled());
        Assert.Empty(new ScreenAudit(game.Test).TextFaults());

        Choose(game, Laundry);
        game.Test.Click("Buy");
        // Buying removes the label from the bought card alone, while the wardrobe stays open.
        Assert.Equal(["SKIN_NEIGHBOUR_3_DIVER"], Labelled());

        IEnumerable<string> Labelled() => game.Runtime.Scenes.Active.GetAll<SkinCatalogItemSkinViewV2>()
            .Where(card => card.LabelRoot.Object.GetInChildren<SpecialLabel>() is not null).Select(card => card.Entry.Id);
    }

    /// <summary>Even a costume from a box that was opened since the house was chosen isn't worn.</summary>
    [Fact]
    public void InTheCardboardHouseTheWardrobeKeepsTheMenInCardboard()
    {
        using var game = ShopTesting.Start(_folder);
        var (skins, houses) = (game.Get<SkinsController>(), game.Get<SelectSkinDataProvider>());
        // Bee is unlocked so that one step with Next can reach it.
        skins.UnlockSkin(Bee, null);
        game.Give(PayoutId.HouseSkin, name: Const.SKIN_DEFAULT_minecraft);

        game.Windows().OpenWindow(WindowType.SkinSwipe);
        game.Test.Run(1);
        game.Test.Click("Next");
        game.Test.Run(1);
        game.Test.Click("Select");
        Assert.Equal((Bee, true), (Worn(game), CanStep()));
        // The house changes while the window is open, so the window has to follow at once: the
        // cardboard costume is worn and Next no longer works.
        houses.ChangeHouseSkin(Const.SKIN_DEFAULT_minecraft);
        Assert.Equal((Const.SKIN_NEIGHBOUR_3_PIXELMAN, false), (Worn(game), CanStep()));
        game.Windows().CloseWindow(WindowType.SkinSwipe);

        // Equipping Bee directly goes round the window's disabled button. Even so, the cardboard
        // costume is the one worn once the wardrobe is open.
        skins.EquipSkin(NpcType.Neighbor, skins.GetSkin(Bee)!);
        Open(game);
        Assert.Equal(Const.SKIN_NEIGHBOUR_3_PIXELMAN, Worn(game));

        bool CanStep() => game.Windows().GetTopWindow()!.View.Canvas.Object.GetAllInChildren<Gloamvale.Engine.Interface.Controls.Button>()
            .Single(button => button.Object.Name == "Next").Interactable;
    }

    [Theory]
    [InlineData("Apply", "SKIN_NEIGHBOUR_3_ADMIRAL")]
    [InlineData("Close", Laundry)]
    public void TheFilterAppliesOnlyWhenItIsToldTo(string answer, string shown)
    {
        using var game = ShopTesting.Start(_folder);
        Open(game);
        game.Test.Click("Filter");
        game.Test.Run(0.5f);
        game.Test.Click("WARDROBE_FILTER_Epic");
        game.Test.Click(answer);
        game.Test.Run(0.5f);

        var cards = game.Runtime.Scenes.Active.GetAll<SkinCatalogItemSkinViewV2>().Select(card => card.Entry).ToList();
        Assert.Contains(cards, entry => entry.Id == shown);
        // After Close this must be false, so at least one card that isn't epic has to remain.
        // After Apply every card must be epic.
        Assert.Equal(answer == "Apply", cards.TrueForAll(entry => entry.Rarity == SkinRarity.EPIC));
    }

    [Fact]
    public void AFilterThatIsCalledBackOnItsWayOutStays()
    {
        using var game = ShopTesting.Start(_folder);
        Open(game);
        game.Test.Click("Filter");
        game.Test.Run(0.5f);
        game.Test.Click("Apply");
        // No time passes between the two clicks, so the filter is asked for again while it is
        // still closing. A second later it must be up, not removed by the end of that closing.
        game.Test.Click("Filter");
        game.Test.Run(1);
        Assert.EndsWith("SkinRarityFilter", game.ShownWindows());

        game.Test.Click("Apply");
        game.Test.Run(0.5f);
        Assert.DoesNotContain("SkinRarityFilter", game.ShownWindows());
    }

    /// <summary>Nobody owns anything here, so that no duplicate is drawn again.</summary>
    [Fact]
    public void BoxesAreAsFairAsTheRecordSays()
    {
        const int Boxes = 100_000;
        using var game = new TestGame();
        var drops = game.Runtime.Project.Create<SkinboxOpenController>();
        var (free, drawn, run) = (new int[3], new HashSet<Skin>(), 0);

        for (var box = 0; box < Boxes; box++)
        {
            // Even boxes go to the neighbour and odd ones to the policeman, 50,000 each.
            var skin = drops.OpenSkinbox(box % 2 == 0 ? NpcType.Neighbor : NpcType.Policeman);
            drawn.Add(skin);
            // Here run still counts the uncommon costumes in a row before this box. After four of
            // them the fifth box must hold something rarer, so it isn't a free draw and would
            // distort the shares if it were counted.
            if (run < 4)
                free[(int)skin.Rarity]++;
            run = skin.Rarity == SkinRarity.UNCOMMON ? run + 1 : 0;
            // A fifth uncommon costume in a row would make run 5 and fail here.
            Assert.InRange(run, 0, 4);
        }

        // The array is indexed by the rarity's value, so the shares follow the enum's order.
        // Rounding to two places absorbs the scatter of the draws.
        double[] shares = [.. free.Select(count => count / (double)free.Sum())];
        Assert.Equal([0.7, 0.25, 0.05], shares.Select(share => Math.Round(share, 2)));
        // Every costume that is neither default nor marked with an attribute must turn up at least
        // once, hidden ones included, and no other may.
        Assert.Equal(
            game.Get<SkinsController>().GetAllSkinsList(includeHidden: true)
                .Where(skin => skin.Rarity != SkinRarity.DEFAULT && skin.Attributes == SkinsAttributes.None)
                    .Select(skin => skin.Id).Order(),
            drawn.Select(skin => skin.Id).Order());
    }

    private static string Worn(TestGame game) => game.Get<SkinsController>().GetSelectedSkin(NpcType.Neighbor).Id;

    private static void Open(TestGame game)
    {
        game.Windows().OpenWindow(WindowType.SkinSelectorTopBar);
        game.Test.Run(1);
    }

    /// <summary>
    /// Clicks the card's own button and waits until the man has changed. The check at the end makes
    /// a test stop here, and not at a later step, if the choice was ignored.
    /// </summary>
    private static void Choose(TestGame game, string id)
    {
        game.Runtime.Scenes.Active.GetAll<SkinCatalogItemSkinViewV2>().First(card => card.Entry.Id == id)
            .Object.GetInChildren<Gloamvale.Engine.Interface.Controls.Button>()!.Click();
        game.Test.Run(1);
        Assert.Equal(id, Shown(game));
    }

    /// <summary>
    /// Needs exactly one preview in the scene, so it throws when the wardrobe isn't open. A man
    /// without a costume gives null.
    /// </summary>
    private static string? Shown(TestGame game) => game.Runtime.Scenes.Active.GetAll<Npc3DPreview>().Single().CurrentSkin?.Id;
}
