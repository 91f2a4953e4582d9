using Silk.NET.OpenGL;

namespace Gloamvale.Engine.Drawing.Gpu;

internal sealed class MeshBuffers : GpuObject
{
    private int _version;

    public MeshBuffers(GL gl, Mesh mesh) : base(mesh)
    {
        (Vertices, Indices) = (gl.GenBuffer(), gl.GenBuffer());
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, Indices);
        gl.BufferData<int>(BufferTargetARB.ArrayBuffer, mesh.Indices, BufferUsageARB.StaticDraw);
        Update(gl, mesh);
    }

    public uint Vertices { get; }

    public uint Indices { get; }

    public void Update(GL gl, Mesh mesh)
    {
        if (_version == mesh.Version)
            return;
        var usage = _version == 0 ? BufferUsageARB.StaticDraw : BufferUsageARB.StreamDraw;
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, Vertices);
        gl.BufferData<Vertex>(BufferTargetARB.ArrayBuffer, mesh.Vertices, usage);
        _version = mesh.Version;
    }

    public override void Delete(GL gl)
    {
        gl.DeleteBuffer(Vertices);
        gl.DeleteBuffer(Indices);
    }
}
