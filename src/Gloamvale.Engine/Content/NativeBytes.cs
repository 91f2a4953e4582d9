using System.Buffers;
using System.Runtime.InteropServices;

namespace Gloamvale.Engine.Content;

/// <summary>Room for a file while it is read. As garbage, a level's files would have the collector come ten times.</summary>
internal sealed unsafe class NativeBytes(int length) : MemoryManager<byte>
{
    private byte* _first = (byte*)NativeMemory.Alloc((nuint)length);

    public override Span<byte> GetSpan() => _first is null ? throw new ObjectDisposedException(nameof(NativeBytes)) : new(_first, length);

    public override MemoryHandle Pin(int elementIndex = 0) => new(_first + elementIndex);

    public override void Unpin()
    {
    }

    protected override void Dispose(bool disposing)
    {
        NativeMemory.Free(_first);
        _first = null;
    }
}
