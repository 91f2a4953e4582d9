/*
 * Offers the costumes of the neighbour and the policeman in one round list, with three of them on
 * a drum above their buttons. SkinScroll holds the position: arrows, swipes and clicks move the
 * list, and its Changed event updates the slots and turns the drum, which keeps them in step. The
 * controller reads the entries, acts on the buttons and passes new states to the view in the old
 * order. Build fills the list first and fetches the drum after it; until then, turning does
 * nothing.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Skins.Boxes;
using Gloamvale.Game.Skins.Previews;
using Gloamvale.Game.Skins.Selection;
using Gloamvale.Game.Store.Shops.Views;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Payouts;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Wardrobe;

/// <summary>The costumes of both men on a drum, beside an endless list of their names.</summary>
public sealed class SkinsCatalog(
    SkinsCatalogView view, IWindowHandler windows, SelectSkinDataProvider provider, SkinsController skins, SkinsPool pool)
    : WardrobePage<SkinsCatalogView>(view, windows), SkinsCatalogView.IBtnClick
{
    /// <summary>
    /// Sets the list's order: the neighbour's costumes, then the policeman's.
    /// </summary>
    private static readonly NpcType[] Men = [NpcType.Neighbor, NpcType.Policeman];

    private List<SelectSkinData> _entries = [];

    public override void Open(object? openData)
    {
        _entries = ReadEntries();
        skins.OnSkinUnlocked += OnSkinUnlocked;
        ConcreteView.ShowOwnBar(!WindowHandler.IsOpen(WindowType.SkinSelectorTopBar));
        // Whatever is not Policeman, null included, starts at the neighbour's worn costume. If the
        // worn one isn't in the list, FindIndex gives -1, and Max makes that the first entry.
        var man = openData is NpcType.Policeman ? NpcType.Policeman : NpcType.Neighbor;
        ConcreteView.Build(_entries, Math.Max(0, _entries.FindIndex(entry => entry.Id == skins.GetSelectedSkin(man).Id)))
            .Forget(Runtime.Log);
    }

    public override void OnClose()
    {
        skins.OnSkinUnlocked -= OnSkinUnlocked;
        pool.LetGoOfIdle();
    }

    public void OnEvent(SkinsCatalogView.BtnType button)
    {
        switch (button)
        {
            // The numbers carry the slot: SelectLeftSkin is 0, and 0 - 1 = -1 is the left;
            // BuyRightSkin is 5, and 5 - 4 = 1 is the right. This case takes 0 to 2 and so leaves
            // 3 to 5 to the next, which is why their order must stay.
            case <= SkinsCatalogView.BtnType.SelectRightSkin:
                var worn = skins.GetSkin(ConcreteView.EntryAt((int)button - 1).Id)!;
                // The list mixes both men, so the wearer is looked up from the costume and not
                // from the tab that was opened.
                skins.EquipSkin(skins.GetSkinsControllerDataBySkin(worn.Id)!.NpcType, worn);
                Refresh();
                break;
            case <= SkinsCatalogView.BtnType.BuyRightSkin:
                Buy(ConcreteView.EntryAt((int)button - 4), Token);
                break;
            case SkinsCatalogView.BtnType.LockedSkin:
                WindowHandler.OpenWindow(WindowType.Shop);
                goto case SkinsCatalogView.BtnType.Close;
            case SkinsCatalogView.BtnType.ShiftUp:
                ConcreteView.List.Shift(-1);
                break;
            case SkinsCatalogView.BtnType.ShiftDown:
                ConcreteView.List.Shift(1);
                break;
            case SkinsCatalogView.BtnType.Close:
                Back();
                break;
            case SkinsCatalogView.BtnType.Apple:
                WindowHandler.OpenWindow(WindowType.Shop);
                break;
            default:
                throw new ArgumentOutOfRangeException(nameof(button), button, null);
        }
    }

    /// <summary>
    /// The token is the one from the time of the press, so an answer that comes after its opening
    /// has ended leaves the view alone.
    /// </summary>
    private void Buy(SelectSkinData entry, CancellationToken opening) => provider.BuyNpcSkin(entry, isBought =>
    {
        if (isBought && !opening.IsCancellationRequested)
            Refresh();
    });

    private void OnSkinUnlocked(Skins.Skin skin) => Refresh();

    /// <summary>The list keeps its order, whatever has become of its entries.</summary>
    private void Refresh()
    {
        // Rows and Current go by position, so entries are replaced in place by their Id. One that
        // is no longer read keeps its old state, and a new one is not added, which keeps the count
        // that List.Show relies on. Ids must be unique, or ToDictionary throws.
        var now = ReadEntries().ToDictionary(entry => entry.Id);
        _entries = _entries.ConvertAll(entry => now.GetValueOrDefault(entry.Id, entry));
        ConcreteView.Refresh(_entries);
    }

    private List<SelectSkinData> ReadEntries() => [.. Men.SelectMany(provider.GetSelectSkinData)];
}

[WindowTemplate(WindowType.SkinsCatalog, WindowAttribute.Modal)]
public sealed class SkinsCatalogView : ViewUi<SkinsCatalog, SkinsCatalogView.IBtnClick>
{
    /// <summary>
    /// The size of both the picture the drum's camera fills and the image that shows it.
    /// </summary>
    private static readonly Vector2 StageSize = new(1280, 800);

    [Inject] private readonly ViewPool _viewPool = null!;
    [Inject] private readonly SkinsController _skins = null!;

    private readonly Picture _picture = Picture.ForCamera((int)StageSize.X, (int)StageSize.Y);
    private readonly List<Slot> _slots = [];
    /// <summary>
    /// Must hold something before EntryAt is called, which wraps at both ends: with 8 entries and
    /// Current at 0, slot -1 gives (0 - 1 + 8) % 8 = 7.
    /// </summary>
    private IReadOnlyList<SelectSkinData> _entries = [];
    /// <summary>
    /// Null until the stage has arrived and again after OnPush, so turning and rotating go through
    /// a null check.
    /// </summary>
    private SkinsCatalogVisualizer? _drum;
    private Image _stage = null!;
    private Label _description = null!;
    private Element _ownBar = null!;

    /// <summary>The first six begin with the left slot.</summary>
    public enum BtnType
    {
        SelectLeftSkin = 0,
        SelectMiddleSkin = 1,
        SelectRightSkin = 2,
        BuyLeftSkin = 3,
        BuyMiddleSkin = 4,
        BuyRightSkin = 5,
        LockedSkin = 6,
        ShiftUp = 7,
        ShiftDown = 8,
        Close = 9,
        Apple = 10,
    }

    public interface IBtnClick : IEvent<IBtnClick, BtnType>;

    public SkinScroll List { get; private set; } = null!;

    /// <param name="slot">-1 is the left one, 0 the one in front, and 1 the right one.</param>
    public SelectSkinData EntryAt(int slot) => _entries[(List.Current + slot + _entries.Count) % _entries.Count];

    /// <summary>Below the wardrobe's rail it needs none.</summary>
    public void ShowOwnBar(bool isShown) => _ownBar.Shown = isShown;

    public async Task Build(IReadOnlyList<SelectSkinData> entries, int current)
    {
        // Read once, before the first wait, so that list and drum are both bound to this opening.
        var opening = Token;
        _entries = entries;
        await List.Fill(entries, current, _viewPool, opening);
        // Fill sets Current without raising Changed, so the slots need a call of their own.
        ShowSlots();
        _drum = await _viewPool.PopStage<SkinsCatalogVisualizer>(nameof(SkinsCatalogVisualizer), SkinStage.WardrobePlace);
        // Cancelling the token hands back this very drum, whatever _drum holds by then. If it is
        // cancelled already, Register calls Push at once.
        opening.Register(_drum.Push);
        _drum.Camera.Target = _picture;
        // Only now has the camera a picture to draw into; shown earlier, the image would have
        // nothing current in it.
        _stage.Shown = true;
        Turn(0);
    }

    public void Refresh(IReadOnlyList<SelectSkinData> entries)
    {
        _entries = entries;
        List.Show(entries);
        ShowSlots();
        // The position is the same, so the drum gets its three costumes again with direction 0.
        Turn(0);
    }

    public override Task OnPop()
    {
        _stage.Shown = false;
        return Task.CompletedTask;
    }

    public override void OnPush()
    {
        // Besides handing back the rows, this sets the list's count to 0, which stops its Update.
        List.Clear();
        _drum = null;
        _picture.Release();
    }

    protected override void Build(Element root)
    {
        const float ListWidth = 460;
        var top = SkinSelectorTopBarView.Height;
        root.AddStageBackdrop().Spanning(Anchor.TopLeft, Anchor.BottomRight, new Insets(0, top, 0, 0));
        // Spacing must be 0, since SkinScroll multiplies row numbers by the row height alone. The
        // 110 above and below leaves room for the arrows: 14 + 82 = 96 at the top and 18 + 82 =
        // 100 at the bottom.
        var area = root.AddScrollArea("Names", spacing: 0)
            .Spanning(Anchor.TopLeft, Anchor.BottomLeft, new Insets(0, top + 110, 0, 110)).Sized(ListWidth);
        (area.Pivot, area.Position) = (Anchor.Left, new Vector2(44, 0));
        List = root.Object.Add(new SkinScroll(area));
        // The drum turns against the list: an entry that comes from below gives 1 here and -1 for
        // the drum.
        List.Changed += way =>
        {
            ShowSlots();
            Turn(-way);
        };
        AddShift(BtnType.ShiftUp, HudIcons.Up, Anchor.TopLeft, top + 14);
        AddShift(BtnType.ShiftDown, Icons.Down, Anchor.BottomLeft, -18);

        _stage = root.AddImage("Drum", new PictureArtwork(_picture)).At(Anchor.TopRight, -70, top - 64).Sized(StageSize.X, StageSize.Y);
        var swipe = _stage.Object.Add(new SelectSkinSwipeHelper { HorizontalSwipeMode = SwipeMode.Discrete });
        // Only the list is moved; slots and drum follow through Changed. A swipe towards positive
        // X brings the left costume, one row up, to the front.
        swipe.OnSwipeDiscrete += way => List.Shift(way.X > 0 ? -1 : 1);
        foreach (var slot in (int[])[-1, 0, 1])
            _slots.Add(new Slot(this, root, slot));
        _description = root.AddHudText().At(Anchor.Bottom, 210, -12).Sized(1200).With(text => text.FontSize = 30);

        foreach (var (name, icon, x, way) in new[] { ("RotateLeft", Icons.Left, -1, -1), ("RotateRight", Icons.Right, 1, 1) })
        {
            var button = root.AddIconButton(name, icon, size: 76).At(Anchor.Bottom, 210 + x * 215, -330);
            // The figure turns for as long as the button is held: this sets the direction, and
            // Released sets it to 0.
            button.Pressed += () => _drum?.SetRotate(way);
            button.Released += () => _drum?.SetRotate(0);
        }

        _ownBar = root.Add("Bar").Spanning(Anchor.TopLeft, Anchor.TopRight).Sized(null, top);
        _ownBar.Pivot = Anchor.Top;
        _ownBar.AddImage("Backdrop", color: SkinColors.Ink).Filling();
        OnClick(_ownBar.AddWayOut("Back", Icons.Left, 88).At(Anchor.Left, 44), () => this.Event1(BtnType.Close));
        var purse = _ownBar.AddPlateButton("Apples").At(Anchor.Right, -44);
        purse.AddPurse();
        OnClick(purse, () => this.Event1(BtnType.Apple));

        void AddShift(BtnType type, Artwork icon, Vector2 corner, float y)
        {
            // Centres the button on the list: 44 + 460 / 2 is the list's middle, and 41 is half of
            // the button's 82.
            var button = root.AddIconButton($"{type}", icon, size: 82).At(corner, 44 + ListWidth / 2 - 41, y);
            OnClick(button, () => this.Event1(type));
        }
    }

    private void ShowSlots()
    {
        foreach (var slot in _slots)
            slot.Show(EntryAt(slot.Side));
        var front = EntryAt(0);
        // A locked costume without a Product has nothing to buy, so a hint takes the place of its
        // description.
        _description.Term = front.IsLocked && front.Product is null ? "SKIN_OPEN_TO_GET_TEXT" : _skins.GetSkin(front.Id)?.Description;
    }

    private void Turn(int direction) => _drum?.ScrollSkinsDrum(
        new DrumSkins(SkinAt(-1), SkinAt(0), SkinAt(1)), direction);

    /// <summary>
    /// Relies on SkinsController knowing the Id of each entry in the list.
    /// </summary>
    private Skins.Skin SkinAt(int slot) => _skins.GetSkin(EntryAt(slot).Id)!;

    /// <summary>What stands below a character: his costume's name, and a button to put it on or buy it.</summary>
    private sealed class Slot
    {
        private readonly Label _name;
        private readonly Button _select;
        private readonly Button _buy;
        private readonly Button _locked;
        private readonly Element _worn;

        public Slot(SkinsCatalogView view, Element root, int side)
        {
            Side = side;
            // The description and the rotate buttons are laid out around the same 210, so they
            // must move together. The side slots stand 420 from it, at -210 and 630, and are
            // narrower.
            var column = root.AddColumn(10).At(Anchor.Bottom, 210 + side * 420, side == 0 ? -58 : -118).Sized(side == 0 ? 400 : 330);
            _name = column.AddHudText().With(name => name.FontSize = side == 0 ? 44 : 32);
            // SelectMiddleSkin is 1 and BuyMiddleSkin is 4, so adding the side gives 0 to 2 and 3
            // to 5, which OnEvent turns back into slots. Locked needs no side, as it leads to the
            // shop whatever the costume.
            _select = Add("Select", "SKINBOX_EQUIP", ButtonKind.Secondary, BtnType.SelectMiddleSkin + side);
            _buy = Add("Buy", null, ButtonKind.Positive, BtnType.BuyMiddleSkin + side).ShowsAffordability();
            _locked = Add("Locked", "WARDROBE_EVENT", ButtonKind.Secondary, BtnType.LockedSkin);
            _worn = column.AddHudPlate("Worn");
            _worn.AddHudText("WARDROBE_WORN").With(text => text.FontSize = 28);

            Button Add(string name, string? term, ButtonKind kind, BtnType type)
            {
                var button = column.AddButton($"{name}{side}", term, kind).Smaller();
                view.OnClick(button, () => view.Event1(type));
                return button;
            }
        }

        public int Side { get; }

        /// <summary>
        /// Each state has its control: Select when unlocked and not worn, the plate when worn, Buy
        /// when locked with a Product, and Locked when there is none. Only an entry both locked and
        /// worn would show two.
        /// </summary>
        public void Show(SelectSkinData entry)
        {
            (_name.Term, _name.Color) = (entry.Id, entry.Rarity.ToColor());
            (_select.Shown, _worn.Shown) = (entry is { IsLocked: false, IsEquipped: false }, entry.IsEquipped);
            (_buy.Shown, _locked.Shown) = (entry is { IsLocked: true, Product: not null }, entry is { IsLocked: true, Product: null });
            // Called with a null Product as well; the Buy button is hidden in that case.
            _buy.ShowPrice(entry.Product);
        }
    }
}
