namespace Gloamvale.Scripting.State;

public sealed class WindowsField : IStateField
{
    public string Name => "windows";

    public object? Read(Runtime runtime) => runtime.Interface.Canvases.Select(canvas => canvas.Object.Name).ToList();
}
