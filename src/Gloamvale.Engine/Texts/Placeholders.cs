using System.Globalization;
using System.Text.RegularExpressions;

namespace Gloamvale.Engine.Texts;

/// <summary>Fills <c>{0}</c>, <c>{0:00}</c> and <c>{NAME}</c>. What has no value stays as it is: a slip in a table never throws.</summary>
public static partial class Placeholders
{
    public static string Fill(string text, params object?[] arguments) =>
        Fill(text, name => int.TryParse(name, out var index) && index < arguments.Length ? arguments[index] ?? "" : null);

    public static string Fill(string text, Func<string, object?> valueOf) =>
        Placeholder().Replace(text, match => valueOf(match.Groups["name"].Value) switch
        {
            null => match.Value,
            IFormattable value => Format(value, match.Groups["format"].Value),
            var value => value.ToString() ?? "",
        });

    private static string Format(IFormattable value, string format)
    {
        try
        {
            return value.ToString(format, CultureInfo.InvariantCulture);
        }
        catch (FormatException)
        {
            return value.ToString(null, CultureInfo.InvariantCulture);
        }
    }

    [GeneratedRegex(@"\{(?<name>\w+)(:(?<format>[^{}]*))?\}")]
    private static partial Regex Placeholder();
}
