using System.Globalization;
using Gloamvale.Engine.Storage;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Confirmation;

namespace Gloamvale.Game.Notifications;

public static class PushPermissionRules
{
    public const int DefaultPermissionPromptLaunch = 2;

    private const int MostAsks = 2;

    public static readonly TimeSpan RepeatAfter = TimeSpan.FromDays(3);

    public static bool ShouldAsk(int launch, int promptLaunch, int asked, DateTime lastAsked, DateTime now) =>
        asked < MostAsks
        && launch >= (promptLaunch > 0 ? promptLaunch : DefaultPermissionPromptLaunch)
        && (asked == 0 || now - lastAsked >= RepeatAfter);
}

/// <summary>Asks the player whether the desktop may remind him of the game: twice at most.</summary>
public sealed class PushPermissionPresenter(
    IWindowHandler windows, PushNotificationScheduler scheduler, INotificationAdapter adapter, GlobalDataHolder global,
    AnalyticProvider analytics, StoredSettings settings, TimeProvider clock)
{
    private const string AskedTimesKey = "Push.PermissionAskedTimes";
    private const string LastAskedKey = "Push.PermissionLastAskedUtc";

    public void TryAsk()
    {
        if (!scheduler.IsInit || !adapter.CanRequestPermission || !IsTimeToAsk())
            return;

        settings.SetInt(AskedTimesKey, settings.GetInt(AskedTimesKey) + 1);
        settings.SetString(LastAskedKey, clock.GetUtcNow().Ticks.ToString(CultureInfo.InvariantCulture));
        Report("shown");
        windows.OpenWindow(WindowType.ConfirmationPopup, new ConfirmationPopupData(
            "PUSH_PERMISSION_TITLE", "PUSH_PERMISSION_TEXT", "PUSH_PERMISSION_ALLOW", "PUSH_PERMISSION_LATER",
            Heed, closeButtonEnabled: false));
    }

    private void Heed(bool isAccepted)
    {
        if (isAccepted)
            adapter.RequestPermissions(isGranted => Report(isGranted ? "granted" : "denied"));
        else
            Report("later");
    }

    private bool IsTimeToAsk()
    {
        _ = long.TryParse(settings.GetString(LastAskedKey), CultureInfo.InvariantCulture, out var ticks);
        var lastAsked = new DateTime(Math.Clamp(ticks, 0, DateTime.MaxValue.Ticks), DateTimeKind.Utc);
        return PushPermissionRules.ShouldAsk(
            global.Data.gameLaunchCount, scheduler.Config.permissionPromptLaunch, settings.GetInt(AskedTimesKey), lastAsked,
            clock.GetUtcNow().UtcDateTime);
    }

    private void Report(string result) => analytics.GetEvent<IPushPermissionDesignAe>().Publish(result);
}
