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

    private readonly string _path;
    private readonly SaveTroubles _troubles;
    private readonly Log _log;

    /// <exception cref="IOException">The disk withholds the only copy. A new id would make every save look damaged.</exception>
    public DeviceId(StorageRoots roots, StoredSettings settings, SaveTroubles troubles, Log log)
    {
        _path = Path.Combine(roots.DataFolder, FileName);
        _troubles = troubles;
        _log = log;

        // Where it has nothing to unlock, the settings come from another computer, which goes on with that id.
        var hasSaves = LocalDataProvider.FindSaves(Path.Combine(roots.DataFolder, LocalDataProvider.PathFolder)).Length > 0;
        var spare = hasSaves ? Parse(settings.GetString(SpareSetting)) : null;
        var filed = ReadFile(spare);
        PassPhrase = filed ?? spare ?? RandomNumberGenerator.GetHexString(32, lowercase: true);
        if (filed is null)
            WriteFile();
        settings.SetString(SpareSetting, Line);
        settings.Flush();
    }

    /// <summary>Unlocks the saves: never shown, logged or sent.</summary>
    internal string PassPhrase { get; }

    // The public id stands behind the pass phrase as its checksum.
    private string Line => $"{PassPhrase} {GetId()}";

    /// <summary>The id that may be shown and sent. The pass phrase can't be worked out from it.</summary>
    public string GetId() => PublicId(PassPhrase);

    /// <summary>Also tells apart the computers that use copies of one data folder.</summary>
    public string GetComputerId() => PublicId($"{PassPhrase} {Environment.MachineName} {Path.GetFullPath(_path)}");

    private static string PublicId(string passPhrase) =>
        Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(passPhrase)), 0, 16);

    private static string? Parse(string line) =>
        line.Trim().Split(' ') is [var passPhrase, var id] && id == PublicId(passPhrase) ? passPhrase : null;

    private string? ReadFile(string? spare)
    {
        try
        {
            return File.Exists(_path) ? Parse(File.ReadAllText(_path)) : null;
        }
        catch (Exception error) when (SafeFile.IsDiskError(error))
        {
            _log.Error(error.Message);
            return spare ?? throw new IOException($"The saves can't be opened: {error.Message}", error);
        }
    }

    private void WriteFile()
    {
        try
        {
            if (File.Exists(_path))
                File.Move(_path, _path + ".damaged", overwrite: true);
            SafeFile.Write(_path, Encoding.UTF8.GetBytes(Line), forceDisk: true);
        }
        catch (Exception error) when (SafeFile.IsDiskError(error))
        {
            _log.ErrorOnce(error.Message);
            _troubles.RetryLater(WriteFile);
        }
    }
}
