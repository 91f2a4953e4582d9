/*
 * Shows one skin entry as a greeting card with a picture, a stamp in the rarity's colour, a
 * postmark and a slip of words. OnAttach builds the parts, and Show and Clear only change what
 * they hold, so the card must be attached first. The paper, stamp and postmark are static artworks
 * shared by all postcards and drawn by the static methods below.
 */
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Skins.Boxes;
using Gloamvale.Game.Skins.Selection;
using Gloamvale.Game.Ui.Framework.Widgets;
using Gloamvale.Game.Ui.Skin;
using SkiaSharp;

namespace Gloamvale.Game.Ui.Wardrobe.Houses;

/// <summary>The house greets from next door. The stamp's colour is its rarity.</summary>
internal sealed class Postcard : Element
{
    public static readonly Vector2 CardSize = new(960, 726);

    private const float Border = 22;

    private static readonly Vector2 StampSize = new(222, 214);

    private static readonly Artwork Card = new DrawnArtwork(CardSize, DrawCard) { Bleed = 40 };

    /// <summary>White, to be coloured by its image.</summary>
    private static readonly Artwork Stamp = new DrawnArtwork(StampSize, DrawStamp) { Bleed = 12 };

    private static readonly Artwork Postmark = new DrawnArtwork(new Vector2(330, 150), DrawPostmark) { Bleed = 6 };

    private PictureFile _picture = null!;
    private Image _stamp = null!;
    private Label _rarity = null!;
    private Label _name = null!;
    private Label _text = null!;

    /// <summary>
    /// Goes by the picture alone: Clear leaves the words and the stamp's colour as they were.
    /// </summary>
    public bool IsBlank => _picture.Artwork is null;

    public async Task Show(SelectSkinData? entry)
    {
        // Without an entry the stamp takes the default rarity and both texts become null. All this
        // changes at once, before the picture is awaited.
        var rarity = entry?.Rarity ?? SkinRarity.DEFAULT;
        (_stamp.Color, _rarity.Term) = (rarity.ToColor(), rarity.ToTerm());
        (_name.Term, _text.Term) = (entry?.Title, entry is null ? null : entry.Title + "_TEXT");
        // The caller waits for this so that the card slides in with its picture already there.
        await _picture.Show(entry?.Icon);
    }

    public void Clear() => _picture.Clear();

    protected override void OnAttach()
    {
        this.Sized(CardSize.X, CardSize.Y);
        this.AddImage("Card", Card).Filling();
        // Inset by the same border as the painted view in DrawCard, so the picture covers exactly
        // that part.
        _picture = this.Add<PictureFile>("View").Filling(Border);

        this.AddStyled("Greeting", "HOUSE_GREETING", SkinText.Title, 60, SkinColors.Amber).Aligned(Anchor.Left)
            .At(Anchor.TopLeft, Border + 34, Border + 22).Sized(620).Turned(-2);

        _stamp = this.AddImage("Stamp", Stamp).At(Anchor.TopRight, -Border - 6, Border + 4).Sized(StampSize.X, StampSize.Y).Turned(4);
        _stamp.AddIcon(Icons.Home, 88, Paper.Ink).At(Anchor.Top, 0, 26);
        _rarity = _stamp.AddStyled("Rarity", null, SkinText.Strong, 26, Paper.Ink).At(Anchor.Bottom, 0, -22).Sized(174, 68);
        this.AddImage("Postmark", Postmark).At(Anchor.TopRight, -Border - 132, Border).Sized(330, 150).Turned(-9);

        var words = this.AddSlip("Words", Paper.Cream).At(Anchor.BottomLeft, 10, -12).Turned(-1.2f);
        words.LaidOut(new Column(2)).Padded(new Insets(34, 14, 40, 20));
        _name = words.AddInkHeading(size: 46).With(name => name.Wraps = false);
        // Long texts are held to 620 by 200, while the slip around them is laid out from its
        // content.
        _text = words.AddStyled("Text", null, SkinText.Handwritten, 32, Paper.Ink)
            .Aligned(Anchor.Left).With(text => text.MaxSize = new Vector2(620, 200));
    }

    private static void DrawCard(SKCanvas canvas, Vector2 size)
    {
        using var card = Sketch.Crooked(new Rect(default, size), 8, 2, seed: 12);
        using var view = Sketch.Crooked(new Rect(default, size).Inset(Border), 2, 0, seed: 12);
        // Later calls paint over earlier ones, so the order is shadow, paper, edge and then the
        // view. The view's gradient is what can be seen while there is no picture.
        canvas.Shadow(card, 16, 18);
        canvas.Fill(card, Color.White, Paper.Cream);
        canvas.Outline(card, SkinColors.Ink, 4);
        canvas.Fill(view, Color.Hex(0x37307A), Color.Hex(0x7B4A8C), Color.Hex(0xC9785F));
    }

    /// <summary>With the little teeth of a sheet.</summary>
    private static void DrawStamp(SKCanvas canvas, Vector2 size)
    {
        const int Teeth = 12;
        // 222 / 12 gives a tooth every 18.5, and holes with a radius of 5.55.
        var step = size.X / Teeth;
        using var outline = new SKPathBuilder();
        outline.AddRect(new SKRect(0, 0, size.X, size.Y));
        using var paper = outline.Detach();
        // The holes are cut from the canvas's clip, which Restore brings back at the end.
        canvas.Save();
        // Runs to 12 inclusive, so that both corners get a hole: 13 along the top and 13 along the
        // bottom.
        for (var i = 0; i <= Teeth; i++)
        {
            Punch(i * step, 0);
            Punch(i * step, size.Y);
        }
        // Starts at 1 because the corners are done. With a height of 214 the last one is at 11 *
        // 18.5 = 203.5.
        for (var i = 1; i * step < size.Y; i++)
        {
            Punch(0, i * step);
            Punch(size.X, i * step);
        }

        using var frame = Sketch.Crooked(new Rect(default, size).Inset(11), 3, 1, seed: 2);
        // The paper must be filled after the punching, since a clip only affects what is drawn
        // later.
        canvas.Fill(paper, Color.White, Color.Hex(0xE9E4F0));
        canvas.Outline(frame, Paper.Ink with { A = 0.55f }, 3);
        canvas.Restore();

        void Punch(float x, float y)
        {
            using var hole = Sketch.Circle(new Vector2(x, y), step * 0.3f);
            // Each call takes one more circle out of the clip. Centres lie on the edge, so only
            // half of each hole bites into the paper.
            canvas.ClipPath(hole, SKClipOperation.Difference, antialias: true);
        }
    }

    /// <summary>Two rings and four waves.</summary>
    private static void DrawPostmark(SKCanvas canvas, Vector2 size)
    {
        var ink = Paper.Ink with { A = 0.75f };
        // A height of 150 gives rings with radii of 75 and 54 around the point (75, 75).
        var radius = size.Y / 2;
        foreach (var share in new[] { 1, 0.72f })
        {
            using var ring = Sketch.Circle(new Vector2(radius), radius * share);
            canvas.Outline(ring, ink, 5);
        }
        // The waves lie at 30, 60, 90 and 120; 150 is no longer below the height.
        for (var y = size.Y * 0.2f; y < size.Y; y += size.Y * 0.2f)
        {
            // Starts at x = 150, the right edge of the outer ring, and three arcs of 60 end at
            // 330, the artwork's full width. Each t mirrors the arc before it, so they swing up
            // and down in turn.
            using var wave = Sketch.Path($"M{size.Y} {y} q30 -16 60 0 t60 0 t60 0");
            canvas.Outline(wave, ink, 5);
        }
    }
}
