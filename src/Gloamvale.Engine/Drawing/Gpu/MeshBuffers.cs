using Silk.NET.OpenGL;

namespace Gloamvale.Engine.Drawing.Gpu;

internal sealed class MeshBuffers : GpuObject
{
    private int _revision;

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
        if (_revision == mesh.Revision)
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
    }
}
