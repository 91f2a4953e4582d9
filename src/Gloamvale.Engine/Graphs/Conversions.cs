/*
 * Chooses, from two types alone, a function that turns boxed values of one into the other. Find
 * tries assignment, numbers, lists and scene objects in that order, and calls itself for the
 * elements of lists. The function it returns does its work later, value by value.
 */
using System.Collections;

namespace Gloamvale.Engine.Graphs;

internal static class Conversions
{
    /// <summary>Null when no value of the one type can become the other. The conversion gives null for a value that can't.</summary>
    public static Func<object, object?>? Find(Type from, Type to)
    {
        if (to.IsAssignableFrom(from))
            return value => value;
        // Enums count as numbers here, but ChangeType can't make one, hence ToObject. Fractions
        // round to whole numbers, halves to the even one: 2.5 becomes 2.
        if (IsNumber(from) && IsNumber(to))
            return value => to.IsEnum ? Enum.ToObject(to, Convert.ToInt64(value)) : Convert.ChangeType(value, to);
        if (ElementOf(from) is { } fromElement && ElementOf(to) is { } toElement)
            return Find(fromElement, toElement) is { } each ? list => ConvertList((IEnumerable)list, each, to, toElement) : null;
        if (from.IsAssignableFrom(to) || (MayBeInScene(from) && MayBeInScene(to)))
            return value => to.IsInstanceOfType(value) ? value : OnSameObject(value, to);

        return null;
    }

    /// <summary>
    /// An enum has the type code of its underlying type. Boolean, Char and Decimal lie outside the
    /// range.
    /// </summary>
    private static bool IsNumber(Type type) => Type.GetTypeCode(type) is >= TypeCode.SByte and <= TypeCode.Double;

    private static bool MayBeInScene(Type type) =>
        type == typeof(SceneObject) || type.IsAssignableTo(typeof(Component)) || (type.IsInterface && ElementOf(type) is null);

    /// <summary>
    /// Takes arrays, List and the generic interfaces that List implements, but no HashSet.
    /// </summary>
    private static Type? ElementOf(Type type) => type.IsArray
        ? type.GetElementType()
        : type.GenericTypeArguments is [var element] && type.IsAssignableFrom(typeof(List<>).MakeGenericType(element)) ? element : null;

    private static object? OnSameObject(object value, Type to)
    {
        var holder = value as SceneObject ?? (value as Component)?.Object;
        if (holder is null || to == typeof(SceneObject))
            return holder;

        // The first match in component order wins.
        foreach (var component in holder.Components)
        {
            if (to.IsInstanceOfType(component))
                return component;
        }

        return null;
    }

    private static object? ConvertList(IEnumerable list, Func<object, object?> convert, Type to, Type element)
    {
        var items = list.Cast<object?>().Select(item => item is null ? null : convert(item)).ToArray();
        var array = Array.CreateInstance(element, items.Length);
        items.CopyTo(array, 0);
        // An array also serves as IEnumerable or IReadOnlyList; a List is built from it by its
        // constructor.
        return to.IsInstanceOfType(array) ? array : Activator.CreateInstance(to, [array]);
    }
}
