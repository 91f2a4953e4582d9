/*
 * Turns a cloud save status into texts and button states for the interface. Nothing is remembered
 * between calls, so the caller passes in the status and times it has read. Term chooses the text,
 * and Text then looks it up and fills in the time through FormatTime.
 */
using System.Globalization;
using Gloamvale.Engine.Texts;
using Gloamvale.Game.Data.Cloud;

namespace Gloamvale.Game.Ui.Menu.Cloud;

/// <summary>What the player reads and may press for each status of the cloud save.</summary>
public static class CloudSaveStatusText
{
    public const string SyncNowTerm = "CLOUD_SYNC_NOW";
    public const string EnableTerm = "CLOUD_ENABLE";
    public const string DeleteTerm = "CLOUD_DELETE";
    public const string MoreTerm = "CLOUD_MORE";
    /// <summary>
    /// The placeholder name that Text looks for. A text that spells it otherwise gets no time.
    /// </summary>
    public const string TimeParameter = "CLOUD_SYNC_TIME";

    /// <summary>Devices that share a folder share its account, so nobody needs a transfer code yet.</summary>
    public const bool TransferEnabled = false;

    /// <summary>Null when the whole row is hidden.</summary>
    public static string? Term(CloudSyncStatus status, DateTime? lastSyncedUtc) => status switch
    {
        CloudSyncStatus.Disabled => null,
        CloudSyncStatus.SignedOut => "CLOUD_STATUS_SIGNED_OUT",
        CloudSyncStatus.Idle => lastSyncedUtc is null ? "CLOUD_STATUS_NOT_SYNCED" : "CLOUD_STATUS_SYNCED",
        CloudSyncStatus.Busy => "CLOUD_STATUS_BUSY",
        CloudSyncStatus.Conflict => "CLOUD_STATUS_CONFLICT",
        CloudSyncStatus.RestartPending => "CLOUD_STATUS_RESTART",
        CloudSyncStatus.Error => "CLOUD_STATUS_ERROR",
        CloudSyncStatus.OptedOut => "CLOUD_STATUS_OFF",
        CloudSyncStatus.GameOutdated => "CLOUD_STATUS_OUTDATED",
        CloudSyncStatus.SettingsUnreadable => "CLOUD_STATUS_NO_SETTINGS",
        _ => throw new ArgumentOutOfRangeException(nameof(status)),
    };

    /// <summary>
    /// Only OptedOut offers enabling. The other statuses keep the sync caption, even those in which
    /// the button can't be pressed.
    /// </summary>
    public static string ButtonTerm(CloudSyncStatus status) => status == CloudSyncStatus.OptedOut ? EnableTerm : SyncNowTerm;

    /// <summary>
    /// Idle can sync and OptedOut can enable; Error, for example, leaves the button dead.
    /// </summary>
    public static bool CanPressButton(CloudSyncStatus status) => status is CloudSyncStatus.Idle or CloudSyncStatus.OptedOut;

    public static bool ShowsMore(CloudSyncStatus status) =>
        status is CloudSyncStatus.Idle or CloudSyncStatus.Busy or CloudSyncStatus.Conflict or CloudSyncStatus.Error;

    /// <summary>In local time, with the date unless it is today's.</summary>
    public static string FormatTime(DateTime syncedUtc, TimeProvider time)
    {
        // Both days are compared in the local zone. Two hours ahead of UTC, 22:30 UTC becomes
        // 00:30 of the next day, and during that day it reads "00:30" without a date.
        var synced = TimeZoneInfo.ConvertTimeFromUtc(syncedUtc, time.LocalTimeZone);
        return synced.ToString(synced.Date == time.GetLocalNow().Date ? "HH:mm" : "dd.MM HH:mm", CultureInfo.InvariantCulture);
    }

    /// <summary>
    /// Only the time placeholder gets a value, and only if there has been a sync; otherwise Fill
    /// receives null for the name.
    /// </summary>
    public static string Text(TextTables texts, string term, DateTime? lastSyncedUtc, TimeProvider time) =>
        Placeholders.Fill(texts.Get(term), name => name == TimeParameter && lastSyncedUtc is { } synced ? FormatTime(synced, time) : null);
}
