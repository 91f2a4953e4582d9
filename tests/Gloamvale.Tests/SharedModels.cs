/*
 * Loads models for the test runtimes. A file below the content folder is parsed once per process,
 * and each call gets a copy of it; any other stream goes straight to ModelLoader. Nodes, meshes
 * and materials are copied, but skins and extras stay shared between runtimes, so a test must not
 * change those.
 */
using System.Collections.Concurrent;
using Gloamvale.Engine.Animation;
using Gloamvale.Engine.Models;

namespace Gloamvale.Tests;

/// <summary>Reads each model of the game once for all tests. Every runtime gets copies of what it may change.</summary>
internal sealed class SharedModels : IContentLoader<Model>
{
    private static readonly string Folder = ContentFolder.Find() + Path.DirectorySeparatorChar;
    /// <summary>
    /// GetOrAdd may call its factory on several threads at once, but only one Lazy is kept, and
    /// that one loads the file once.
    /// </summary>
    private static readonly ConcurrentDictionary<string, Lazy<Model>> Known = new();
    private static readonly ModelLoader Loader = new();

    public IReadOnlyList<string> Extensions => Loader.Extensions;

    public Model StandIn => Loader.StandIn;

    public Model Load(string key, Stream file) => file is FileStream { Name: var path } && path.StartsWith(Folder, StringComparison.Ordinal)
        ? CopyOf(Known.GetOrAdd(path, _ => new Lazy<Model>(() => Loader.Load(key, file))).Value)
        : Loader.Load(key, file);

    private static Model CopyOf(Model model)
    {
        var (nodes, meshes, materials) = (new List<ModelNode>(), new Dictionary<Mesh, Mesh>(), new Dictionary<Material, Material>());
        // A parent is looked up among the copies made so far, so it must precede its children, and
        // its Index must equal its place in the list.
        foreach (var node in model.Nodes)
        {
            nodes.Add(new ModelNode(node.Name)
            {
                Index = node.Index,
                Parent = node.Parent is { } parent ? nodes[parent.Index] : null,
                Position = node.Position,
                Rotation = node.Rotation,
                Scale = node.Scale,
                Extras = node.Extras,
                Mesh = node.Mesh is { } mesh ? Once(meshes, mesh, mesh.Copy) : null,
                Materials = Array.ConvertAll(node.Materials, material => Once(materials, material, material.Copy)),
                Skin = node.Skin,
            });
        }

        return model with { Nodes = nodes };
    }

    /// <summary>
    /// Keeps sharing intact: two nodes with one mesh get one copy between them, not two.
    /// </summary>
    private static T Once<T>(Dictionary<T, T> copies, T original, Func<T> copy)
        where T : notnull => copies.TryGetValue(original, out var known) ? known : copies[original] = copy();
}
