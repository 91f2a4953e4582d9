using System.Text.Json;
using Gloamvale.Engine.Storage;

namespace Gloamvale.Game.Data.Files;

/// <summary>What a save held at some moment: a line of a journal.</summary>
/// <param name="Name">Its path below the folder of the saves.</param>
/// <param name="Bytes">Null when there was no such file.</param>
internal sealed record SaveNote(string Name, long WrittenAt, byte[]? Bytes)
{
#pragma warning disable RS0030 // The files are stamped with the real time, too.
    public static long Now => DateTime.UtcNow.Ticks;
#pragma warning restore RS0030

    /// <summary>Without a name, it says when a frame began to save. What was saved since must have a note.</summary>
    public static SaveNote OfBeginning() => new("", Now, Bytes: null);

    public static SaveNote Of(string path, string folder)
    {
        var file = new FileInfo(path);
        return new SaveNote(path[folder.Length..], file.LastWriteTimeUtc.Ticks, file.Exists ? File.ReadAllBytes(path) : null);
    }

    /// <summary>Null for a line that was cut off.</summary>
    public static SaveNote? Parse(string line)
    {
        try
        {
            return Json.Read<SaveNote>(line);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    /// <summary>Writes the save as it was. Forced, as a second power cut would find no notes.</summary>
    public void PutBack(string folder)
    {
        if (Bytes is null)
            return;

        SafeFile.Write(PathIn(folder), Bytes, forceDisk: true);

        // Without the registry, the time tells which slot is the newest.
        if (WrittenAt > 0)
            File.SetLastWriteTimeUtc(PathIn(folder), new DateTime(WrittenAt, DateTimeKind.Utc));
    }

    public string PathIn(string folder) => Path.GetFullPath(folder + Name);

    public bool IsTrueIn(string folder) =>
        File.Exists(PathIn(folder)) ? Bytes?.AsSpan().SequenceEqual(File.ReadAllBytes(PathIn(folder))) == true : Bytes is null;
}
