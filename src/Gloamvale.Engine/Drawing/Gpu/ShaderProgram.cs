/*
 * Builds a program from two embedded sources and a set of switches, then remembers its "_"
 * uniforms along with the values the source gives them. Take compares a material with what was
 * last sent and uploads only the differences. This works because OpenGL keeps uniform values with
 * each program, even while another is in use. It also means that nothing but Take may write those
 * uniforms, or the remembered values go stale.
 */
using Silk.NET.OpenGL;

namespace Gloamvale.Engine.Drawing.Gpu;

/// <summary>A linked program. Uniforms that start with "_" take a material's named values, or else those in the source.</summary>
internal sealed unsafe class ShaderProgram : IDisposable
{
    public const int ShadowUnit = 1;

    private readonly GL _gl;
    private readonly NamedValue[] _values;
    private readonly int _pictureRows;
    private bool? _isUpsideDown;

    public ShaderProgram(GL gl, string vertexFile, string fragmentFile, IEnumerable<string> switches)
    {
        _gl = gl;
        Handle = gl.CreateProgram();
        // The version has to come first, then the defines, so that the shared source and the file
        // both see them. Restarting the line count makes compile errors point at lines of the file
        // itself. The shared source must end with a line break, since a directive needs its own
        // line.
        var head = $"#version 330 core\n{string.Concat(switches.Select(name => $"#define {name}\n"))}{Source("frame.glsl")}#line 1\n";
        uint[] shaders = [Attach(ShaderType.VertexShader, head, vertexFile), Attach(ShaderType.FragmentShader, head, fragmentFile)];
        gl.LinkProgram(Handle);

        // The driver keeps all that it has parsed for as long as they are attached.
        foreach (var shader in shaders)
            gl.DetachShader(Handle, shader);
        if (gl.GetProgram(Handle, GLEnum.LinkStatus) == 0)
            throw new InvalidOperationException($"{vertexFile} and {fragmentFile} do not link: {gl.GetProgramInfoLog(Handle)}");

        gl.UseProgram(Handle);
        gl.Uniform1(gl.GetUniformLocation(Handle, "shadows"), ShadowUnit);
        _pictureRows = gl.GetUniformLocation(Handle, "pictureRows");
        // Each "_" uniform must be a vec4, since it is read and written as four floats.
        _values = [.. Enumerable.Range(0, gl.GetProgram(Handle, GLEnum.ActiveUniforms))
            .Select(index => gl.GetActiveUniform(Handle, (uint)index, out _, out _))
            .Where(name => name.StartsWith('_'))
            .Select(Describe)];
    }

    public uint Handle { get; }

    /// <summary>The program must be in use.</summary>
    public void Take(Material material)
    {
        // By reference, so that the new Current is stored in the array and not in a copy.
        foreach (ref var uniform in _values.AsSpan())
        {
            var value = material.GetVector(uniform.Name, uniform.Default);
            if (value != uniform.Current)
                _gl.Uniform4(uniform.Location, 1, (float*)&value);
            uniform.Current = value;
        }
        // The remembered state starts as null, which equals neither true nor false, so the first
        // call always sends the rows.
        var isUpsideDown = material.Picture is { IsFromCamera: true };
        if (_isUpsideDown == isUpsideDown)
            return;
        var rows = isUpsideDown ? new Vector4(-1, 1, 0, 0) : Vector4.UnitX;
        _gl.Uniform4(_pictureRows, 1, (float*)&rows);
        _isUpsideDown = isUpsideDown;
    }

    public void Dispose() => _gl.DeleteProgram(Handle);

    private static string Source(string file)
    {
        // The resource must be named exactly like the file; an unknown name yields null, on which
        // the reader throws.
        using var reader = new StreamReader(typeof(ShaderProgram).Assembly.GetManifestResourceStream(file)!);
        return reader.ReadToEnd();
    }

    private uint Attach(ShaderType type, string head, string file)
    {
        var shader = _gl.CreateShader(type);
        _gl.ShaderSource(shader, head + Source(file));
        _gl.CompileShader(shader);
        if (_gl.GetShader(shader, GLEnum.CompileStatus) == 0)
            throw new InvalidOperationException($"{file} does not compile: {_gl.GetShaderInfoLog(shader)}");
        _gl.AttachShader(Handle, shader);
        // While attached, the shader is only marked for deletion. It goes when the constructor
        // detaches it, so the returned name stays valid until then.
        _gl.DeleteShader(shader);
        return shader;
    }

    private NamedValue Describe(string name)
    {
        var location = _gl.GetUniformLocation(Handle, name);
        Vector4 value;
        // Reads the source's initial value, which is only there before the first Take has
        // overwritten it.
        _gl.GetUniform(Handle, location, (float*)&value);
        return new NamedValue(name, location, value, value);
    }

    private record struct NamedValue(string Name, int Location, Vector4 Default, Vector4 Current);
}
