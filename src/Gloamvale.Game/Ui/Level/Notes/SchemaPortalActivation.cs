/*
 * Shows a drawing of four steps in a row, with the game paused until it is closed. The pictures
 * are partly painted here from paths and partly taken from the items' own sprites. AddStep sets up
 * each column and the sign after it. The click event and the sheet are those of the written note,
 * so a change to either affects both windows.
 */
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Level.Notes;

/// <summary>The neighbour's drawing of how the ring is switched on.</summary>
public sealed class SchemaPortalActivation(SchemaPortalActivationView view, IWindowHandler windows, TimeManager time)
    : Controller<SchemaPortalActivationView>(view, windows), IBtnClick
{
    public override void Open(object? openData) => time.PauseGame(this);

    public override void OnClose() => time.ResumeGame(this);

    public void OnEvent() => Close();
}

[WindowTemplate(WindowType.SchemaPortalActivation, WindowAttribute.Modal)]
public sealed class SchemaPortalActivationView : ViewUi<SchemaPortalActivation, IBtnClick>
{
    private static readonly Artwork Lightning = Icons.Painted(("M14 2 5 13.5H11L9 22 19 9.5H12.8Z", SkinColors.Amber));
    /// <summary>
    /// Three ellipses around the same middle at 12. Each arc ends at 12.1 rather than at its start,
    /// since an SVG arc with equal ends isn't drawn; Z closes the gap.
    /// </summary>
    private static readonly Artwork Ring =
        Icons.Sign("M3.5 12A8.5 9.5 0 1 1 3.5 12.1ZM7 12A5 6 0 1 1 7 12.1ZM10.5 12A1.5 2 0 1 1 10.5 12.1Z", width: 1.5f);
    private static readonly Artwork RedButton = Icons.Painted(
        ("M2.5 16H21.5V20.5H2.5Z", Paper.Pencil), ("M5.5 16Q5.5 7 12 7Q18.5 7 18.5 16Z", SkinColors.Berry));

    protected override void Build(Element root)
    {
        // Wide enough for the row: four steps of 250, three signs of 56 and six gaps of 14 make
        // 1252.
        var sheet = root.AddLeaf(1460, out var background, out var close);
        sheet.AddInkHeading("SCHEMA_TITLE", 60);
        var steps = sheet.AddRow(14);
        AddStep(steps, IconOf(ItemType.AlienKey), "SCHEMA_KEY", Icons.Plus).AddIcon(Lightning, 100).At(Anchor.TopRight, 16, -10);
        AddStep(steps, IconOf(ItemType.CardRed), "SCHEMA_CARD", Icons.Plus);
        AddStep(steps, RedButton, "SCHEMA_BUTTON", Icons.Right);
        // The last step has no sign after it.
        AddStep(steps, Ring, "SCHEMA_RING", null).Color = Color.Hex(0x7A4FD0);
        OnClick(background, this.Event1);
        OnClick(close, this.Event1);
    }

    private PictureArtwork IconOf(ItemType item) => new(Runtime.Content.Require<Picture>(SpritesHolder.KeyOf(item)));

    /// <summary>
    /// The sign goes into the row and not into the step, so it stands between two columns. The
    /// picture is returned so that the caller can colour it or hang something on it.
    /// </summary>
    private static Image AddStep(Element row, Artwork picture, string term, Artwork? next)
    {
        var step = row.Add("Step").LaidOut(new Column(10, Stretches: false)).Sized(250);
        var icon = step.AddIcon(picture, 200);
        step.AddInkHeading(term, 32).Aligned(Anchor.Top).Sized(250, 90);
        if (next is not null)
            row.AddIcon(next, 56, Paper.Red);
        return icon;
    }
}
