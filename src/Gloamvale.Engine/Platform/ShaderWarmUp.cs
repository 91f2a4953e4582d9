using System.Security.Cryptography;
using System.Text;
using Gloamvale.Engine.Interface.Painting;
using Silk.NET.OpenGL;
using SkiaSharp;

namespace Gloamvale.Engine.Platform;

/// <summary>
/// Software drawing takes 15 to 150 ms to compile a shader. This has it done on another thread at the start. The two contexts share
/// nothing, but the window's finds the compiled shaders in the driver's cache on the disk. A cache that has them all is left alone.
/// </summary>
public sealed class ShaderWarmUp : IDisposable
{
    // The driver holds several megabytes for each until its renderer is gone.
    private const int LooksAtOnce = 4;

    private readonly GameWindow _window;
    private readonly HiddenContext? _context;
    private readonly Thread? _thread;
    private readonly string _mark = "";
    private volatile bool _isEnding;

    /// <param name="looks">Makes a material of each kind. What is wanted first comes first.</param>
    public ShaderWarmUp(GameWindow window, Func<Material[]> looks)
    {
        _window = window;
        if (!Renderer.IsSoftware(window.Gl))
            return;

        var needs = $"{window.Gl.GetStringS(StringName.Version)} {typeof(Renderer).Module.ModuleVersionId} {Environment.ProcessorCount}";
        _mark = $"gloamvale-{Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(needs)))[..16]}";
        if (DriversCache() is { } cache && File.Exists(Path.Combine(cache, _mark)))
        {
            window.AreShadersKept = true;
            return;
        }

        _context = new HiddenContext();
        _thread = new Thread(() => Compile(looks)) { Name = nameof(ShaderWarmUp), IsBackground = true };
        _thread.Start();
    }

    public void Dispose()
    {
        _isEnding = true;
        _thread?.Join();
        _context?.Dispose();
    }

    private void Compile(Func<Material[]> looks)
    {
        if (_context!.Enter() is not { } gl)
            return;

        try
        {
            RehearseInterface();
            foreach (var some in looks().Chunk(LooksAtOnce).TakeWhile(_ => !_isEnding))
            {
                RehearseWorld(gl, some);

                // Looks may share a picture, whose texture has gone with this renderer.
                foreach (var look in some)
                    look.Picture?.Release();
            }

            // The mark lies in the driver's cache, so that emptying the cache removes it too.
            if (!_isEnding && DriversCache() is { } cache)
            {
                File.WriteAllText(Path.Combine(cache, _mark), "");
                _window.AreShadersKept = true;
            }
        }
        catch (Exception)
        {
            // The window's context meets whatever the driver refuses too, and there it is reported.
        }

        _context.Leave();
        MemoryReturn.TrimNativeHeap();
    }

    /// <summary>The folder in which the driver keeps compiled shaders, once it has any. Null where that isn't known.</summary>
    private static string? DriversCache()
    {
        if (!OperatingSystem.IsLinux())
            return null;

        var parent = Environment.GetEnvironmentVariable("MESA_SHADER_CACHE_DIR") ?? Environment.GetEnvironmentVariable("XDG_CACHE_HOME")
            ?? Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.UserProfile), ".cache");
        string[] names = ["mesa_shader_cache_db", "mesa_shader_cache"];
        return names.Select(name => Path.Combine(parent, name)).FirstOrDefault(Directory.Exists);
    }

    private void RehearseWorld(GL gl, Material[] looks)
    {
        using var renderer = new Renderer(gl, new DrawingWorld());
        foreach (var _ in renderer.Rehearse(looks))
        {
            if (_isEnding)
                return;
        }
    }

    private void RehearseInterface()
    {
        using var gl = InterfacePainter.ConnectToGl();
        using var context = GRContext.CreateGl(gl);
        using var brush = new Brush(context);
        var rehearsal = new PaintRehearsal(context, brush);
        while (!rehearsal.IsOver && !_isEnding)
            rehearsal.PaintNext();
    }
}
