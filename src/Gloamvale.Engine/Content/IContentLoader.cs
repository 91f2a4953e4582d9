namespace Gloamvale.Engine.Content;

/// <summary>Reads one kind of content file.</summary>
public interface IContentLoader<out T>
    where T : class
{
    /// <summary>With their dot, in lower case.</summary>
    IReadOnlyList<string> Extensions { get; }

    /// <summary>What a caller gets for an unknown key or a broken file; something that catches the eye, or none.</summary>
    T? StandIn => null;

    /// <summary>May be called on any thread.</summary>
    T Load(string key, Stream file);
}

internal sealed class TextLoader : IContentLoader<string>
{
    public IReadOnlyList<string> Extensions { get; } = [".json", ".txt"];

    public string Load(string key, Stream file) => new StreamReader(file).ReadToEnd();
}
