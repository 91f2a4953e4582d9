using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;

namespace Gloamvale.Engine.Composition;

/// <summary>
/// Finds types by what they derive from, in the assembly's own tables. Asking it for all its types would load each of them, which takes
/// a tenth of a second at every start.
/// </summary>
public static class DerivedTypes
{
    private const byte GenericInstance = (byte)SignatureTypeCode.GenericTypeInstance;

    /// <summary>The assembly's classes and structs that are a <typeparamref name="T"/>, without abstract and generic ones.</summary>
    public static List<Type> Of<T>(Assembly assembly)
    {
        var (module, tables) = (assembly.ManifestModule, AttributedMembers.TablesOf(assembly));
        var own = typeof(T).Module == module ? typeof(T).MetadataToken : 0;

        Dictionary<int, bool> known = [];
        List<Type> types = [];
        foreach (var handle in tables.TypeDefinitions)
        {
            var definition = tables.GetTypeDefinition(handle);
            if ((definition.Attributes & TypeAttributes.Abstract) == 0 && definition.GetGenericParameters().Count == 0 && IsDerived(handle))
                types.Add(module.ResolveType(MetadataTokens.GetToken(handle)));
        }
        return types;

        bool IsDerived(EntityHandle type)
        {
            var token = MetadataTokens.GetToken(type);
            if (type.IsNil || token == own)
                return !type.IsNil;
            if (!known.TryGetValue(token, out var isDerived))
                known[token] = isDerived = LookUp(type);
            return isDerived;
        }

        bool LookUp(EntityHandle type)
        {
            if (type.Kind == HandleKind.TypeReference)
                return module.ResolveType(MetadataTokens.GetToken(type)).IsAssignableTo(typeof(T));
            if (type.Kind == HandleKind.TypeSpecification)
                return IsDerived(Unbound((TypeSpecificationHandle)type));

            var definition = tables.GetTypeDefinition((TypeDefinitionHandle)type);
            if (IsDerived(definition.BaseType))
                return true;
            foreach (var contract in definition.GetInterfaceImplementations())
            {
                if (IsDerived(tables.GetInterfaceImplementation(contract).Interface))
                    return true;
            }
            return false;
        }

        // Of List<Item>, List<>.
        EntityHandle Unbound(TypeSpecificationHandle type)
        {
            var signature = tables.GetBlobReader(tables.GetTypeSpecification(type).Signature);
            if (signature.ReadByte() != GenericInstance)
                return default;
            signature.ReadByte();
            return signature.ReadTypeHandle();
        }
    }
}
