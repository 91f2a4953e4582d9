namespace Gloamvale.Engine.Composition;

/// <summary>Binds the services of one module.</summary>
public interface IInstaller
{
    void Install(Container container);
}

/// <summary>A service bound under this is created when its container starts, and called once the scene is awake.</summary>
public interface IInitializable
{
    void Initialize();
}

/// <summary>A service bound under this is created when its container starts, and called once a frame.</summary>
public interface ITickable
{
    void Tick();
}

/// <summary>
/// Marks a field, property or method that the container fills or calls. A parameter needs it only for an <see cref="Id"/>;
/// one with a default value is optional.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property | AttributeTargets.Method | AttributeTargets.Parameter)]
public sealed class InjectAttribute : Attribute
{
    public string? Id { get; init; }

    public bool Optional { get; init; }
}

/// <summary>A mistake in the bindings: one is missing, doubled, or part of a cycle.</summary>
public sealed class CompositionException(string message) : Exception(message);
