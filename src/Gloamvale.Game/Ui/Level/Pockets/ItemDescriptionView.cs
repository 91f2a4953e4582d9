using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Store.Shops;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Level.Pockets;

public enum ItemDescriptionViewBtn
{
    Close = 0,
    CloseQuiet = 1,
    Equip = 2,
    UnEquip = 3,
    Drop = 4,
}

public interface IItemDescriptionBtnClick : IEvent<IItemDescriptionBtnClick, ItemDescriptionViewBtn>;

[WindowTemplate(WindowType.ItemDescriptionView, WindowAttribute.Modal)]
public sealed class ItemDescriptionView : ViewUi<ItemDescriptionContractor, IItemDescriptionBtnClick>
{
    private Dialog _dialog = null!;
    private Label _description = null!;
    private Image _itemImg = null!;
    private Button _equip = null!;
    private Button _unequip = null!;
    private Button _drop = null!;
    private Label _rentTimer = null!;

    /// <param name="rentSeconds">Null for an item that is not rented.</param>
    public void InitItemInfo(string? nameTerm, string? descriptionTerm, bool throwable, bool equipped, bool showButtons, long? rentSeconds)
    {
        (_dialog.Title.Term, _description.Term, _itemImg.Opacity) = (nameTerm, descriptionTerm, 0);
        _dialog.Buttons.Shown = showButtons;
        _drop.Shown = throwable;
        _equip.Shown = !equipped;
        _unequip.Shown = equipped;
        _rentTimer.Parent!.Shown = rentSeconds is not null;
        if (rentSeconds is { } seconds)
            CountDown(seconds).Forget(Log);
    }

    public void SetIcon(Picture icon) => (_itemImg.Artwork, _itemImg.Opacity) = (new PictureArtwork(icon), 1);

    protected override void Build(Element root)
    {
        _dialog = root.AddDialog(width: 1080);
        var row = _dialog.Body.AddRow(40);
        var well = row.AddWell();
        _itemImg = well.AddIcon(Icons.Gift, 240);
        _rentTimer = well.AddRow(10).With(rent => rent.AddIcon(Icons.Clock, 36, SkinColors.Amber)).AddText();
        _description = row.AddText().Aligned(Anchor.Left).Growing();

        _drop = _dialog.Buttons.AddButton("Drop", "INVENTORY_DROP", ButtonKind.Secondary);
        _equip = _dialog.Buttons.AddButton("Equip", "INVENTORY_EQUIP");
        _unequip = _dialog.Buttons.AddButton("UnEquip", "INVENTORY_UNEQUIP");
        _dialog.CloseButton.Clicked += () => this.Event1(ItemDescriptionViewBtn.Close);
        _drop.Clicked += () => this.Event1(ItemDescriptionViewBtn.Drop);
        _equip.Clicked += () => this.Event1(ItemDescriptionViewBtn.Equip);
        _unequip.Clicked += () => this.Event1(ItemDescriptionViewBtn.UnEquip);
    }

    private async Task CountDown(long seconds)
    {
        for (var opening = Token; seconds > 0; await Scheduler.Delay(1, TimeKind.Real, opening))
            _rentTimer.Text = DailyAdLimit.FormatCountDown(--seconds);
        this.Event1(ItemDescriptionViewBtn.CloseQuiet);
    }
}
