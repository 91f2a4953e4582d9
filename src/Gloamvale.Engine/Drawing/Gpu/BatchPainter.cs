/*
 * Draws batches and whole-picture fills through GL and remembers the program, texture and switches
 * it set last, so that only differences are sent. Upload has to come before Paint: it puts meshes,
 * pictures and instances on the card, and Paint relies on the buffers made there. Paint and Fill
 * both go through Use, which compares what a draw needs with what is remembered. That memory is
 * right only while nobody else touches the same GL state; after that, ForgetState is due.
 */
using Silk.NET.OpenGL;

namespace Gloamvale.Engine.Drawing.Gpu;

/// <summary>Turns batches into GL calls, and leaves out those that would change nothing.</summary>
internal sealed unsafe class BatchPainter(GL gl, GpuStore store) : IDisposable
{
    private readonly VertexPointers _pointers = new(gl);
    private readonly uint _noVertices = gl.GenVertexArray();
    private ShaderProgram? _program;
    private uint _texture;
    private State? _state;

    public DrawCounts Counts { get; set; }

    /// <summary>Sends what the batches need. Uploads disturb GL's bindings, so they all come before the first call.</summary>
    public void Upload(ReadOnlySpan<Batch> batches, ReadOnlySpan<Instance> instances)
    {
        foreach (ref readonly var batch in batches)
        {
            store.BuffersOf(batch.Mesh);
            if (batch.Material.Picture is { } picture)
                store.TextureOf(picture);
        }
        _pointers.Upload(instances);
        ForgetState();
    }

    /// <summary>After somebody else has used GL.</summary>
    public void ForgetState() => (_program, _texture, _state) = (null, 0, null);

    public void Paint(in Batch batch, ShaderProgram program, bool isForShadows = false)
    {
        var material = batch.Material;
        // Shadows are drawn from both sides. A mirrored mesh has its corners in the opposite
        // order, so its front is hidden in place of its back, and an outline swaps the sides as
        // well. Both together cancel out: true != true is false, which gives Back.
        var hidden = material.IsTwoSided || isForShadows ? GLEnum.None
            : batch.IsMirrored != (material.Shading == Shading.Outline) ? GLEnum.Front
            : GLEnum.Back;
        Use(program, material, new State(material.IsTransparent, material.IgnoresDepth, hidden));
        _pointers.Aim(batch.Mesh.Buffers!, batch.FirstInstance);
        if (batch.Pieces is { } pieces)
            DrawStretches(pieces);
        else
            DrawCopies(batch.Part, batch.Instances);
        Count(batch.Triangles);
    }

    /// <summary>Runs a program of screen.vert over the whole picture.</summary>
    public void Fill(ShaderProgram program, Material material)
    {
        Use(program, material, new State(material.IsTransparent, material.IgnoresDepth, GLEnum.None));
        // Core GL draws nothing without a vertex array, so an empty one is bound. The vertex
        // shader gets no attributes and must place the three corners by their number.
        gl.BindVertexArray(_noVertices);
        gl.DrawArrays(GLEnum.Triangles, 0, 3);
        Count(1);
    }

    public void BindPicture(uint texture) => gl.BindTexture(GLEnum.Texture2D, _texture = texture);

    public void Dispose()
    {
        _pointers.Dispose();
        gl.DeleteVertexArray(_noVertices);
    }

    /// <summary>
    /// GL takes the start as an offset in bytes, passed as a pointer: a part that begins at index
    /// 300 begins at byte 1200.
    /// </summary>
    private void DrawCopies(MeshPart part, int copies) => gl.DrawElementsInstanced(
        GLEnum.Triangles, (uint)part.IndexCount, GLEnum.UnsignedInt, (void*)(part.FirstIndex * sizeof(int)), (uint)copies);

    private void DrawStretches(MeshPieces pieces)
    {
        fixed (uint* lengths = pieces.Lengths)
        fixed (nint* offsets = pieces.Offsets)
            gl.MultiDrawElements(GLEnum.Triangles, lengths, GLEnum.UnsignedInt, (void**)offsets, (uint)pieces.Lengths.Length);
    }

    private void Count(int triangles) => Counts = new DrawCounts(Counts.Calls + 1, Counts.Triangles + triangles);

    private void Use(ShaderProgram program, Material material, State state)
    {
        if (_program != program)
            gl.UseProgram(program.Handle);
        _program = program;
        program.Take(material);
        if (material.Picture is { } picture && _texture != picture.Texture)
            BindPicture(picture.Texture);
        // After ForgetState the remembered state is null and equals no other, so everything below
        // is sent again.
        if (_state == state)
            return;
        _state = state;
        gl.Switch(EnableCap.Blend, state.Blends);
        // Blended things are still tested against depth but don't write it, so they can't hide
        // what is drawn after them.
        gl.DepthMask(!state.Blends);
        gl.DepthFunc(state.IgnoresDepth ? GLEnum.Always : GLEnum.Lequal);
        gl.Switch(EnableCap.CullFace, state.HiddenSide != GLEnum.None);
        if (state.HiddenSide != GLEnum.None)
            gl.CullFace(state.HiddenSide);
    }

    private readonly record struct State(bool Blends, bool IgnoresDepth, GLEnum HiddenSide);
}
