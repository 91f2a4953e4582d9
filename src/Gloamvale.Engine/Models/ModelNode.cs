namespace Gloamvale.Engine.Models;

/// <summary>One named thing in a model, with its pose relative to its parent.</summary>
public sealed class ModelNode(string name)
{
    public string Name { get; } = name;

    /// <summary>Its place in <see cref="Model.Nodes"/>.</summary>
    public int Index { get; init; }

    public ModelNode? Parent { get; init; }
    public Vector3 Position { get; init; }
    public Quaternion Rotation { get; init; } = Quaternion.Identity;
    public Vector3 Scale { get; init; } = Vector3.One;
    public Extras Extras { get; init; }
    public Mesh? Mesh { get; init; }

    /// <summary>One for each part of the mesh.</summary>
    public Material[] Materials { get; init; } = [];

    public MeshSkin? Skin { get; init; }

    /// <summary>From the node's space to the model's.</summary>
    public Matrix4x4 ModelMatrix =>
        Matrix4x4.CreateScale(Scale) * Matrix4x4.CreateFromQuaternion(Rotation) * Matrix4x4.CreateTranslation(Position)
        * (Parent?.ModelMatrix ?? Matrix4x4.Identity);
}
