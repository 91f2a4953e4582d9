namespace Gloamvale.Game.Core.Util;

public static class CameraExtensions
{
    /// <summary>Whether the box reaches into the camera's field, whatever may stand before it.</summary>
    public static bool IsInCamera(this Camera camera, Bounds box) => camera.Sees(box);
}
