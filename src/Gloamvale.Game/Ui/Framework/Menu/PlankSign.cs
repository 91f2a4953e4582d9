using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Ui.Framework.Widgets;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Framework.Menu;

/// <summary>A sign that hangs from its piece of the plank in the main menu: a picture above a word or a time.</summary>
public sealed class PlankSign : Image
{
    public const float PlaceWidth = 156;
    public const float FullHeight = PlankHeight + Drop + SignHeight;

    private const float PlankHeight = 34;
    private const float Drop = 10;
    private const float SignHeight = 116;
    private const float Swing = 9;
    private const float IconSize = 62;
    private const float IconSizeAboveTwoLines = 38;

    /// <summary>A piece of plank as wide as the sign's place, so that neighbours make one plank, and the two strings.</summary>
    private static readonly Artwork Plank = new DrawnArtwork(new Vector2(PlaceWidth, FullHeight), (canvas, size) =>
    {
        using var board = Sketch.Polygon(new(-1, 3), new(size.X + 1, 3), new(size.X + 1, PlankHeight), new(-1, PlankHeight));
        using var edges = Sketch.Path($"M0 3H{size.X}M0 {PlankHeight}H{size.X}");
        using var grain = Sketch.Path($"M0 13Q{size.X / 2} 17 {size.X} 13M14 24H{size.X - 40}");
        using var strings = Sketch.Path($"M30 {PlankHeight - 12}V{size.Y / 2}M{size.X - 30} {PlankHeight - 12}V{size.Y / 2}");
        canvas.Fill(board, Color.Hex(0xC08250), Color.Hex(0x84502F));
        canvas.Outline(grain, Color.Hex(0x6B3C2A, 0.7f), 2);
        canvas.Outline(edges, SkinColors.Ink, 6);
        canvas.Outline(strings, SkinColors.Ink, 8);
        canvas.Outline(strings, Color.Hex(0xE8CFA0), 4);
    })
    { Bleed = 8 };

    private RedNotifyDotController _dot = null!;
    private Image _icon = null!;
    private Label _note = null!;

    public Button Button { get; private set; } = null!;

    /// <summary>A second line, for which the picture makes room; null for none.</summary>
    public string? Note
    {
        set
        {
            (_note.Text, _note.Shown) = (value ?? "", value is not null);
            _icon.Size = new Vector2(value is null ? IconSize : IconSizeAboveTwoLines);
        }
    }

    public bool IsReady
    {
        get => _dot.Shown;
        set => _dot.SetEnable(value);
    }

    public void Wobble()
    {
        Runtime.Tweens.StopFor(this);
        Runtime.Tweens.Number(this, 0, 1, 1.4f, time => Button.Turned(Swing * (1 - time) * float.SinPi(8 * time))).Unscaled();
    }

    internal PlankSign Showing(string name, string term, Artwork icon)
    {
        _icon = Button.Named(name).AddIcon(icon, IconSize, SkinColors.Cream);
        AddLine().Term = term;
        _note = AddLine().Hidden();
        _dot = Button.Add<RedNotifyDotController>("Dot").Sized(30, 30);
        return this;
    }

    private Label AddLine() => Button.AddHudText().With(label => (label.FontSize, label.Wraps) = (SkinText.SmallestSize, false));

    protected override void OnAttach()
    {
        Artwork = Plank;
        this.Sized(PlaceWidth, FullHeight);
        Button = this.AddControl<Button>("Sign", SkinArt.HudPlate, growth: 0.06f)
            .At(Anchor.Top, 0, PlankHeight + Drop).Sized(PlaceWidth - 12, SignHeight);
        Button.LaidOut(new Column(2)).Padded(new Insets(4, 8));
    }
}
