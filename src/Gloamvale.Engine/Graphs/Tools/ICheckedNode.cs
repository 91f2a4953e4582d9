namespace Gloamvale.Engine.Graphs.Tools;

/// <summary>A node that knows of mistakes which its ports and injected members don't show.</summary>
public interface ICheckedNode
{
    /// <summary>The scene is built but asleep, and the node has no services. Each text goes on after the node's name.</summary>
    IEnumerable<string> MistakesIn(Scene scene);
}
