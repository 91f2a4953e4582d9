using System.Text.Json.Nodes;
using Gloamvale.Engine.Animation;
using Gltf = SharpGLTF.Schema2;

namespace Gloamvale.Engine.Models;

/// <summary>Turns a .glb file into a <see cref="Model"/>.</summary>
internal sealed class ModelReader
{
    /// <summary>In metres from corner to corner. People and things have them; a piece of a level is trimmed instead.</summary>
    private const float LargestWithFarShapes = 5;

    private readonly Gltf.ModelRoot _file;
    private readonly MaterialReader _materials;
    private readonly Dictionary<Gltf.Mesh, Mesh> _meshes = [];
    private readonly List<Gltf.Node> _parentsFirst = [];
    private readonly Dictionary<Gltf.Node, ModelNode> _nodes = [];

    private ModelReader(Gltf.ModelRoot file)
    {
        _file = file;
        _materials = new MaterialReader(file);
    }

    public static Model Read(string name, byte[] bytes)
    {
        // Checking every number takes longer than reading it; what would harm us is checked where it is used.
        var settings = new Gltf.ReadSettings { Validation = SharpGLTF.Validation.ValidationMode.Skip };
        return new ModelReader(Gltf.ModelRoot.ParseGLB(bytes, settings)).Read(name);
    }

    private Model Read(string name)
    {
        foreach (var root in (_file.DefaultScene ?? _file.LogicalScenes[0]).VisualChildren)
            Collect(root);
        var parents = _parentsFirst.SelectMany(node => node.VisualChildren, (parent, child) => (child, parent)).ToDictionary();
        foreach (var node in _parentsFirst)
            _nodes[node] = ReadNode(node, parents.TryGetValue(node, out var parent) ? _nodes[parent] : null);
        return new Model(name, [.. _parentsFirst.Select(node => _nodes[node])], [.. _file.LogicalAnimations.Select(ReadClip)]);
    }

    private void Collect(Gltf.Node node)
    {
        if (_parentsFirst.Count >= _file.LogicalNodes.Count)
            throw new InvalidDataException("The nodes are no tree.");
        _parentsFirst.Add(node);
        foreach (var child in node.VisualChildren)
            Collect(child);
    }

    private ModelNode ReadNode(Gltf.Node node, ModelNode? parent)
    {
        var pose = node.LocalTransform.GetDecomposed();
        var mesh = node.Mesh is null ? null : _meshes.GetValueOrDefault(node.Mesh) ?? MeshReader.Read(node.Mesh, _materials);
        var skin = mesh is not null && node.Skin is not null ? ReadSkin(node, mesh) : null;
        if (mesh is not null && _meshes.TryAdd(node.Mesh!, mesh) && mesh.Bounds.Size.Length() < LargestWithFarShapes)
            mesh.WithFarShapes(skin?.Weights);
        return new ModelNode(node.Name ?? "")
        {
            Index = _nodes.Count,
            Parent = parent,
            Position = FileSpace.ToGame(pose.Translation),
            Rotation = FileSpace.ToGame(pose.Rotation),
            Scale = pose.Scale,
            Extras = new Extras(node.Extras),
            Mesh = mesh,
            Materials = [.. node.Mesh?.Primitives.Select(primitive => _materials.Read(primitive.Material)) ?? []],
            Skin = skin,
        };
    }

    private MeshSkin ReadSkin(Gltf.Node node, Mesh mesh)
    {
        var bones = Enumerable.Range(0, node.Skin.JointsCount).Select(node.Skin.GetJoint).ToArray();
        return new MeshSkin(
            mesh,
            [.. bones.Select(bone => _parentsFirst.IndexOf(bone.Joint))],
            [.. bones.Select(bone => FileSpace.ToGame(bone.InverseBindMatrix))],
            MeshReader.ReadWeights(node.Mesh, bones.Length));
    }

    private Clip ReadClip(Gltf.Animation clip)
    {
        var tracks = clip.Channels
            .Where(channel => channel.TargetNode is { } node && _nodes.ContainsKey(node))
            .GroupBy(channel => channel.TargetNode, (node, channels) => new BoneTrack(
                _nodes[node].Name,
                ReadKeys(Channel(channels, Gltf.PropertyPath.translation)?.GetTranslationSampler(), FileSpace.ToGame),
                ReadKeys(Channel(channels, Gltf.PropertyPath.rotation)?.GetRotationSampler(), FileSpace.ToGame),
                ReadKeys(Channel(channels, Gltf.PropertyPath.scale)?.GetScaleSampler(), scale => scale)));
        var extras = new Extras(clip.Extras);
        var read = new Clip(clip.Name ?? "", clip.Duration) { Tracks = [.. tracks], Loops = extras.Flag("loops") };
        foreach (var moment in (extras["events"] as JsonArray ?? []).Select(entry => new Extras(entry)))
            read = read.WithEvent(moment.Text("name") ?? "", moment.Number("time"));
        return read;
    }

    private static Gltf.AnimationChannel? Channel(IEnumerable<Gltf.AnimationChannel> channels, Gltf.PropertyPath path) =>
        channels.FirstOrDefault(channel => channel.TargetNodePath == path);

    private static Keyframes<T>? ReadKeys<T>(Gltf.IAnimationSampler<T>? sampler, Func<T, T> convert)
    {
        if (sampler is null)
            return null;
        (float Time, T Value)[] keys = sampler.InterpolationMode == Gltf.AnimationInterpolationMode.CUBICSPLINE
            ? [.. sampler.GetCubicKeys().Select(key => (key.Key, key.Value.Value))]
            : [.. sampler.GetLinearKeys()];
        var isStepped = sampler.InterpolationMode == Gltf.AnimationInterpolationMode.STEP;
        return new Keyframes<T>([.. keys.Select(key => key.Time)], [.. keys.Select(key => convert(key.Value))], isStepped);
    }
}
