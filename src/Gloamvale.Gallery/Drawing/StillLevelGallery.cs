namespace Gloamvale.Gallery.Drawing;

/// <summary>The level with its clouds and water held from the first frame on, so that a picture of it is the same every time.</summary>
public sealed class StillLevelGallery : LevelGallery
{
    public override string Name => "Gallery/StillLevel";

    public override Task PrepareAsync(Runtime runtime, IProgress<float> progress)
    {
        runtime.Clock.TimeScale = 0;
        return base.PrepareAsync(runtime, progress);
    }

    public override void Build(Scene scene)
    {
        scene.Token.Register(() => scene.Runtime.Clock.TimeScale = 1);
        base.Build(scene);
    }
}
