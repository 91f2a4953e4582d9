/*
 * Holds the logic that the difficulty windows share, and the controller of the window with
 * costumes and houses. A button event goes to the controller's OnEvent, which deals with what is
 * its own and leaves modes, Back and new games to DifficultyBase. The base keeps CurrentMode and
 * calls the derived ShowMode after changing it, and StoryStart does the starting. Between Open and
 * OnClose, DifficultyV2 also listens for costume and house changes, and it takes the previews down
 * while the wardrobe is open.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Skins.Houses;
using Gloamvale.Game.Skins.Selection;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Menu.Starting;

/// <summary>The first four are the modes, by their numbers.</summary>
public enum DifficultyBtn
{
    Ghost = 0,
    Normal = 1,
    Hard = 2,
    Insane = 3,
    Back = 4,
    Play = 5,
    PlayNew = 6,
    PlayForAds = 7,
    Apple = 8,
    ChangeNeighborSkin = 9,
    ChangeHouseSkin = 10,
    BuyGhost = 11,
    ChangePolicemanSkin = 12,
}

public interface IDifficultyBtnClick : IEvent<IDifficultyBtnClick, DifficultyBtn>;

/// <summary>What both difficulty windows do: choose a mode, and start a game in it.</summary>
public abstract class DifficultyBase<TView>(TView view, IWindowHandler windows, StoryStart story, AnalyticProvider analytics)
    : Controller<TView>(view, windows), IDifficultyBtnClick where TView : ScenarioView, IWindowView
{
    protected DifficultyMode CurrentMode { get; private set; }

    protected StoryStart Story => story;

    public override void Open(object? openData)
    {
        CurrentMode = story.OpeningMode;
        analytics.GetEvent<IOpenWindowWithValueDesignAe>().Publish(Type, CurrentMode.ToString());
        ShowMode();
    }

    public virtual void OnEvent(DifficultyBtn btnType)
    {
        switch (btnType)
        {
            // Works because the modes hold the lowest numbers; a button numbered below Insane
            // would be taken for a mode.
            case <= DifficultyBtn.Insane:
                // Relies on ButtonId having the four modes in a row in the same order, so that
                // Hard, 2, is reported as Ghost + 2.
                Report(ButtonId.Ghost + (int)btnType);
                CurrentMode = (DifficultyMode)btnType;
                ShowMode();
                break;
            case DifficultyBtn.Back:
                Report(ButtonId.Back);
                Close();
                break;
            case DifficultyBtn.PlayNew:
                Report(ButtonId.NewGame);
                // CurrentMode is read when the game starts, not when the question is asked.
                AskIfItCostsTheStory(() => story.NewGame(CurrentMode));
                break;
            case DifficultyBtn.PlayForAds:
                AskIfItCostsTheStory(() =>
                {
                    // Inside the callback, so a player who turns the question down isn't reported;
                    // PlayNew above is reported on the press.
                    Report(ButtonId.ADS);
                    story.Ghost().Forget(Runtime.Log);
                });
                break;
            default:
                // Buttons that belong to one window alone must be handled in its override before
                // they get here.
                throw new ArgumentOutOfRangeException(nameof(btnType), btnType, null);
        }
    }

    protected abstract void ShowMode();

    protected void Report(ButtonId button) => analytics.GetEvent<IWindowButtonDesignAe>().Publish(Type, button);

    private void AskIfItCostsTheStory(Action start)
    {
        if (story.HasSavedStory)
            WindowHandler.OpenWindow(WindowType.StartNewGame, new StartNewGamePopupData(start));
        else
            start();
    }
}

public sealed class DifficultyV2(
    DifficultyViewV2 view, IWindowHandler windows, StoryStart story, AnalyticProvider analytics, IStoreProvider store,
    SelectSkinDataProvider wardrobe, SkinsController skins, HouseSkinSavesHolder houses)
    : DifficultyBase<DifficultyViewV2>(view, windows, story, analytics)
{
    private const string GhostProduct = StoryStart.GhostModeProductId;

    public override void Open(object? openData)
    {
        // Comes before the subscriptions, so a skin update raised while dressing does not redraw a
        // window that is still opening.
        wardrobe.DressForHouse();
        ConcreteView.SetPreviewState(isDisplayed: true);
        skins.OnEquippedSkinUpdate += ShowWorn;
        houses.OnEquippedSkinUpdate += ShowWorn;
        base.Open(openData);
    }

    public override void OnClose()
    {
        // Undoes what Open added; left in place, a further opening would add one more redraw per
        // skin change.
        skins.OnEquippedSkinUpdate -= ShowWorn;
        houses.OnEquippedSkinUpdate -= ShowWorn;
    }

    /// <summary>It is about as large as what opens over it, and would stick out behind that.</summary>
    public override void Block() => ConcreteView.Transform.Opacity = 0;

    public override void Unblock() => ConcreteView.Transform.Opacity = 1;

    public override void OnEvent(DifficultyBtn btnType)
    {
        switch (btnType)
        {
            case DifficultyBtn.Play:
                WindowHandler.OpenWindow(WindowType.ChangeLevel);
                break;
            case DifficultyBtn.BuyGhost:
                BuyGhost(Token);
                break;
            case DifficultyBtn.ChangeNeighborSkin:
                OpenWardrobe(SelectSkinTab.NeighbourSkin, NpcType.Neighbor);
                break;
            case DifficultyBtn.ChangeHouseSkin:
                OpenWardrobe(SelectSkinTab.HouseSkin, NpcType.None);
                break;
            case DifficultyBtn.ChangePolicemanSkin:
                OpenWardrobe(SelectSkinTab.PolicemanSkin, NpcType.Policeman);
                break;
            default:
                base.OnEvent(btnType);
                break;
        }
    }

    protected override void ShowMode()
    {
        // The checks stop at the first that fails, so the product is not looked up in a store that
        // is not initialised. Without a price the view hides the buying button.
        var isForSale = store.IsInit && store.HasProduct(GhostProduct) && !store.IsProductBoughtSafe(GhostProduct);
        ConcreteView.ChangeMode(CurrentMode, Story.ContinuableMode, isForSale ? store.GetProduct(GhostProduct).GetPriceString() : null);
        ConcreteView.ShowOtherTown(Story.IsInOtherTown);
    }

    private void ShowWorn()
    {
        ConcreteView.UpdatePreviews();
        ShowMode();
    }

    /// <summary>The men leave their places for as long as they are dressed.</summary>
    private void OpenWardrobe(SelectSkinTab tab, NpcType man)
    {
        // Kept from the time of the press, so that a wardrobe closed after this window has gone
        // does not bring the previews back.
        var opening = Token;
        ConcreteView.SetPreviewState(isDisplayed: false);
        WindowHandler.OpenWindow(WindowType.SkinSelectorTopBar, new SkinSelectorTopBarPopupData(tab, man, () =>
        {
            if (opening.IsCancellationRequested)
                return;

            ConcreteView.SetPreviewState(isDisplayed: true);
            ShowMode();
        }));
    }

    private void BuyGhost(CancellationToken opening) => store.BuyProduct(GhostProduct, isBought =>
    {
        if (!isBought || opening.IsCancellationRequested)
            return;

        // Asked first: buying a mode isn't a wish to begin it at once.
        ShowMode();
        // Opened even without a saved story, unlike PlayForAds, so a purchase is followed by a
        // question in either case.
        WindowHandler.OpenWindow(WindowType.StartNewGame, new StartNewGamePopupData(() => Story.Ghost().Forget(Runtime.Log)));
    });
}
