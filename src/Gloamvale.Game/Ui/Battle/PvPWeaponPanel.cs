/*
 * Shows the local player's inventory as ten slots, four on the belt and six in a backpack row that
 * opens above it. Each frame Update reads the player's network state, settles which rows are
 * visible, and redraws the slots only when the inventory, the held item or the base has changed. A
 * pressed slot hands itself to Choose, which passes its item to the controls. The held item is not
 * marked there: the highlight follows when the player's state reports it.
 */
using System.Globalization;
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Battle.Pickups;
using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Ui.Framework.Hud;
using Gloamvale.Game.Ui.Popups.ExitApp;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Battle;

/// <summary>What the player has: four pockets on the belt, and a backpack with the rest, which Tab opens.</summary>
public sealed class PvPWeaponPanel : Component, IUpdate
{
    private const int BeltSlotCount = 4;
    private const float Side = 96;

    /// <summary>
    /// One key for each slot, in slot order, so the length of this array also sets the number of
    /// slots. Digit1 to Digit4 go to the belt, Digit5 to Digit0 to the backpack.
    /// </summary>
    private static readonly Key[] SlotKeys =
        [Key.Digit1, Key.Digit2, Key.Digit3, Key.Digit4, Key.Digit5, Key.Digit6, Key.Digit7, Key.Digit8, Key.Digit9, Key.Digit0];

    private static readonly Key[] BackpackKeys = [Key.Tab, Key.PadUp];

    /// <summary>An open one takes the back key before the pause does.</summary>
    private static readonly Key[] OpenBackpackKeys = [.. BackpackKeys, .. AndroidBackButtonHandler.BackKeys];

    private readonly List<Slot> _slots = [];
    [Inject] private readonly PvPControls _controls = null!;
    private Element _belt = null!;
    private Element _backpack = null!;
    private Button _bag = null!;
    private Label _batteries = null!;
    /// <summary>
    /// What the slots show now, or null before the first drawing. The base is part of it because an
    /// item's picture depends on the team.
    /// </summary>
    private (PvPInventory, PvPItemId, PvPBase)? _drawn;

    /// <summary>
    /// Gives a number only for pickups that have some left: a count of 3 gives "3", while a count
    /// of 0, or an item that is no pickup, gives an empty text.
    /// </summary>
    public static string CountText(PvPCell cell) =>
        PvPInventoryRules.IsPickup(cell.Item) && cell.Count > 0 ? cell.Count.ToString(CultureInfo.InvariantCulture) : "";

    public void Update()
    {
        var player = Runtime.Network.IsListening ? Runtime.Network.Of<NetPlayerState>(Runtime.Network.LocalId) : null;
        // Hidden with no player, for a player who is out, and during talk.
        _belt.Shown = player is { State: not PlayerNetState.Out } && !_controls.IsTalking;
        // Hiding the belt also closes the backpack, so it is still closed when the belt comes
        // back.
        ShowBackpack(_backpack.Shown && _belt.Shown);
        // A missing player makes the comparison false, so the line is hidden then as well.
        _batteries.Shown = _backpack.Shown && player?.Inventory.Batteries > 0;
        if (player is null || _drawn == (player.Inventory, player.Held, player.Base))
            return;

        _drawn = (player.Inventory, player.Held, player.Base);
        Draw(player);
    }

    protected override void OnStart()
    {
        var canvas = Object.Add(new Canvas { Order = HudLayout.Canvas.OrderRange + 1 });
        var column = canvas.Add("Pockets").LaidOut(new Column(10)).At(Anchor.Bottom, 0, -HudLayout.Margin);
        _batteries = column.AddStyled("Batteries", "PvP/BATTERIES", SkinText.Outlined, 30, SkinColors.Cream)
            .With(line => line.Wraps = false).Hidden();
        _backpack = column.AddRow(8).Named("Backpack").Hidden();
        _belt = column.AddRow(8).Named("Belt");
        // Indexes 0 to 3 land in the belt and 4 to 9 in the backpack. The list order must match
        // that of the inventory's cells, since Draw pairs them by index.
        for (var index = 0; index < SlotKeys.Length; index++)
            _slots.Add(new Slot(index < BeltSlotCount ? _belt : _backpack, SlotKeys[index], Choose));

        _bag = _belt.AddHudButton("OpenBackpack", BackpackKeys).Sized(null, Side);
        _bag.AddIcon(HudIcons.Backpack, 34, SkinColors.Cream);
        _bag.Pressed += () => ShowBackpack(!_backpack.Shown);
    }

    /// <summary>
    /// Every opening and closing goes through here, so that the button's keys change together with
    /// the row. The back keys belong to the button only while the backpack is open.
    /// </summary>
    private void ShowBackpack(bool isOpen) => (_backpack.Shown, _bag.Keys) = (isOpen, isOpen ? OpenBackpackKeys : BackpackKeys);

    private void Draw(NetPlayerState player)
    {
        var cells = PvPInventoryRules.Cells(player.Inventory);
        // This is the first matching cell, so at most one slot is highlighted even if an item
        // fills several. Without a match it is -1, which equals no slot's index.
        var inHand = Array.FindIndex(cells, cell => cell.Item == player.Held);
        foreach (var (index, slot) in _slots.Index())
            slot.Draw(Runtime.Content, cells[index], index == inHand, player.Base);
    }

    private void Choose(Slot slot)
    {
        if (slot.Cell.IsEmpty)
            return;

        _controls.Choose(slot.Cell.Item);
        // A choice from the backpack folds it again, while one from the belt leaves it as it is.
        if (_slots.IndexOf(slot) >= BeltSlotCount)
            ShowBackpack(false);
    }

    private sealed class Slot
    {
        private readonly Button _button;
        private readonly Image _inHand;
        private readonly Image _icon;
        private readonly Label _count;

        public Slot(Element parent, Key key, Action<Slot> choose)
        {
            _button = parent.AddControl<Button>("Pocket", SkinArt.Well, growth: 0.06f).Sized(Side, Side);
            (_button.Keys, _button.Focusable) = ([key], false);
            // Passes the slot and not its item, so Choose reads the cell as it is at the moment of
            // the press.
            _button.Pressed += () => choose(this);
            _inHand = _button.AddImage("InHand", SkinArt.Bar, SkinColors.Amber with { A = 0.6f }).Filling(4).Hidden();
            _icon = _button.AddImage("Item").Filling(8).With(image => image.KeepsAspect = true).Hidden();
            _count = _button.AddStyled("Count", null, SkinText.Outlined, 30, SkinColors.Cream).At(Anchor.BottomRight, -8, -2);
        }

        public PvPCell Cell { get; private set; }

        public void Draw(ContentCatalog content, PvPCell cell, bool isInHand, PvPBase team)
        {
            // Stored before the early return, so that an emptied slot does not keep offering its
            // former item to Choose.
            Cell = cell;
            _count.Text = CountText(cell);
            _icon.Shown = !cell.IsEmpty;
            // An empty cell is not highlighted, even if its item equals the held one.
            _inHand.Shown = !cell.IsEmpty && isInHand;
            if (cell.IsEmpty)
                return;

            var sprite = SpritesHolder.KeyOf(PvPItemLooks.KindOf(cell.Item, team));
            _icon.Artwork = new PictureArtwork(content.Require<Picture>(sprite));
        }
    }
}
