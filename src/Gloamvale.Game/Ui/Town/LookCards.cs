using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Town;

/// <summary>The pieces of which the cards in a <see cref="SidePanel"/> are made.</summary>
internal static class LookCards
{
    /// <summary>
    /// A picture on the left; what is added to the card stands below its name on the right. The whole card takes the focus, also while its
    /// button becomes another one.
    /// </summary>
    public static (Button Card, TownPhoto Photo, Label Name, Element Column) AddLookCard(this Element root, float width, float photoWidth)
    {
        var card = root.LaidOut(new Row()).AddCardButton("Card").LaidOut(new Row(20)).Padded(18).Sized(width);
        var photo = card.Add<TownPhoto>("Photo").Sized(photoWidth, photoWidth * 0.75f);
        var column = card.AddColumn(18).Growing();
        var name = column.AddStyled("Name", null, SkinText.Lettered, 34, SkinColors.Cream);
        name.MaxSize = new Vector2(width - photoWidth - 56, 100);
        return (card, photo, name, column);
    }

    public static Button AddLookButton(this Element parent, string name, ButtonKind kind)
    {
        var button = parent.LaidOut(new Row()).AddButton(name, null, kind).Smaller();
        button.MinSize = new Vector2(190, 0);
        return button;
    }
}
