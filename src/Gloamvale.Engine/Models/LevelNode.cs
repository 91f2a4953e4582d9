namespace Gloamvale.Engine.Models;

/// <summary>A node of a level as it stands in the scene.</summary>
public sealed record LevelNode(SceneObject Object, Extras Extras)
{
    public string Name => Object.Name;

    /// <summary>For a node that is a box: its pose maps the cube from -1 to 1 onto it.</summary>
    public OrientedBox Box => new(Object.Position, 2 * Object.Scale, Object.Rotation);
}
