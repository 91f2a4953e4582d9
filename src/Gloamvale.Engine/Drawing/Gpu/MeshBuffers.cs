using Silk.NET.OpenGL;

namespace Gloamvale.Engine.Drawing.Gpu;

internal sealed unsafe class MeshBuffers : GpuObject
{
    private static readonly Field[] VertexFields =
        [new(3), new(3), new(2), new(4, VertexAttribPointerType.UnsignedByte, 1), new(4, VertexAttribPointerType.UnsignedShort, 2)];

    private static readonly Field[] InstanceFields = [new(4), new(4), new(4), new(4), new(1)];

    private readonly uint _array;
    private readonly uint _vertices;
    private readonly uint _indices;
    private int _version;
    private int _firstInstance = -1;

    public MeshBuffers(GL gl, Mesh mesh) : base(mesh)
    {
        (_array, _vertices, _indices) = (gl.GenVertexArray(), gl.GenBuffer(), gl.GenBuffer());
        gl.BindVertexArray(_array);
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, _indices);
        gl.BufferData<int>(BufferTargetARB.ElementArrayBuffer, mesh.Indices, BufferUsageARB.StaticDraw);
        Update(gl, mesh);
        PointAt(gl, 0, VertexFields, sizeof(Vertex), 0);
        for (uint field = 0; field < VertexFields.Length + InstanceFields.Length; field++)
        {
            gl.EnableVertexAttribArray(field);
            gl.VertexAttribDivisor(field, field < VertexFields.Length ? 0u : 1u);
        }
    }

    public void Update(GL gl, Mesh mesh)
    {
        if (_version == mesh.Version)
            return;
        var usage = _version == 0 ? BufferUsageARB.StaticDraw : BufferUsageARB.StreamDraw;
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, _vertices);
        gl.BufferData<Vertex>(BufferTargetARB.ArrayBuffer, mesh.Vertices, usage);
        _version = mesh.Version;
    }

    /// <summary>The buffer of instances must be bound. GL 3.3 cannot start a call at a later instance, so the pointers move.</summary>
    public void Bind(GL gl, int firstInstance)
    {
        gl.BindVertexArray(_array);
        if (_firstInstance != firstInstance)
            PointAt(gl, (uint)VertexFields.Length, InstanceFields, sizeof(Instance), firstInstance * sizeof(Instance));
        _firstInstance = firstInstance;
    }

    public override void Delete(GL gl)
    {
        gl.DeleteVertexArray(_array);
        gl.DeleteBuffer(_vertices);
        gl.DeleteBuffer(_indices);
    }

    private static void PointAt(GL gl, uint location, Field[] fields, int stride, int offset)
    {
        foreach (var (count, type, bytes) in fields)
        {
            gl.VertexAttribPointer(location++, count, type, normalized: bytes < sizeof(float), (uint)stride, (void*)offset);
            offset += count * bytes;
        }
    }

    private readonly record struct Field(int Count, VertexAttribPointerType Type = VertexAttribPointerType.Float, int Bytes = 4);
}
