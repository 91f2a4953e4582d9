using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Gloamvale.Benchmarks.Frames;

/// <summary>Stands between a renderer and the driver, so that one frame's calls can be made again without the engine.</summary>
internal sealed unsafe class GlRecorder(GL driver)
{
    private readonly List<Entry> _entries = [];
    private readonly List<(nint Function, nint[] Arguments, byte[]? Data)> _calls = [];
    private bool _isRecording;

    // All calls of a frame take at most ten integers or pointers, and a C function ignores those it has no use for.
    private delegate nint Entry(nint a, nint b, nint c, nint d, nint e, nint f, nint g, nint h, nint i, nint j);

    public GL Gl => field ??= GL.GetApi(Intercept);

    public void Record(Action frame)
    {
        _calls.Clear();
        _isRecording = true;
        frame();
        _isRecording = false;
    }

    public void Replay()
    {
        foreach (var (function, arguments, _) in _calls)
            Call(function, arguments);
    }

    private static nint Call(nint function, ReadOnlySpan<nint> x) =>
        ((delegate* unmanaged<nint, nint, nint, nint, nint, nint, nint, nint, nint, nint, nint>)function)(
            x[0], x[1], x[2], x[3], x[4], x[5], x[6], x[7], x[8], x[9]);

    private nint Intercept(string name)
    {
        var function = driver.Context.GetProcAddress(name);
        // The one call with floats; it sets the same values in every frame.
        if (name == "glPolygonOffset")
            return function;
        _entries.Add((a, b, c, d, e, f, g, h, i, j) =>
        {
            ReadOnlySpan<nint> arguments = [a, b, c, d, e, f, g, h, i, j];
            if (_isRecording)
                Keep(name, function, arguments.ToArray());
            return Call(function, arguments);
        });
        return Marshal.GetFunctionPointerForDelegate(_entries[^1]);
    }

    private void Keep(string name, nint function, nint[] arguments)
    {
        // These point at data, in their third argument, that will be gone by the time of the replay.
        var bytes = name switch
        {
            "glBufferData" => (int)arguments[1],
            "glUniform4fv" or "glClearBufferfv" => sizeof(Vector4),
            _ => 0,
        };
        var data = bytes > 0 ? GC.AllocateUninitializedArray<byte>(bytes, pinned: true) : null;
        if (data is not null)
        {
            Marshal.Copy(arguments[2], data, 0, bytes);
            arguments[2] = Marshal.UnsafeAddrOfPinnedArrayElement(data, 0);
        }
        _calls.Add((function, arguments, data));
    }
}
