using System.Globalization;
using System.Text.Json;
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;

namespace Gloamvale.Game.Data.Cloud;

/// <summary>The run that writes a snapshot.</summary>
/// <param name="IsJustRestored">It began with a restore, and asks before another: restarts must not follow each other for ever.</param>
public sealed record CloudClient(string AppVersion, string Platform, bool IsJustRestored = false);

/// <summary>
/// Keeps one copy of the saves in the player's cloud account. No operation throws: each ends in a <see cref="Status"/> and an
/// <see cref="EventOccurred"/>. None overlaps another, since each starts only from certain statuses and is <c>Busy</c> while it waits.
/// </summary>
public sealed partial class CloudSyncController(
    ICloudSession session,
    ICloudSaveBackend backend,
    SaveSnapshotStorage storage,
    IHoldersRegistry holders,
    IProgressSummaryProvider summaryProvider,
    ICloudSyncStateStore stateStore,
    IAppRestarter restarter,
    ICloudSaveSettings settings,
    CloudClient client,
    DeviceId device,
    SaveJournal journal,
    TimeProvider time,
    Log log)
{
    private CloudSnapshotMeta _conflictingCloud;
    private long? _lastUpload;
    private string? _newGame;
    private bool _isCloudOfNoUse;

    public event Action<ProgressSummary, CloudSnapshotMeta>? ConflictDetected;

    /// <summary>With a short result such as "ok", "failed" or "hash_mismatch".</summary>
    public event Action<CloudSyncEvent, string>? EventOccurred;

    public event Action? StatusChanged;

    public CloudSyncStatus Status
    {
        get;
        private set
        {
            field = value;
            log.Raise(StatusChanged);
        }
    } = CloudSyncStatus.SignedOut;

    public bool CanDeleteCloudData =>
        session.IsSignedIn && Status is CloudSyncStatus.Idle or CloudSyncStatus.Conflict or CloudSyncStatus.Error;

    public bool NeedsManualRestart => Status == CloudSyncStatus.RestartPending && !restarter.CanRestart;

    public DateTime? LastSyncedUtc => session.IsSignedIn ? ReadStamp(State.lastSyncedAtUtc) : null;

    /// <summary>When the progress on this device was saved, as far as the cloud had to do with it.</summary>
    public DateTime? LastSavedUtc => ReadStamp(stateStore.LastSeen.SavedAtUtc);

    private bool IsReady => Status == CloudSyncStatus.Idle && session.IsSignedIn;

    private CloudSyncState State => stateStore.Load(session.PlayerId);

    private DateTime UtcNow => time.GetUtcNow().UtcDateTime;

    /// <summary>Answers <c>RestoreFromCloud</c> with the status <c>RestartPending</c> when the program is about to restart.</summary>
    public Task<CloudSyncAction> SyncAtStartAsync(CancellationToken token = default)
    {
        log.Guard(this, static sync => sync.GiveUpFailedRestore());
        return SyncAsync(mayRestart: !client.IsJustRestored, token);
    }

    /// <summary>
    /// To be called in the first menu, when the player has only what everybody is given. As long as
    /// nothing has been added, a copy in the cloud replaces it without a question.
    /// </summary>
    public void NoteNewGame()
    {
        if (!summaryProvider.IsFreshInstall || stateStore.NewGame is not null)
            return;

        try
        {
            stateStore.NewGame = ExportLocal().Progress;
        }
        catch (IOException error)
        {
            log.Warning($"CloudSync: nothing can be said about this new game: {error.Message}");
        }
    }

    /// <summary>Opts back in. The player may be in a level, so other progress in the cloud is a question, never a restart.</summary>
    public Task<CloudSyncAction> EnableAsync(CancellationToken token = default)
    {
        if (Status != CloudSyncStatus.OptedOut)
            return Task.FromResult(CloudSyncAction.None);

        stateStore.IsOptedOut = false;
        return SyncAsync(mayRestart: false, token);
    }

    /// <summary>Uploads what has been played, unless the last upload was only a moment ago.</summary>
    /// <param name="isLast">There is no later chance, so the interval doesn't count.</param>
    public Task UploadIfChangedAsync(bool isLast = false) =>
        !isLast && _lastUpload is { } last && time.GetElapsedTime(last).TotalSeconds < settings.UploadMinIntervalSeconds
            ? Task.CompletedTask
            : UploadWhenReadyAsync(onlyProgress: true);

    /// <summary>For the player's own command: it uploads even when only a setting has changed, so that he sees it work.</summary>
    public Task SyncNowAsync() => UploadWhenReadyAsync(onlyProgress: false);

    /// <param name="local">As it is now: the player may have played on since the conflict was found.</param>
    public bool TryGetConflict(out ProgressSummary local, out CloudSnapshotMeta cloud)
    {
        var isPending = Status == CloudSyncStatus.Conflict;
        if (isPending)
            log.Guard(this, static sync => sync.ExportLocal());
        (local, cloud) = isPending ? (summaryProvider.GetSummary(), _conflictingCloud) : default;
        return isPending;
    }

    public async Task ResolveConflictAsync(bool keepCloud)
    {
        if (Status != CloudSyncStatus.Conflict)
            return;

        Status = CloudSyncStatus.Busy;
        Report(CloudSyncEvent.ConflictChoice, keepCloud ? "cloud" : "local");
        try
        {
            await (keepCloud ? RestoreAsync(_conflictingCloud, default) : UploadOverAsync(ExportLocal(), _conflictingCloud));
        }
        catch (Exception error)
        {
            log.Error($"CloudSync: the conflict could not be resolved: {error.Message}");
            Status = CloudSyncStatus.Error;
        }
    }

    /// <summary>Deletes the cloud copy and the account, and leaves cloud save off on this device, whether or not that succeeds.</summary>
    public async Task<bool> DeleteCloudDataAsync()
    {
        if (!CanDeleteCloudData)
            return false;

        var playerId = session.PlayerId;
        Status = CloudSyncStatus.Busy;
        stateStore.IsOptedOut = true;
        try
        {
            await backend.DeleteAllAsync();
            await session.DeleteAccountAsync();
        }
        catch (Exception error)
        {
            log.Warning($"CloudSync: deleting cloud data failed: {error.Message}");
            Finish(CloudSyncStatus.Error, CloudSyncEvent.Delete, "failed");
            return false;
        }

        stateStore.Delete(playerId);
        log.Info("CloudSync: cloud data and account deleted, cloud sync is off on this device");
        Finish(CloudSyncStatus.OptedOut, CloudSyncEvent.Delete, "ok");
        return true;
    }

    public static DateTime? ReadStamp(string? stamp) =>
        DateTime.TryParse(stamp, CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out var at) ? at.ToUniversalTime() : null;

    /// <summary>Then there is nothing to choose between, however the two came there.</summary>
    private static bool HasSameProgress(CloudSnapshotMeta cloud, LocalSnapshot local) =>
        cloud.snapshotHash == local.Hash || cloud.progress == local.Progress;

    private static string Stamp(DateTime utc) => utc.ToString("o", CultureInfo.InvariantCulture);

    private static string ResultName(CloudSyncAction action) => action switch
    {
        CloudSyncAction.Upload => "upload",
        CloudSyncAction.RestoreFromCloud => "restore",
        CloudSyncAction.Conflict => "conflict",
        _ => "none",
    };

    /// <summary>
    /// A restore that still waits once the game runs could not be applied. Left there, it would replace at the next start whatever is
    /// played until then, so the player is asked instead.
    /// </summary>
    private void GiveUpFailedRestore()
    {
        if (!storage.HasStagedSnapshot || !stateStore.IsReadable)
            return;

        // Noted first, as the device counts as in step with a cloud copy that it never got.
        holders.Troubles.HasLostRecord = true;
        storage.GiveUp();
    }

    private async Task<CloudSyncAction> SyncAsync(bool mayRestart, CancellationToken token)
    {
        Status = !settings.Enabled ? CloudSyncStatus.Disabled
            : storage.HasStagedSnapshot ? CloudSyncStatus.RestartPending
            : !stateStore.IsReadable ? CloudSyncStatus.SettingsUnreadable
            : stateStore.IsOptedOut ? CloudSyncStatus.OptedOut
            : CloudSyncStatus.Busy;
        if (Status != CloudSyncStatus.Busy)
        {
            log.Info($"CloudSync: not syncing, the status is {Status}");
            return CloudSyncAction.None;
        }

        try
        {
            var isSignedIn = await session.SignInAsync();
            Report(CloudSyncEvent.SignIn, isSignedIn ? "ok" : "signed_out");
            if (isSignedIn)
                return await DecideAndApplyAsync(mayRestart, token);

            Status = CloudSyncStatus.SignedOut;
        }
        catch (OperationCanceledException)
        {
            log.Info("CloudSync: start sync cancelled, cloud sync is off for this session");
            Finish(CloudSyncStatus.Error, CloudSyncEvent.Start, "cancelled");
        }
        catch (Exception error)
        {
            log.Error($"CloudSync: start sync failed: {error.Message}");
            Finish(CloudSyncStatus.Error, CloudSyncEvent.Start, "error");
        }

        return CloudSyncAction.None;
    }

    private async Task<CloudSyncAction> DecideAndApplyAsync(bool mayRestart, CancellationToken token)
    {
        token.ThrowIfCancellationRequested();
        var cloud = await backend.LoadMetaAsync();
        token.ThrowIfCancellationRequested();

        // A run that may restart has not been played in yet.
        var local = ExportLocal(mayRestart ? journal.LastSavedUtc : null);
        RecogniseOwnUpload(cloud, local.Mark);
        var isNew = summaryProvider.IsFreshInstall || local.Progress == stateStore.NewGame;
        _newGame = isNew && mayRestart ? local.Progress : null;
        var action = CloudSyncDecision.Decide(
            local.Mark, isNew, cloud, State, client.AppVersion, holders.Troubles.HasLostRecord, device.GetComputerId());
        if (action == CloudSyncAction.RestoreFromCloud && !mayRestart)
            action = CloudSyncAction.Conflict;
        if (action == CloudSyncAction.Conflict && HasSameProgress(cloud!.Value, local))
            action = CloudSyncAction.Upload;
        log.Info($"CloudSync: start decision {action} (local {local.Summary}, cloud {cloud?.ToString() ?? "none"})");
        Report(CloudSyncEvent.Start, ResultName(action));

        switch (action)
        {
            case CloudSyncAction.Upload:
                await UploadAsync(local, cloud);
                break;
            case CloudSyncAction.RestoreFromCloud:
                await RestoreAsync(cloud!.Value, token);
                break;
            case CloudSyncAction.Conflict:
                RaiseConflict(local.Summary, cloud!.Value);
                break;
            case CloudSyncAction.None when CloudSyncDecision.IsFromLaterGame(cloud!.Value, client.AppVersion):
                StandBackFrom(cloud.Value);
                break;
            default:
                RememberSynced(cloud!.Value.snapshotHash == local.Hash ? local.Mark : local.Mark with { Hash = State.lastSyncedHash });
                Status = CloudSyncStatus.Idle;
                break;
        }

        return action;
    }

    private async Task UploadWhenReadyAsync(bool onlyProgress)
    {
        if (!IsReady)
            return;

        Status = CloudSyncStatus.Busy;
        try
        {
            await UploadChangesAsync(onlyProgress);
        }
        catch (Exception error)
        {
            log.Warning($"CloudSync: upload failed: {error.Message}");
            Finish(CloudSyncStatus.Idle, CloudSyncEvent.Upload, "failed");
        }
    }

    private async Task UploadChangesAsync(bool onlyProgress = true)
    {
        var local = ExportLocal();
        var isThere = onlyProgress
            ? IsNewGame(local) || local.Progress == State.lastSyncedProgress && !_isCloudOfNoUse
            : local.Hash == State.lastSyncedHash;
        if (isThere)
            Status = CloudSyncStatus.Idle;
        else
            await UploadOverAsync(local, rejected: null);
    }

    /// <summary>Replaces only the cloud copy that this device knows of, or that the player rejected; another one is a conflict.</summary>
    private async Task UploadOverAsync(LocalSnapshot local, CloudSnapshotMeta? rejected)
    {
        var meta = await backend.LoadMetaAsync();
        RecogniseOwnUpload(meta, local.Mark);
        if (meta is { } later && CloudSyncDecision.IsFromLaterGame(later, client.AppVersion))
            StandBackFrom(later);
        else if (meta is { } cloud && !IsKnown(cloud) && !HasSameProgress(cloud, local))
            RaiseConflict(local.Summary, cloud);
        else
            await UploadAsync(local, meta);

        bool IsKnown(CloudSnapshotMeta cloud) =>
            rejected is { } shown
                ? cloud.snapshotHash == shown.snapshotHash
                : !_isCloudOfNoUse && CloudSyncDecision.IsAsAgreed(cloud, State);
    }

    /// <summary>The device's id would not do for this: a copy or a backup of the data folder has the same.</summary>
    private void RecogniseOwnUpload(CloudSnapshotMeta? cloud, SnapshotMark local)
    {
        if (State.sending is not { } sent || cloud?.lineage?.ContainsValue(sent.Hash) != true)
            return;

        var isLostSince = holders.Troubles.HasLostRecord && local.Progress != sent.Progress;
        RememberSynced(sent);
        holders.Troubles.HasLostRecord = isLostSince;
    }

    private bool IsNewGame(LocalSnapshot local) => local.Progress == _newGame || local.Progress == stateStore.NewGame;

    private async Task UploadAsync(LocalSnapshot local, CloudSnapshotMeta? replaced)
    {
        // A synchronised drive that is still fetching looks empty, too, and a game in which nothing has been done would replace what comes.
        if (replaced is null && IsNewGame(local))
        {
            Status = CloudSyncStatus.Idle;
            return;
        }

        stateStore.Save(session.PlayerId, State with { sending = local.Mark });
        try
        {
            await backend.SaveAsync(local.Bytes, new CloudSnapshotMeta
            {
                schemaVersion = SaveSnapshotStorage.SchemaVersion,
                snapshotHash = local.Hash,
                appVersion = client.AppVersion,
                platform = client.Platform,
                savedAtUtc = stateStore.LastSeen.SavedAtUtc,
                summary = local.Summary,
                progress = local.Progress,
                lineage = new(replaced?.lineage ?? []) { [device.GetComputerId()] = local.Hash },
            });
        }
        catch (CloudChangedException)
        {
            await UploadOverAsync(local, replaced);
            return;
        }

        _lastUpload = time.GetTimestamp();
        RememberSynced(local.Mark);
        log.Info($"CloudSync: uploaded {local.Bytes.Length} bytes ({local.Summary})");
        Finish(CloudSyncStatus.Idle, CloudSyncEvent.Upload, "ok");
    }

    private async Task RestoreAsync(CloudSnapshotMeta cloud, CancellationToken token)
    {
        if (await FetchAsync(cloud, token) is not { } snapshot)
            return;

        storage.Stage(snapshot);
        stateStore.LastSeen = new DatedProgress(ProgressFingerprint.Of(snapshot), cloud.savedAtUtc);
        RememberSynced(new SnapshotMark(cloud.snapshotHash, stateStore.LastSeen.Progress!, cloud.summary));
        log.Info($"CloudSync: cloud snapshot staged ({cloud.summary}), restarting");
        Finish(CloudSyncStatus.RestartPending, CloudSyncEvent.Restore, "ok");
        restarter.Restart();
    }

    /// <summary>Null when it is refused. The next upload then asks the player, who can replace it.</summary>
    private async Task<SaveSnapshot?> FetchAsync(CloudSnapshotMeta cloud, CancellationToken token)
    {
        try
        {
            var bytes = await backend.LoadSnapshotAsync();
            token.ThrowIfCancellationRequested();
            if (bytes is not null && SnapshotCodec.Hash(bytes) == cloud.snapshotHash)
                return SnapshotCheck.Passed(SnapshotCodec.Decode(bytes));

            log.Warning("CloudSync: cloud snapshot does not match its meta, not restoring");
            Finish(CloudSyncStatus.Idle, CloudSyncEvent.Restore, "hash_mismatch");
        }
        catch (Exception error) when (error is InvalidDataException or JsonException)
        {
            log.Warning($"CloudSync: cloud snapshot is of no use, not restoring: {error.Message}");
            Finish(CloudSyncStatus.Idle, CloudSyncEvent.Restore, "unreadable");
        }

        _isCloudOfNoUse = true;
        return null;
    }

    private void StandBackFrom(CloudSnapshotMeta cloud)
    {
        log.Info($"CloudSync: the cloud's progress is from a later version ({cloud.appVersion}), leaving it alone");
        Status = CloudSyncStatus.GameOutdated;
    }

    private void RaiseConflict(ProgressSummary local, CloudSnapshotMeta cloud)
    {
        _conflictingCloud = cloud;
        Status = CloudSyncStatus.Conflict;
        log.Guard(ConflictDetected, listeners => listeners?.Invoke(local, cloud));
    }

    /// <param name="savedUtc">Null when the game is being played.</param>
    private LocalSnapshot ExportLocal(DateTime? savedUtc = null)
    {
        // What changed in this frame is in the summary, so it must be in the files too.
        var summary = summaryProvider.GetSummary();
        holders.Flush();
        if (!holders.Troubles.RetryNow())
            throw new IOException("The latest progress could not be written on this device.");

        // Whatever took a file away under the running game must not take it from the cloud.
        var snapshot = storage.Export();
        var records = snapshot.files!.Select(file => file.Record).ToHashSet();
        foreach (var holder in holders.GetAllHolders())
        {
            if (!records.Contains($"{holder.Folder}/{holder.TypeName}".TrimStart('/')))
                throw new IOException($"The record {holder.TypeName} is missing on this device.");
        }

        var (bytes, progress) = (SnapshotCodec.Encode(snapshot), ProgressFingerprint.Of(snapshot));
        if (stateStore.LastSeen.Progress != progress)
            stateStore.LastSeen = new DatedProgress(progress, Stamp(savedUtc ?? UtcNow));
        return new LocalSnapshot(bytes, SnapshotCodec.Hash(bytes), progress, summary);
    }

    private void RememberSynced(SnapshotMark agreed)
    {
        stateStore.Save(session.PlayerId, new CloudSyncState
        {
            lastSyncedHash = agreed.Hash,
            lastSyncedSummary = agreed.Summary,
            lastSyncedAtUtc = Stamp(UtcNow),
            lastSyncedProgress = agreed.Progress,
        });
        holders.Troubles.HasLostRecord = _isCloudOfNoUse = false;
    }

    private void Finish(CloudSyncStatus status, CloudSyncEvent syncEvent, string result)
    {
        Status = status;
        Report(syncEvent, result);
    }

    private void Report(CloudSyncEvent syncEvent, string result) =>
        log.Guard(EventOccurred, listeners => listeners?.Invoke(syncEvent, result));

    private readonly record struct LocalSnapshot(byte[] Bytes, string Hash, string Progress, ProgressSummary Summary)
    {
        public SnapshotMark Mark => new(Hash, Progress, Summary);
    }
}
