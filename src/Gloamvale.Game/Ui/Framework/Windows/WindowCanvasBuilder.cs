/*
 * Gives each window a canvas object of its own, set up from the view's config. World and Camera
 * modes get a canvas that stands in the scene, the latter attached to the camera; everything else,
 * including Camera mode while there is no camera, gets a plain one. The canvas comes back hidden,
 * and WindowBuilder shows it once the view is initialized.
 */
namespace Gloamvale.Game.Ui.Framework.Windows;

public sealed class WindowCanvasBuilder(Runtime runtime, WindowInfrastructure infrastructure)
{
    // Long enough to see it and to stop hammering a button.
    private const float DeafTime = 0.7f;

    /// <summary>A hidden canvas with the view on it, named after the window so that play scripts can wait for it.</summary>
    public Canvas Create(WindowType type, IWindowView view)
    {
        var config = view.CanvasConfig;
        var canvas = AddCanvas(runtime.CreateObject(type.ToString()), config);
        canvas.NeedsPointer = config.NeedsPointer ?? view.Has(WindowAttribute.Modal);
        canvas.DeafTime = config.ComesUnasked ? DeafTime : 0;
        view.Transform.Object.SetParent(canvas.Hidden().Object, keepWorldPose: false);
        return canvas;
    }

    private Canvas AddCanvas(SceneObject root, WindowCanvasConfig config)
    {
        if (config.RenderMode == CanvasRenderMode.World)
            return root.Add(new WorldCanvas { ReferenceSize = config.ReferenceResolution });
        if (config.RenderMode != CanvasRenderMode.Camera || infrastructure.Camera is not { } camera)
            return root.Add(new Canvas { ReferenceSize = config.ReferenceResolution, Fit = config.ScreenMatchMode, Match = config.Match });

        var screen = runtime.Interface.ScreenSize;
        var density = Canvas.DensityFor(screen, config.ReferenceResolution, config.ScreenMatchMode, config.Match);
        // Dividing by the density gives the size in reference units: at density 2, a screen of
        // 3840 by 2160 makes a canvas of 1920 by 1080.
        var canvas = root.Add(new WorldCanvas { ReferenceSize = screen / density, Sharpness = density, Camera = camera });
        root.SetParent(camera.Object, keepWorldPose: false);
        root.Add(new CameraPlane(canvas, camera, config.PlaneDistance));
        return canvas;
    }
}
