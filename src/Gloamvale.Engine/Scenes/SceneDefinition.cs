namespace Gloamvale.Engine.Scenes;

/// <summary>A scene, written in C#. One instance serves every load of it, so it keeps nothing of a running scene.</summary>
public abstract class SceneDefinition
{
    public abstract string Name { get; }

    /// <summary>
    /// When a run begins with this scene: begins to read the large files that it will need in any case, beside the start of the services.
    /// </summary>
    public virtual void ReadAhead(Runtime runtime)
    {
    }

    /// <summary>Loads what <see cref="Build"/> will need, while the scene before runs on. Progress goes from 0 to 1.</summary>
    public virtual Task PrepareAsync(Runtime runtime, IProgress<float> progress) => Task.CompletedTask;

    /// <summary>Makes the objects and the bindings. Nothing is injected or awake before it returns.</summary>
    public abstract void Build(Scene scene);
}
