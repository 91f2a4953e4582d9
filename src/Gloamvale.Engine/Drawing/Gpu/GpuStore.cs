using Silk.NET.OpenGL;

namespace Gloamvale.Engine.Drawing.Gpu;

/// <summary>Puts meshes, pictures and programs on the graphics card when they are first needed, and takes them off again.</summary>
internal sealed class GpuStore(GL gl, DrawingWorld world) : IDisposable
{
    private const int LooksPerFrame = 16;

    private readonly List<GpuObject> _objects = [];
    private readonly Dictionary<ShaderVariant, Lazy<ShaderProgram>> _programs = [];
    private readonly bool _hasAnisotropy = gl.IsExtensionPresent("GL_EXT_texture_filter_anisotropic");
    private readonly bool _canLendMeshes = MeshBuffers.CanLend(gl);
    private int _next;

    public MeshBuffers BuffersOf(Mesh mesh)
    {
        mesh.Buffers ??= Keep(new MeshBuffers(gl, mesh, _canLendMeshes));
        mesh.Buffers.Update(gl, mesh);
        return mesh.Buffers;
    }

    public PictureTexture TextureOf(Picture picture)
    {
        picture.Gpu ??= Keep(new PictureTexture(gl, picture, world.Quality, _hasAnisotropy));
        picture.Gpu.Update(gl, picture);
        return picture.Gpu;
    }

    public ShaderProgram ProgramOf(ShaderVariant variant)
    {
        if (!_programs.TryGetValue(variant, out var program))
            program = _programs[variant] = NewProgram(variant);
        return program.Value;
    }

    /// <summary>Looks through a few objects each frame for those that nobody needs any more.</summary>
    public void Sweep()
    {
        for (var looks = 0; looks < LooksPerFrame && _objects.Count > 0; looks++)
        {
            _next = (_next + 1) % _objects.Count;
            if (!_objects[_next].IsAbandoned)
                continue;
            _objects[_next].Delete(gl);
            _objects[_next] = _objects[^1];
            _objects.RemoveAt(_objects.Count - 1);
        }
    }

    public void SweepAll()
    {
        var abandoned = _objects.Where(item => item.IsAbandoned).ToHashSet();
        _objects.RemoveAll(abandoned.Contains);
        foreach (var item in abandoned)
            item.Delete(gl);
    }

    public void Dispose()
    {
        _objects.ForEach(item => item.Delete(gl));
        foreach (var program in _programs.Values.Where(program => program.IsValueCreated))
            program.Value.Dispose();
    }

    // A lazy value remembers its failure, so a program that the driver refuses is not compiled again in every frame.
    private Lazy<ShaderProgram> NewProgram(ShaderVariant variant) =>
        new(() => new ShaderProgram(gl, "surface.vert", "surface.frag", variant.Switches()));

    private T Keep<T>(T item) where T : GpuObject
    {
        _objects.Add(item);
        return item;
    }
}
