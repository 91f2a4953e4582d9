/*
 * Checks that a camera's ways of mapping between world and screen agree with each other, and how
 * the engine picks the main camera, the one that owns the screen and the one that hears. The
 * numbers assume a picture of 1280 by 720 pixels, whose centre is (640, 360).
 */
namespace Gloamvale.Tests.Engine.Drawing;

public sealed class CameraTests
{
    [Theory]
    [InlineData(null)]
    [InlineData(12f)]
    public void PixelsRaysAndTheDrawnPictureAgree(float? flatHeight)
    {
        using var stage = new Stage();
        var camera = stage.Camera;
        camera.FlatHeight = flatHeight;
        camera.Object.SetPose(new Vector3(3, 2, -1), Rotations.FromAngles(20, 70, 5));
        // The point lies 2 to the right, 1 up and 9 ahead of the camera. Its pixel is therefore
        // right of and above the centre, and pixel.Z is the depth 9, not the distance of about
        // 9.27.
        var point = camera.Object.ToWorld(new Vector3(2, 1, 9));

        var pixel = camera.WorldToScreen(point);
        var ray = camera.ScreenRay(new Vector2(pixel.X, pixel.Y));
        var clip = Vector4.Transform(point, camera.WorldToClip);

        Assert.True(pixel is { X: > 640, Y: < 360 }, $"right and above, but at {pixel}");
        Assert.Equal(9, pixel.Z, 0.001);
        // The distance is taken from the ray's own origin, so the check also holds for the flat
        // view, where rays run side by side instead of leaving one point.
        Assert.Equal(0, Vector3.Distance(point, ray.At(Vector3.Distance(point, ray.Origin))), 0.001);
        Assert.Equal(pixel.X, 640 + 640 * clip.X / clip.W, 0.01);
        // Clip space counts Y upwards and pixels count it downwards, hence the minus.
        Assert.Equal(pixel.Y, 360 - 360 * clip.Y / clip.W, 0.01);
        Assert.True(camera.WorldToScreen(camera.Object.ToWorld(-Vector3.UnitZ)).Z < 0);
    }

    [Fact]
    public void AnotherCameraTakesTheScreenWithoutBecomingTheMainOne()
    {
        using var stage = new Stage();
        var runtime = stage.Test.Runtime;
        var turret = runtime.CreateObject("Turret").Add(new Camera { Order = -1 });
        runtime.CreateObject("Hands").Add(new Camera { Order = 1, Background = Background.Keep });
        runtime.CreateObject("Preview").Add(new Camera { Order = 2, Target = Picture.ForCamera(8, 8) });
        Assert.Same(stage.Camera, stage.World.ScreenCamera);

        stage.Camera.Object.IsActive = false;

        // No other camera moves up to be the main one, but the sounds still need ears. They go to
        // the turret, not to the camera that keeps the background or the one that draws into a
        // picture.
        Assert.Null(stage.World.MainCamera);
        Assert.Same(turret.Object, runtime.Sounds.Ears!());
    }
}
