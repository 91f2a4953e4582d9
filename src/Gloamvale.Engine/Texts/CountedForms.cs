namespace Gloamvale.Engine.Texts;

/// <summary>Chooses among "apple|apples" by a number, as each language does.</summary>
internal static class CountedForms
{
    public static string Choose(string forms, decimal number, string language)
    {
        var all = forms.Split('|');
        return all[Math.Min(number == decimal.Truncate(number) ? IndexOf(Math.Abs(number), language) : all.Length - 1, all.Length - 1)];
    }

    private static int IndexOf(decimal number, string language)
    {
        var (tens, ones) = ((int)(number % 100), (int)(number % 10));
        var isTeen = tens is > 10 and < 20;
        return language switch
        {
            "ru" or "uk" or "sr" => ones == 1 && !isTeen ? 0 : ones is > 1 and < 5 && !isTeen ? 1 : 2,
            "pl" => number == 1 ? 0 : ones is > 1 and < 5 && !isTeen ? 1 : 2,
            "cs" => number == 1 ? 0 : number is > 1 and < 5 ? 1 : 2,
            "ro" => number == 1 ? 0 : number == 0 || tens is > 0 and < 20 ? 1 : 2,
            "ar" => number switch { 1 => 0, 2 => 1, _ => tens is > 2 and < 11 ? 2 : 3 },
            "fr" or "pt" or "fa" => number < 2 ? 0 : 1,
            _ => number == 1 ? 0 : 1,
        };
    }
}
