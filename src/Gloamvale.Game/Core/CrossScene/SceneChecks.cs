namespace Gloamvale.Game.Core.CrossScene;

/// <summary>What the check of the content says of names that a scene is to know.</summary>
public static class SceneChecks
{
    public static IEnumerable<string> MissingTerms(this Scene scene, params IEnumerable<string> terms) =>
        terms.Where(term => !scene.Runtime.Texts.Has(term)).Select(term => $"has no text \"{term}\"");

    public static IEnumerable<string> MissingSounds(this Scene scene, IEnumerable<string> paths) =>
        paths.Except(scene.Runtime.Sounds.Library.All.Select(sound => sound.Path)).Select(path => $"has no sound \"{path}\"");

    /// <summary>A name is known when the scene has it, or a template that may be spawned into it.</summary>
    public static IEnumerable<string> MissingObjects(this Scene scene, params IEnumerable<string> names) => names
        .Where(name => !scene.Runtime.Content.Has<Template>(name) && !Has(scene.Root, name)
            && !scene.Container.Resolve<TemplateNames>().Contains(name, scene))
        .Select(name => $"names \"{name}\", which neither the scene nor any template has");

    private static bool Has(SceneObject root, string name) =>
        root.Find(name) is not null || root.GetAllInChildren<ICrossSceneObject>(includeInactive: true).Exists(entry => entry.Name == name);
}
