using System.Runtime.InteropServices;

namespace Gloamvale.Server;

/// <summary>SQLite takes a save in one piece. The C library of most Linux systems would keep the memory of each for the next.</summary>
internal static unsafe class NativeHeap
{
    private const int MapThreshold = -3;
    private const int Megabyte = 1 << 20;

    public static void ReturnLargePieces()
    {
        if (OperatingSystem.IsLinux() && NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), "mallopt", out var set))
            ((delegate* unmanaged<int, int, int>)set)(MapThreshold, Megabyte);
    }
}
