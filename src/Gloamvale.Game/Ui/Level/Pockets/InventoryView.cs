using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Inventory.Maps;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Level.Pockets;

public enum InventoryButtonType
{
    Close = 0,
    OpenBackPack = 1,
    InteractBelt = 2,
}

/// <summary>What an inventory window's controller needs of its view.</summary>
public interface IInventoryView : IWindowView
{
    ItemCarrier Carrier { get; }

    /// <summary>Where the cell of that coordinate belongs; null if the window doesn't show it.</summary>
    Element? SlotPlaceOf(Coord coord);
}

/// <summary>The frame that backpack and chest share: a dialog that items can be dragged out of, and a line on how to do so.</summary>
public sealed class InventoryView : Element
{
    private const float CloseSeconds = 0.1f;
    private const float Gap = 10;

    public Dialog Dialog { get; private set; } = null!;

    public ItemCarrier Carrier { get; private set; } = null!;

    public Label Advice { get; private set; } = null!;

    public ItemNameTag NameTag { get; private set; } = null!;

    public static Grid Cells(int columns) => new(new Vector2(InventoryViewCell.Side), Gap, columns);

    public static float LengthOf(int cells) => cells * (InventoryViewCell.Side + Gap) - Gap;

    /// <summary>The game is paused meanwhile, so it goes by unscaled time.</summary>
    public void AnimateClose(Action ended)
    {
        Dialog.Interactable = false;
        Dialog.Panel.Object.ScaleTo(0.9f, CloseSeconds).Unscaled().OnComplete(ended);
    }

    protected override void OnEnable() => Dialog.Interactable = true;

    protected override void OnAttach()
    {
        this.Filling();
        Dialog = this.AddDialog(width: 1400);
        Dialog.Panel.LaidOut(new Column(18)).Padded(new Insets(68, 96, 68, 40));
        Dialog.Body.Layout = new Column(Gap);
        Carrier = this.Add<ItemCarrier>("Carried").With(carrier => carrier.DropZone = Dialog.Tint.Object);
        NameTag = Object.AddChild("Name").Add(new ItemNameTag { Carrier = Carrier });
        Advice = Dialog.Buttons.AddNote("INVENTORY_ADVICE").Growing();
        var move = Dialog.Buttons.AddHudButton("Move", Key.M, Key.PadWest);
        var moveNote = move.AddNote("INVENTORY_MOVE");
        move.Pressed += Carrier.PickUpOrPutDownAtFocus;
        var send = Dialog.Buttons.AddHudButton("Send", Key.MouseRight, Key.PadNorth);
        Object.Add(new ItemKeyHints { Carrier = Carrier, Move = move, MoveNote = moveNote, Send = send, Goal = send.AddNote() });
        send.Pressed += () => Carrier.Send(Carrier.PointedAt);
    }
}
