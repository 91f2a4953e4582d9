using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;

namespace Gloamvale.Engine.Composition;

/// <summary>
/// Finds what carries an attribute by the assembly's own table of attributes. Asking each of its methods would take a tenth of a
/// second at every start.
/// </summary>
public static class Marked
{
    /// <summary>The assembly's classes and methods with an attribute that it declares itself.</summary>
    public static IEnumerable<MemberInfo> With<T>(Assembly assembly)
        where T : Attribute
    {
        var module = assembly.ManifestModule;
        var makers = typeof(T).GetConstructors().Select(maker => MetadataTokens.EntityHandle(maker.MetadataToken)).ToHashSet();
        return typeof(T).Module != module
            ? throw new ArgumentException($"{assembly.GetName().Name} only uses {typeof(T).Name}.")
            : [.. Tokens(assembly, makers).Distinct().Select(token => module.ResolveMember(token)!)];
    }

    private static unsafe List<int> Tokens(Assembly assembly, HashSet<EntityHandle> makers)
    {
        if (!assembly.TryGetRawMetadata(out var start, out var length))
            throw new NotSupportedException($"{assembly} has no metadata.");

        List<int> tokens = [];
        var reader = new MetadataReader(start, length);
        foreach (var handle in reader.CustomAttributes)
        {
            var attribute = reader.GetCustomAttribute(handle);
            if (makers.Contains(attribute.Constructor) && attribute.Parent.Kind is HandleKind.TypeDefinition or HandleKind.MethodDefinition)
                tokens.Add(MetadataTokens.GetToken(attribute.Parent));
        }

        return tokens;
    }
}
