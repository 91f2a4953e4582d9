using System.Globalization;
using System.Text.RegularExpressions;

namespace Gloamvale.Engine.Texts;

/// <summary>
/// Fills <c>{0}</c>, <c>{0:00}</c> and <c>{NAME}</c>, and chooses a word by a number: <c>{0:apple|apples}</c>. What has no value stays
/// as it is: a slip in a table never throws.
/// </summary>
public static partial class Placeholders
{
    public static string Fill(string text, params object?[] arguments) => FillFor(Language.English, text, arguments);

    public static string Fill(string text, Func<string, object?> valueOf) => Fill(text, valueOf, Language.English);

    public static string FillFor(Language language, string text, object?[] arguments) =>
        Fill(text, name => int.TryParse(name, out var index) && index < arguments.Length ? arguments[index] ?? "" : null, language);

    private static string Fill(string text, Func<string, object?> valueOf, Language language) =>
        Placeholder().Replace(text, match => valueOf(match.Groups["name"].Value) switch
        {
            null => match.Value,
            IFormattable value => Format(value, match.Groups["format"].Value, language),
            var value => value.ToString() ?? "",
        });

    private static string Format(IFormattable value, string format, Language language)
    {
        try
        {
            if (format.Contains('|') && value is IConvertible number)
                return CountedForms.Choose(format, number.ToDecimal(CultureInfo.InvariantCulture), language.Code);
            return value.ToString(format, CultureInfo.InvariantCulture);
        }
        catch (Exception error) when (error is FormatException or InvalidCastException or OverflowException)
        {
            return value.ToString(null, CultureInfo.InvariantCulture);
        }
    }

    [GeneratedRegex(@"\{(?<name>\w+)(:(?<format>[^{}]*))?\}")]
    private static partial Regex Placeholder();
}
