namespace Gloamvale.Scripting.Commands;

/// <summary><c>nointerface</c>: hides all that now lies over the world, for a clean picture.</summary>
public sealed class NoInterfaceCommand : IScriptCommand
{
    public string Name => "nointerface";

    public IEnumerable Begin(ScriptLine line, Runtime runtime)
    {
        foreach (var canvas in runtime.Interface.Canvases.ToList())
            canvas.Shown = false;
        yield break;
    }
}
