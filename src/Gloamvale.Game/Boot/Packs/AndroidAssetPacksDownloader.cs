/*
 * Works out which packs a set of content keys needs and has the delivery fetch them.
 * DownloadAllAssetPacks serves the start and EnsurePacksForAsync later needs; both go through
 * DownloadPacksAsync, which repeats TryDownload for as long as the network is what failed.
 * PrefetchDeferredAfterMenu calls the delivery directly and shows no alerts. The fields
 * _isDownloading and _networkAlert tie a running download to OnInternetStatusChange, so that a
 * lost connection is announced only while something is being fetched.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Web;
using Gloamvale.Game.Data.Records;

namespace Gloamvale.Game.Boot.Packs;

/// <summary>Gets the packs that content needs onto the computer: at the start, before a level, and unasked behind the main menu.</summary>
public sealed class AndroidAssetPacksDownloader(
    IAssetPackDelivery delivery, AssetPackAlerts alerts, InternetCheckerController internet, GlobalDataHolder global, Runtime runtime)
    : IContentDelivery, IInitializable, IDisposable
{
    private const float NetworkErrorDelay = 5;
    private const float PrefetchDelaySeconds = 5;

    /// <summary>
    /// Follows the latest status report, and is false again whenever TryDownload ends.
    /// </summary>
    private bool _isDownloading;
    /// <summary>
    /// Belongs to the current KeepAlerting loop; cancelling it ends that loop. Null when no alert
    /// is wanted.
    /// </summary>
    private CancellationTokenSource? _networkAlert;

    private static IEnumerable<string> StartKeys =>
        [Scenes.MenuScene, .. Const.PreloadSprites, .. Const.PreloadAnimators, .. Const.PreloadPrefabs];

    public void Initialize() => internet.OnInternetStatusChange += OnInternetStatusChange;

    public void Dispose() => internet.OnInternetStatusChange -= OnInternetStatusChange;

    /// <summary>False when the start can't go on; an alert that ends the game is open then.</summary>
    public async Task<bool> DownloadAllAssetPacks(string currentVersion, Action<AssetPackDownloadStatusInfo>? statusChanged)
    {
        await runtime.Scheduler.Until(() => internet.IsInitialized);
        // Comes before any question about packs, so that the delivery knows the paths saved by
        // earlier runs. A record without them counts as an empty cache.
        delivery.LoadPathCache(global.Data.padPathsCache ?? []);
        // Offline, the start goes on only if this very version finished its download before.
        // Otherwise the code below runs into the network alert and keeps trying.
        if (!internet.HasInternet && global.Data.padDownloadedVersion == currentVersion)
            return true;

        var packs = AssetPackPlan.FirstSession(await delivery.ListOnDemandPacks(), PacksFor(StartKeys));
        Report("first session", packs);
        if (!await DownloadPacksAsync(packs, statusChanged, successPopup: true))
            return false;

        // Noted only after success; set earlier, it would let an offline start pass without its
        // packs.
        global.Data.padDownloadedVersion = currentVersion;
        // Not awaited, because it waits for the menu scene, and the start must go on to get there.
        PrefetchDeferredAfterMenu().Forget(runtime.Log);
        return true;
    }

    /// <summary>True when every pack that the keys need is there at the end.</summary>
    public async Task<bool> EnsurePacksForAsync(IEnumerable<string> keys, Action<AssetPackDownloadStatusInfo>? statusChanged)
    {
        // The pattern needs at least one element, so an empty array returns here without waiting
        // for the internet check.
        if (Missing(PacksFor(keys)) is not [_, ..] missing)
            return true;

        Report("downloading before use", missing);
        await runtime.Scheduler.Until(() => internet.IsInitialized);
        return await DownloadPacksAsync(missing, statusChanged, successPopup: false);
    }

    Task<bool> IContentDelivery.EnsurePacksForAsync(IEnumerable<string> keys, Action<float>? progressed) =>
        EnsurePacksForAsync(keys, info => progressed?.Invoke(info.progress));

    public Task<bool> NeedsDownloadAsync(IEnumerable<string> keys) => Task.FromResult(Missing(PacksFor(keys)).Length > 0);

    private string[] PacksFor(IEnumerable<string> keys) => AssetPackPlan.PacksFor(keys, runtime.Content, delivery);

    private string[] Missing(IEnumerable<string> packs) => [.. packs.Where(pack => !delivery.IsAvailable(pack))];

    private void Report(string what, string[] packs) => runtime.Log.Info($"[AssetPacks] {what}: {string.Join(", ", packs)}");

    private async Task<bool> DownloadPacksAsync(string[] packs, Action<AssetPackDownloadStatusInfo>? statusChanged, bool successPopup)
    {
        var outcome = await TryDownload(packs, statusChanged);
        // Repeats without limit. Offline, TryDownload reports a network failure without asking the
        // delivery; the alert and five real seconds follow, then another try, which goes through
        // once the connection is back.
        while (outcome.failure == AssetPackFailure.Network)
        {
            await alerts.ShowNetworkError();
            await runtime.Scheduler.Delay(NetworkErrorDelay, TimeKind.Real);
            outcome = await TryDownload(packs, statusChanged);
        }

        // Network failures have been dealt with by the loop, so only other causes get here. They
        // are not tried again.
        if (outcome.status == AssetPackDownloadStatus.Failed)
        {
            alerts.ShowFailure(outcome.failure);
            return false;
        }

        global.Data.padPathsCache = delivery.MakePathCache();
        // An outcome that is neither Success nor Failed also returns true, but without the popup.
        if (successPopup && outcome.status == AssetPackDownloadStatus.Success)
            await alerts.ShowSuccess();
        return true;
    }

    private async Task<AssetPackDownloadStatusInfo> TryDownload(string[] packs, Action<AssetPackDownloadStatusInfo>? statusChanged)
    {
        if (!internet.HasInternet)
            return new(AssetPackDownloadStatus.Failed, failure: AssetPackFailure.Network);

        try
        {
            return await delivery.Download(packs, info =>
            {
                _isDownloading = info.status == AssetPackDownloadStatus.Downloading;
                statusChanged?.Invoke(info);
            });
        }
        finally
        {
            // Done on an exception too, or a later loss of connection would raise an alert for a
            // download that is over.
            _isDownloading = false;
            CloseNetworkErrorAlert();
        }
    }

    private void OnInternetStatusChange(bool hasInternet)
    {
        // Closes the earlier alert on every change, so that no two KeepAlerting loops run side by
        // side.
        CloseNetworkErrorAlert();
        if (hasInternet || !_isDownloading)
            return;

        _networkAlert = new CancellationTokenSource();
        KeepAlerting(_networkAlert.Token).Forget(runtime.Log);
    }

    // This only informs: the download goes on, or fails, by itself.
    private async Task KeepAlerting(CancellationToken token)
    {
        // The delay comes first, so a break shorter than five seconds shows nothing. Quietly makes
        // a cancelled delay yield false, which ends the loop without an exception.
        while (await runtime.Scheduler.Delay(NetworkErrorDelay, TimeKind.Real, token).Quietly())
            await alerts.ShowNetworkError(token);
    }

    private void CloseNetworkErrorAlert()
    {
        _networkAlert?.Cancel();
        _networkAlert = null;
    }

    private async Task PrefetchDeferredAfterMenu()
    {
        await runtime.Scheduler.Until(() => runtime.Scenes.Active.Name == Scenes.MenuScene);
        await runtime.Scheduler.Delay(PrefetchDelaySeconds, TimeKind.Real);
        if (!delivery.IsOnLocalNetwork || Missing(AssetPackPlan.Deferred) is not [_, ..] missing)
            return;

        Report("background download", missing);
        // The outcome is only logged and not tried again: whatever is still missing is fetched by
        // EnsurePacksForAsync when its content is needed.
        var outcome = await delivery.Download(missing, statusChanged: null);
        runtime.Log.Info($"[AssetPacks] background download {outcome.status}");
        global.Data.padPathsCache = delivery.MakePathCache();
    }
}
