namespace Gloamvale.Game.Core.Display;

/// <summary>Promises the renderer that nothing on or below its object will move.</summary>
public sealed class StaticBatchingApplier : Component
{
    protected override void OnStart()
    {
        foreach (var mesh in Object.GetAllInChildren<MeshRenderer>())
            mesh.IsStill = true;
    }
}
