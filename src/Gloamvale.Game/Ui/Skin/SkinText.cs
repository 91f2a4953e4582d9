using Gloamvale.Engine.Interface.Typography;

namespace Gloamvale.Game.Ui.Skin;

/// <summary>The game's kinds of text. Each takes a term; leave it out for text that code writes later.</summary>
public static class SkinText
{
    /// <summary>Nothing smaller can be read at 1280 x 720.</summary>
    public const float SmallestSize = 24;

    public static readonly TextStyle Body = new() { InlinePictures = [Icons.Apple, Icons.Gem, Icons.Video] };

    public static readonly TextStyle Strong = Body with { Weight = FontWeight.Bold, LineHeight = 1.15f };

    public static readonly TextStyle Lettered = Strong with { Wobble = 4.5f, LetterSpacing = 0.03f };

    /// <summary>By somebody in a hurry.</summary>
    public static readonly TextStyle Handwritten = Body with { Wobble = 5, Slant = 0.22f, LetterSpacing = -0.01f, LineHeight = 1.4f };

    /// <summary>Can be read against anything.</summary>
    public static readonly TextStyle Outlined = Strong with
    {
        OutlineWidth = 0.085f,
        OutlineColor = SkinColors.Ink,
        ShadowOffset = new Vector2(0, 0.07f),
        ShadowColor = SkinColors.Ink,
    };

    /// <summary>Cut and set like the letters of the game's name.</summary>
    public static readonly TextStyle Title = Outlined with
    {
        Wobble = Lettered.Wobble,
        LetterSpacing = 0.085f,
        Relief = 0.07f,
        OutlineWidth = 0.11f,
    };

    /// <summary>Large amber letters that stand by themselves.</summary>
    public static Label AddTitle(this Element parent, string? term = null) => parent.AddStyled("Title", term, Title, 72, SkinColors.Amber);

    public static Label AddHeading(this Element parent, string? term = null) =>
        parent.AddStyled("Heading", term, Title, 40, SkinColors.Amber);

    public static Label AddText(this Element parent, string? term = null) => parent.AddStyled("Text", term, Body, 38, SkinColors.Cream);

    public static Label AddNote(this Element parent, string? term = null) => parent.AddStyled("Note", term, Body, 29, SkinColors.Lilac);

    /// <summary>For text that stands over the game itself.</summary>
    public static Label AddHudText(this Element parent, string? term = null) =>
        parent.AddStyled("Text", term, Outlined, 38, SkinColors.Cream);

    /// <summary>Draws a red line through it, as through an old price.</summary>
    public static Label StruckOut(this Label label)
    {
        label.AddImage("Stroke", color: SkinColors.Berry).Spanning(Anchor.Left, Anchor.Right, new Insets(-4, 0)).Sized(null, 4).Turned(-8);
        return label.With(text => text.Wraps = false);
    }

    public static Label AddStyled(this Element parent, string name, string? term, TextStyle style, float size, Color color) =>
        parent.Add<Label>(name).With(label =>
        {
            label.Term = term;
            label.Style = style;
            label.FontSize = size;
            label.MinFontSize = SmallestSize;
            label.Color = color;
        });
}
