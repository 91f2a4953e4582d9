namespace Gloamvale.Game.Contracts;

public static class IdParser
{
    /// <summary>The content key of a city skin's picture.</summary>
    public static string SpriteName(QuarterId quarter, CategoryId category, BundleId bundle) => $"Cs{bundle}-{quarter}{category}";
}
