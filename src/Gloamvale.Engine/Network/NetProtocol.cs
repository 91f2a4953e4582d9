using System.Security.Cryptography;
using System.Text;

namespace Gloamvale.Engine.Network;

/// <summary>
/// Tells builds apart that can't play together: whatever travels does so without its name, in the order of the source, and another build
/// may take one value for another.
/// </summary>
public static class NetProtocol
{
    /// <param name="components">Derive from <see cref="NetComponent"/>.</param>
    /// <returns>The same in every build in which they have the same values, calls and records.</returns>
    public static string HashOf(IEnumerable<Type> components)
    {
        var texts = components.Select(type => $"{type.Name}: {NetPlan.Of(type)}").Order(StringComparer.Ordinal);
        return Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(string.Join('\n', texts))).AsSpan(0, 4));
    }

    internal static string TextOf(Type type)
    {
        if (type.IsGenericType)
            return $"{type.Name}<{TextOf(type.GenericTypeArguments[0])}>";
        if (type.IsEnum)
        {
            var values = Enum.GetNames(type).Select(name => $"{name}={Enum.Parse(type, name):D}");
            return $"{Enum.GetUnderlyingType(type).Name}[{string.Join(", ", values)}]";
        }
        if (!type.IsAssignableTo(typeof(INetRecord)))
            return type.Name;

        var fields = new NetSerializer { Notes = [] };
        ((INetRecord)Activator.CreateInstance(type)!).NetworkSerialize(fields);
        return $"({string.Join(", ", fields.Notes)})";
    }
}
