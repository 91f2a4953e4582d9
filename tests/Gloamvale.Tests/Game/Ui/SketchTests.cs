/*
 * Checks that Sketch.Path gets 0.5 and 10.5 intact under German culture, where plain formatting
 * would write 0,5.
 */
using System.Globalization;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Tests.Game.Ui;

public sealed class SketchTests
{
    [Fact]
    public void APathIsTheSameWhereNumbersHaveADecimalComma()
    {
        var before = CultureInfo.CurrentCulture;
        try
        {
            CultureInfo.CurrentCulture = new CultureInfo("de-DE");
            using var path = Sketch.Path($"M{0.5f} 2H{10.5f}");
            Assert.Equal((0.5f, 10.5f), (path.Bounds.Left, path.Bounds.Right));
        }
        finally
        {
            // Later code on this thread must not inherit the German culture, even when the
            // assertion fails.
            CultureInfo.CurrentCulture = before;
        }
    }
}
