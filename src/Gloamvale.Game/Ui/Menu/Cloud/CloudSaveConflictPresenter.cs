/*
 * Lets the player choose between this device's progress and the cloud's. TryShowPendingConflict,
 * which the ConflictDetected event also leads to, fetches both summaries, registers their numbers
 * as text parameters and opens the popup. Choose takes the parameters out again and starts
 * Resolve, which waits for the controller and opens an error popup if the resulting status means
 * failure. A field marks the question as open in between, so a second one can't be laid over it.
 */
using System.Globalization;
using Gloamvale.Engine.Texts;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Data.Cloud;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Confirmation;

namespace Gloamvale.Game.Ui.Menu.Cloud;

/// <summary>Asks which progress to keep. Only the main menu binds it, since one of the answers restarts the program.</summary>
public sealed class CloudSaveConflictPresenter(
    CloudSyncController controller, IWindowHandler windows, AnalyticProvider analytics, TextTables texts, TimeProvider time, Log log)
    : IInitializable, IDisposable
{
    /// <summary>
    /// Set from the opening of the question until its answer or Dispose. The instance is kept
    /// because RemoveParameters has to get the same one that was added.
    /// </summary>
    private ConflictParameters? _shown;

    public bool IsShowing => _shown is not null;

    public void Initialize() => controller.ConflictDetected += OnConflictDetected;

    public void Dispose()
    {
        controller.ConflictDetected -= OnConflictDetected;
        ForgetNumbers();
    }

    /// <summary>
    /// True only if this very call opened the popup; false while one is up or when the controller
    /// has no conflict to give.
    /// </summary>
    public bool TryShowPendingConflict()
    {
        if (IsShowing || !controller.TryGetConflict(out var local, out var cloud))
            return false;

        var (localTime, cloudTime) = (Format(controller.LastSavedUtc), Format(CloudSyncController.ReadStamp(cloud.savedAtUtc)));
        _shown = new ConflictParameters(local, cloud.summary, localTime, cloudTime);
        // Registered before the popup opens, so that its texts can find the numbers from the
        // start.
        texts.AddParameters(_shown);
        windows.OpenWindow(WindowType.ConfirmationPopup, new ConfirmationPopupData(
            "CLOUD_CONFLICT_TITLE", "CLOUD_CONFLICT_TEXT", "CLOUD_CONFLICT_KEEP_CLOUD", "CLOUD_CONFLICT_KEEP_LOCAL", Choose));
        log.Info($"CloudSync: conflict window opened (this device {local}, cloud {cloud.summary})");
        analytics.GetEvent<ICloudSaveDesignAe>().Publish(CloudSaveAnalyticsReporter.ConflictShownEvent, "shown");
        return true;
    }

    // An upload from within the menu can find one too.
    private void OnConflictDetected(ProgressSummary local, CloudSnapshotMeta cloud) => TryShowPendingConflict();

    private void Choose(bool keepCloud)
    {
        // Comes before resolving, so that IsShowing is false again and a conflict found meanwhile
        // can be asked about.
        ForgetNumbers();
        log.Info($"CloudSync: player kept {(keepCloud ? "the cloud" : "this device's")} progress");
        Resolve(keepCloud).Forget(log);
    }

    // Otherwise the player would play on, believing that the choice had been carried out.
    private async Task Resolve(bool keepCloud)
    {
        // An answer that is complete at once is simply awaited, so the loading window doesn't
        // flash up. Keeping this device's progress is never covered.
        var answer = controller.ResolveConflictAsync(keepCloud);
        await (keepCloud && !answer.IsCompleted ? Cover(answer) : answer);
        // The two answers are judged differently. Keeping the cloud has to end in RestartPending,
        // so ending in Idle counts as failed; keeping this device's progress fails only on Error,
        // so Idle is fine.
        if (keepCloud ? controller.Status != CloudSyncStatus.RestartPending : controller.Status == CloudSyncStatus.Error)
            windows.OpenWindow(WindowType.ErrorPopup, new ErrorPopupData(texts.Get("CLOUD_CHOICE_FAILED")));
    }

    // Whatever is played until the restart would be lost.
    private async Task Cover(Task answer)
    {
        windows.OpenWindow(WindowType.LoadingAds);
        await answer;
        windows.CloseWindow(WindowType.LoadingAds);
    }

    /// <summary>
    /// An unknown time is shown as a question mark.
    /// </summary>
    private string Format(DateTime? savedUtc) => savedUtc is { } saved ? CloudSaveStatusText.FormatTime(saved, time) : "?";

    private void ForgetNumbers()
    {
        if (_shown is not null)
            texts.RemoveParameters(_shown);
        _shown = null;
    }

    private sealed class ConflictParameters(ProgressSummary local, ProgressSummary cloud, string localTime, string cloudTime)
        : ITextParameters
    {
        /// <summary>
        /// Times come ready formatted, and other names are looked up among the numbers: 12 local
        /// apples make CLOUD_LOCAL_APPLES "12". A name that neither knows gives null.
        /// </summary>
        public string? GetParameterValue(string name) => name switch
        {
            "CLOUD_LOCAL_TIME" => localTime,
            "CLOUD_REMOTE_TIME" => cloudTime,
            _ => Number(name)?.ToString(CultureInfo.InvariantCulture),
        };

        private int? Number(string name) => name switch
        {
            "CLOUD_LOCAL_LEVELS" => local.availableLevels,
            "CLOUD_LOCAL_APPLES" => local.apples,
            "CLOUD_LOCAL_GEMS" => local.gems,
            "CLOUD_REMOTE_LEVELS" => cloud.availableLevels,
            "CLOUD_REMOTE_APPLES" => cloud.apples,
            "CLOUD_REMOTE_GEMS" => cloud.gems,
            _ => null,
        };
    }
}
