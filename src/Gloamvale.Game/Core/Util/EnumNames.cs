namespace Gloamvale.Game.Core.Util;

public static class EnumNames
{
    /// <summary>Takes only a member's exact name, where the library also takes numbers and lists.</summary>
    public static bool TryParse<T>(string? name, out T value) where T : struct, Enum =>
        Enum.TryParse(name, out value) && Enum.GetName(value) == name;
}
