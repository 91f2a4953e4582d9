/*
 * Keeps the scheduled notifications in the settings and shows them on the desktop as they fall
 * due. The constructor loads the list and takes out what is already due. After Initialize, losing
 * focus starts a routine that looks for due ones, and gaining it stops the routine and withdraws
 * the notices still on show. A click on a notice, or OpenMissed, sets the received notification,
 * which PushNotificationListener then reads and runs.
 */
using System.Globalization;
using System.Text.Json;
using Gloamvale.Engine.Storage;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Notifications;

/// <summary>
/// Shows what falls due while the game is minimised. Nothing runs when it is closed: of what fell due then, the newest is left to the menu.
/// </summary>
public sealed class DesktopNotificationAdapter : INotificationAdapter, IReminderSwitch, IInitializable, IDisposable
{
    public const string PermissionKey = "Push.Permission";
    public const string ScheduleKey = "Push.Scheduled";

    private const float SecondsBetweenLooks = 1;

    private readonly Runtime _runtime;
    private readonly List<ScheduledNotification> _scheduled;
    /// <summary>
    /// Keyed by the number that the desktop gave the notice, which is all that a click brings back.
    /// </summary>
    private readonly Dictionary<uint, ScheduledNotification> _shown = [];
    private ScheduledNotification? _received;
    private Routine? _watch;

    public DesktopNotificationAdapter(Runtime runtime)
    {
        _runtime = runtime;
        _scheduled = Load();
        var missed = _scheduled.FindAll(IsDue);
        // MaxBy throws on an empty list of structs, so the count is checked first.
        if (missed.Count > 0)
            Missed = missed.MaxBy(notification => notification.fireTime);
        // The settings aren't written here, so the stored list keeps the missed ones until the
        // next Save.
        _scheduled.RemoveAll(missed.Contains);
    }

    /// <summary>The newest that fell due while the game was closed.</summary>
    public ScheduledNotification? Missed { get; private set; }

    public bool HasService { get; private set; }

    public bool HasPermission
    {
        get => _runtime.Settings.GetInt(PermissionKey) == 1;
        set => _runtime.Settings.SetInt(PermissionKey, value ? 1 : 0);
    }

    /// <summary>
    /// Also false until LookForService has had its answer, since HasService starts out false.
    /// </summary>
    public bool CanRequestPermission => !HasPermission && HasService;

    private IDesktopNotices Notices => _runtime.Desktop.Notices;

    public void Initialize()
    {
        _runtime.FocusChanged += OnFocusChanged;
        Notices.Clicked += OnClicked;
        LookForService().Forget(_runtime.Log);
    }

    public void Dispose()
    {
        _runtime.FocusChanged -= OnFocusChanged;
        Notices.Clicked -= OnClicked;
        WithdrawShown();
    }

    /// <summary>
    /// There is no system prompt to wait for: the wish is stored as granted, and the callback runs
    /// before this returns.
    /// </summary>
    public void RequestPermissions(Action<bool> answered)
    {
        HasPermission = true;
        answered(true);
    }

    public void CreateNotification(Notification notification, DateTime fireTime, int variant)
    {
        // A negative variant leaves title and description null, and Show then uses its fallback
        // texts. Any other must be a valid index into contents: with three wordings, 0 to 2.
        var wording = variant < 0 ? default : notification.contents![variant];
        // An id stands in the list once at most, so scheduling it again replaces its time and
        // wording.
        _scheduled.RemoveAll(earlier => earlier.intent.id == notification.ID);
        _scheduled.Add(new ScheduledNotification
        {
            intent = NotificationIntent.For(notification, variant),
            title = wording.title,
            description = wording.description,
            fireTime = fireTime,
        });
        Save();
    }

    public void ClearScheduledNotification(int id)
    {
        if (_scheduled.RemoveAll(notification => notification.intent.id == id) > 0)
            Save();
    }

    public void ClearAllScheduledNotifications()
    {
        _scheduled.Clear();
        Save();
    }

    public ScheduledNotification? GetReceivedNotification() => _received;

    /// <summary>The player has picked up the notification that he had missed.</summary>
    public void OpenMissed() => (_received, Missed) = (Missed, null);

    public void ForgetMissed() => Missed = null;

    /// <summary>
    /// A time equal to now is already due. Both sides are local clock time, so moving the
    /// computer's clock moves what is due.
    /// </summary>
    private bool IsDue(ScheduledNotification notification) => notification.fireTime <= _runtime.Calendar.GetLocalNow().DateTime;

    private async Task LookForService() => HasService = await Notices.IsAvailable();

    private void OnFocusChanged(bool hasFocus)
    {
        // Stops the earlier routine before another may start, so that two never look at the same
        // list.
        _watch?.Stop();

        // What came due while the game was in front counts as seen, and isn't shown.
        TakeDue();
        if (hasFocus)
            WithdrawShown();
        else
            _watch = _runtime.Routines.Start(Watch());
    }

    private IEnumerator<Wait> Watch()
    {
        while (true)
        {
            yield return Wait.Seconds(SecondsBetweenLooks, TimeKind.Real);
            // Due ones leave the list whether or not they are shown. One that falls due while the
            // window is merely unfocused, or without permission, isn't shown later.
            var due = TakeDue();
            if (_runtime.Desktop.IsMinimized && HasPermission)
                due.ForEach(notification => Show(notification).Forget(_runtime.Log));
        }
    }

    private List<ScheduledNotification> TakeDue()
    {
        var due = _scheduled.FindAll(IsDue);
        if (_scheduled.RemoveAll(due.Contains) > 0)
            Save();
        // The caller gets each due notification once, as it is already gone from the list and the
        // settings.
        return due;
    }

    private async Task Show(ScheduledNotification notification)
    {
        var title = TextOf(notification.title, "Gloamvale title");
        // Without a number there is nothing to click or withdraw, so the notice isn't kept.
        if (await Notices.Show(title, TextOf(notification.description, "Gloamvale text")) is { } number)
            _shown[number] = notification;
    }

    /// <summary>
    /// A term is looked up in the texts, but the fallback is returned as it stands.
    /// </summary>
    private string TextOf(string? term, string fallback) => string.IsNullOrEmpty(term) ? fallback : _runtime.Texts.Get(term);

    private void OnClicked(uint number)
    {
        // Removing the entry makes a second click on the same notice do nothing, like a click with
        // an unknown number.
        if (!_shown.Remove(number, out var notification))
            return;

        // Set before the window comes back, because the regained focus can make the menu ask for
        // the received notification.
        _received = notification;
        _runtime.Desktop.ComeBack();
    }

    private void WithdrawShown()
    {
        foreach (var number in _shown.Keys)
            Notices.Withdraw(number);
        _shown.Clear();
    }

    private void Save() => _runtime.Settings.SetString(ScheduleKey, Json.Write(_scheduled));

    private List<ScheduledNotification> Load()
    {
        try
        {
            // Null and empty both mean that nothing was stored, and give an empty list without
            // parsing.
            return _runtime.Settings.GetString(ScheduleKey) is [_, ..] json ? Json.ReadStored<List<ScheduledNotification>>(json) : [];
        }
        catch (JsonException error)
        {
            _runtime.Log.Warning($"The scheduled notifications could not be read: {error.Message}");
            // Unreadable JSON costs the old schedule but not the start of the game. Other
            // exceptions pass through.
            return [];
        }
    }
}
