namespace Gloamvale.Engine.Network;

/// <summary>One spawned object, with its components in the order of its tree.</summary>
internal sealed class NetObject
{
    public NetObject(ushort id, uint template, ulong owner, SceneObject root)
    {
        Id = id;
        Template = template;
        Owner = owner;
        Root = root;
        Components = root.GetAllInChildren<NetComponent>(includeInactive: true);
        Transform = root.GetInChildren<NetworkTransform>(includeInactive: true);
        for (var i = 0; i < Components.Count; i++)
            Components[i].Prepare(this, (byte)i);
    }

    public ushort Id { get; }

    /// <summary>Its template's key as a hash: both sides run one version.</summary>
    public uint Template { get; }

    public ulong Owner { get; }

    public SceneObject Root { get; }

    public List<NetComponent> Components { get; }

    public NetworkTransform? Transform { get; }

    /// <summary>The others know it, so that they have to hear of its changes.</summary>
    public bool IsWritten { get; set; }

    public bool IsEnding { get; set; }

    /// <summary>It ends because its owner has said goodbye.</summary>
    public bool HasOwnerLeft { get; set; }

    public void Write(NetSerializer fields)
    {
        fields.Value(Id);
        fields.Value(Template);
        fields.Value((ushort)Owner);
        fields.Value(Root.Position);
        fields.Value(Root.Rotation);
        foreach (var component in Components)
        {
            foreach (var value in component.Values)
                value.Write(fields);
        }
    }

    public void ReadValues(NetSerializer fields)
    {
        foreach (var component in Components)
        {
            foreach (var value in component.Values)
                value.Read(fields);
        }
    }
}
