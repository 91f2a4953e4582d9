/*
 * Checks where the layout puts elements and whether a change reaches the screen in the next frame.
 * Each test builds its own TestRuntime and canvas. The row, column and grid tests call LayOutNow
 * and read Frame and Size straight away, while the others call Step, which runs frames, and then
 * read ScreenRect or the Items of the screen. The only shared state is OtherValues, which the
 * reflection test feeds to the settable properties of each listed type.
 */
using System.Reflection;
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Engine.Interface.Typography;

namespace Gloamvale.Tests.Engine.Interface;

public sealed class LayoutTests
{
    /// <summary>
    /// Values are matched to properties by runtime type, so a property whose type has no entry here
    /// passes without being tried. Both true and false are listed so that one of them differs from
    /// whatever a bool property held before.
    /// </summary>
    private static readonly object[] OtherValues =
    [
        7.5f, 5, new Vector2(90, 40), new Insets(6, 6, 6, 6), Color.Hex(0xFF8000),
        "Other words", new Row(3), FillDirection.Up, CanvasFit.Match,
        new DrawnArtwork(new Vector2(50, 30), static (_, _) => { }), new TextStyle { Weight = FontWeight.Bold }, true, false,
    ];

    /// <summary>
    /// The scales follow from a reference size of 1920 by 1080. For 960 by 1080 the ratios are 0.5
    /// and 1: Expand takes the smaller and Match the height's. For 3840 by 1080 they are 2 and 1,
    /// and Shrink takes the larger.
    /// </summary>
    [Theory]
    [InlineData(1280, 720, CanvasFit.Expand, 2 / 3f)]
    [InlineData(3840, 2160, CanvasFit.Expand, 2)]
    [InlineData(960, 1080, CanvasFit.Expand, 0.5f)]
    [InlineData(960, 1080, CanvasFit.Match, 1)]
    [InlineData(3840, 1080, CanvasFit.Shrink, 2)]
    public void AnElementKeepsItsCornerOnAnyScreen(int width, int height, CanvasFit fit, float scale)
    {
        using var test = new TestRuntime();
        var canvas = test.Runtime.CreateObject("Canvas").Add(new Canvas { Fit = fit });
        var corner = canvas.Add("Corner").At(Anchor.BottomRight, -30, -60).Sized(300, 90);

        ((HeadlessDesktop)test.Runtime.Desktop).ScreenSize = new Vector2(width, height);
        test.Step();

        // The offset and the size both scale: the left edge lies 30 + 300 = 330 units from the
        // right side and the top edge 60 + 90 = 150 units from the bottom.
        Assert.Equal(width - 330 * scale, corner.ScreenRect.X, 0.01f);
        Assert.Equal(height - 150 * scale, corner.ScreenRect.Y, 0.01f);
        Assert.Equal(300 * scale, corner.ScreenRect.Width, 0.01f);
    }

    [Fact]
    public void ARowSharesWhatIsLeftAndPassesOverHiddenAndAnchoredChildren()
    {
        using var test = new TestRuntime();
        var row = test.AddCanvas().AddRow(10).Sized(440, 100).Padded(10);
        var fixedOne = row.Add("Fixed").Sized(100, 40);
        row.Add("Hidden").Sized(500, 500).Hidden();
        row.Add("Badge").At(Anchor.TopRight).Sized(20, 20);
        var (one, two) = (row.Add("One").Growing(), row.Add("Two").Growing(2));

        row.LayOutNow();

        // Padding leaves 420 of the 440 units. The fixed child takes 100 and the two gaps between
        // the three children in the flow take 20, so 300 remain, shared 1 to 2 as 100 and 200. The
        // fixed child is centred vertically: (100 - 40) / 2 = 30.
        Assert.Equal(new Rect(10, 30, 100, 40), fixedOne.Frame);
        Assert.Equal((120, 100, 230, 200), (one.Frame.X, one.Size.X, two.Frame.X, two.Size.X));
    }

    [Fact]
    public void AColumnGrowsWithTheTextThatWrapsInIt()
    {
        using var test = new TestRuntime();
        // Only the width is given, so the height has to come from the children.
        var column = test.AddCanvas().AddColumn(20).Sized(300);
        var label = column.AddRow().AddLabel("Text", "Short").Growing();
        var below = column.Add("Below").Sized(null, 50);
        column.LayOutNow();
        // The height of one line is measured rather than written down, which keeps the test
        // independent of the font's metrics.
        var line = label.Size.Y;

        label.Text = "A text that is far too long for one line";
        column.LayOutNow();

        Assert.Equal(3 * line, label.Size.Y, 0.01f);
        Assert.Equal(new Rect(0, label.Size.Y + 20, 300, 50), below.Frame);
        Assert.Equal(label.Size.Y + 70, column.Size.Y, 0.01f);
    }

