namespace Gloamvale.Engine.Network;

/// <summary>What a message in the ordered stream is about; the first byte of each.</summary>
internal enum MessageKind : byte
{
    /// <summary>Client: a proof of the player's id, and data.</summary>
    Join,

    /// <summary>Host: its clock. All spawned objects follow.</summary>
    Approved,

    /// <summary>Host: all that was spawned before the approval is there.</summary>
    Connected,

    /// <summary>Host: id, template, owner, pose, values.</summary>
    Spawn,

    /// <summary>Host: id, whether its owner has said goodbye.</summary>
    Despawn,

    /// <summary>Id, component, value, what is new.</summary>
    Value,

    /// <summary>Id, component, method, arguments.</summary>
    Call,

    /// <summary>The pose of an object that has come to rest.</summary>
    Rest,

    /// <summary>The sender ends the line; a reason.</summary>
    Leave,
}
