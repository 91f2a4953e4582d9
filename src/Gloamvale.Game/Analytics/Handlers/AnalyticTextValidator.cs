namespace Gloamvale.Game.Analytics.Handlers;

public static class AnalyticTextValidator
{
    private const string AllowedCharacters = "-_., ()!?";

    /// <summary>Keeps the letters and digits of any script, and a little punctuation.</summary>
    public static string FilterText(string text) =>
        string.Concat(text.Where(character => char.IsLetterOrDigit(character) || AllowedCharacters.Contains(character)));
}
