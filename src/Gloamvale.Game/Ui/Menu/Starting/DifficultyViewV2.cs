/*
 * Builds and redraws the window with the mode cards, the costume stands and the house plate. Build
 * wires the buttons to events for DifficultyV2, which answers with ChangeMode, ShowOtherTown and
 * SetPreviewState; the view doesn't choose a mode itself. The previews hang on _showing:
 * SetPreviewState begins it, the figures load asynchronously under its token, and ending it takes
 * them down. OnPush ends the showing and lets go of the pictures and the offline block.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Skins.Houses;
using Gloamvale.Game.Skins.Previews;
using Gloamvale.Game.Skins.Selection;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Widgets;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.NoInternet;
using Gloamvale.Game.Ui.Skin;
using static Gloamvale.Game.Ui.Skin.SkinColors;

namespace Gloamvale.Game.Ui.Menu.Starting;

/// <summary>
/// A card for each mode, with the neighbour's face. The neighbour and the policeman stand beside the cards in their costumes, with the
/// picture of the house above the neighbour.
/// </summary>
[WindowTemplate(WindowType.Difficulty, WindowAttribute.Modal)]
public sealed class DifficultyViewV2 : ViewUi<DifficultyV2, IDifficultyBtnClick>
{
    [Inject] private readonly ViewPool _viewPool = null!;
    [Inject] private readonly SkinsController _skins = null!;
    [Inject] private readonly SelectSkinDataProvider _wardrobe = null!;
    [Inject] private readonly HouseSkinSavesHolder _houses = null!;
    [Inject] private readonly HouseSkinSettingsAsset _houseSettings = null!;
    [Inject] private readonly NoInternetDisablerFactory _disablers = null!;

    private readonly List<(DifficultyMode Mode, Button Card, Element ChosenMark, Element SavedMark)> _cards = [];
    /// <summary>
    /// A man's position in this list is also his place on the stage, as ShowPreview passes it to
    /// ShopPlace.
    /// </summary>
    private readonly List<(NpcType Man, Image Image, Label Name, Element NewMark)> _previews = [];
    private Button _playBtn = null!;
    private Button _playNewGameBtn = null!;
    private Button _startOverBtn = null!;
    private Button _playForAdsBtn = null!;
    private Button _buyGhostBtn = null!;
    private Element _adsIcon = null!;
    private Element _otherTown = null!;
    private PictureFile _house = null!;
    private Label _houseName = null!;
    private Element _newHouseMark = null!;
    private NoInternetDisablerUI? _offline;
    private Lifetime _showing;

    /// <param name="ghostPrice">Null when Ghost mode is not for sale, or owned.</param>
    public void ChangeMode(DifficultyMode chosen, DifficultyMode? saved, string? ghostPrice)
    {
        foreach (var (mode, card, chosenMark, savedMark) in _cards)
            (card.IsChosen, chosenMark.Shown, savedMark.Shown) = (mode == chosen, mode == chosen, mode == saved);

        var isGhost = chosen == DifficultyMode.Ghost;
        // With Hard saved, choosing Hard shows Continue and the secondary New Game, and choosing
        // Normal shows the primary New Game alone. Ghost then shows PlayForAds, joined by the
        // buying button and the video icon when there is a price.
        _playBtn.Shown = _startOverBtn.Shown = chosen == saved;
        (_playNewGameBtn.Shown, _playForAdsBtn.Shown) = (!isGhost && chosen != saved, isGhost);
        _buyGhostBtn.Shown = _adsIcon.Shown = _playForAdsBtn.StandsBack = isGhost && ghostPrice is not null;
        // Replacing with a null price just takes the placeholder out, which is not seen, as the
        // button is hidden then.
        _buyGhostBtn.Caption!.Text = Runtime.Texts.Get("DIFFICULTY_BUY_GHOST").Replace("{0}", ghostPrice);
        // ChangeMode runs on each redraw, so a disabler that is already there is kept instead of
        // adding a second one.
        if (_adsIcon.Shown)
            _offline ??= _disablers.Create(_playForAdsBtn, _playForAdsBtn, scale: 1.5f);
        else
            LiftOfflineBlock();
    }

    /// <summary>Says why the saved game can't go on.</summary>
    public void ShowOtherTown(bool isShown) => _otherTown.Shown = isShown;

    /// <summary>Without them, their models are free for others.</summary>
    public void SetPreviewState(bool isDisplayed)
    {
        // Ended first in both cases, so a call with true while the figures are up starts them over
        // with a new token.
        _showing.End(Log);
        if (!isDisplayed)
            return;

        _showing.Begin();

        // A house that the game no longer has plays the plain level.
        var house = _houses.EquippedSkin;
        ShowHouse(_houseSettings.GetSkinById(_houseSettings.IsSkinIdExist(house) ? house : HouseSkinSavesHolder.SkinDefault));
        foreach (var (index, (man, image, name, newMark)) in _previews.Index())
        {
            newMark.Shown = _wardrobe.HasNewNpcSkins(man);
            // Not awaited, so one man's slow model does not hold up the other's.
            ShowPreview(_skins.GetSelectedSkin(man), index, image, name, _showing.Token).Forget(Log);
        }
    }

    /// <summary>Somebody wears something else now.</summary>
    public void UpdatePreviews()
    {
        // While the wardrobe is open the previews are down on purpose, and a costume change must
        // not bring them back before it closes.
        if (!_showing.HasEnded)
            SetPreviewState(isDisplayed: true);
    }

    public override void OnPush()
    {
        // The showing ends before the pictures that its figures are drawn into are released.
        SetPreviewState(isDisplayed: false);
        // The artwork is null until a figure has been shown. It stays on the image after the
        // release, and ShowPreview uses it again.
        foreach (var (_, image, _, _) in _previews)
            (image.Artwork as PictureArtwork)?.Picture.Release();
        _house.Clear();
        LiftOfflineBlock();
    }

    protected override void Build(Element root)
    {
        var dialog = root.AddDialog("DIFFICULTY_TITLE", width: 1400);
        var cards = dialog.Body.Add("Modes").LaidOut(new Row(20, Stretches: true));
        foreach (var mode in Enum.GetValues<DifficultyMode>())
            AddCard(cards, mode);
        _otherTown = dialog.Body.AddNote("DIFFICULTY_OTHER_TOWN").Colored(Cream);

        _buyGhostBtn = Add(DifficultyBtn.BuyGhost, null, ButtonKind.Positive);
        _playForAdsBtn = Add(DifficultyBtn.PlayForAds, "DIFFICULTY_NEW_GAME", ButtonKind.Primary);
        _adsIcon = _playForAdsBtn.AddIcon(Icons.Video, 44, Ink);
        // This and the next button both raise PlayNew. There are two because one is the main
        // button, and the other takes second rank beside Continue.
        _playNewGameBtn = Add(DifficultyBtn.PlayNew, "DIFFICULTY_NEW_GAME", ButtonKind.Primary);
        _startOverBtn = Add(DifficultyBtn.PlayNew, "DIFFICULTY_NEW_GAME", ButtonKind.Secondary);
        _playBtn = Add(DifficultyBtn.Play, "DIFFICULTY_CONTINUE", ButtonKind.Primary).Named("Continue");
        OnClick(dialog.CloseButton, () => this.Event1(DifficultyBtn.Back));

        // The neighbour gets x -820 and the policeman 820, and this order gives them places 0 and
        // 1.
        foreach (var (man, side, type) in new[]
            { (NpcType.Neighbor, -1, DifficultyBtn.ChangeNeighborSkin), (NpcType.Policeman, 1, DifficultyBtn.ChangePolicemanSkin) })
        {
            var stand = root.AddControl<Button>($"{type}", SkinArt.HudPlate, growth: 0.03f).At(Anchor.Center, side * 820, 60).Sized(236);
            stand.LaidOut(new Column(6)).Padded(new Insets(8, 10, 8, 18));
            var (figure, name) = (stand.AddImage("Figure").Sized(220, 480), stand.AddHudText().With(label => label.FontSize = 28));
            var caption = stand.AddRow(10);
            caption.AddIcon(Icons.Hanger, 36, Amber);
            caption.AddStyled("Caption", "MENU_COSTUMES", SkinText.Strong, 28, Amber).Wraps = false;
            _previews.Add((man, figure, name, stand.AddIcon(Icons.GoldStar, 64).At(Anchor.TopRight, 10, -16)));
            OnClick(stand, () => this.Event1(type));
        }
        AddHouse(root.AddControl<Button>($"{DifficultyBtn.ChangeHouseSkin}", SkinArt.HudPlate, growth: 0.03f)
            .At(Anchor.Center, -820, -388).Sized(236));

        // Primary buttons answer the pad's Start key. Outside Ghost mode ChangeMode shows exactly
        // one primary button, so the key has one meaning there.
        Button Add(DifficultyBtn type, string? term, ButtonKind kind) => dialog.Buttons.AddButton($"{type}", term, kind).Sized(null, 104)
            .With(button => (button.MinSize, button.Keys) = (new Vector2(400, 0), kind == ButtonKind.Primary ? [Key.PadStart] : []))
                .With(button => OnClick(button, () => this.Event1(type)));
    }

    /// <summary>
    /// A mode's name is part of its keys: Ghost needs the picture Pictures/Faces/Ghost and the
    /// texts DIFFICULTY_Ghost and DIFFICULTY_Ghost_TEXT. The click casts the mode to DifficultyBtn,
    /// so the numbers of the two enums must match.
    /// </summary>
    private void AddCard(Element row, DifficultyMode mode)
    {
        var card = row.AddOptionCard($"{mode}").Growing();
        card.LaidOut(new Column(8) { Alignment = Anchor.Top }).Padded(new Insets(18, 18, 18, 40));
        var chosenMark = card.AddImage("Chosen", SkinArt.ChosenFrame).Filling();
        var portrait = card.AddImage("Portrait", SkinArt.Well).Sized(null, 236);
        portrait.AddIcon(new PictureArtwork(Runtime.Content.Require<Picture>($"Pictures/Faces/{mode}")), 270).At(Anchor.Bottom, 0, -4);
        card.AddHeading($"DIFFICULTY_{mode}").FontSize = 48;
        card.AddNote($"DIFFICULTY_{mode}_TEXT").Colored(Cream);

        var savedMark = card.AddImage("Saved", SkinArt.GreenButton).At(Anchor.Bottom, 0, 26);
        savedMark.LaidOut(new Row()).Padded(new Insets(24, 6, 24, 14));
        savedMark.AddStyled("Caption", "DIFFICULTY_SAVED", SkinText.Strong, 28, Cream);
        _cards.Add((mode, card, chosenMark, savedMark));
        OnClick(card, () => this.Event1((DifficultyBtn)mode));
    }

    private void AddHouse(Button button)
    {
        button.LaidOut(new Column(4)).Padded(new Insets(8, 10, 8, 12));
        _house = button.Add<PictureFile>("House").Sized(216, 162);
        _houseName = button.AddHudText().With(label => label.FontSize = 28);
        _newHouseMark = button.AddIcon(Icons.GoldStar, 64).At(Anchor.TopRight, 10, -16);
        OnClick(button, () => this.Event1(DifficultyBtn.ChangeHouseSkin));
    }

    private void ShowHouse(HouseSkinData house)
    {
        (_houseName.Term, _newHouseMark.Shown) = (house.Title, _wardrobe.HasNewHouseSkins());
        _house.Show(house.Picture).Forget(Log);
    }

    /// <summary>
    /// The image stays invisible until the costume is on, so neither an empty picture nor the
    /// former costume shows. The name is set at once.
    /// </summary>
    private async Task ShowPreview(Skins.Skin skin, int index, Image image, Label name, CancellationToken opening)
    {
        (image.Opacity, name.Term) = (0, skin.Id);
        // 280 by 611 has the same shape as the 220 by 480 image, about 0.458, so the figure isn't
        // stretched.
        var artwork = (PictureArtwork)(image.Artwork ??= new PictureArtwork(Picture.ForCamera(280, 611)));
        var preview = await _viewPool.PopPreview(SkinStage.ShopPlace(index), artwork.Picture, opening);
        await preview.CreateSkin(skin);
        image.Opacity = 1;
    }

    /// <summary>
    /// Can be called with no disabler present. The button is made pressable again here, in case the
    /// disabler had locked it.
    /// </summary>
    private void LiftOfflineBlock()
    {
        _offline?.Dispose();
        (_offline, _playForAdsBtn.Interactable) = (null, true);
    }
}
