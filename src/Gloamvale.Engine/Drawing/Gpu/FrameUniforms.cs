/*
 * Fills one uniform buffer with what the shaders need to know about the current view: matrices,
 * eye, light, air and nearest lamps. WriteForSun and WriteFor overwrite the same buffer at binding
 * point 0, so each has to run just before the draws it is meant for. The order of the vectors is
 * the layout of the shader's block, and both must change together.
 */
using Silk.NET.OpenGL;

namespace Gloamvale.Engine.Drawing.Gpu;

/// <summary>Writes the block "Frame" of frame.glsl.</summary>
internal sealed class FrameUniforms(GL gl, DrawingWorld world) : IDisposable
{
    // Floats grow coarse with size, and ripples would begin to stutter.
    private const double TimeWrap = 3600;

    private readonly uint _buffer = gl.GenBuffer();

    public void WriteForSun(in Matrix4x4 worldToShadow)
    {
        // As long as the block that WriteFor sends: 8 vectors for two matrices, 14 for view and
        // air, 8 for lamps. The sun's matrix takes the place of the camera's.
        Span<Vector4> block = stackalloc Vector4[30];
        block[0] = worldToShadow.X;
        block[1] = worldToShadow.Y;
        block[2] = worldToShadow.Z;
        block[3] = worldToShadow.W;
        Write(block);
    }

    public void WriteFor(Camera camera, ShadowPlan shadows)
    {
        var air = camera.Atmosphere ?? world.Atmosphere;
        var clip = camera.EyeToClip;
        var shadow = shadows.WorldToShadow;
        var view = Viewpoint.Of(camera);
        var half = camera.HalfSize;
        // A camera with an atmosphere of its own gets no shadows. The test of the width also keeps
        // the division by it below from meeting zero.
        var hasShadows = camera.Atmosphere is null && shadows.Width > 0;
        Span<Vector4> lamps = stackalloc Vector4[2 * NearestLamps.Count];
        // Pick's two results share one span, the second starting at its middle, so they lie one
        // behind the other in the block.
        NearestLamps.Pick(world.Lamps, view.Eye, lamps, lamps[NearestLamps.Count..]);
        Write(
        [
            clip.X, clip.Y, clip.Z, clip.W,
            shadow.X, shadow.Y, shadow.Z, shadow.W,
            new(view.Eye, (float)(camera.Runtime.Clock.Time % TimeWrap)),
            new(view.Right * half.X, 0),
            new(view.Up * half.Y, 0),
            new(view.Forward, 0),
            new(air.ToSun, 0),
            hasShadows ? new(1f / shadows.Width, 1f / shadows.Height, shadows.Texel, 1) : Vector4.Zero,
            Linear(air.Sunlight),
            Linear(air.Skylight),
            Linear(air.Groundlight),
            Linear(air.IndoorLight) with { W = air.BakedLight },
            new(air.Zenith.ToVector3(), air.Stars),
            new(air.Horizon.ToVector3(), air.Clouds),
            air.SunGlow.ToVector4(),
            new(air.Fog.ToVector3(), 1 / air.FogDistance),
            lamps[0], lamps[1], lamps[2], lamps[3],
            lamps[4], lamps[5], lamps[6], lamps[7],
        ]);
    }

    public void Dispose() => gl.DeleteBuffer(_buffer);

    /// <summary>
    /// Squaring roughly turns a display colour into linear light: 0.5 becomes 0.25. Alpha is
    /// squared too.
    /// </summary>
    private static Vector4 Linear(Color color) => color.ToVector4() * color.ToVector4();

    private void Write(ReadOnlySpan<Vector4> block)
    {
        gl.BindBufferBase(GLEnum.UniformBuffer, 0, _buffer);
        // New storage for each write lets draws already queued keep the values they were issued
        // with.
        gl.BufferData(GLEnum.UniformBuffer, block, GLEnum.StreamDraw);
    }
}
