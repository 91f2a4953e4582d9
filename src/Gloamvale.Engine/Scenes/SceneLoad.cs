namespace Gloamvale.Engine.Scenes;

/// <summary>A scene on its way: prepared in the background, then activated between two frames.</summary>
public sealed class SceneLoad : IProgress<float>
{
    internal SceneLoad(string name) => Name = name;

    public string Name { get; }

    public float Progress { get; private set; }

    /// <summary>Prepared, and waiting only for <see cref="Activate"/>.</summary>
    public bool IsReady { get; private set; }

    /// <summary>The scene has become the active one.</summary>
    public bool IsDone { get; internal set; }

    /// <summary>Why the scene will never come: it is unknown, it failed, or a later load took its place.</summary>
    public Exception? Error { get; internal set; }

    internal bool IsWanted { get; private set; }

    public void Activate() => IsWanted = true;

    void IProgress<float>.Report(float value) => Progress = Math.Max(Progress, Maths.Clamp01(value));

    internal void MarkReady()
    {
        Progress = 1;
        IsReady = true;
    }
}
