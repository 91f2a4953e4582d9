namespace Gloamvale.Engine.Network;

/// <summary>A field of a <see cref="NetComponent"/> that everybody reads and one side writes.</summary>
public abstract class ReplicatedValue
{
    /// <summary>The object's owner writes it, and nobody else; otherwise the host does.</summary>
    public bool ByOwner { get; init; }

    internal NetComponent? Component { get; private set; }

    internal byte Index { get; private set; }

    internal bool IsChanged { get; set; }

    internal void Join(NetComponent component, byte index) => (Component, Index) = (component, index);

    /// <summary>All of it, for those who see the object for the first time.</summary>
    internal abstract void Write(NetSerializer fields);

    /// <summary>Takes what <see cref="Write"/> wrote, and tells nobody.</summary>
    internal abstract void Read(NetSerializer fields);

    /// <summary>What is new since the last time.</summary>
    internal virtual void WriteChange(NetSerializer fields) => Write(fields);

    /// <summary>Takes what <see cref="WriteChange"/> wrote, if it is sound, and raises the events.</summary>
    internal abstract void ReadChange(NetSerializer fields);

    /// <summary>Throws where this side has no right to write; what nobody sees yet, everybody may fill.</summary>
    private protected void RequireWriter()
    {
        if (Component is { IsSpawned: true } component && !(ByOwner ? component.IsOwner : component.Network.IsHost))
            throw new InvalidOperationException($"Only the {(ByOwner ? "owner" : "host")} writes this value of {component}.");
    }

    private protected void NoteChange() => Component?.Network.NoteChange(this);
}
