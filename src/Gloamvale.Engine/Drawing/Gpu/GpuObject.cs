using Silk.NET.OpenGL;

namespace Gloamvale.Engine.Drawing.Gpu;

/// <summary>The graphics memory of a mesh or a picture. It is freed when its owner has been collected.</summary>
internal abstract class GpuObject(object owner)
{
    private readonly WeakReference _owner = new(owner);

    public bool IsAbandoned => !_owner.IsAlive;

    public void Abandon() => _owner.Target = null;

    public abstract void Delete(GL gl);
}
