using System.Runtime.InteropServices;

namespace Gloamvale.Engine.Platform;

/// <summary>
/// Gives the system back what a scene has left behind. Frames make no garbage, so the collector would hardly ever come by itself;
/// and it doesn't see the pixels, sounds and graphics memory that hang on small dead objects.
/// </summary>
internal static unsafe class MemoryReturn
{
    /// <summary>Takes some tens of milliseconds: for a moment at which nothing moves.</summary>
    public static void Collect()
    {
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        GC.WaitForPendingFinalizers();
    }

    /// <summary>The C library of most Linux systems keeps freed memory until it is asked for it.</summary>
    public static void TrimNativeHeap()
    {
        if (OperatingSystem.IsLinux() && NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), "malloc_trim", out var trim))
            ((delegate* unmanaged<nuint, int>)trim)(0);
    }
}
