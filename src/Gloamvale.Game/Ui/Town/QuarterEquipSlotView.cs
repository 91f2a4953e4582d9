/*
 * Makes the card that stands for one category of a quarter, with its picture, its name and a
 * button to change the look. The spawner takes a card from the pool and fills it from an
 * ElementData. The caller still has to subscribe the click, which the card drops when it goes
 * back.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Town;

/// <summary>One category of a quarter, and what it wears.</summary>
[Template(Key)]
public sealed class QuarterEquipSlotView : ClickableView
{
    public const string Key = "CitySkinSlot";

    private TownPhoto _photo = null!;
    private Label _name = null!;

    public void SetSprite(string key) => _photo.Show(key);

    public void SetHeaderText(string term) => _name.Term = term;

    public override void OnPush()
    {
        _photo.Clear();
        base.OnPush();
    }

    protected override void Build(Element root)
    {
        (var card, _photo, _name, var column) = root.AddLookCard(SidePanel.CardWidth, 280);
        Button = column.AddRow().AddLookButton("Change", ButtonKind.Secondary).With(button => button.Caption!.Term = "CITY_SKIN_CHANGE");
        (Button.Focusable, Button.LitWhile) = (false, () => card.IsPointedAt);
        // A click on the card goes through the button, so sound and listener come from the one
        // handler in ClickableView.
        card.Clicked += Button.Click;
    }
}

public sealed class CitySkinSlotViewSpawner(ViewPool pool)
{
    public async Task<QuarterEquipSlotView> Spawn(ElementData worn, Element parent, CancellationToken token)
    {
        var slot = await pool.Place<QuarterEquipSlotView>(QuarterEquipSlotView.Key, parent, token);
        slot.SetSprite(worn.SpriteName);
        slot.SetHeaderText(IdParser.CategoryTerm(worn.CategoryId));
        return slot;
    }
}
