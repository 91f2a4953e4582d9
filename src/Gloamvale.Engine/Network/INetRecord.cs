namespace Gloamvale.Engine.Network;

/// <summary>A record that says itself how it travels. One method does both directions, so they can't differ.</summary>
public interface INetRecord
{
    /// <summary>Passes every field to <see cref="NetSerializer.Value{T}(ref T, string)"/>, in the order in which they travel.</summary>
    void NetworkSerialize(NetSerializer fields);
}
