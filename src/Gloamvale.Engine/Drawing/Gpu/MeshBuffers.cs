using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Gloamvale.Engine.Drawing.Gpu;

/// <summary>
/// A graphics card gets a copy of the mesh. Software drawing would only keep it a second time in the same memory, so there the mesh's
/// own arrays are lent: they stay where they are, and every change shows at once.
/// </summary>
internal sealed unsafe class MeshBuffers : GpuObject
{
    // Of GL_AMD_pinned_memory; the bindings lack it.
    private const GLEnum LentMemory = (GLEnum)0x9160;

    private readonly GCHandle[] _lent = [];
    private int _revision;

    public MeshBuffers(GL gl, Mesh mesh, bool canLend) : base(mesh)
    {
        (Vertices, Indices) = (gl.GenBuffer(), gl.GenBuffer());
        if (canLend && mesh.Indices.Length > 0)
        {
            _lent = [Lend(gl, Vertices, mesh.Vertices), Lend(gl, Indices, mesh.Indices)];
            return;
        }

        gl.BindBuffer(BufferTargetARB.ArrayBuffer, Indices);
        gl.BufferData<int>(BufferTargetARB.ArrayBuffer, mesh.Indices, BufferUsageARB.StaticDraw);
        Update(gl, mesh);
    }

    public uint Vertices { get; }

    public uint Indices { get; }

    public static bool CanLend(GL gl) => Renderer.IsSoftware(gl) && gl.IsExtensionPresent("GL_AMD_pinned_memory");

    public void Update(GL gl, Mesh mesh)
    {
        if (_lent.Length > 0 || _revision == mesh.Revision)
            return;
        var usage = _revision == 0 ? BufferUsageARB.StaticDraw : BufferUsageARB.StreamDraw;
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, Vertices);
        gl.BufferData<Vertex>(BufferTargetARB.ArrayBuffer, mesh.Vertices, usage);
        _revision = mesh.Revision;
    }

    public override void Delete(GL gl)
    {
        gl.DeleteBuffer(Vertices);
        gl.DeleteBuffer(Indices);
        foreach (var handle in _lent)
            handle.Free();
    }

    private static GCHandle Lend<T>(GL gl, uint buffer, T[] numbers)
        where T : unmanaged
    {
        var handle = GCHandle.Alloc(numbers, GCHandleType.Pinned);
        gl.BindBuffer(LentMemory, buffer);
        gl.BufferData(LentMemory, (nuint)(numbers.Length * sizeof(T)), (void*)handle.AddrOfPinnedObject(), GLEnum.StaticDraw);
        return handle;
    }
}
