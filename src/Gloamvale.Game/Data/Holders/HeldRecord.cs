namespace Gloamvale.Game.Data.Holders;

public static class HeldRecord
{
    /// <summary>The record that holders of this type save; null for any other type.</summary>
    public static Type? Of(Type? holder)
    {
        var shape = holder is { IsGenericType: true } ? holder.GetGenericTypeDefinition() : null;
        var isHolder = shape == typeof(DataHolder<>) || shape == typeof(MultiStorageDataHolder<>);
        return holder is null ? null
            : isHolder && holder.GenericTypeArguments is [{ ContainsGenericParameters: false } record] ? record
            : Of(holder.BaseType);
    }
}
