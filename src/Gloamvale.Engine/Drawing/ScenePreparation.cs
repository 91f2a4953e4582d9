namespace Gloamvale.Engine.Drawing;

public static class ScenePreparation
{
    /// <summary>For a new scene whose cameras are still off: waits until the renderer has readied what is in it.</summary>
    public static async Task ReadyToDraw(this Scene scene)
    {
        // A scene is built before its first frame begins, so only the second comes after a picture.
        await scene.Runtime.Scheduler.Frames(2, scene.Token);
        await scene.Runtime.Scheduler.While(() => scene.Runtime.Drawing.IsPreparing, scene.Token);
    }
}