    [Fact]
    public void AHiddenGridCanBeMeasuredAtOnce()
    {
        using var test = new TestRuntime();
        var grid = test.AddCanvas().Add("Grid").Sized(320).LaidOut(new Grid(new Vector2(100, 50), 10)).Hidden();
        var cells = Enumerable.Range(0, 7).Select(_ => grid.Add("Cell")).ToList();

        grid.LayOutNow();

        // Three cells of 100 with two gaps of 10 fill the width of 320 exactly. Seven cells
        // therefore need three rows: 3 * 50 + 2 * 10 = 170. Cell 4 is the second in the second
        // row, at 100 + 10 and 50 + 10.
        Assert.Equal(170, grid.Size.Y);
        Assert.Equal(new Rect(110, 60, 100, 50), cells[4].Frame);
    }

    /// <summary>A canvas is laid out only after a change, so every property that the layout depends on must report its changes.</summary>
    [Theory]
    [InlineData(typeof(Canvas))]
    [InlineData(typeof(Element))]
    [InlineData(typeof(Image))]
    [InlineData(typeof(Label))]
    [InlineData(typeof(Slider))]
    public void WhateverIsChangedIsSeenInTheNextFrame(Type type)
    {
        using var test = new TestRuntime();
        var canvas = test.AddCanvas();
        canvas.AddLabel("Neighbour", "Words");
        // The element sits in a column beside a neighbouring label and gets a child, so a change
        // that only moves or resizes other items shows up too. Types other than Canvas need a
        // parameterless constructor.
        var element = type == typeof(Canvas)
            ? canvas
            : canvas.AddColumn().Object.AddChild("Element").Add((Element)Activator.CreateInstance(type)!);
        element.AddImage("Child", color: Color.White).Sized(30, 20);
        (element as Slider)?.Bar = element.AddImage("Bar").Filling();
        (element as Label)?.Text = "Some words";
        List<string> missed = [];

        foreach (var property in type.GetProperties()
            .Where(property => property.SetMethod is { IsPublic: true } && property.Name != nameof(Label.Term)))
        {
            // A boxed nullable has its underlying type at run time, so the wrapper is removed
            // before matching.
            var kind = Nullable.GetUnderlyingType(property.PropertyType) ?? property.PropertyType;
            foreach (var value in OtherValues.Where(value => kind.IsInstanceOfType(value)))
            {
                // Values are not put back, so each one is tried on top of all those set before it.
                property.SetValue(element, value);
                test.Step(30);
                var shown = test.Runtime.Interface.Screen.Items.ToArray();
                // Forcing a fresh layout reveals a missed report: had the property marked the
                // canvas as changed, the items would already be up to date and this extra frame
                // would alter nothing.
                canvas.IsStale = true;
                test.Step();
                if (!shown.SequenceEqual(test.Runtime.Interface.Screen.Items.ToArray()))
                    missed.Add($"{property.Name} = {value}");
            }
        }

        Assert.Empty(missed);
    }

    [Fact]
    public void WhatComesGoesOrMovesIsSeenInTheNextFrame()
    {
        using var test = new TestRuntime();
        var (canvas, other) = (test.AddCanvas(), test.AddCanvas());
        var (row, hidden) = (canvas.AddRow(), canvas.Add("Hidden").Hidden());
        var (first, second) = (row.Add("First").Sized(10, 10), row.Add("Second").Sized(10, 10));
        test.Step(3);

        // The steps build on one another, so their order matters. Expected names are in the order
        // of the items: the formerly hidden parent comes after the row, and the second canvas
        // after the first.
        Sees(() => second.Object.SiblingIndex = 0, "Second First");
        Sees(() => first.Shown = false, "Second");
        Sees(() => first.Shown = true, "Second First");
        Sees(() => second.Object.SetParent(hidden.Object), "First");
        Sees(() => hidden.Shown = true, "First Second");
        Sees(() => first.Object.SetParent(other.Object), "Second First");
        Sees(() => second.Object.Destroy(), "First");
        Sees(() => first.Destroy(), "");

        void Sees(Action change, string expected)
        {
            change();
            test.Step();
            var names = test.Runtime.Interface.Screen.Items.ToArray().Select(item => item.Element.Object.Name);
            // Intersect keeps the order of the items while dropping other names and repeats, so
            // the comparison covers both presence and order.
            Assert.Equal(expected, string.Join(' ', names.Intersect(["First", "Second"])));
        }
    }
}
