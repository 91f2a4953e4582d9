namespace Gloamvale.Scripting.State;

public sealed class SceneField : IStateField
{
    public string Name => "scene";

    public object? Read(Runtime runtime) => runtime.Scenes.Active.Name;
}
