using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text.Json.Serialization;

namespace Gloamvale.Engine.Storage;

/// <summary>How JSON sees a type: its members by name, and how one is made.</summary>
internal sealed class RecordShape
{
    private static readonly ConcurrentDictionary<Type, RecordShape> Known = new();

    private readonly Type _type;
    private readonly ConstructorInfo? _constructor;

    private RecordShape(Type type)
    {
        _type = type;
        var fields = Records.PublicFields(type);
        RefuseLostProperties(type, isStoredByFields: fields.Length > 0);
        var isVector = type.Namespace == typeof(Vector3).Namespace;

        // A type without public fields (a positional record, a key-value pair) is stored by its properties.
        Members = fields.Length > 0
            ? [.. from field in fields
                  where !field.IsDefined(typeof(JsonIgnoreAttribute))
                  select new Member(isVector ? field.Name.ToLowerInvariant() : field.Name, field.FieldType, field)]
            : [.. from property in type.GetProperties(BindingFlags.Public | BindingFlags.Instance)
                  where property.GetMethod is { IsPublic: true } && property.GetIndexParameters().Length == 0
                      && !property.IsDefined(typeof(JsonIgnoreAttribute))
                  select new Member(property.Name, property.PropertyType, StorageOf(property))];
        if (fields.Length == 0 && type.GetConstructors() is [var only] && only.GetParameters().Length > 0)
            _constructor = only;
    }

    public IReadOnlyList<Member> Members { get; }

    public static RecordShape Of(Type type) => Known.GetOrAdd(type, key => new RecordShape(key));

    /// <summary>A record with these values; a member that isn't among them keeps its default.</summary>
    public object Create(IReadOnlyDictionary<Member, object?> values)
    {
        if (_constructor is not null)
            return _constructor.Invoke([.. _constructor.GetParameters().Select(ArgumentFor)]);

        var record = _type.IsValueType || _type.GetConstructor([]) is not null
            ? Activator.CreateInstance(_type)!
            : RuntimeHelpers.GetUninitializedObject(_type);
        foreach (var (member, value) in values)
            member.Set(record, value);
        return record;

        object? ArgumentFor(ParameterInfo parameter)
        {
            var member = Members.FirstOrDefault(each => each.Name.Equals(parameter.Name, StringComparison.OrdinalIgnoreCase));
            return member is not null && values.TryGetValue(member, out var value) ? value
                : parameter.HasDefaultValue ? parameter.DefaultValue
                : parameter.ParameterType.IsValueType ? Activator.CreateInstance(parameter.ParameterType) : null;
        }
    }

    private static void RefuseLostProperties(Type type, bool isStoredByFields)
    {
        foreach (var property in type.GetProperties(BindingFlags.Public | BindingFlags.Instance))
        {
            var isLost = isStoredByFields || !CanBeRead(property);
            if (isLost && FieldOf(property) is not null && !property.IsDefined(typeof(JsonIgnoreAttribute)))
                throw new InvalidOperationException($"{type.Name}.{property.Name} would be lost: make it a field, or mark it JsonIgnore.");
        }

        bool CanBeRead(PropertyInfo property) => property.SetMethod is { IsPublic: true } || type.GetConstructors()
            .SelectMany(constructor => constructor.GetParameters())
            .Any(parameter => property.Name.Equals(parameter.Name, StringComparison.OrdinalIgnoreCase));
    }

    // The runtime makes code for every accessor that is invoked more than once, but none for a field.
    private static MemberInfo StorageOf(PropertyInfo property) =>
        property.GetAccessors(nonPublic: true) is [var get, var set] && IsAutomatic(get) && IsAutomatic(set)
            ? FieldOf(property)!
            : property;

    private static bool IsAutomatic(MethodInfo accessor) => accessor.IsDefined(typeof(CompilerGeneratedAttribute));

    private static FieldInfo? FieldOf(PropertyInfo property) =>
        property.DeclaringType!.GetField($"<{property.Name}>k__BackingField", BindingFlags.NonPublic | BindingFlags.Instance);

    internal sealed record Member(string Name, Type Type, MemberInfo Info)
    {
        public bool SparesTheRest { get; } = Info.IsDefined(typeof(SparesTheRestAttribute));

        public object? Get(object record) => Info is FieldInfo field ? field.GetValue(record) : ((PropertyInfo)Info).GetValue(record);

        public void Set(object record, object? value)
        {
            if (Info is FieldInfo field)
                field.SetValue(record, value);
            else if (Info is PropertyInfo { SetMethod: not null } property)
                property.SetValue(record, value);
        }
    }
}

/// <summary>
/// In a list with this mark, an entry that can't be read becomes an empty one, so that it doesn't take the whole file with it.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class SparesTheRestAttribute : Attribute;
