namespace Gloamvale.Engine.Storage;

/// <summary>Lists the types that may stand in a field of this interface or base class. Stored text can name no other.</summary>
[AttributeUsage(AttributeTargets.Interface | AttributeTargets.Class, Inherited = false)]
public sealed class JsonKindsAttribute(params Type[] kinds) : Attribute
{
    public IReadOnlyList<Type> Kinds { get; } = kinds;
}
