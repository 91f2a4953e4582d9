namespace Gloamvale.Game.Core.Util;

/// <summary>Names an object of the scene, and says what it must be. Looking it up is the reader's business.</summary>
public abstract record SceneObjectBase
{
    public abstract Type ObjectType { get; }
}

public abstract record SceneObject<T> : SceneObjectBase
{
    public string ObjectName { get; init; } = "";

    public override Type ObjectType => typeof(T);
}

public sealed record PlainSceneObject : SceneObject<SceneObject>;

/// <summary>Something under the name by which it is shown.</summary>
public sealed record SceneObjectItem<T>(string Name = "", T? Reference = default);
