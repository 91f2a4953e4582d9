using Silk.NET.OpenGL;

namespace Gloamvale.Engine.Drawing.Gpu;

/// <summary>
/// Shows the vertex shader the vertices of a mesh, and one instance for each copy of it. All meshes share one vertex array: Mesa compiles
/// every vertex shader a second time for arrays whose pointers have moved more than a few times.
/// </summary>
internal sealed unsafe class VertexPointers : IDisposable
{
    private static readonly Field[] VertexFields =
        [new(3), new(3), new(2), new(4, VertexAttribPointerType.UnsignedByte, 1), new(4, VertexAttribPointerType.UnsignedShort, 2)];

    private static readonly Field[] InstanceFields = [new(4), new(4), new(4), new(4), new(1)];

    private readonly GL _gl;
    private readonly uint _array;
    private readonly uint _instances;

    // All fields of a buffer then move in one call. macOS lacks it.
    private readonly bool _movesAtOnce;
    private MeshBuffers? _mesh;
    private int _firstInstance;

    public VertexPointers(GL gl)
    {
        (_gl, _array, _instances) = (gl, gl.GenVertexArray(), gl.GenBuffer());
        _movesAtOnce = gl.IsExtensionPresent("GL_ARB_vertex_attrib_binding");
        gl.BindVertexArray(_array);
        for (uint field = 0; field < VertexFields.Length + InstanceFields.Length; field++)
        {
            gl.EnableVertexAttribArray(field);
            gl.VertexAttribDivisor(field, field < VertexFields.Length ? 0u : 1u);
        }

        if (!_movesAtOnce)
            return;
        Describe(0, VertexFields);
        Describe((uint)VertexFields.Length, InstanceFields);
    }

    public void Upload(ReadOnlySpan<Instance> instances)
    {
        _gl.BindBuffer(GLEnum.ArrayBuffer, _instances);
        _gl.BufferData(GLEnum.ArrayBuffer, instances, GLEnum.StreamDraw);
        _mesh = null;
    }

    /// <summary>GL 3.3 cannot start a call at a later instance, so the pointers move.</summary>
    public void Aim(MeshBuffers mesh, int firstInstance)
    {
        _gl.BindVertexArray(_array);
        if (_mesh == mesh && _firstInstance == firstInstance)
            return;
        if (_mesh != mesh)
        {
            // Where Mesa uses the numbers of deleted buffers again, it would take the new one for the old one that is still bound here.
            if (_movesAtOnce && _mesh is null)
                _gl.BindVertexBuffer(0, 0, 0, 0);
            _gl.BindBuffer(GLEnum.ElementArrayBuffer, mesh.Indices);
            PointAt(mesh.Vertices, 0, VertexFields, sizeof(Vertex), 0);
        }
        PointAt(_instances, (uint)VertexFields.Length, InstanceFields, sizeof(Instance), firstInstance * sizeof(Instance));
        (_mesh, _firstInstance) = (mesh, firstInstance);
    }

    public void Dispose()
    {
        _gl.DeleteBuffer(_instances);
        _gl.DeleteVertexArray(_array);
    }

    // Each buffer has the number of its first field.
    private void Describe(uint first, Field[] fields)
    {
        var (location, offset) = (first, 0);
        foreach (var (count, type, bytes) in fields)
        {
            _gl.VertexAttribFormat(location, count, (GLEnum)type, normalized: bytes < sizeof(float), (uint)offset);
            _gl.VertexAttribBinding(location++, first);
            offset += count * bytes;
        }
    }

    private void PointAt(uint buffer, uint location, Field[] fields, int stride, int offset)
    {
        if (_movesAtOnce)
        {
            _gl.BindVertexBuffer(location, buffer, offset, (uint)stride);
            return;
        }

        _gl.BindBuffer(GLEnum.ArrayBuffer, buffer);
        foreach (var (count, type, bytes) in fields)
        {
            _gl.VertexAttribPointer(location++, count, type, normalized: bytes < sizeof(float), (uint)stride, (void*)offset);
            offset += count * bytes;
        }
    }

    private readonly record struct Field(int Count, VertexAttribPointerType Type = VertexAttribPointerType.Float, int Bytes = 4);
}
