/*
 * Does its work in the constructor: it takes stock of the templates already loaded, then builds
 * and inspects one scene after another, gathering mistakes as texts. Wiring is checked when a
 * graph owner is found, services against the container of a scene. A scene or template that fails
 * to build becomes a mistake too, through Try, and the check goes on with the next.
 */
namespace Gloamvale.Engine.Graphs.Tools;

/// <summary>
/// Builds every scene and template of a runtime without waking them, and lists the mistakes of their graphs. A template that a
/// scene adds must find all that it asks for in that scene; one that was there before, in the scene that has most of it.
/// </summary>
public sealed class GraphCheck
{
    private readonly Runtime _runtime;
    private readonly HashSet<Template> _seen = [];
    private readonly List<string> _mistakes = [];

    public GraphCheck(Runtime runtime)
    {
        _runtime = runtime;
        // Must come before the scenes: it enters these templates in _seen, so that later calls
        // return just what a scene has added.
        var shared = NewTemplateOwners().ToDictionary(owner => owner, _ => new List<(string Scene, List<string> Missing)>());
        foreach (var name in runtime.Scenes.Names.ToList())
        {
            Inspect(name, scene =>
            {
                foreach (var owner in CheckWiring(name, scene.GetAll<GraphOwner>(includeInactive: true)).Concat(NewTemplateOwners()))
                    Note(name, owner, GraphMistakes.MissingServices(owner.Graph, scene.Container));
                // The texts are made at once, as the query is lazy and would otherwise read the
                // container after the inspection.
                foreach (var (owner, tries) in shared)
                    tries.Add((name, [.. GraphMistakes.MissingServices(owner.Graph, scene.Container)]));
            });
        }

        // Without a single inspected scene there are no tries, and MinBy would throw.
        foreach (var (owner, tries) in shared.Where(entry => entry.Value.Count > 0))
        {
            // With 3 services missing in one scene and 1 in another, the second is reported; on a
            // tie, the earlier scene.
            var (scene, missing) = tries.MinBy(attempt => attempt.Missing.Count);
            Note(scene, owner, missing);
        }
    }

    /// <summary>How many were checked, not counting macros.</summary>
    public int Graphs { get; private set; }

    public IReadOnlyList<string> Mistakes => _mistakes;

    private void Inspect(string name, Action<Scene> look) => Try(name, () =>
    {
        var prepared = _runtime.Scenes.Definition(name).PrepareAsync(_runtime, new SceneLoad(name));
        while (!prepared.IsCompleted)
        {
            Thread.Sleep(1);
            _runtime.Step(Clock.FixedStep);
        }

        // Rethrows a failed preparation as its own exception, not wrapped in an
        // AggregateException, so that Try can recognise a GraphException.
        prepared.GetAwaiter().GetResult();
        _runtime.Scenes.Inspect(name, look);
    });

    private List<GraphOwner> NewTemplateOwners()
    {
        List<GraphOwner> owners = [];
        // Add is false for a template already seen, which filters it out.
        foreach (var template in _runtime.Content.Keys<Template>().Select(key => _runtime.Content.Require<Template>(key)).Where(_seen.Add))
            Try(template.Key, () => template.Prototype.GetAllInChildren(includeInactive: true, owners));
        return CheckWiring("Template", owners);
    }

    private List<GraphOwner> CheckWiring(string place, List<GraphOwner> owners)
    {
        Graphs += owners.Count;
        foreach (var owner in owners)
            Note(place, owner, GraphMistakes.InWiring(owner.Graph));
        return owners;
    }

    private void Note(string place, GraphOwner owner, IEnumerable<string> mistakes) =>
        _mistakes.AddRange(mistakes.Select(mistake => $"{place}: {owner.Object}: {mistake}."));

    private void Try(string place, Action build)
    {
        try
        {
            build();
        }
        catch (Exception exception)
        {
            _mistakes.Add($"{place} can't be built: {(exception is GraphException ? exception.Message : exception)}");
        }
    }
}
