using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Engine.Drawing.Rooms;

namespace Gloamvale.Engine.Models;

/// <summary>
/// A level in a scene, built from models whose nodes are told by prefix (see art/README.md). Each node becomes an object of
/// its name, and gameplay hangs on those.
/// </summary>
public sealed class LevelModel
{
    private const float BlindFade = 8;

    private readonly List<LevelNode> _nodes = [];
    private readonly Dictionary<string, LevelNode> _byName = [];
    private readonly RoomMap _rooms;

    /// <exception cref="InvalidDataException">A model is missing or broken: a level with a hole in it can't be played.</exception>
    public LevelModel(SceneObject root, params IEnumerable<Model> models) : this(root, models, isSolid: true)
    {
    }

    /// <inheritdoc cref="LevelModel(SceneObject, IEnumerable{Model})"/>
    /// <param name="isSolid">What is only looked at needs neither colliders nor zones.</param>
    public LevelModel(SceneObject root, IEnumerable<Model> models, bool isSolid)
    {
        Root = root;
        _rooms = root.Runtime.Drawing.Rooms;
        Models = [.. models];
        foreach (var model in Models)
            Add(model.IsStandIn ? throw new InvalidDataException("A model of the level could not be read.") : model);
        if (isSolid)
            AddColliders();
        AddRooms();
        AddBlinds();
        AddLamps();
    }

    public SceneObject Root { get; }

    public IReadOnlyList<Model> Models { get; }

    /// <summary>A node that the level must have, by its whole name.</summary>
    public LevelNode this[string name] => Find(name) ?? throw new KeyNotFoundException($"The level has no node \"{name}\".");

    /// <summary>Reads the files side by side on other threads, for a scene's preparation.</summary>
    public static Task PreloadAsync(ContentCatalog content, IEnumerable<string> keys) =>
        Task.WhenAll(keys.Select(key => content.GetAsync<Model>(key)));

    public LevelNode? Find(string name) => _byName.GetValueOrDefault(name);

    /// <summary>In the order of their names.</summary>
    public IEnumerable<LevelNode> All(string prefix) =>
        _nodes.Where(node => node.Name.StartsWith(prefix, StringComparison.Ordinal)).OrderBy(node => node.Name, StringComparer.Ordinal);

    private void Add(Model model)
    {
        var objects = model.BuildObjects(Root.AddChild(model.Name));
        var copies = model.Nodes.Select(node => node.Mesh).OfType<Mesh>().CountBy(mesh => mesh).ToDictionary();
        foreach (var source in model.Nodes)
        {
            var node = new LevelNode(objects[source.Index], source.Extras);
            _nodes.Add(node);
            _byName.TryAdd(node.Name, node);
            if (source.Extras.Text("layer") is { } layer)
                node.Object.Layer = Root.Runtime.Layers[layer];
            // A viewpoint's node stands upright, so that its pitch survives any tool; what is placed there takes it from the pose.
            if (source.Extras.Has("pitch"))
                node.Object.Angles = node.Object.Angles with { X = source.Extras.Number("pitch") };
            if (source.Mesh is null)
                continue;
            var isMoving = source.Extras.Flag("moving");
            node.Object.Add(new MeshRenderer(source.Mesh, source.Materials)
            {
                IsStill = !isMoving,
                IsCulledInPieces = !isMoving && copies[source.Mesh] == 1,
                Reach = source.Extras.Number("reach", float.PositiveInfinity),
                CastsShadow = source.Extras.Flag("shadow", true),
                Rooms = isMoving ? null : source.Extras.Text("cell")?.Split(',').Select(name => _rooms[name.Trim()]).ToArray(),
            });
        }
    }

    private void AddColliders()
    {
        foreach (var (box, extras) in All("Col_"))
        {
            if (Find(extras.Text("of") ?? "") is { } carrier)
                box.SetParent(carrier.Object);
            box.Add(new BoxCollider { Size = new Vector3(2), Surface = extras.Text("surface") ?? "" });
        }

        foreach (var (box, extras) in All("Zone_"))
        {
            box.Tag = extras.Text("tag") ?? "";
            box.Add(new BoxCollider { Size = new Vector3(2), IsTrigger = true });
        }
    }

    private void AddRooms()
    {
        foreach (var cell in All("Cell_"))
            _rooms.AddBox(cell.Extras.Text("cell") ?? cell.Name["Cell_".Length..], cell.Box);
        foreach (var portal in All("Portal_"))
        {
            var (a, b) = (portal.Extras.Text("a") ?? _rooms.Outside.Name, portal.Extras.Text("b") ?? _rooms.Outside.Name);
            _rooms.AddPortal(portal.Name["Portal_".Length..], portal.Box, a, b, portal.Extras.Number("reach", float.PositiveInfinity));
        }
    }

    // From beyond a window's reach the room behind it is not drawn. A lit blind fades in before that could be seen.
    private void AddBlinds()
    {
        var square = Shapes.Quad();
        square.Vertices[0].Paint = square.Vertices[1].Paint = Color.Hex(0xF09A48);
        square.Vertices[2].Paint = square.Vertices[3].Paint = Color.Hex(0xFFD98A);
        var windows =
            _rooms.Portals.Where(portal => portal.Blind is null && float.IsFinite(portal.Reach) && portal.Through.Flat().Length() > 0.9f
            && (portal.A == _rooms.Outside || portal.B == _rooms.Outside));
        var order = Material.TransparentOrder;
        foreach (var group in windows.GroupBy(portal => portal.Reach))
        {
            // An order of its own keeps a group in one call; blinds never overlap.
            var material = new Material(Shading.Distant) { Order = --order };
            material.Set("_FadeIn", new Vector4(group.Key - 1 - BlindFade, group.Key - 1, 0, 0));
            foreach (var portal in group)
            {
                var blind = Root.AddChild($"Blind_{portal.Name}");
                blind.SetPose(portal.Box.Center, Rotations.Looking(portal.A == _rooms.Outside ? portal.Through : -portal.Through));
                var boxToBlind = Quaternion.Conjugate(blind.Rotation) * portal.Box.Rotation;
                blind.LocalScale = Vector3.Abs(Vector3.Transform(portal.Box.Size, boxToBlind));
                portal.Blind = blind.Add(
                    new MeshRenderer(square, material) { CastsShadow = false, Rooms = [_rooms.Outside], Enabled = portal.IsOpen });
            }
        }
    }

    private void AddLamps()
    {
        var halo = new Material(Shading.Unlit) { Blend = Blend.Alpha, Picture = Spots.Halo(), Order = Material.HaloOrder };
        foreach (var (place, extras) in All("Lamp_").Concat(All("Halo_")))
        {
            var color = extras.Color("color", Color.Hex(0xFFC680));
            if (place.Name.StartsWith("Lamp_", StringComparison.Ordinal))
                place.Add(new Lamp { Color = color, Reach = extras.Number("reach", 8), Power = extras.Number("power", 1), IsBaked = true });
            if (extras.Number("halo", _rooms.RoomAt(place.Position) == _rooms.Outside ? 2.4f : 0) is > 0 and var size)
                place.Add(new SpriteRenderer(halo) { Size = new Vector2(size), Lead = size / 4, Tint = color with { A = 0.7f } });
        }
    }
}
