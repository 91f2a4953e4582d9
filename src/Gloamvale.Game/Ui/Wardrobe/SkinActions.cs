/*
 * Builds the action buttons and the plate for a worn skin, then shows or hides each by the state
 * of the entry passed to Show. Show must be called again after that state changes, as nothing here
 * watches it.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Skins.Selection;
using Gloamvale.Game.Store.Shops.Views;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Wardrobe;

/// <summary>What can be done with the entry before one's eyes: put it on, buy it, or look for it in the shop.</summary>
internal sealed class SkinActions
{
    private readonly Element _worn;

    public SkinActions(Element parent, string changeTerm, string wornTerm)
    {
        Change = parent.AddButton("Change", changeTerm);
        Buy = parent.AddButton("Buy", null, ButtonKind.Positive).ShowsAffordability();
        Event = parent.AddButton("Event", "WARDROBE_EVENT", ButtonKind.Secondary, Icons.Star);
        Buy.IsDefault = true;
        Buy.StandsBack = true;
        Event.IsDefault = true;
        Event.StandsBack = true;
        _worn = parent.AddHudPlate("Worn");
        _worn.AddIcon(Icons.Check, 40, SkinColors.Amber);
        _worn.AddHudText(wornTerm).With(label => label.FontSize = 32);
    }

    public Button Change { get; }

    public Button Buy { get; }

    public Button Event { get; }

    /// <summary>
    /// A null entry matches none of the patterns, so all four parts are hidden. An owned skin that
    /// is not worn shows only Change. A locked event skin that has a product shows both Event and
    /// Buy.
    /// </summary>
    public void Show(SelectSkinData? entry)
    {
        Change.Shown = entry is { IsLocked: false, IsEquipped: false };
        _worn.Shown = entry is { IsEquipped: true };
        Event.Shown = entry is { IsLocked: true } && entry.HasAttribute(SelectSkinAttribute.IsEvent);
        Buy.Shown = entry is { IsLocked: true, Product: not null };
        Buy.ShowPrice(entry?.Product);
    }
}
