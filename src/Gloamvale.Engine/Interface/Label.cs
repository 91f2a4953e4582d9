using Gloamvale.Engine.Interface.Painting;
using Gloamvale.Engine.Interface.Typography;
using Gloamvale.Engine.Texts;

namespace Gloamvale.Engine.Interface;

/// <summary>Text, with the tags b, color and sprite.</summary>
public sealed class Label : Element
{
    private readonly TextBlock _block = new();
    private readonly TypesetText _typeset = new();
    private (string Text, TextStyle Style, bool ReadsTags, int Fonts)? _shapedFor;
    private (Rect Box, float Size, float? MinSize, bool Wraps)? _fittedFor;
    private (Rect Box, float Size, Vector2 Alignment, bool Wraps)? _typesetFor;
    private (float Size, Vector2 Extent) _fitted;
    private string _text = "";
    private string? _term;
    private object?[] _arguments = [];
    private bool _termIsStale;

    /// <summary>Writing it makes the label forget its term.</summary>
    public string Text
    {
        get
        {
            if (!string.IsNullOrEmpty(_term) && (_termIsStale || !IsLive))
                (_text, _termIsStale) = (Runtime.Texts.Format(_term, _arguments), !IsLive);
            return _text;
        }
        set
        {
            if (_term is null && _text == value)
                return;

            (_text, _term) = (value, null);
            NoteChange();
        }
    }

    /// <summary>The term whose text is shown, for whatever language and device are current.</summary>
    public string? Term
    {
        get => _term;
        set
        {
            // Setting the same term in every frame must not lay the canvas out in every frame.
            if (value is null || value != _term || _arguments.Length > 0)
                Show(value, []);
        }
    }

    public TextStyle Style { get; set => Change(ref field, value); } = TextStyle.Plain;

    public Color Color { get; set => Change(ref field, value); } = Color.White;

    /// <summary>The size of the letters; with a smallest size, the largest.</summary>
    public float FontSize { get; set => Change(ref field, value); } = 36;

    /// <summary>When set, the letters shrink as far as this for the text to fit.</summary>
    public float? MinFontSize { get; set => Change(ref field, value); }

    public Vector2 Alignment { get; set => Change(ref field, value); } = Anchor.Center;

    public bool Wraps { get; set => Change(ref field, value); } = true;

    /// <summary>Turn it off for text that a player wrote.</summary>
    public bool ReadsTags { get; set => Change(ref field, value); } = true;

    /// <summary>The text without its tags.</summary>
    public string PlainText => Block.Characters;

    /// <summary>The size at which the text is shown in the label as last laid out.</summary>
    public float FittedFontSize => Fit(Box(Size)).Size;

    /// <summary>As <see cref="Term"/>, for a text with gaps.</summary>
    public void SetTerm(string term, params object?[] arguments) => Show(term, arguments);

    internal override int Look =>
        HashCode.Combine(Text, Style, Color, FittedFontSize, Alignment, Wraps, Padding, Runtime.Interface.Fonts.Version);

    internal TextBlock Block
    {
        get
        {
            var fonts = Runtime.Interface.Fonts;
            var wanted = (Text, Style, ReadsTags, fonts.Version);
            if (_shapedFor != wanted)
            {
                if (ReadsTags && _term is null && TextTables.LooksLikeTerm(Text))
                    Log.ErrorOnce($"{Object} shows the raw term \"{Text}\".");
                _block.Set(ReadsTags ? RichText.Parse(Text) : RichText.Literal(Text), Style, fonts);
                (_shapedFor, _fittedFor, _typesetFor) = (wanted, null, null);
            }

            return _block;
        }
    }

    internal override Rect Ink(Vector2 size)
    {
        if (Color.A <= 0 || Text.Length == 0)
            return default;

        var overhang = Fit(Box(size)).Size * (0.35f + Style.OutlineWidth + Style.ShadowOffset.Length());
        return Lines(size).Inset(-overhang);
    }

    /// <summary>The part of its own space that the lines of text take up.</summary>
    internal Rect Lines(Vector2 size)
    {
        var box = Box(size);
        var extent = Fit(box).Extent;
        return new Rect(box.Position + (box.Size - extent) * Alignment, extent);
    }

    internal override void Paint(Brush brush, Vector2 size)
    {
        var box = Box(size);
        var fontSize = Fit(box).Size;
        if (_typesetFor != (box, fontSize, Alignment, Wraps))
        {
            Extent(fontSize, box.Width);
            if (Alignment.X == Anchor.Center.X)
                _block.Balance();
            _typeset.Set(_block, fontSize, box, Alignment);
            _typesetFor = (box, fontSize, Alignment, Wraps);
        }

        _typeset.Paint(brush, Color);
    }

    protected override void OnEnable()
    {
        _termIsStale = true;
        Runtime.Texts.LanguageChanged += OnTextsChanged;
        Runtime.Texts.DeviceChanged += OnTextsChanged;
    }

    protected override void OnDisable()
    {
        Runtime.Texts.LanguageChanged -= OnTextsChanged;
        Runtime.Texts.DeviceChanged -= OnTextsChanged;
    }

    protected override void OnDestroy() => _typeset.Clear();

    private protected override Vector2 MeasureContent(float widthLimit)
    {
        // A long word makes the letters smaller: it doesn't ask for a second line.
        var (size, extent) = (FontSize, Extent(FontSize, widthLimit));
        while (size > MinFontSize && _block.CutsWord)
            extent = Extent(size = Math.Max(size - 1, MinFontSize.Value), widthLimit);
        return Vector2.Min(extent, new Vector2(widthLimit, float.MaxValue));
    }

    private void Show(string? term, object?[] arguments)
    {
        (_term, _arguments, _text) = (term, arguments, "");
        OnTextsChanged();
    }

    private void OnTextsChanged()
    {
        _termIsStale = true;
        NoteChange();
    }

    private Rect Box(Vector2 size) => new Rect(default, size).Inset(Padding);

    private Vector2 Extent(float fontSize, float width) => Block.Wrap(Wraps ? width / fontSize : float.PositiveInfinity) * fontSize;

    private (float Size, Vector2 Extent) Fit(Rect box)
    {
        var block = Block;
        if (_fittedFor == (box, FontSize, MinFontSize, Wraps))
            return _fitted;

        var size = FontSize;
        while (size > MinFontSize && !Fits(Extent(size, box.Width)))
            size = Math.Max(size - 1, MinFontSize.Value);

        _fittedFor = (box, FontSize, MinFontSize, Wraps);
        return _fitted = (size, Extent(size, box.Width));

        bool Fits(Vector2 extent) => !block.CutsWord && extent.X <= box.Width + 0.5f && extent.Y <= box.Height + 0.5f;
    }
}
