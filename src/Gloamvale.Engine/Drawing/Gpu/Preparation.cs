using System.Collections;
using System.Diagnostics;

namespace Gloamvale.Engine.Drawing.Gpu;

/// <summary>Readies things when they appear and not when they are first seen, so that turning a corner never stutters.</summary>
internal sealed class Preparation(DrawingWorld world, GpuStore store, CameraPass cameras, ShadowPass shadows, ScreenTarget screen)
{
    // Seconds, with all that came before in the frame.
    private const double MostInOneFrame = 0.08;

    private IEnumerator? _steps;
    private IEnumerator? _stepsUnderWay;
    private IReadOnlyList<Material>? _rehearsed;
    private int _arrivals;

    /// <summary>For a frame that shows the world.</summary>
    public void UploadAll()
    {
        _steps = null;
        if (_arrivals != world.Arrivals)
        {
            foreach (var drawable in world.Drawables)
                Upload(drawable);
        }

        _arrivals = world.Arrivals;
        if (!world.AreShadersKept)
            return;

        if (_rehearsed != world.LooksToCome)
            _stepsUnderWay = LooksOfPlay();
        _rehearsed = world.LooksToCome;
        if (_stepsUnderWay?.MoveNext() == false)
            _stepsUnderWay = null;
    }

    /// <summary>For a frame without a camera, as behind a loading picture. False while there is more to do.</summary>
    public bool DoSome(double spent)
    {
        if (!world.AreShadersKept)
        {
            if (_rehearsed != world.LooksToCome && world.LooksToCome.Count > 0)
                _steps = Steps();
            _rehearsed = world.LooksToCome;
        }

        foreach (var drawable in world.Drawables)
        {
            if (!drawable.IsUploaded)
                _steps ??= Steps();
        }

        var began = Stopwatch.GetTimestamp();
        while (_steps?.MoveNext() == true)
        {
            if (spent + Stopwatch.GetElapsedTime(began).TotalSeconds > MostInOneFrame)
                return false;
        }

        _steps = null;
        return true;
    }

    /// <summary>Without a world: all that pictures of these looks need, under every light.</summary>
    public IEnumerable Rehearse(Material[] looks)
    {
        // Its size is no power of two, for which software drawing has other code.
        const int side = 24;
        var baked = new Mesh(world.Quad.Vertices, world.Quad.Indices) { HasBakedLight = true };
        shadows.DrawStill();
        shadows.CopyStill();
        foreach (var look in looks)
            shadows.Rehearse(look, baked);
        yield return null;

        var (framebuffer, _, _) = screen.Begin(side, side, null);
        cameras.RehearseFills(framebuffer);
        screen.End(side, side);
        yield return null;

        foreach (var (mesh, hasUnbakedLamps) in new[] { (baked, false), (world.Quad, false), (baked, true) })
        {
            foreach (var look in looks)
            {
                shadows.Bind();
                cameras.Rehearse(look, mesh, framebuffer, hasUnbakedLamps);
                yield return null;
            }
        }
    }

    // By index, since things come and go between two steps. One that is passed over is only slower at its first sight.
    private IEnumerator Steps()
    {
        for (var i = 0; i < world.Drawables.Length; i++)
        {
            Upload(world.Drawables[i]);
            yield return null;
        }

        shadows.DrawStill();
        yield return null;
        shadows.CopyStill();
        yield return null;

        // The plain look is that of people and things, which mostly come later.
        foreach (var (material, mesh) in LooksOfScene().Append((new Material(), world.Quad)))
        {
            Rehearse(material, mesh, world.UnbakedLamps > 0);
            yield return null;
        }

        if (world.AreShadersKept)
            yield break;
        for (var looks = LooksOfPlay(); looks.MoveNext();)
            yield return null;
    }

    private IEnumerator LooksOfPlay()
    {
        if (world.LooksToCome.Count == 0)
            yield break;
        foreach (var material in world.LooksToCome)
        {
            Rehearse(material, world.Quad, world.UnbakedLamps > 0);
            yield return null;
        }

        // The first lamp that is lit changes the program of all that is baked.
        foreach (var (material, mesh) in LooksOfScene().Where(static look => look.Mesh.HasBakedLight))
        {
            Rehearse(material, mesh, hasUnbakedLamps: true);
            yield return null;
        }

        cameras.RehearseFills(screen.Begin((int)world.ScreenSize.X, (int)world.ScreenSize.Y, null).Framebuffer);
    }

    private List<(Material Material, Mesh Mesh)> LooksOfScene() =>
    [
        .. world.Drawables.ToArray()
            .SelectMany(static each => each.Materials, static (each, material) => (Material: material, Mesh: each.Geometry))
            .DistinctBy(static look => (look.Material, look.Mesh.HasBakedLight)),
    ];

    private void Rehearse(Material material, Mesh mesh, bool hasUnbakedLamps)
    {
        var (framebuffer, _, _) = screen.Begin((int)world.ScreenSize.X, (int)world.ScreenSize.Y, null);
        shadows.Bind();
        cameras.Rehearse(material, mesh, framebuffer, hasUnbakedLamps);
    }

    private void Upload(Drawable drawable)
    {
        if (drawable.IsUploaded)
            return;

        drawable.IsUploaded = true;
        for (var step = 0; step <= drawable.FarShapes.Length; step++)
            store.BuffersOf(drawable.GeometryAt(step));
        foreach (var material in drawable.Materials)
        {
            cameras.ProgramOf(material, drawable.Geometry);
            if (material.Picture is { } picture)
                store.TextureOf(picture);
        }
    }
}
