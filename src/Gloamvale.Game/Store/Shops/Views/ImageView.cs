using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Store.Shops.Views;

/// <summary>A product's picture, with its amount in a corner and a line for what else is to be said of it.</summary>
[Template]
public sealed class ImageView : ElementView
{
    private const float NoteHeight = 36;

    private Label _amount = null!;
    private Label _note = null!;

    public Image Image { get; private set; } = null!;

    public void SetAmount(string amount)
    {
        _amount.Text = amount;
        SetNote(null);
    }

    /// <summary>Below the picture, which makes room for it.</summary>
    public void SetNote(string? term, long number = 0, bool isOwned = false)
    {
        _note.SetTerm(term ?? "", number);
        _note.Color = isOwned ? SkinColors.Amber : SkinColors.Cream;
        var room = term is null ? 0 : NoteHeight;
        Image.Spanning(Anchor.TopLeft, Anchor.BottomRight, new Insets(0, 0, 0, room));
        _amount.Position = new Vector2(18, -room);
    }

    protected override void Build(Element root)
    {
        // It takes the room that the item has for it, so one view serves both sizes.
        root.Filling();
        Image = root.AddImage("Picture").Filling().With(image => image.KeepsAspect = true);
        _amount = root.AddHudText().At(Anchor.BottomRight).Turned(-5).With(label => label.Wraps = false);
        _note = root.AddHudText().At(Anchor.Bottom, 0, -5).With(label => (label.FontSize, label.Wraps) = (30, false));
    }
}
