namespace Gloamvale.Engine.Composition;

public static class TypeNames
{
    /// <summary>The name as it is written in C#, for messages.</summary>
    public static string Readable(this Type type) => type.IsGenericType
        ? $"{type.Name.Split('`')[0]}<{string.Join(", ", type.GetGenericArguments().Select(Readable))}>"
        : type.Name;
}
