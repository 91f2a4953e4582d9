namespace Gloamvale.Game.Core.CrossScene;

/// <summary>The names of all that templates are made of. The check of the content asks for thousands.</summary>
public sealed class TemplateNames(ContentCatalog content)
{
    private readonly HashSet<string> _templates = [];
    private readonly HashSet<string> _names = [];
    private Scene? _scene;

    /// <param name="scene">It may have brought templates of its own.</param>
    public bool Contains(string name, Scene scene)
    {
        if (scene != _scene)
        {
            foreach (var key in content.Keys<Template>().Where(_templates.Add))
                Add(content.Require<Template>(key).Prototype);
            _scene = scene;
        }

        return _names.Contains(name);
    }

    private void Add(SceneObject thing)
    {
        _names.Add(thing.Name);
        foreach (var component in thing.Components.OfType<ICrossSceneObject>())
            _names.Add(component.Name);
        foreach (var child in thing.Children)
            Add(child);
    }
}
