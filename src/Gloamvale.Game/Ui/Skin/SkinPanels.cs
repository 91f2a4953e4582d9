using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;

namespace Gloamvale.Game.Ui.Skin;

/// <summary>Grounds and frames. Each lays its children out in a column and is as large as they need, unless it is given a size.</summary>
public static class SkinPanels
{
    /// <summary>Darkens the whole screen, and keeps pointer and keys from everything behind it.</summary>
    public static Image AddTint(this Element parent) =>
        parent.AddImage("Tint", color: SkinColors.Tint).Filling().With(tint => tint.CatchesPointer = true);

    /// <summary>A tint and a framed panel with a title, a body, a row for buttons and a close button.</summary>
    public static Dialog AddDialog(this Element parent, string? titleTerm = null, float width = 940) =>
        parent.Add<Dialog>("Dialog").Filling().With(dialog => (dialog.Title.Term, dialog.PanelWidth) = (titleTerm, width));

    public static Image AddPanel(this Element parent, string name = "Panel") =>
        parent.AddImage(name, SkinArt.Panel).LaidOut(new Column(24)).Padded(56).With(panel => panel.CatchesPointer = true);

    public static Image AddCard(this Element parent, string name = "Card") =>
        parent.AddImage(name, SkinArt.Card).LaidOut(new Column(12)).Padded(22);

    public static Image AddWell(this Element parent, string name = "Well") =>
        parent.AddImage(name, SkinArt.Well).LaidOut(new Column(12)).Padded(22);

    /// <summary>Lays its children out in a row.</summary>
    public static Image AddHudPlate(this Element parent, string name = "Plate") =>
        parent.AddImage(name, SkinArt.HudPlate).LaidOut(new Row(14)).Padded(new Insets(26, 14));

    /// <summary>A plate to press, such as the player's apples: it leads to the shop, and so never takes a window's first focus.</summary>
    public static Button AddPlateButton(this Element parent, string name) =>
        parent.AddControl<Button>(name, SkinArt.HudPlate, growth: 0.04f).LaidOut(new Row(14)).Padded(new Insets(26, 14))
            .With(button => button.StandsBack = true);

    public static Image AddIcon(this Element parent, Artwork icon, float size = 48, Color? color = null) =>
        parent.AddImage("Icon", icon, color).Sized(size, size).With(image => image.KeepsAspect = true);

    /// <summary>A caption on the left; what is added to the row stands on the right.</summary>
    public static Element AddCaptionedRow(this Element parent, string term, Artwork? icon = null)
    {
        var row = parent.AddRow(20).With(element => element.MinSize = new Vector2(0, 72));
        if (icon is not null)
            row.AddIcon(icon, 44, SkinColors.Lilac);
        row.AddText(term).Aligned(Anchor.Left).Growing();
        return row;
    }

    /// <summary>Give it a size, and add to its <see cref="ScrollArea.Content"/>.</summary>
    public static ScrollArea AddScrollArea(this Element parent, string name, bool horizontal = false, float spacing = 16)
    {
        // The padding leaves room for the thumb and for the focus marks of the entries.
        var area = parent.Add<ScrollArea>(name).Padded(horizontal ? new Insets(18, 18, 18, 36) : new Insets(18, 18, 36, 18));
        area.IsHorizontal = horizontal;
        area.Content = horizontal ? area.AddRow(spacing) : area.AddColumn(spacing);
        area.Thumb = area.AddImage("Thumb", SkinArt.Bar, SkinColors.Lilac).Sized(14, 14);
        return area;
    }
}
