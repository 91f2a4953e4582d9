using System.Globalization;
using System.Text.Json;

namespace Gloamvale.Engine.Storage;

/// <summary>Small numbers and texts by key, in one file. Changes reach the disk at the end of the frame.</summary>
public sealed class StoredSettings
{
    public const string FileName = "settings.json";

    private const int MostBytes = 1 << 20;

    private readonly Log _log;
    private readonly SortedDictionary<string, string> _values = new(StringComparer.Ordinal);
    private bool _hasChanges;
    private bool _hasWriteFailed;

    public StoredSettings(string folder, Log log)
    {
        FilePath = Path.Combine(folder, FileName);
        _log = log;
        if (File.Exists(FilePath))
            Load();
    }

    public string FilePath { get; }

    /// <summary>The file can't be read. It is left as it is, for the player to mend, and this run's changes stay in memory.</summary>
    public bool IsUnreadable { get; private set; }

    public bool Has(string key) => _values.ContainsKey(key);

    public string GetString(string key, string fallback = "") => _values.GetValueOrDefault(key) ?? fallback;

    public int GetInt(string key, int fallback = 0) =>
        int.TryParse(GetString(key), CultureInfo.InvariantCulture, out var value) ? value : fallback;

    public void SetInt(string key, int value) => SetString(key, value.ToString(CultureInfo.InvariantCulture));

    public void SetString(string key, string value)
    {
        _hasChanges |= _values.GetValueOrDefault(key) != value;
        _values[key] = value;
    }

    public void Delete(string key) => _hasChanges |= _values.Remove(key);

    /// <summary>For what <see cref="Has"/> alone tells.</summary>
    public void Mark(string key, bool isSet)
    {
        if (isSet)
            SetInt(key, 1);
        else
            Delete(key);
    }

    /// <summary>Writes now whatever the file lacks.</summary>
    public void Flush()
    {
        if (_hasChanges || _hasWriteFailed)
            Write();
    }

    /// <summary>A write that failed is not tried in every frame: it goes out with the next change, or at the end of the run.</summary>
    internal void EndFrame()
    {
        if (_hasChanges)
            Write();
    }

    private void Write()
    {
        _hasChanges = _hasWriteFailed = false;
        if (IsUnreadable)
            return;

        try
        {
            SafeFile.Write(FilePath, Json.WriteBytes(_values), forceDisk: true);
        }
        catch (Exception error) when (SafeFile.IsDiskError(error))
        {
            _hasWriteFailed = true;
            _log.Error($"The settings could not be written: {error.Message}");
        }
    }

    private void Load()
    {
        try
        {
            if (new FileInfo(FilePath).Length > MostBytes)
                throw new IOException("It is far too large.");

            // People edit this file by hand, so a number may come without its quotes.
            var options = new JsonDocumentOptions { AllowTrailingCommas = true };
            using var document = JsonDocument.Parse(File.ReadAllText(FilePath), options);
            foreach (var setting in document.RootElement.EnumerateObject())
            {
                // The first entry wins: a line added by hand usually comes in front.
                if (!_values.TryAdd(setting.Name, setting.Value.ToString()))
                    _log.Warning($"\"{setting.Name}\" stands more than once in {FilePath}: the first one counts.");
            }
        }
        catch (Exception error) when (error is JsonException or InvalidOperationException || SafeFile.IsDiskError(error))
        {
            _log.Error($"{FilePath} could not be read: {error.Message}");
            IsUnreadable = true;
        }
    }
}
