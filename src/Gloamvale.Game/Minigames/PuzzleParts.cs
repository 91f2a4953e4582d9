/*
 * Builds a puzzle piece as a new child object that renders the mesh of the shared model's node;
 * part "Lid" needs a node "Vis_Lid", and an unknown name throws before a child is added.
 */
namespace Gloamvale.Game.Minigames;

/// <summary>The things of art/puzzles.py.</summary>
public static class PuzzleParts
{
    public const string ModelKey = "Models/Level1/Puzzles";

    public static SceneObject AddPuzzlePart(this SceneObject parent, string part, Vector3 localPosition = default)
    {
        var node = parent.Runtime.Content.Require<Model>(ModelKey).FindNode($"Vis_{part}")
            ?? throw new KeyNotFoundException($"There is no puzzle part \"{part}\".");
        return parent.AddChild(part, localPosition).Add(new MeshRenderer(node.Mesh!, node.Materials)).Object;
    }
}
