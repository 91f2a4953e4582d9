namespace Gloamvale.Engine.Navigation;

public static class LevelNavigation
{
    /// <summary>For a scene's preparation, or before it: reads a level's models and makes their mesh, both on other threads.</summary>
    public static Task PrepareNavigationAsync(this Runtime runtime, IReadOnlyList<string> modelKeys, NavBody? body = null) =>
        runtime.Scheduler.InBackground(() =>
            runtime.Navigation.MeshOf(
                new NavSource([.. modelKeys.Select(key => runtime.Content.Require<Model>(key))], body ?? new NavBody())));

    /// <summary>
    /// Gives the scene the mesh of the level's collision boxes, as its models have them, and puts a <see cref="NavLink"/> on each of
    /// its links. A mesh that was not prepared is made inside this call.
    /// </summary>
    public static NavMesh AddNavigation(this LevelModel level, NavBody? body = null)
    {
        foreach (var (start, extras) in level.All("Link_"))
        {
            start.Add(new NavLink(level[extras.Text("to") ?? ""].Object)
            {
                Kind = extras.Text("kind") ?? "",
                Area = extras.Text("area"),
                IsTwoWay = extras.Flag("both"),
            });
        }

        var navigation = level.Root.Runtime.Navigation;
        return navigation.Mesh = navigation.MeshOf(new NavSource(level.Models, body ?? new NavBody()));
    }
}

/// <summary>What a level's mesh is made from, and the mesh once somebody has asked for it.</summary>
internal sealed class NavSource(IReadOnlyList<Model> models, NavBody body)
{
    private readonly Lazy<NavMesh> _mesh = new(() => Bake(models, body));

    public NavMesh Mesh => _mesh.Value;

    private IReadOnlyList<Model> Models => models;

    private NavBody Body => body;

    public bool IsSameAs(NavSource other) => body == other.Body && models.SequenceEqual(other.Models);

    // What moves is in the way only where its own obstacle says so.
    private static NavMesh Bake(IReadOnlyList<Model> models, NavBody body) => NavMesh.Bake(
        models.SelectMany(model => model.Nodes)
            .Where(node => node.Name.StartsWith("Col_", StringComparison.Ordinal) && (!node.Extras.Has("of") || node.Extras.Flag("nav")))
            .Select(node => new NavBox(BoxOf(node), node.Extras.Flag("nav", true), node.Extras.Text("area"))),
        body);

    private static OrientedBox BoxOf(ModelNode node)
    {
        Matrix4x4.Decompose(node.ModelMatrix, out var scale, out var rotation, out var center);
        return new OrientedBox(center, 2 * Vector3.Abs(scale), rotation);
    }
}
