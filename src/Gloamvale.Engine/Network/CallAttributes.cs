namespace Gloamvale.Engine.Network;

/// <summary>
/// A method that runs on the host, on whichever side it is called with <c>Call</c>. What a client sent is checked to be finite and defined.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class HostCallAttribute : Attribute
{
    /// <summary>Otherwise only the object's owner may call.</summary>
    public bool FromAnybody { get; init; }
}

/// <summary>A method that the host calls on every client, or on one, and first of all on itself.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ClientCallAttribute : Attribute;
