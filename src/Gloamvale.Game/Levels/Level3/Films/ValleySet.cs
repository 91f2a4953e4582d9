using Gloamvale.Game.Levels.Level1;

namespace Gloamvale.Game.Levels.Level3.Films;

/// <summary>The outside of the first level, as scenery. Its windows can be switched off and on, street by street.</summary>
internal sealed class ValleySet
{
    /// <summary>Further from the garden than a camera sees.</summary>
    public static readonly Vector3 Origin = new(0, 0, -1200);

    public const float TownRadius = 70;

    private readonly List<(Material Windows, float Distance)> _lights = [];

    public ValleySet(SceneObject root)
    {
        var nodes = Level1Scene.Models.SelectMany(key => root.Runtime.Content.Require<Model>(key).Nodes).ToList();
        TowerLamp = Origin + nodes.First(node => node.Name == "Pt_TowerLamp").Position;
        foreach (var node in nodes.Where(IsOutside))
            Add(root, node);

        // The rooms are left out, so this is what shines through the house's own windows.
        var rooms = new Material(Color.Hex(0xF09A48), Shading.Unlit);
        root.AddChild("Rooms", new Vector3(0, 3.4f, 7.5f)).Add(new MeshRenderer(Shapes.Box(new Vector3(19.4f, 7, 14.4f)), rooms));
        _lights.Add((rooms, 0));
    }

    public Vector3 TowerLamp { get; }

    public static Vector3 At(float x, float y, float z) => Origin + new Vector3(x, y, z);

    /// <summary>Only those burn that are so far from the neighbour's house. All else counts as the edge of the town.</summary>
    public void Light(float from, float to = TownRadius)
    {
        foreach (var (windows, distance) in _lights)
            windows.Set("_Brightness", Math.Min(distance, TownRadius - 1) is var place && place >= from && place < to ? 1 : 0.09f);
    }

    private static bool IsOutside(ModelNode node) => node.Mesh is not null && !node.Extras.Has("layer")
        && node.Extras.Text("cell")?.Contains("Outside", StringComparison.Ordinal) != false;

    private void Add(SceneObject root, ModelNode node)
    {
        var part = root.AddChild(node.Name, node.Position);
        var shutBy = node.Name.StartsWith("Vis_Gate", StringComparison.Ordinal) ? 0 : node.Extras.Number("shut");
        (part.LocalRotation, part.LocalScale) = (node.Rotation * Rotations.FromAngles(0, shutBy), node.Scale);
        var materials = Array.ConvertAll(node.Materials, material => material.Shading == Shading.Unlit ? material.Copy() : material);
        var reach = node.Extras.Number("reach", float.PositiveInfinity);
        part.Add(new MeshRenderer(node.Mesh!, materials) { CastsShadow = false, Reach = reach });

        var distance = (part.ToWorld(node.Mesh!.Bounds.Center) - root.Position).Flat().Length();
        _lights.AddRange(materials.Where(material => material.Shading == Shading.Unlit).Select(windows => (windows, distance)));
    }
}
