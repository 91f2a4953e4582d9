using System.Text.RegularExpressions;

namespace Gloamvale.Tests;

/// <summary>Works the interface as a player does.</summary>
public static class InterfaceDriving
{
    /// <summary>Waits until the element of that name, term or text can be clicked, and clicks it.</summary>
    public static void Click(this TestRuntime test, string nameOrText)
    {
        test.Step();
        for (var frame = 0; frame < 100 && test.Runtime.Interface.ClickPoint(nameOrText) is null; frame++)
            test.Step();

        var point = test.Runtime.Interface.ClickPoint(nameOrText);
        Assert.True(point.HasValue, $"\"{nameOrText}\" can't be clicked. Shown: {string.Join(" | ", test.Texts())}");
        test.Click(point.Value);
    }

    public static void Click(this TestRuntime test, Vector2 pixel)
    {
        test.Runtime.Input.FeedPointer(pixel);
        test.Runtime.Input.FeedKey(Key.MouseLeft, isDown: true);
        test.Runtime.Input.FeedKey(Key.MouseLeft, isDown: false);
        test.Step();
    }

    public static void Drag(this TestRuntime test, Vector2 from, Vector2 to)
    {
        test.Runtime.Input.FeedPointer(from);
        test.Runtime.Input.FeedKey(Key.MouseLeft, isDown: true);
        test.Step();
        test.Runtime.Input.FeedPointer(to);
        test.Step();
        test.Runtime.Input.FeedKey(Key.MouseLeft, isDown: false);
        test.Step();
    }

    /// <summary>The texts that can be seen.</summary>
    public static List<string> Texts(this TestRuntime test) => test.Runtime.Interface.VisibleTexts();

    /// <summary>Those of them that are this term's, whatever stands in its gaps.</summary>
    public static List<string> Texts(this TestRuntime test, string term)
    {
        var pattern = Regex.Replace(Regex.Escape(test.Text(term)), @"\\{.*?}", ".*");
        return test.Texts().FindAll(text => Regex.IsMatch(text, $"^{pattern}$", RegexOptions.Singleline));
    }

    /// <summary>What the game says for a term. Tests ask for that, so that a better word breaks none.</summary>
    public static string Text(this TestRuntime test, string term, params object?[] arguments) => test.Runtime.Texts.Format(term, arguments);

    /// <summary>An empty canvas on which one unit is one pixel.</summary>
    public static Canvas AddCanvas(this TestRuntime test, int order = 0) =>
        test.Runtime.CreateObject("Canvas").Add(new Canvas { ReferenceSize = test.Runtime.Interface.ScreenSize, Order = order });
}
