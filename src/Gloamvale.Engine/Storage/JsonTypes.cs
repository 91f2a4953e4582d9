/*
 * Sorts types by shape for reading, writing and checking records, so that all three agree on what
 * is a list, set or map.
 */
namespace Gloamvale.Engine.Storage;

/// <summary>Tells lists, sets and maps from records.</summary>
internal static class JsonTypes
{
    private static readonly Type[] ListShapes =
        [typeof(List<>), typeof(IList<>), typeof(IReadOnlyList<>),
            typeof(ICollection<>), typeof(IReadOnlyCollection<>), typeof(IEnumerable<>)];

    /// <summary>The type of an array's or a list's elements.</summary>
    public static Type? ElementOf(Type type) =>
        type.IsSZArray ? type.GetElementType() : IsOneOf(type, ListShapes) ? type.GenericTypeArguments[0] : null;

    public static bool IsSet(Type type) => IsOneOf(type, typeof(HashSet<>));

    public static bool IsMap(Type type) => IsOneOf(type, typeof(Dictionary<,>), typeof(IReadOnlyDictionary<,>));

    /// <summary>
    /// Compares the exact generic definition: a class derived from List is no list here.
    /// </summary>
    private static bool IsOneOf(Type type, params ReadOnlySpan<Type> shapes) =>
        type.IsConstructedGenericType && shapes.Contains(type.GetGenericTypeDefinition());
}
