/*
 * Loads named records from one JSON object into a map, from which GetValue answers. Fetch prefers
 * an address to a file. A download can fall back on the copy kept on disk, whereas a file is
 * polled and raises Updated after each successful reload. Both ways end in TryActivate, which
 * swaps the whole map or leaves it alone.
 */
using System.Text;
using System.Text.Json;
using Gloamvale.Engine.Storage;
using Gloamvale.Game.Core.Web;

namespace Gloamvale.Game.Core.Config;

/// <summary>
/// Remote records from one JSON object of name and record, in the file or at the address that the settings give.
/// A file is followed while the game runs; the last download is kept for starts without a network.
/// </summary>
public sealed class RemoteConfigDocument(Runtime runtime, ServiceAddresses addresses, IWebClient web, TimeProvider clock) : IRemoteConfig
{
    private const string CacheFile = "remote-configs.json";
    /// <summary>
    /// The kept copy counts only for the address stored here, so after a change of address it is
    /// ignored.
    /// </summary>
    private const string CachedAddressKey = "RemoteConfigs.CachedFrom";
    private const float FileCheckSeconds = 1;
    private static readonly TimeSpan CacheAge = TimeSpan.FromHours(12);
    private static readonly TimeSpan FetchLimit = TimeSpan.FromSeconds(3);
    private static readonly JsonDocumentOptions Lenient = new() { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Skip };

    private Dictionary<string, string> _values = [];

    public event Action? Updated;

    public string? GetValue(string name) => _values.GetValueOrDefault(name);

    public async Task<bool> Fetch(bool bypassCache)
    {
        if (addresses.RemoteConfigs is { } address)
            return await Download(address, bypassCache);
        // Having no source counts as success: the map stays empty and the built-in records apply.
        if (addresses.RemoteConfigsFile is not { } file)
            return true;

        // Follow runs up to its first wait before this call returns, so it notes the write time
        // before the file is read below. A write in between is therefore noticed by the next
        // check.
        Follow(file).Forget(runtime.Log);
        return TryActivateFile(file);
    }

    private async Task<bool> Download(Uri address, bool bypassCache)
    {
        var cache = Path.Combine(runtime.DataFolder, CacheFile);
        // The copy is activated even if it is too old or to be bypassed, so its values stay in
        // force when the download fails.
        var hasCache = runtime.Settings.GetString(CachedAddressKey) == address.AbsoluteUri && File.Exists(cache) && TryActivateFile(cache);
        // Duration drops the sign. A copy dated 13 hours ahead, after a clock change, is as stale
        // as one 13 hours old; a plain difference of -13 would pass as fresh.
        if (hasCache && !bypassCache && (clock.GetUtcNow() - File.GetLastWriteTimeUtc(cache)).Duration() < CacheAge)
            return true;

        var answer = await web.Get(address, FetchLimit);
        // Text that does not parse is not written to disk, so it cannot replace a usable copy.
        if (!answer.TryGetText(out var text) || !TryActivate(() => text))
            return false;

        try
        {
            // The file goes first: if writing it fails, the new address is not recorded and an
            // older copy is not mistaken for its answer.
            SafeFile.Write(cache, Encoding.UTF8.GetBytes(text));
            runtime.Settings.SetString(CachedAddressKey, address.AbsoluteUri);
        }
        catch (Exception error) when (SafeFile.IsDiskError(error))
        {
            runtime.Log.Warning($"The remote records could not be kept: {error.Message}");
        }
        return true;
    }

    private async Task Follow(string file)
    {
        var seen = File.GetLastWriteTimeUtc(file);
        while (true)
        {
            await runtime.Scheduler.Delay(FileCheckSeconds, TimeKind.Real);
            var written = File.GetLastWriteTimeUtc(file);
            // A missing file yields a fixed early date instead of an exception, so deleting the
            // file counts as a change, and the failed read leaves the old values active.
            if (written != seen && TryActivateFile(file))
                Updated?.Invoke();
            // Moves on even after a failed read, so a broken file is reported once per write and
            // not every second.
            seen = written;
        }
    }

    private bool TryActivateFile(string file) => TryActivate(() => File.ReadAllText(file));

    private bool TryActivate(Func<string> read)
    {
        try
        {
            using var document = JsonDocument.Parse(read(), Lenient);
            // The map is complete before it is assigned, so a failure keeps the earlier one. A
            // root that is no object or a repeated name throws and rejects the whole document.
            // Objects keep their JSON text, strings lose their quotes and null becomes empty text:
            // {"A":{"x":1},"B":null} gives A the text {"x":1} and B none, which the config holder
            // treats as absent.
            _values = document.RootElement.EnumerateObject().ToDictionary(record => record.Name, record => record.Value.ToString());
            return true;
        }
        catch (Exception error)
            when (error is JsonException or InvalidOperationException or ArgumentException || SafeFile.IsDiskError(error))
        {
            runtime.Log.Warning($"The remote records could not be read: {error.Message}");
            return false;
        }
    }
}
