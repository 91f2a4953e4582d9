namespace Gloamvale.Game.Battle.Arena;

/// <summary>Makes what the host is about to spawn, so that it can be told first what it is.</summary>
public sealed class PvPObjects(ContentCatalog content, Container container)
{
    public T Make<T>(string template, Vector3 position = default, Quaternion? rotation = null)
        where T : Component =>
        content.Require<Template>(template).Instantiate(container, position: position, rotation: rotation).Require<T>();
}
