/*
 * Finds services that could not be built because something they need is not bound. InScene gathers
 * the containers and the unmet needs of the scenes and reports nothing, because a later scene may
 * meet them. InGame judges once all scenes are in, so it must run last. It then tries the
 * components of the templates, and the controllers of their views, against the gathered
 * containers.
 */
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Scripting.Checks;

/// <summary>
/// What nobody has asked for yet finds its services too: a lazy service in at least one of the scenes that bind it, a template's
/// components and a window's controller in at least one scene.
/// </summary>
public sealed class ServiceCheck : IContentCheck
{
    private readonly List<(string Name, Container Container)> _scenes = [];
    private readonly HashSet<Type> _served = [];
    private readonly List<(Type Service, Dependency Dependency)> _unmet = [];

    public IEnumerable<string> InScene(Scene scene)
    {
        _scenes.Add((scene.Name, scene.Container));
        var unmet = scene.Container.MissingDependenciesOfServices().ToList();
        _served.UnionWith(scene.Container.ServiceTypes.Except(unmet.Select(each => each.Service)));
        _unmet.AddRange(unmet);
        return [];
    }

    public IEnumerable<string> InGame(Runtime runtime)
    {
        // A service that lacks something in one scene but is complete in another is forgiven in
        // both.
        _unmet.RemoveAll(each => _served.Contains(each.Service));
        foreach (var (service, dependency) in _unmet.Concat(runtime.Project.MissingDependenciesOfServices()))
            yield return Describe(service, dependency);

        foreach (var key in runtime.Content.Keys<Template>())
        {
            var parts = runtime.Content.Require<Template>(key).Prototype.GetAllInChildren<Component>(includeInactive: true);
            var tries = _scenes.Select(scene => (scene.Name, Missing: Missing(parts, scene.Container))).ToList();
            // Reports the scene that lacks least, and nothing if some scene lacks nothing.
            foreach (var (scene, missing) in tries.OrderBy(attempt => attempt.Missing.Count).Take(1).Where(best => best.Missing.Count > 0))
                yield return $"No scene has all services of the template {key}, not even {scene}: {string.Join(" ", missing)}";
        }
    }

    /// <summary>
    /// Asks by type, so a component used many times is examined once. A controller's constructor
    /// counts too, but a need that the view itself fulfils is left out.
    /// </summary>
    private static List<string> Missing(List<Component> parts, Container container) =>
    [
        .. from type in parts.Select(part => part.GetType()).Distinct()
           from dependency in container.MissingDependencies(type)
           select Describe(type, dependency),
        .. from view in parts.OfType<ScenarioView>()
           let controller = ControllerOf(view.GetType())
           where controller is not null
           from dependency in container.MissingDependencies(controller, withConstructor: true)
           where !dependency.Contract.IsInstanceOfType(view)
           select Describe(controller, dependency),
    ];

    /// <summary>
    /// Climbs the base types to ViewUi&lt;&gt; and returns its argument: a view derived from
    /// ViewUi&lt;T&gt; gives T. Null means that no such base was found.
    /// </summary>
    private static Type? ControllerOf(Type? view) =>
        view is null ? null
        : view.IsGenericType && view.GetGenericTypeDefinition() == typeof(ViewUi<>) ? view.GenericTypeArguments[0]
        : ControllerOf(view.BaseType);

    private static string Describe(Type asker, Dependency dependency) => $"{asker.Name} needs {dependency}, which is not bound.";
}
