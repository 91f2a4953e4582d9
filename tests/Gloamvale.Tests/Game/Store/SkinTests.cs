/*
 * Follows a skin from its box to the character that wears it. The tests open boxes through
 * payouts, inventory items or SkinboxOpenController, answer the panel for a new skin or for a
 * duplicate, and check SkinsController, the purse and the windows. Others look behind the show: at
 * the odds of a draw, at what survives a kill, and at whether pooled figures and previews come
 * back in order. A skin counts as new or as a duplicate by whether it was unlocked beforehand, so
 * several tests call UnlockSkin before anything is opened.
 */
using Gloamvale.Engine.Animation;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Skins.Previews;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Tests.Game.Store;

public sealed class SkinTests : IDisposable
{
    /// <summary>
    /// A policeman's skin that is locked in new saves and brings 30 apples as a duplicate.
    /// </summary>
    private const string Hedge = "SKIN_POLICEMAN_1_HEDGE";

    private readonly TempFolder _folder = new();

    public void Dispose() => _folder.Dispose();

    [Fact]
    public void BoxesOfSeveralPayoutsOpenOneByOneEachForItsOwnCharacter()
    {
        using var game = ShopTesting.Start(_folder);
        var skins = game.Get<SkinsController>();
        List<NpcType> drawn = [];
        // Subscribed before any box is given, so no draw is missed.
        game.Get<SkinboxOpenController>().OnSkinboxOpened += skin => drawn.Add(skins.GetSkinsControllerDataBySkin(skin.Id)!.NpcType);

        game.Give(PayoutId.PolicemanSkinBox, 2);
        game.Give(PayoutId.NeighborSkinBox, 1);
        // The draws are random, so a policeman's second box may hold a duplicate; each round
        // therefore waits for either panel and answers the one that came. The count shows that the
        // next box stays shut until then.
        for (var box = 1; box <= 3; box++)
        {
            game.Test.Until(() => game.Runtime.Interface.Shows("SKINBOX_EQUIP") || game.Runtime.Interface.Shows("SKIN_DUPLICATE_TITLE"));
            Assert.Equal(box, drawn.Count);
            var isNew = game.Windows().IsOpen(WindowType.OpeningSkinBoxPanel);
            game.Test.Click(isNew ? "Equip" : "Sell");
            if (isNew)
                game.Test.Click("Ok");
        }
        game.Test.Run(1);

        // The order is not that of giving: the neighbour's box came last and is opened first.
        Assert.Equal([NpcType.Neighbor, NpcType.Policeman, NpcType.Policeman], drawn);
        Assert.All(drawn, man => Assert.NotEqual(SkinRarity.DEFAULT, skins.GetSelectedSkin(man).Rarity));
        Assert.Equal("", game.ShownWindows());
    }

