/*
 * Lets the player leaf through the neighbour's unlocked costumes and put one on, with a 3D figure
 * that moves to suit the difficulty. Arrows and swipes both arrive in OnEvent and only change the
 * preview; Select equips what is shown. When a worn costume or house changes, ShowWorn brings the
 * worn costume back into view, while a change of difficulty goes straight to the view's Act. The
 * view's OnPop has to fetch the preview before any of this, since Show and Act use it without a
 * check.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Skins.Houses;
using Gloamvale.Game.Skins.Previews;
using Gloamvale.Game.Skins.Selection;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Wardrobe;

/// <summary>Beside the older difficulty window: the neighbour in the player's costumes, moving as the chosen mode makes him.</summary>
public sealed class SkinSwipe(
    SkinSwipeView view, IWindowHandler windows, SkinsController skins, HouseSkinSavesHolder houses, SelectSkinDataProvider provider,
    DifficultyDataHolder difficulty)
    : Controller<SkinSwipeView>(view, windows), SkinSwipeView.IBtnClick
{
    /// <summary>
    /// The costume on show, which may differ from the worn one: the arrows count from it, and
    /// Select equips it.
    /// </summary>
    private Skins.Skin _shown = null!;

    public override void Open(object? openData)
    {
        skins.OnEquippedSkinUpdate += ShowWorn;
        houses.OnEquippedSkinUpdate += ShowWorn;
        difficulty.OnDifficultyChanged += ConcreteView.Act;
        ShowWorn();
    }

    public override void OnClose()
    {
        skins.OnEquippedSkinUpdate -= ShowWorn;
        houses.OnEquippedSkinUpdate -= ShowWorn;
        difficulty.OnDifficultyChanged -= ConcreteView.Act;
    }

    /// <summary>It belongs to the window beside it.</summary>
    public override void Back()
    {
        if (WindowHandler.IsOpen(WindowType.Difficulty))
            WindowHandler.CloseWindow(WindowType.Difficulty);
        else
            Close();
    }

    public void OnEvent(SkinSwipeView.BtnType button)
    {
        // SetSkinChangeAvailable only disables the buttons, and a swipe raises its event without
        // them, so the block is checked here too.
        if (provider.IsGameModeBlocksNeighbourSkinChange)
            return;
        if (button == SkinSwipeView.BtnType.Select)
        {
            // Nothing is redrawn here; the buttons follow when OnEquippedSkinUpdate calls
            // ShowWorn.
            skins.EquipSkin(NpcType.Neighbor, _shown);
            return;
        }

        var owned = skins.GetUnlockedSkins(NpcType.Neighbor);
        // With 4 owned, Next from 3 gives 4 and wraps to 0, and Previous from 0 gives -1 and wraps
        // to 3. Count is added below because % keeps the minus sign.
        var next = owned.IndexOf(_shown) + (button == SkinSwipeView.BtnType.Next ? 1 : -1);
        Show(owned[(next + owned.Count) % owned.Count]).Forget(Runtime.Log);
    }

    private void ShowWorn()
    {
        ConcreteView.SetSkinChangeAvailable(!provider.IsGameModeBlocksNeighbourSkinChange);
        Show(skins.GetSelectedSkin(NpcType.Neighbor)).Forget(Runtime.Log);
    }

    private async Task Show(Skins.Skin skin)
    {
        // Set before the wait, so that quick presses go on from the newest costume and not from
        // the last one loaded.
        _shown = skin;
        await ConcreteView.Show(skin);
        // Has to follow the wait, so that the new figure gets the mode's animation.
        ConcreteView.Act(difficulty.GetCurrentDifficultyMode);
    }
}

[WindowTemplate(WindowType.SkinSwipe, WindowAttribute.Modal)]
public sealed class SkinSwipeView : ViewUi<SkinSwipe, SkinSwipeView.IBtnClick>
{
    /// <summary>
    /// Indexed by the number of the DifficultyMode, so the order must follow that enum, and a
    /// further mode needs a further entry.
    /// </summary>
    private static readonly string[] Acts =
        [Const.SkinCatalogAnimationIdle, Const.SkinCatalogAnimationRun, Const.SkinCatalogAnimationCatch, Const.SkinCatalogAnimationInsane];

    [Inject] private readonly ViewPool _viewPool = null!;

    /// <summary>
    /// The same 250 by 560 as the figure's image, so that nothing is stretched.
    /// </summary>
    private readonly Picture _picture = Picture.ForCamera(250, 560);
    private Npc3DPreview _preview = null!;
    private Image _figure = null!;
    private Label _name = null!;
    private Button _next = null!;
    private Button _previous = null!;
    private Button _select = null!;
    private Element _selected = null!;

    public enum BtnType
    {
        Next = 0,
        Previous = 1,
        Select = 2,
    }

    public interface IBtnClick : IEvent<IBtnClick, BtnType>;

    public void SetSkinChangeAvailable(bool isAvailable) =>
        _next.Interactable = _previous.Interactable = _select.Interactable = isAvailable;

    public async Task Show(Skins.Skin skin)
    {
        (_name.Term, _select.Shown, _selected.Shown) = (skin.Id, !skin.IsSelected, skin.IsSelected);
        // Name and buttons have changed already while the model loads. OnPop made the figure
        // invisible, so the first one appears only when it is ready.
        await _preview.CreateSkin(skin);
        _figure.Opacity = 1;
    }

    public void Act(DifficultyMode mode) => _preview.PlayAnim(Acts[(int)mode]);

    public override async Task OnPop()
    {
        _figure.Opacity = 0;
        _preview = await _viewPool.PopPreview(SkinStage.WardrobePlace, _picture, Token);
    }

    public override void OnPush() => _picture.Release();

    protected override void Build(Element root)
    {
        var column = root.AddColumn(10).At(Anchor.Left, 8, 20).Sized(262);
        _figure = column.AddImage("Figure", new PictureArtwork(_picture)).Sized(250, 560);
        var swipe =
            _figure.Object.Add(new SelectSkinSwipeHelper { HorizontalSwipeMode = SwipeMode.Discrete, MinDiscreteSwipeDistance = 19 });
        // A positive X means Next here, whereas the catalogue's swipe takes it as one back.
        swipe.OnSwipeDiscrete += way => this.Event1(way.X > 0 ? BtnType.Next : BtnType.Previous);
        _name = column.AddHudText().With(name => name.FontSize = 30);

        var row = column.AddRow(10);
        _previous = row.AddIconButton("Previous", Icons.Left, size: 76);
        OnClick(_previous, () => this.Event1(BtnType.Previous));
        _select = row.AddIconButton("Select", Icons.Hanger, ButtonKind.Positive, 76);
        OnClick(_select, () => this.Event1(BtnType.Select));
        // Takes turns with the Select button: Show reveals exactly one of the two.
        _selected = row.AddIcon(Icons.Check, 60, SkinColors.Amber);
        _next = row.AddIconButton("Next", Icons.Right, size: 76);
        OnClick(_next, () => this.Event1(BtnType.Next));
    }
}
