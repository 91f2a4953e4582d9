/*
 * Draws the belt bar at the bottom of the HUD, with its fold and backpack buttons and two labels
 * that vanish by themselves. Build creates the elements, and the controller then calls ShowFold,
 * AnimateOpenClose and ShowName. Those methods only set a label's text and end time; Update
 * compares the end times with the clock in every frame. Update also reads wheel and shoulder
 * buttons and sends them on as steps.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Maps;
using Gloamvale.Game.Ui.Framework.Hud;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Level.Pockets;

public interface IBeltBtnClick : IEvent<IBeltBtnClick, InventoryButtonType>;

/// <summary>So many cells to the right, or to the left, by wheel or shoulder button.</summary>
public interface IBeltStepEvent : IEvent<IBeltStepEvent, int>;

[WindowTemplate(WindowType.BeltView, WindowAttribute.IgnoreSort)]
public sealed class BeltView : ViewUi<BeltController, IBeltBtnClick, IBeltStepEvent>, IInventoryView, IUpdate
{
    private const float CollapsedScale = 0.75f;
    private const float NameSeconds = 2.5f;
    private const float FoldNameSeconds = 6;
    private const float Gap = 10;

    /// <summary>
    /// Measured from the bottom middle, with negative y going up: past the margin, one cell's
    /// height and a gap.
    /// </summary>
    private static readonly Vector2 AboveMiddle = new(0, -HudLayout.Margin - InventoryViewCell.Side - Gap);

    private Label _name = null!;
    private double _nameEnds;
    private Element _cells = null!;
    private Element _fold = null!;
    private Image _foldIcon = null!;
    private Label _foldName = null!;
    private double _foldNameEnds;

    public override WindowCanvasConfig CanvasConfig => HudLayout.Canvas;

    public ItemCarrier Carrier { get; private set; } = null!;

    public bool IsCollapsed { get; private set; }

    public Element? SlotPlaceOf(Coord coord) => coord.ToInventoryType() == InventoryType.Belt ? _cells : null;

    /// <summary>An empty belt needs no folding. The button keeps its place, so that the belt stays in the middle.</summary>
    public void ShowFold(bool isShown)
    {
        // This runs at every change of the items, so the name is shown only when the button was
        // off before. Interactable serves as that memory and must be read before it is set below.
        if (isShown && !_fold.Interactable)
            NameFold();
        (_fold.Opacity, _fold.Interactable) = (isShown ? 1 : 0, isShown);
    }

    public void AnimateOpenClose()
    {
        IsCollapsed = !IsCollapsed;
        NameFold();
        // The parent is the whole bar, so its buttons and key caps shrink along with the cells.
        _cells.Parent!.Object.ScaleTo(IsCollapsed ? CollapsedScale : 1, 0.15f).Unscaled();
    }

    /// <summary>Says for a moment what has just been picked up: above its cell, or above the middle when it went elsewhere.</summary>
    public void ShowName(string name, Coord place)
    {
        (_name.Text, _nameEnds) = (name, Clock.Time + NameSeconds);
        var cell = _cells.Object.GetAllInChildren<InventoryViewCell>().Find(each => each.Coord == place);
        // This place holds when no cell has the coordinate, as for an item in the backpack.
        _name.Position = AboveMiddle;
        // The label's position counts from the bottom middle of the view. The top middle of the
        // cell is therefore turned from screen to view coordinates, that anchor is subtracted, and
        // the gap lifts the label clear of the cell.
        if (cell?.Button.ScreenRect is { } rect)
            _name.Position =
                Transform.FromScreen(rect.Position + rect.Size * Anchor.Top) - Transform.Size * Anchor.Bottom - new Vector2(0, Gap);
    }

    public void Update()
    {
        _name.Shown = Clock.Time < _nameEnds;
        _foldName.Shown = Clock.Time < _foldNameEnds;
        var input = Runtime.Input;
        // Turning the wheel up gives a positive Y and so a step of -1, to the left. Both shoulder
        // buttons in one frame cancel out.
        var step = (input.WasPressed(Key.PadRightShoulder) ? 1 : 0) - (input.WasPressed(Key.PadLeftShoulder) ? 1 : 0)
            - Math.Sign(input.Wheel.Y);
        // Steps are ignored while the pointer is free or the game is paused, when the wheel may be
        // meant for a window.
        if (step != 0 && input.IsPointerCaught && Clock.TimeScale > 0)
            this.Event2(step);
    }

    protected override void Build(Element root)
    {
        var bar = root.AddRow(14).At(Anchor.Bottom, 0, -HudLayout.Margin);
        // It starts out not interactable, so the first item on the belt counts as the button's
        // appearance and shows its name.
        var fold = bar.AddHudButton("FoldBelt", Key.V, Key.PadLeft);
        (_fold = fold).Interactable = false;
        _foldIcon = fold.AddIcon(Icons.Down, 32, SkinColors.Cream);
        _foldName = fold.AddHudText("HUD_BELT_SMALLER").At(Anchor.TopRight, 0, -38).With(label => label.FontSize = 28).Hidden();
        fold.Pressed += () => this.Event1(InventoryButtonType.InteractBelt);
        bar.AddKeyCap(Key.PadLeftShoulder);
        _cells = bar.AddRow(10);
        bar.AddKeyCap(Key.PadRightShoulder);
        var backpack = bar.AddHudButton("OpenBackpack", Key.Tab, Key.PadUp);
        backpack.AddIcon(HudIcons.Backpack, 40, SkinColors.Cream);
        backpack.Clicked += () => this.Event1(InventoryButtonType.OpenBackPack);
        _name = root.AddHudText().Named("PickedUp").At(Anchor.Bottom).With(label => label.FontSize = 30).Hidden();
        Carrier = root.Add<ItemCarrier>("Carried");
    }

    // The button's name is shown for a moment when it appears and when it is pressed.
    private void NameFold()
    {
        (_foldName.Term, _foldIcon.Artwork) = IsCollapsed ? ("HUD_BELT_LARGER", HudIcons.Up) : ("HUD_BELT_SMALLER", Icons.Down);
        _foldNameEnds = Clock.Time + FoldNameSeconds;
    }
}
