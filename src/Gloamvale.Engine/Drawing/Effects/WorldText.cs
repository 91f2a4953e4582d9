using Gloamvale.Engine.Interface.Painting;
using Gloamvale.Engine.Interface.Typography;

namespace Gloamvale.Engine.Drawing.Effects;

/// <summary>Text in the world, set like the interface's and centred on its object. Its colour is the tint.</summary>
public sealed class WorldText()
    : SpriteRenderer(new Material(Shading.Unlit) { Blend = Blend.Alpha, IsTwoSided = true, Order = Material.HaloOrder })
{
    private const float PixelsPerEm = 64;
    private const float WidestLine = 30;

    private (string, TextStyle, int)? _painted;
    private string? _term;

    /// <summary>Writing it makes it forget its term.</summary>
    public string Text
    {
        get;
        set => (field, _term) = (value, null);
    } = "";

    /// <summary>The term whose text is shown, in whatever language is current.</summary>
    public string? Term
    {
        get => _term;
        set
        {
            (Text, _term) = ("", value);
            if (IsLive)
                Translate();
        }
    }

    public TextStyle Style { get; set; } = new() { Weight = FontWeight.Bold, OutlineWidth = 0.08f, OutlineColor = Color.Black };

    /// <summary>Otherwise the text shows as it stands, as what players write must.</summary>
    public bool ReadsTags { get; init; } = true;

    /// <summary>In metres, before the object's scale.</summary>
    public float FontSize { get; set; } = 0.25f;

    /// <summary>A longer text is written smaller.</summary>
    public float MostWidth { get; init; } = float.PositiveInfinity;

    /// <summary>Draws the text in place of the fonts, an em being 64 pixels high.</summary>
    public Func<string, Picture>? Lettering { get; init; }

    internal override bool IsRestless => true;

    protected override void OnEnable()
    {
        base.OnEnable();
        Translate();
        Runtime.Texts.LanguageChanged += Translate;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Runtime.Texts.LanguageChanged -= Translate;
    }

    private protected override bool HasChangedShape()
    {
        var fonts = Runtime.Interface.Fonts;
        if (_painted != (Text, Style, fonts.Version))
        {
            _painted = (Text, Style, fonts.Version);
            Material.Picture?.Release();
            Material.Picture = Lettering?.Invoke(Text) ?? Paint(fonts);
        }
        Size = new Vector2(Material.Picture!.Width, Material.Picture.Height)
            * Math.Min(FontSize / PixelsPerEm, MostWidth / Material.Picture.Width);
        return base.HasChangedShape();
    }

    private void Translate()
    {
        if (_term is { } term)
            (Text, _term) = (Runtime.Texts.Get(term), term);
    }

    private Picture Paint(FontSet fonts)
    {
        var block = new TextBlock();
        block.Set(ReadsTags ? RichText.Parse(Text) : RichText.Literal(Text), Style, fonts);
        var size = (block.Wrap(WidestLine) + new Vector2(0.25f + 2 * (Style.OutlineWidth + Style.ShadowOffset.Length()))) * PixelsPerEm;
        var typeset = new TypesetText();
        typeset.Set(block, PixelsPerEm, new Rect(default, size), new Vector2(0.5f));
        using var brush = new Brush(null);
        var picture = Picture.Paint((int)size.X, (int)size.Y, canvas => typeset.Paint(brush.On(canvas), Color.White));
        typeset.Clear();
        return picture;
    }
}
