using System.Runtime.InteropServices;

namespace Gloamvale.Engine.Platform;

/// <summary>
/// Gives the system back what a scene has left behind. Frames make no garbage, so the collector would hardly ever come by itself;
/// and it doesn't see the pixels, sounds and graphics memory that hang on small dead objects.
/// </summary>
internal sealed unsafe class MemoryReturn
{
    private const int Megabyte = 1 << 20;
    private const long MostGarbage = 16 * Megabyte;

    private long _alive;

    /// <summary>
    /// The C library of most Linux systems would give every thread a heap of its own, and keep freed pictures in them.
    /// For the start, before any thread begins.
    /// </summary>
    public static void KeepNativeHeapSmall()
    {
        const int trimThreshold = -1, mapThreshold = -3, mostHeaps = -8;
        var set = (delegate* unmanaged<int, int, int>)FromCLibrary("mallopt");
        if (set is null)
            return;

        set(mostHeaps, 2);
        set(mapThreshold, Megabyte);

        // Software drawing frees its triangles after every picture, up to 36 MB of them. To have them anew from the system took
        // half the frame.
        set(trimThreshold, 64 * Megabyte);
    }

    /// <summary>That library also keeps freed memory until it is asked for it.</summary>
    public static void TrimNativeHeap()
    {
        if (FromCLibrary("malloc_trim") is not 0 and var trim)
            ((delegate* unmanaged<nuint, int>)trim)(0);
    }

    /// <summary>Takes some tens of milliseconds: for a moment at which nothing moves.</summary>
    public void Collect()
    {
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        GC.WaitForPendingFinalizers();
        _alive = GC.GetTotalMemory(forceFullCollection: false);
    }

    /// <summary>For frames behind a cover: reading a level makes more garbage than the level is large.</summary>
    public void CollectIfPiledUp()
    {
        if (GC.GetTotalMemory(forceFullCollection: false) - _alive >= MostGarbage)
            CollectGarbage();
    }

    public void CollectGarbage()
    {
        GC.Collect();
        _alive = GC.GetTotalMemory(forceFullCollection: false);
    }

    private static nint FromCLibrary(string name) =>
        OperatingSystem.IsLinux() && NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), name, out var found) ? found : 0;
}
