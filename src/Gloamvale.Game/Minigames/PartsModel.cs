namespace Gloamvale.Game.Minigames;

/// <summary>A model that is a box of parts, each about its own origin.</summary>
public sealed record PartsModel(string Key, bool CastsShadows = false)
{
    /// <summary>The things of art/puzzles.py, which the lever and the jumping course share.</summary>
    public static readonly PartsModel Puzzles = new("Models/Level1/Puzzles", CastsShadows: true);

    public SceneObject AddTo(SceneObject parent, string part, Vector3 localPosition = default)
    {
        var node = parent.Runtime.Content.Require<Model>(Key).FindNode($"Vis_{part}")
            ?? throw new KeyNotFoundException($"{Key} has no part \"{part}\".");
        return parent.AddChild(part, localPosition).Add(new MeshRenderer(node.Mesh!, node.Materials) { CastsShadow = CastsShadows }).Object;
    }
}
