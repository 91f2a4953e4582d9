using System.Security.Cryptography;
using System.Text;
using Gloamvale.Engine.Storage;

namespace Gloamvale.Game.Data.Files;

/// <summary>
/// This installation's identity, made at random at the first start, so that it moves with the data folder to a new computer.
/// No save can be read without it, so it is kept twice: in a file of its own and in the settings.
/// </summary>
public sealed class DeviceId
{
    public const string FileName = "device.id";

    private const string SpareSetting = "Device.Id";

    public DeviceId(StorageRoots roots, StoredSettings settings, Log log)
    {
        var path = Path.Combine(roots.DataFolder, FileName);
        var filed = Parse(ReadFile(path, log));
        PassPhrase = filed ?? Parse(settings.GetString(SpareSetting)) ?? RandomNumberGenerator.GetHexString(32, lowercase: true);

        var line = $"{PassPhrase} {GetId()}";
        if (filed is null)
            WriteFile(path, line, log);
        settings.SetString(SpareSetting, line);
        settings.Flush();
    }

    /// <summary>Unlocks the saves: never shown, logged or sent.</summary>
    internal string PassPhrase { get; }

    /// <summary>The id that may be shown and sent. The pass phrase can't be worked out from it.</summary>
    public string GetId() => PublicId(PassPhrase);

    private static string PublicId(string passPhrase) =>
        Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(passPhrase)), 0, 16);

    // The public id stands behind the pass phrase as its checksum.
    private static string? Parse(string line) =>
        line.Trim().Split(' ') is [var passPhrase, var id] && id == PublicId(passPhrase) ? passPhrase : null;

    private static string ReadFile(string path, Log log)
    {
        try
        {
            return File.Exists(path) ? File.ReadAllText(path) : "";
        }
        catch (Exception error) when (SafeFile.IsDiskError(error))
        {
            log.Error(error.Message);
            return "";
        }
    }

    private static void WriteFile(string path, string line, Log log)
    {
        try
        {
            if (File.Exists(path))
                File.Move(path, path + ".damaged", overwrite: true);
            SafeFile.Write(path, Encoding.UTF8.GetBytes(line), forceDisk: true);
        }
        catch (Exception error) when (SafeFile.IsDiskError(error))
        {
            log.Error(error.Message);
        }
    }
}
