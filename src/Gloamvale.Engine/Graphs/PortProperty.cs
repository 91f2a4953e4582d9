using System.Reflection;
using System.Runtime.CompilerServices;

namespace Gloamvale.Engine.Graphs;

/// <summary>What reflection says about a public property of a node that stands for a port; worked out once for each class.</summary>
internal sealed record PortProperty(PropertyInfo Property, bool IsValue, string Name, string? Id, bool IsRequired)
{
    private const BindingFlags Declared = BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly;

    private static readonly ConditionalWeakTable<Type, PortProperty[]> OfClass = [];

    /// <summary>In the order in which they are written, base classes first.</summary>
    public static PortProperty[] AllOf(Type type) => OfClass.GetValue(type, static type =>
    [
        .. type == typeof(Node) ? [] : AllOf(type.BaseType!),
        .. type.GetProperties(Declared).Where(IsPort).OrderBy(property => property.MetadataToken).Select(Describe),
    ]);

    private static bool IsPort(PropertyInfo property) =>
        (property.PropertyType.IsAssignableTo(typeof(Port)) || property.PropertyType.IsAssignableTo(typeof(Value)))
        && property.GetIndexParameters().Length == 0
        && property.GetMethod?.GetBaseDefinition().DeclaringType == property.DeclaringType;

    private static PortProperty Describe(PropertyInfo property)
    {
        var mark = property.GetCustomAttribute<PortAttribute>();
        var isValue = property.PropertyType.IsAssignableTo(typeof(Value));
        return new(property, isValue, mark?.Name ?? property.Name, mark?.Id, property.IsDefined(typeof(RequiredMemberAttribute)));
    }
}
