namespace Gloamvale.Game.Data.Files;

public static class TypeExtensions
{
    /// <summary>The name under which a record is filed: "SettingsData", "DataContainer[QuestStatus]".</summary>
    public static string FormattedName(this Type type)
    {
        var name = type.Name.Split('`')[0];
        return type.IsConstructedGenericType ? $"{name}[{string.Join(',', type.GenericTypeArguments.Select(FormattedName))}]" : name;
    }
}
