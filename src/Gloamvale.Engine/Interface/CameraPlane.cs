namespace Gloamvale.Engine.Interface;

/// <summary>Keeps a canvas that hangs on a camera's object as large as fits into its view, so many metres before it.</summary>
public sealed class CameraPlane(WorldCanvas canvas, Camera camera, float distance) : Component, ILateUpdate
{
    public void LateUpdate()
    {
        var metresToUnit = camera.HalfSize * 2 * (camera.FlatHeight is null ? distance : 1) / canvas.ReferenceSize;
        Object.LocalPosition = Vector3.UnitZ * distance;
        Object.LocalScale = new Vector3(Math.Min(metresToUnit.X, metresToUnit.Y));
    }

    protected override void OnEnable() => LateUpdate();
}
