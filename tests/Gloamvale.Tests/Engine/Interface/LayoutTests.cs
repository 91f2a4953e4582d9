using Gloamvale.Engine.Interface.Layouts;

namespace Gloamvale.Tests.Engine.Interface;

public sealed class LayoutTests
{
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

        Assert.Equal(new Rect(10, 30, 100, 40), fixedOne.Frame);
        Assert.Equal((120, 100, 230, 200), (one.Frame.X, one.Size.X, two.Frame.X, two.Size.X));
    }

    [Fact]
    public void AColumnGrowsWithTheTextThatWrapsInIt()
    {
        using var test = new TestRuntime();
        var column = test.AddCanvas().AddColumn(20).Sized(300);
        var label = column.AddRow().AddLabel("Text", "Short").Growing();
        var below = column.Add("Below").Sized(null, 50);
        column.LayOutNow();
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

        Assert.Equal(170, grid.Size.Y);
        Assert.Equal(new Rect(110, 60, 100, 50), cells[4].Frame);
    }
}
