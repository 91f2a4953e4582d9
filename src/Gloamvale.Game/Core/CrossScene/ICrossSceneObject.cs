namespace Gloamvale.Game.Core.CrossScene;

public interface ICrossSceneObject
{
    string Name { get; }
}

public interface ICrossSceneObject<out T> : ICrossSceneObject where T : class
{
    T? ObjectRef { get; }
}

/// <summary>Names an object of the level, for a quest that is written before the level exists.</summary>
public readonly record struct CrossSceneObjectRef<T>(string ObjectName) where T : class
{
    public Type ObjectType => typeof(T);
}
