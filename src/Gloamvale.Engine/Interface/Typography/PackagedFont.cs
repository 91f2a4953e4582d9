using System.Reflection.PortableExecutable;
using SkiaSharp;

namespace Gloamvale.Engine.Interface.Typography;

/// <summary>Reads Inter out of the resource of the assembly it is published in, without loading that assembly.</summary>
internal static class PackagedFont
{
    public static SKTypeface Load(FontWeight weight)
    {
        using var assembly = new PEReader(File.OpenRead(Path.Combine(AppContext.BaseDirectory, "Inter.fonts")));
        var resource = assembly.GetSectionData(assembly.PEHeaders.CorHeader!.ResourcesDirectory.RelativeVirtualAddress).GetReader();

        // The resource's length, then an index (its length, a version, and path, offset and length of each file), then the files.
        resource.ReadInt32();
        var filesStart = resource.ReadInt32() + resource.Offset;
        resource.ReadInt32();
        for (var count = resource.ReadInt32(); count > 0; count--)
        {
            var (path, offset, length) = (resource.ReadUTF8(resource.ReadByte()), resource.ReadInt32(), resource.ReadInt32());
            if (path != $"/Assets/Inter-{weight}.ttf")
                continue;

            resource.Offset = filesStart + offset;
            using var data = SKData.CreateCopy(resource.ReadBytes(length));
            return SKTypeface.FromData(data);
        }

        throw new InvalidDataException($"The packaged font has no weight {weight}.");
    }
}
