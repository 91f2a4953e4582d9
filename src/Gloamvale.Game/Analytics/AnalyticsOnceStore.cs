/*
 * Remembers in the stored settings which reports have been made and when. Marks and times go
 * through Store as text under one prefix, and Store also lists each new key in an index. Clear
 * relies on that index to find what to delete when progress is reset.
 */
using System.Globalization;
using Gloamvale.Engine.Storage;
using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Analytics;

/// <summary>Marks and times that make a report happen once, until a new game wipes them. Settings reach the disk with the frame.</summary>
public sealed class AnalyticsOnceStore(StoredSettings settings)
{
    private const string Prefix = "analytics.v2.";
    private const string IndexKey = Prefix + "index";
    private const char IndexSeparator = '\n';

    /// <summary>True only the first time.</summary>
    public bool TryMark(string key)
    {
        if (settings.GetInt(Prefix + key) == 1)
            return false;

        Store(key, 1);
        return true;
    }

    /// <summary>
    /// Only the instant is kept, not the offset: 12:00 at +02:00 comes back as 10:00 at +00:00.
    /// </summary>
    public void SetTimestamp(string key, DateTimeOffset time) => Store(key, time.UtcTicks);

    public bool TryGetTimestamp(string key, out DateTimeOffset time)
    {
        // Only plain digits pass, without sign or spaces, and the upper bound keeps the
        // constructor below from throwing.
        var isTime = long.TryParse(settings.GetString(Prefix + key), NumberStyles.None, CultureInfo.InvariantCulture, out var ticks)
            && ticks <= DateTimeOffset.MaxValue.UtcTicks;
        time = isTime ? new DateTimeOffset(ticks, TimeSpan.Zero) : default;
        return isTime;
    }

    public void Clear()
    {
        Array.ForEach(settings.GetString(IndexKey).Split(IndexSeparator, StringSplitOptions.RemoveEmptyEntries), settings.Delete);
        settings.Delete(IndexKey);
    }

    private void Store(string key, long value)
    {
        // A key is listed on its first write only, so the index holds no duplicates. Keys must not
        // contain the separator, or Clear would split them and miss the entry.
        if (!settings.Has(Prefix + key))
            settings.SetString(IndexKey, $"{settings.GetString(IndexKey)}{IndexSeparator}{Prefix}{key}".TrimStart(IndexSeparator));
        settings.SetString(Prefix + key, value.ToString(CultureInfo.InvariantCulture));
    }
}

public sealed class AnalyticsProgressReset(AnalyticsOnceStore marks) : IResetGameProgressEvent
{
    public void OnEvent() => marks.Clear();
}
