namespace Gloamvale.Game.Data.Files;

/// <summary>Whole files by relative path, which begins with "/".</summary>
public interface IDataWriter
{
    /// <summary>False when the disk refused; the file is then as it was.</summary>
    bool WriteAllBytes(string path, byte[] binaryData, PathType pathType);

    bool WriteAllText(string path, string text, PathType pathType);

    /// <summary>Throws when the disk refuses, since that must not look like an empty file.</summary>
    byte[] ReadAllBytes(string path, PathType pathType);

    string ReadAllText(string path, PathType pathType);
}
