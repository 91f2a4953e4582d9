/*
 * Looks up attribute use in an assembly's raw metadata. Both entry points go through Bearers,
 * which first collects the tokens of the attribute's constructors and then scans the custom
 * attribute table for rows that call one of them. With turns the rows' parents into reflection
 * members, while OwnersOf goes on to the types that declare them.
 */
using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;

namespace Gloamvale.Engine.Composition;

/// <summary>
/// Finds what carries an attribute by the assembly's own table of attributes. Asking each of its methods would take a tenth of a
/// second at every start.
/// </summary>
public static class AttributedMembers
{
    /// <summary>The assembly's classes and methods with an attribute that it declares itself.</summary>
    public static IEnumerable<MemberInfo> With<T>(Assembly assembly)
        where T : Attribute => typeof(T).Assembly != assembly
        ? throw new ArgumentException($"{assembly.GetName().Name} only uses {typeof(T).Name}.")
        : [.. Bearers(typeof(T), assembly, TablesOf(assembly))
            .Where(bearer => bearer.Kind is HandleKind.TypeDefinition or HandleKind.MethodDefinition)
            .Select(bearer => MetadataTokens.GetToken(bearer)).Distinct().Select(token => assembly.ManifestModule.ResolveMember(token)!)];

    /// <summary>The tokens of the types that declare a field, property or method with that attribute.</summary>
    internal static HashSet<int> OwnersOf<T>(Assembly assembly)
        where T : Attribute
    {
        // Tokens identify a type only within its own module, so compare them with types of this
        // assembly alone.
        HashSet<int> owners = [];
        var tables = TablesOf(assembly);
        foreach (var bearer in Bearers(typeof(T), assembly, tables))
        {
            // A mark on anything else, such as a class, gives a nil handle, whose token matches no
            // type.
            var owner = bearer.Kind switch
            {
                HandleKind.FieldDefinition => tables.GetFieldDefinition((FieldDefinitionHandle)bearer).GetDeclaringType(),
                HandleKind.MethodDefinition => OwnerOf((MethodDefinitionHandle)bearer),
                HandleKind.PropertyDefinition => OwnerOfProperty((PropertyDefinitionHandle)bearer),
                _ => default,
            };
            owners.Add(MetadataTokens.GetToken(owner));
        }

        return owners;

        TypeDefinitionHandle OwnerOf(MethodDefinitionHandle method) => tables.GetMethodDefinition(method).GetDeclaringType();

        TypeDefinitionHandle OwnerOfProperty(PropertyDefinitionHandle property)
        {
            var accessors = tables.GetPropertyDefinition(property).GetAccessors();
            // Both accessors belong to the declaring type, so either leads to it; a property
            // without a setter goes by its getter.
            return OwnerOf(accessors.Setter.IsNil ? accessors.Getter : accessors.Setter);
        }
    }

    /// <summary>
    /// The reader works directly on the loaded assembly's memory, so it must not be used after the
    /// assembly is unloaded.
    /// </summary>
    internal static unsafe MetadataReader TablesOf(Assembly assembly) => assembly.TryGetRawMetadata(out var start, out var length)
        ? new MetadataReader(start, length)
        : throw new NotSupportedException($"{assembly} has no metadata.");

    private static List<EntityHandle> Bearers(Type attribute, Assembly assembly, MetadataReader tables)
    {
        List<EntityHandle> bearers = [];
        // An attribute declared here is named by its constructors' own tokens. One from elsewhere
        // is named by member references, numbered separately in each assembly that uses it.
        var makers = attribute.Assembly == assembly
            ? attribute.GetConstructors().Select(maker => maker.MetadataToken).ToHashSet()
            : ForeignMakers(attribute, tables);
        if (makers.Count == 0)
            return bearers;

        // A member marked twice with the attribute comes up twice here; the callers remove
        // duplicates.
        foreach (var handle in tables.CustomAttributes)
        {
            var mark = tables.GetCustomAttribute(handle);
            if (makers.Contains(MetadataTokens.GetToken(mark.Constructor)))
                bearers.Add(mark.Parent);
        }

        return bearers;
    }

    private static HashSet<int> ForeignMakers(Type attribute, MetadataReader tables)
    {
        HashSet<int> makers = [];
        foreach (var handle in tables.MemberReferences)
        {
            // Matches by name and namespace, not by assembly. References to other members of the
            // attribute are collected too, but do no harm, since a row of the attribute table
            // names only a constructor.
            if (tables.GetMemberReference(handle).Parent is { Kind: HandleKind.TypeReference } parent
                && tables.GetTypeReference((TypeReferenceHandle)parent) is var type
                && tables.StringComparer.Equals(type.Name, attribute.Name)
                && tables.StringComparer.Equals(type.Namespace, attribute.Namespace!))
                makers.Add(MetadataTokens.GetToken(handle));
        }

        return makers;
    }
}
