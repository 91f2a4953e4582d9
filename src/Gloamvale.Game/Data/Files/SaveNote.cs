using System.Text.Json;
using Gloamvale.Engine.Storage;

namespace Gloamvale.Game.Data.Files;

/// <summary>What a save held at some moment: a line of a journal.</summary>
/// <param name="Name">Its path below the folder of the saves.</param>
/// <param name="Bytes">Null when there was no such file.</param>
internal sealed record SaveNote(string Name, long WrittenAt, byte[]? Bytes)
{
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

    public string PathIn(string folder) => Path.GetFullPath(folder + Name);

    public bool IsTrueIn(string folder) =>
        File.Exists(PathIn(folder)) ? Bytes?.AsSpan().SequenceEqual(File.ReadAllBytes(PathIn(folder))) == true : Bytes is null;
}
