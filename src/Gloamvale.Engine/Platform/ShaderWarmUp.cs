using Gloamvale.Engine.Interface.Painting;
using SkiaSharp;

namespace Gloamvale.Engine.Platform;

/// <summary>
/// Software drawing takes 15 to 150 ms to compile a shader. This has it done on another thread at the start. The two contexts share
/// nothing, but the window's finds the compiled shaders in the driver's cache on the disk.
/// </summary>
public sealed class ShaderWarmUp : IDisposable
{
    private readonly HiddenContext? _context;
    private readonly Thread? _thread;
    private volatile bool _isEnding;

    /// <param name="looks">Makes a material of each kind. What is wanted first comes first.</param>
    public ShaderWarmUp(GameWindow window, Func<Material[]> looks)
    {
        if (!Renderer.IsSoftware(window.Gl))
            return;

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
            using var renderer = new Renderer(gl, new DrawingWorld());
            foreach (var _ in renderer.Rehearse(looks()))
            {
                if (_isEnding)
                    break;
            }
        }
        catch (Exception)
        {
            // The window's context meets whatever the driver refuses too, and there it is reported.
        }

        _context.Leave();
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
