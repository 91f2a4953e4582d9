/*
 * Checks what a Sheet paints from the items of the screen, down to single pixels. A test builds a
 * canvas in a TestRuntime, calls Step to bring the items up to date, then passes them to Update
 * with a Brush, and reads the Surface or the Changed areas. The last test needs no sheet and asks
 * the runtime which texts can be seen. NewSheet, Shown and Pixels are the common helpers, and
 * runtime, brush and sheet are disposed with each test.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Engine.Interface.Painting;
using SkiaSharp;

namespace Gloamvale.Tests.Engine.Interface;

public sealed class PaintingTests
{
    /// <summary>
    /// The drawing clears its whole canvas to one colour, so any pixel with alpha above zero
    /// belongs to the artwork. Bleed lets it paint beyond its 80 by 80 size, which a repaint has to
    /// take into account.
    /// </summary>
    private static readonly Artwork Glow = new DrawnArtwork(new Vector2(80), (canvas, _) => canvas.Clear(SKColors.Gold)) { Bleed = 20 };

    [Fact]
    public void RepaintingWhatChangedGivesTheSamePictureAsPaintingEverything()
    {
        using var test = new TestRuntime();
        using var brush = new Brush(null);
        using var sheet = NewSheet();
        var canvas = test.AddCanvas();
        var back = canvas.AddImage("Back", color: Color.Hex(0x3050A0, 0.5f)).Sized(300, 300);
        var glow = canvas.AddImage("Glow", Glow).At(Anchor.Center, 100, 100);
        // Without wrapping, the words are free to run out of the small box, so repainting the box
        // alone could leave old letters behind.
        var label = canvas.AddLabel("Text", "Wide words", 80).Sized(100, 20).With(l => l.Wraps = false);
        // The changes add up, each acting on the state left by the one before. The first does
        // nothing and covers the initial painting, which is why Changed must be non-empty even
        // then.
        Action[] changes =
        [
            () => { }, () => label.Text = "jy", () => glow.Position = new Vector2(-400, 0), () => glow.Turned(90), () => glow.Grey = 1,
            () => glow.Position = default, () => glow.Object.SiblingIndex = 0, () => back.Fill = 0.3f, () => back.Enabled = false,
            () => label.OrderOverride = -1, () => canvas.Opacity = 0.5f, () => glow.Object.Destroy(), () => canvas.Shown = false,
        ];

        foreach (var change in changes)
        {
            change();
            test.Step();
            sheet.Update(test.Runtime.Interface.Screen.Items, brush);
            // A new sheet has no earlier picture to reuse, so it serves as the reference for the
            // one that is updated step by step.
            using var fresh = NewSheet();
            fresh.Update(test.Runtime.Interface.Screen.Items, brush);

            Assert.NotEmpty(sheet.Changed);
            Assert.True(
                Shown(sheet).AsSpan().SequenceEqual(Pixels(fresh.Surface)), $"Change {Array.IndexOf(changes, change)} left traces.");
        }
    }

    [Fact]
    public void ASteadyFramePaintsAndAllocatesNothingAndASmallChangePaintsLittle()
    {
        using var test = new TestRuntime();
        using var brush = new Brush(null);
        using var sheet = NewSheet();
        var list = test.AddCanvas().Add<ScrollArea>("List").Sized(400, 600);
        list.Content = list.AddColumn();
        var labels = Enumerable.Range(0, 30).Select(i => list.Content.Add<Button>("Row").LaidOut(new Row())
            .AddLabel("Text", $"Row {i}")).ToList();
        test.Runtime.Input.FeedPointer(new Vector2(640, 360));
        test.Step();
        test.Press(Key.Down);
        // These frames let the effects of the pointer and the key press run out before anything is
        // measured; otherwise their painting and allocations would count against the steady
        // frames.
        Frames(50);

        // The counter covers the current thread only, so work on other threads does not disturb
        // the result.
        var before = GC.GetAllocatedBytesForCurrentThread();
        Frames(20);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        Assert.Empty(sheet.Changed);

        labels[3].Text = "Row x";
        Frames(1);
        // The lower bound proves that the new text was painted at all. The upper one, 26,000
        // pixels, is under 3% of the 921,600 on the sheet.
        Assert.InRange(sheet.Changed.Sum(area => area.Width * area.Height), 1, 200 * 130);

        void Frames(int count)
        {
            for (var i = 0; i < count; i++)
            {
                test.Step();
                sheet.Update(test.Runtime.Interface.Screen.Items, brush);
            }
        }
    }

    [Theory]
    [InlineData(FillDirection.Right, "#.#.")]
    [InlineData(FillDirection.Up, "..##")]
    [InlineData(FillDirection.Clockwise, ".#.#")]
    [InlineData(FillDirection.Anticlockwise, "#.#.")]
    public void HalfAFillCoversTwoQuarters(FillDirection direction, string quarters)
    {
        using var test = new TestRuntime();
        using var brush = new Brush(null);
        using var sheet = NewSheet();
        test.AddCanvas().AddImage("Bar", Glow).With(image => (image.Fill, image.FillDirection) = (0.5f, direction));
        test.Step();

        sheet.Update(test.Runtime.Interface.Screen.Items, brush);

        using var pixels = sheet.Surface.PeekPixels();
        // The four samples lie 20 pixels to each side of the centre (640, 360), in the order top
        // left, top right, bottom left, bottom right. Half a clockwise fill starts at the top and
        // covers the right side, giving ".#.#".
        Assert.Equal(quarters, string.Concat(
            Enumerable.Range(0, 4).Select(i => pixels.GetPixelColor(620 + i % 2 * 40, 340 + i / 2 * 40).Alpha > 0 ? '#' : '.')));
    }

    [Fact]
    public void APictureInNinePartsKeepsItsBorderWhenStretched()
    {
        using var test = new TestRuntime();
        using var brush = new Brush(null);
        using var sheet = NewSheet();
        var framed = Picture.Paint(30, 30, canvas =>
        {
            canvas.Clear(SKColors.Red);
            // The clip confines the second Clear to the middle ninth, leaving a red border 10
            // pixels wide.
            canvas.ClipRect(SKRect.Create(10, 10, 10, 10));
            canvas.Clear(SKColors.Blue);
        });
        test.AddCanvas().AddImage("Frame", new PictureArtwork(framed, border: 10)).Filling();
        test.Step();

        sheet.Update(test.Runtime.Interface.Screen.Items, brush);

        using var pixels = sheet.Surface.PeekPixels();
        // Plain stretching would make the left third about 427 pixels wide and x = 150 red. Blue
        // there and red at x = 8 show that only the middle was stretched.
        Assert.Equal((SKColors.Red, SKColors.Blue), (pixels.GetPixelColor(8, 360), pixels.GetPixelColor(150, 360)));
    }

    [Fact]
    public void APictureShownSmallLosesNoneOfItsPixels()
    {
        using var test = new TestRuntime();
        using var brush = new Brush(null);
        using var sheet = NewSheet();
        var ruled = Picture.Paint(512, 512, canvas =>
        {
            using var white = new SKPaint { Color = SKColors.White };
            canvas.Clear(SKColors.Black);
            for (var x = 0; x < 512; x += 8)
                canvas.DrawRect(x, 0, 2, 512, white);
        });
        test.AddCanvas().AddImage("Ruled", new PictureArtwork(ruled)).At(Anchor.Center).Sized(48, 48);
        test.Step();

        sheet.Update(test.Runtime.Interface.Screen.Items, brush);

        using var pixels = sheet.Surface.PeekPixels();
        // Two of every eight columns are white, so the average is 255 / 4, about 64. More than ten
        // source pixels fall on each shown one, and a sampler that skipped some would give values
        // far from that average.
        Assert.All(Enumerable.Range(630, 20), x => Assert.InRange(pixels.GetPixelColor(x, 360).Red, 55, 75));
    }

    [Fact]
    public void AWindowsArtworkIsDrawnOverSeveralFramesAndEachOnlyOnce()
    {
        using var test = new TestRuntime();
        using var brush = new Brush(null);
        using var sheet = NewSheet();
        var (canvas, drawn) = (test.AddCanvas(), new List<int>());
        sheet.Update([], brush);
        foreach (var number in Enumerable.Range(0, 20))
            canvas.AddImage("Card", new DrawnArtwork(new Vector2(50), (_, _) => drawn.Add(number)));
        test.Step();

        // Prepare returns false while work remains, so the count is the number of unfinished
        // calls. The limit of 100 makes a Prepare that never finishes fail the range check below
        // instead of looping forever.
        var frames = Enumerable.Range(0, 100).TakeWhile(_ => !sheet.Prepare(test.Runtime.Interface.Screen.Items, brush, default)).Count();
        var ahead = drawn.Count;
        sheet.Update(test.Runtime.Interface.Screen.Items, brush);

        Assert.InRange(frames, 2, 99);
        // The list grows with every drawing, repeats included. Twenty before and after Update
        // means that Prepare drew all the cards and Update drew none again.
        Assert.Equal((20, 20), (ahead, drawn.Count));
    }

    [Fact]
    public void ATextCountsOnlyWhileItCanBeSeen()
    {
        using var test = new TestRuntime();
        var canvas = test.AddCanvas();
        canvas.AddLabel("Text", "Covered").At(Anchor.Left);
        canvas.AddLabel("Text", "Transparent").Opacity = 0;
        canvas.AddLabel("Text", "Off the screen").At(Anchor.Center, 5000);
        canvas.AddLabel("Text", "<b>Tinted</b>");
        // Items added later lie on top, so this panel hides the first label, whereas the tint at
        // 0.6 opacity covers everything and still lets text count. The expected text also comes
        // without its markup.
        canvas.AddImage("Panel").At(Anchor.Left).Sized(300, 300);
        canvas.AddImage("Tint", color: Color.Hex(0, 0.6f)).Filling();

        test.Step();

        Assert.Equal(["Tinted"], test.Texts());
    }

    private static Sheet NewSheet() => new(SKSurface.Create(new SKImageInfo(1280, 720)), 1280, 720);

    /// <summary>
    /// Puts together what the sheet would show by copying only its Occupied areas onto an empty
    /// surface. Leftovers outside those areas are ignored, but a painted spot they fail to include
    /// is missing from the result and breaks the comparison.
    /// </summary>
    private static byte[] Shown(Sheet sheet)
    {
        using var screen = SKSurface.Create(new SKImageInfo(1280, 720));
        foreach (var area in sheet.Occupied)
        {
            // Clips can only shrink, so without Save and Restore each area would be cut down to
            // its overlap with the earlier ones.
            screen.Canvas.Save();
            screen.Canvas.ClipRect(area);
            sheet.Surface.Draw(screen.Canvas, 0, 0, null);
            screen.Canvas.Restore();
        }

        return Pixels(screen);
    }

    private static byte[] Pixels(SKSurface surface)
    {
        using var pixels = surface.PeekPixels();
        // The span points into the surface's own memory, so the bytes are copied to outlive the
        // surface and later painting.
        return pixels.GetPixelSpan().ToArray();
    }
}
