namespace Gloamvale.Engine.Network;

public static class NetTemplates
{
    /// <summary>Adds a template whose objects may be in a match.</summary>
    public static void AddNetworkTemplate(this ContentCatalog content, string key, Action<SceneObject> build)
    {
        content.AddTemplate(key, build);
        content.Label(NetworkWorld.TemplateLabel, key);
    }
}
