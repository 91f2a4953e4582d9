/*
 * Reads the nodes, meshes, skins and clips of one file into a model, in an order that matters.
 * Collect first lists the scene's nodes with parents ahead of children, then ReadNode builds each
 * one, and the clips come last because they look up finished nodes. The file's node numbers differ
 * from places in the model: _nodes is keyed by the former, while the position in _parentsFirst is
 * the latter. The lists fill up during the reading, so each file gets a reader of its own.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using Gloamvale.Engine.Animation;

namespace Gloamvale.Engine.Models;

/// <summary>Turns a .glb file into a <see cref="Model"/>.</summary>
internal sealed class ModelReader
{
    /// <summary>In metres from corner to corner. People and things have them; a piece of a level is trimmed instead.</summary>
    private const float LargestWithFarShapes = 5;

    private readonly GlbFile _file;
    private readonly MaterialReader _materials;
    private readonly MeshReader _meshReader;
    private readonly JsonElement[] _sources;
    private readonly JsonElement[] _meshSources;
    /// <summary>
    /// By the file's mesh number; nodes that name the same mesh share one object.
    /// </summary>
    private readonly Dictionary<int, Mesh> _meshes = [];
    private readonly List<(int Node, int? Parent)> _parentsFirst = [];
    private readonly Dictionary<int, ModelNode> _nodes = [];

    private ModelReader(GlbFile file, SharedPictures pictures)
    {
        _file = file;
        _materials = new MaterialReader(file, pictures);
        // Shares the material reader with ReadNode, so a palette painted into the vertices and the
        // material without a picture come from the same entry.
        _meshReader = new MeshReader(file, _materials);
        (_sources, _meshSources) = (file.Root.List("nodes"), file.Root.List("meshes"));
    }

    public static Model Read(string name, ReadOnlyMemory<byte> bytes, SharedPictures pictures) =>
        new ModelReader(new GlbFile(bytes), pictures).Read(name);

    private Model Read(string name)
    {
        var scene = _file.Root.List("scenes")[_file.Root.Whole("scene") ?? 0];
        // Nodes that the scene does not reach are left out of the model.
        foreach (var root in scene.List("nodes"))
            Collect(root.GetInt32(), parent: null);
        // The whole list has to exist before this loop, since a skin may name bones that come
        // after the node it hangs on.
        foreach (var (node, parent) in _parentsFirst)
            _nodes[node] = ReadNode(_sources[node], parent is { } index ? _nodes[index] : null);
        return new Model(name, [.. _parentsFirst.Select(place => _nodes[place.Node])], [.. _file.Root.List("animations").Select(ReadClip)]);
    }

    private void Collect(int node, int? parent)
    {
        // A tree lists each node once, so it never needs more places than there are nodes. In a
        // file of 3 nodes a loop is stopped at the fourth call, instead of recursing without end.
        if (_parentsFirst.Count >= _sources.Length)
            throw new InvalidDataException("The nodes are no tree.");
        _parentsFirst.Add((node, parent));
        foreach (var child in _sources[node].List("children"))
            Collect(child.GetInt32(), node);
    }

    private ModelNode ReadNode(JsonElement source, ModelNode? parent)
    {
        // One material for each primitive, in the order of the mesh's parts; a node without a mesh
        // gets none.
        var primitives = source.Whole("mesh") is { } index ? _meshSources[index].List("primitives") : [];
        var (mesh, skin) = ReadMesh(source);
        // The node is not in _nodes yet, so the count is its own place: 0 for the first, 1 for the
        // next.
        return new ModelNode(source.Text("name") ?? "")
        {
            Index = _nodes.Count,
            Parent = parent,
            Position = FileSpace.ToGame(source.Vector("translation")?.AsVector3() ?? Vector3.Zero),
            Rotation = FileSpace.ToGame(source.Vector("rotation")?.AsQuaternion() ?? Quaternion.Identity),
            Scale = source.Vector("scale")?.AsVector3() ?? Vector3.One,
            Extras = source.Extras,
            Mesh = mesh,
            Materials = Array.ConvertAll(primitives, _materials.Read),
            Skin = skin,
        };
    }

    private (Mesh? Mesh, MeshSkin? Skin) ReadMesh(JsonElement node)
    {
        if (node.Whole("mesh") is not { } index)
            return default;

        // The steps below change the shared mesh, so they run only for the first node that shows
        // it. A skin is read for each node that has one.
        var isNew = !_meshes.TryGetValue(index, out var mesh);
        mesh ??= _meshes[index] = _meshReader.Read(_meshSources[index]);
        var skin = node.Whole("skin") is { } bones ? ReadSkin(_file.Root.List("skins")[bones], _meshSources[index], mesh) : null;
        if (isNew && skin is null)
            mesh.MeasurePieces();
        // The size is the diagonal of the mesh's own bounds, before any node's scale. A box of 3
        // by 3 by 2 measures about 4.7 and gets far shapes; one of 4 by 3 by 1 measures about 5.1
        // and does not.
        if (isNew && mesh.Bounds.Size.Length() < LargestWithFarShapes)
            mesh.WithFarShapes(skin?.Weights);
        return (mesh, skin);
    }

    private MeshSkin ReadSkin(JsonElement skin, JsonElement source, Mesh mesh)
    {
        // Vertices name bones by their place in this list, so the nodes and the poses below must
        // keep its order. For joints 7 and 4, at places 5 and 2 of the model, the bone nodes are 5
        // and 2, and a vertex on bone 1 follows node 2.
        int[] bones = [.. skin.List("joints").Select(joint => joint.GetInt32())];
        var poses = _file.Numbers(skin.GetProperty("inverseBindMatrices").GetInt32());
        return new MeshSkin(
            mesh,
            [.. bones.Select(bone => _parentsFirst.FindIndex(place => place.Node == bone))],
            [.. bones.Select((_, index) => FileSpace.ToGame(poses.Matrix(index)))],
            _meshReader.ReadWeights(source, bones.Length));
    }

    private Clip ReadClip(JsonElement clip)
    {
        var samplers = clip.List("samplers");
        // Channels are gathered into one track for each node. Those without a target node, or with
        // one outside the scene, are dropped.
        var tracks = clip.List("channels")
            .Select(channel => (Target: channel.GetProperty("target"), Sampler: samplers[channel.Whole("sampler") ?? 0]))
            .Where(channel => channel.Target.Whole("node") is { } node && _nodes.ContainsKey(node))
            .GroupBy(channel => channel.Target.Whole("node")!.Value, (node, channels) =>
            {
                // Throws if a clip drives the same path of a node twice. Paths other than the
                // three below are not read.
                var byPath = channels.ToDictionary(channel => channel.Target.Text("path")!, channel => channel.Sampler);
                return new BoneTrack(
                    _nodes[node].Name,
                    ReadKeys(byPath, "translation", value => FileSpace.ToGame(value.AsVector3())),
                    ReadKeys(byPath, "rotation", value => FileSpace.ToGame(value.AsQuaternion())),
                    ReadKeys(byPath, "scale", value => value.AsVector3()));
            });
        var times = samplers.Select(sampler => _file.Numbers(sampler.GetProperty("input").GetInt32()));
        // The clip ends with the latest last key of any sampler, which relies on rising times.
        // Samplers ending at 1.2 and 2 give 2; a clip without samplers gets 0.
        var length = times.Select(list => list.Count > 0 ? list[list.Count - 1].X : 0).DefaultIfEmpty().Max();
        var extras = clip.Extras;
        var read = new Clip(clip.Text("name") ?? "", length) { Tracks = [.. tracks], Loops = extras.Flag("loops") };
        // A clip without an events list passes straight through. Each event yields the clip that
        // the next one builds on.
        foreach (var moment in (extras["events"] as JsonArray ?? []).Select(entry => new Extras(entry)))
        {
            var (name, time) = (moment.Text("name") ?? "", moment.Number("time"));
            read = moment.Flag("sure") ? read.WithSureEvent(name, time) : read.WithEvent(name, time);
        }
        return read;
    }

    /// <summary>
    /// Null tells that the clip leaves this channel of the node alone.
    /// </summary>
    private Keyframes<T>? ReadKeys<T>(Dictionary<string, JsonElement> samplers, string path, Func<Vector4, T> convert)
    {
        if (!samplers.TryGetValue(path, out var sampler))
            return null;

        var times = _file.Numbers(sampler.GetProperty("input").GetInt32());
        var values = _file.Numbers(sampler.GetProperty("output").GetInt32());
        var (read, converted) = (new float[times.Count], new T[times.Count]);

        // A cubic key has a value between its two slopes, which we don't use.
        var isCubic = sampler.Text("interpolation") == "CUBICSPLINE";
        // Cubic output has three entries a key, so key 2 owns entries 6 to 8 and its value is
        // entry 7. Values are converted before the comparison below, which shortens a channel to
        // one key only if all are exactly equal.
        for (var i = 0; i < read.Length; i++)
            (read[i], converted[i]) = (times[i].X, convert(values[isCubic ? 3 * i + 1 : i]));

        // Many bones stand still through a whole clip, and are then not blended in every frame.
        return converted is [var first, ..] && Array.TrueForAll(converted, value => value!.Equals(first))
            ? new Keyframes<T>([read[0]], [first])
            : new Keyframes<T>(read, converted, IsStepped: sampler.Text("interpolation") == "STEP");
    }
}