    /// <summary>
    /// The skin is drawn and two more boxes wait when the game is cut off after one second of the
    /// show. The next game must know the skin as unlocked, or have the 30 apples if it was a
    /// duplicate, and still hold both boxes.
    /// </summary>
    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 30)]
    public void AKillDuringTheShowLosesNeitherTheDrawnSkinNorTheBoxesBehindIt(bool isOwned, int apples)
    {
        TempFolder killed;
        using (var game = ShopTesting.Start(_folder))
        {
            if (isOwned)
                game.Get<SkinsController>().UnlockSkin(Hedge, null);
            game.Get<SkinboxOpenController>().OpenSkinbox(game.Get<SkinsController>().GetSkin(Hedge)!);
            game.Give(PayoutId.PolicemanSkinBox, 2);
            game.Test.Run(1);
            // Copied while the game runs, so nothing that is saved on its disposal can help the
            // test.
            killed = _folder.Snapshot();
        }

        // Declared before the game, because using declarations are disposed in reverse: the game
        // ends first, then its folder goes.
        using var saves = killed;
        using var next = new TestGame(saves.Path);
        Assert.False(next.Get<SkinsController>().IsSkinLocked(Hedge));
        Assert.Equal((apples, 2), (next.Apples(), next.Get<SkinsDataHolder>().GetBoxCount(NpcType.Policeman)));
    }

    /// <summary>
    /// In this level the panel offers to keep the costume and not to equip it. Even when it is
    /// equipped by a direct call, the listener hears of a single skin, a pixel one; the choice
    /// shows once a usual scene is loaded.
    /// </summary>
    [Fact]
    public void InTheCardboardTownANewCostumeCanOnlyBeKeptForLater()
    {
        using var game = ShopTesting.Start(_folder);
        game.LoadShopScene(Scenes.Level1Minecraft);
        var (skins, worn) = (game.Get<SkinsController>(), new List<SkinWorld>());
        skins.SubscribeOnSkinSelect(NpcType.Policeman, skin => worn.Add(skin.SkinWorld));
        game.Get<SkinboxOpenController>().OpenSkinbox(skins.GetSkin(Hedge)!);
        game.Test.Until(() => game.Test.Texts().Contains(game.Test.Text("SKINBOX_KEEP")));
        Assert.DoesNotContain(game.Test.Text("SKINBOX_EQUIP"), game.Test.Texts());
        game.Test.Click("Keep");

        skins.EquipSkin(NpcType.Policeman, skins.GetSkin(Hedge)!);
        Assert.Equal([SkinWorld.Pixel], worn);
        game.LoadShopScene();
        Assert.Equal(Hedge, skins.GetSelectedSkin(NpcType.Policeman).Id);
    }

    /// <summary>
    /// Cuts the show at its first frame, after 60 and after 170. The back key changes nothing,
    /// while closing the window from code still unlocks the skin, pays no apples and lets the time
    /// run on.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(60)]
    [InlineData(170)]
    public void AShowThatIsCutShortGivesTheSkinAndLeavesNothingBehind(int frames)
    {
        using var game = ShopTesting.Start(_folder);
        game.LoadShopScene("Level");
        var skin = game.Get<SkinsController>().GetSkin(Hedge)!;
        game.Get<SkinboxOpenController>().OpenSkinbox(skin);
        game.Test.Until(() => game.Windows().IsOpen(WindowType.OpeningSkinBoxPanel));
        game.Test.Step(frames);
        game.Test.Press(Key.Escape);
        Assert.True(game.Get<TimeManager>().IsPaused && !skin.IsUnlocked);

        game.Windows().CloseWindow(WindowType.OpeningSkinBoxPanel);
        game.Test.Run(6);

        Assert.Equal((true, 0, "", false), (skin.IsUnlocked, game.Apples(), game.ShownWindows(), game.Get<TimeManager>().IsPaused));
        var model = game.Test.Await(game.Get<SkinsPool>().Pop(skin));
        // The model from the pool must stand alone under its parent and be back on the default
        // layer, without remains of the show.
        Assert.Single(model.SkinComponent.Object.Parent!.Children);
        Assert.Equal(Layers.Default, model.SkinComponent.Object.Layer);
    }

    /// <summary>
    /// A duplicate from a box and one from a prize end in the same panel, which has to be answered
    /// with its button: the back key pays nothing, and selling pays 30 once.
    /// </summary>
    [Theory]
    [InlineData("a box")]
    [InlineData("a prize")]
    public void ADuplicateIgnoresTheBackKeyAndPaysOnce(string source)
    {
        using var game = ShopTesting.Start(_folder);
        game.Get<SkinsController>().UnlockSkin(Hedge, null);
        if (source == "a box")
            game.Get<SkinboxOpenController>().OpenSkinbox(game.Get<SkinsController>().GetSkin(Hedge)!);
        else
            game.Get<IPayoutProvider>().GivePayout("Prize", [new() { id = PayoutId.Skin, name = Hedge, count = 1 }]);
        game.Test.Until(() => game.Windows().IsOpen(WindowType.SkinOhNoPanel));

        game.Test.Press(Key.Escape);
        Assert.Equal(0, game.Apples());
        game.Test.Click("Sell");
        game.Test.Run(6);

        Assert.Equal((30, ""), (game.Apples(), game.ShownWindows()));
    }

    /// <summary>
    /// Three uncommon skins in a row leave the draw open, a fourth rules out another uncommon one,
    /// and after twelve rare ones just an epic is possible. If the pool has no epic skin, the same
    /// run falls back to everything the pool does have.
    /// </summary>
    [Theory]
    [InlineData("UNCOMMON UNCOMMON UNCOMMON", 3, "RARE EPIC UNCOMMON")]
    [InlineData("UNCOMMON UNCOMMON UNCOMMON UNCOMMON", 3, "EPIC RARE")]
    [InlineData("RARE RARE RARE RARE RARE RARE RARE RARE RARE RARE RARE RARE", 3, "EPIC")]
    [InlineData("RARE RARE RARE RARE RARE RARE RARE RARE RARE RARE RARE RARE", 2, "RARE UNCOMMON")]
    public void RunsOfBadLuckNarrowTheDrawToWhatThePoolCanGive(string before, int rarities, string possible)
    {
        using var game = new TestGame();
        // Each skin has its rarity as its id, so the words of a case name both the skins opened
        // before and the results.
        Skin[] pool = [.. Enum.GetValues<SkinRarity>().Take(rarities).Select(rarity => new Skin($"{rarity}", rarity))];
        var collections = new SkinsCollectionsHolder([new SkinsCollections(NpcType.Peter, new SkinsCollection("Default", pool))]);
        var drops = game.Runtime.Project.Create<SkinboxOpenController>(collections);

        // Lazy: the 300 draws happen while the assertion below enumerates them, and a second
        // enumeration would draw anew.
        var drawn = Enumerable.Range(0, 300).Select(_ =>
        {
            // Each draw starts from a cleared history and replays the same run, otherwise its own
            // result would count towards the next one.
            game.Get<SkinboxesDataHolder>().Clear();
            foreach (var id in before.Split(' '))
                drops.OpenSkinbox(pool.First(skin => skin.Id == id));
            return drops.OpenSkinbox(NpcType.Peter).Id;
        });

        Assert.Equal(possible.Split(' ').Order(), drawn.Distinct().Order());
    }

    /// <summary>
    /// The pool hands out the very figure that was pushed with the shop's animator. By then it must
    /// have its walking clip and a move speed of 1 again.
    /// </summary>
    [Fact]
    public void AFigureThatHasPosedInTheShopCanWalkAfterwards()
    {
        using var game = ShopTesting.Start(_folder);
        var (pool, skin) = (game.Get<SkinsPool>(), game.Get<SkinsController>().GetSkin(Hedge)!);
        var figure = game.Test.Await(pool.Pop(skin));
        figure.SetAnimator(game.Runtime.Content.Require<AnimatorController>(skin.ShopAnimControllerName));
        pool.Push(figure);

        Assert.Same(figure, game.Test.Await(pool.Pop(skin)));
        Assert.Equal(1, figure.AnimatorController.GetFloat(CharacterAnimators.MoveSpeed));
        Assert.True(figure.GetClipDuration("walk") > 0);
    }

    /// <summary>
    /// Three box items leave the inventory when the menu loads. One is being opened at once, so two
    /// are still counted, as boxes of the neighbour.
    /// </summary>
    [Fact]
    public void TheMenuOpensTheBoxesThatWereCarriedHome()
    {
        using var game = ShopTesting.Start(_folder);
        game.Get<IInventoryProvider>().Payout(ItemType.SkinBox, 3);

        game.LoadShopScene();

        Assert.Equal((0, 2), (game.Get<IInventoryProvider>().GetItemsCount(), game.Get<SkinsDataHolder>().GetBoxCount(NpcType.Neighbor)));
        Assert.Equal("OpeningSkinBoxPanel", game.ShownWindows());
    }

    [Fact]
    public void TheLatestRequestOfAPreviewWinsAndEveryModelComesBack()
    {
        using var game = ShopTesting.Start(_folder);
        var skins = game.Get<SkinsController>().GetAllSkinsList(includeHidden: true);
        var preview = game.Test.Await(game.Get<ViewPool>().PopAsync<Npc3DPreview>(nameof(Npc3DPreview)))!;

        // Not awaited, so the second request overtakes the first; after a second there must be one
        // model, that of the later request.
        _ = preview.CreateSkin(skins[1]);
        game.Test.Await(preview.CreateSkin(skins[0]));
        game.Test.Run(1);
        Assert.Equal((skins[0], 1), (preview.CurrentSkin, preview.Root.Children.Count));

        _ = preview.CreateSkin(skins[2]);
        // Given back while a model is still being made. That model must not turn up under the
        // preview afterwards.
        preview.Push();
        game.Test.Run(1);
        Assert.Empty(preview.Root.Children);
    }
}
