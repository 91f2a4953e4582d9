/*
 * Checks reminders from planning to click: when they fire, when a minimised game shows them on the
 * desktop, what a click runs, and what waits in the menu after the game was closed. The planning
 * and permission rules are tested as plain functions against the fixed time Now. The other tests
 * call Start, which boots a game in the menu with given remote records and a fake desktop, Desk,
 * that lists the notices and lets a test click them. Games started within one test share its
 * temporary folder, so settings and saves pass from one to the next.
 */
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Notifications;
using Gloamvale.Game.Notifications.Commands;
using Gloamvale.Game.Store.Offers.Places;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Tests.Game.Store;

namespace Gloamvale.Tests.Game.Notifications;

public sealed class NotificationTests : IDisposable
{
    private static readonly DateTime Now = new(2027, 3, 1, 22, 30, 0);

    private readonly TempFolder _folder = new();

    public void Dispose() => _folder.Dispose();

    /// <summary>
    /// Now is 01.03. 22:30. A delay of 1d gives 02.03. 22:30, after the window has closed, so it
    /// moves to the next opening on 03.03. at 10:00; 10h gives 02.03. 08:30 and waits until 10:00
    /// that day. A window from 21:00 to 9:00 runs over midnight and keeps 22:30. An exact time
    /// replaces the time of day on the delayed date and ignores the window, even where the result
    /// lies before Now.
    /// </summary>
    [Theory]
    [InlineData("1d", "", "10:00", "21:00", "03.03. 10:00")]
    [InlineData("10h", "", "10:00", "21:00", "02.03. 10:00")]
    [InlineData("1d", "", "21:00", "9:00", "02.03. 22:30")]
    [InlineData("1d", "9:30", "10:00", "21:00", "02.03. 09:30")]
    [InlineData("0m", "8:00", "10:00", "21:00", "01.03. 08:00")]
    public void ATimeFallsIntoTheWindowUnlessItIsExact(string delay, string exact, string start, string end, string fires)
    {
        var plan = Plan(
            [new() { delay = delay, exactTime = exact }],
            new NotificationsConfig { allowedTimeSpanStart = start, allowedTimeSpanEnd = end });
        Assert.Equal(fires, $"{plan.Single().FireTime:dd.MM. HH:mm}");
    }

    /// <summary>
    /// Entries 1, 2 and 3 fall on 02.03. and entry 4 on 04.03. With two a day the third is dropped,
    /// although it would fire before the second (22:30 against 23:30), so the order of the record
    /// decides and not the time. A maximum of 0 means no limit.
    /// </summary>
    [Theory]
    [InlineData(2, "1 2 4")]
    [InlineData(0, "1 2 3 4")]
    public void ADayTakesOnlySoManyAndTheFirstOnesWin(int maxPerDay, string planned)
    {
        Notification[] entries =
            [.. new[] { "1d", "25h", "1d", "3d" }.Select((delay, index) => new Notification { ID = index + 1, delay = delay })];
        var plan =
            Plan(entries, new NotificationsConfig { allowedTimeSpanStart = "0:00", allowedTimeSpanEnd = "0:00", maxPerDay = maxPerDay });
        Assert.Equal(planned, string.Join(' ', plan.Select(each => each.Notification.ID)));
    }

    [Fact]
    public void WhoHasMinimisedTheGameIsRemindedAndHisClickLeadsToWhatWasPromised()
    {
        using var game = Start(At("Pause", "5s", "OpenWindow", "Shop"), out var desktop);
        Leave(game, isMinimised: false);
        // The reminder was due after 5 s and the game was away for 8, but a window that only lost
        // focus is not reminded.
        Assert.Empty(desktop.Shown);

        Leave(game, isMinimised: true);
        Assert.Equal([$"{game.Test.Text("REMINDER_PAUSE_2_TITLE")}: {game.Test.Text("REMINDER_PAUSE_2")}"], desktop.Shown);
        // Desk numbers its notices from 1, so this is the one just shown.
        desktop.Click(1);
        game.Runtime.SetFocus(true);
        game.Test.Step(3);
        Assert.Equal(("Shop", false), (game.ShownWindows(), game.Runtime.Desktop.IsMinimized));

        game.Windows().CloseWindow(WindowType.Shop);
        // The command has been used up: coming back once more neither opens the shop again nor
        // shows a second notice.
        game.Runtime.SetFocus(false);
        game.Runtime.SetFocus(true);
        game.Test.Run(7);
        Assert.Equal(("", 1), (game.ShownWindows(), desktop.Shown.Count));
    }

    [Fact]
    public void NobodyIsRemindedOfAGameThatHeHasJustPlayed()
    {
        using var game = Start(At("MainMenu", "5s", "OpenWindow", "Shop"), out var desktop);
        // The 5 s pass while the player is still in the game, so nothing may be left to show once
        // he minimises it.
        game.Test.Run(8);
        Leave(game, isMinimised: true);
        Assert.Empty(desktop.Shown);
    }

    [Theory]
    [InlineData("MainMenu", true)]
    [InlineData("MainMenu", true, false)]
    [InlineData("Pause", false)] // Reminders of a game that was left running don't apply to a closed one.
    public void WhatFellDueWhileTheGameWasClosedLiesOnTheDoormatUntilThePlayerIsWhereItLeads(string place,
        bool isThere, bool isPickedUp = true)
    {
        // This game must be closed before the loop starts, since the loop edits the settings file
        // that holds its schedule.
        using (var game = Start(At(place, "5s", "OpenWindow", "Shop"), out var desktop))
        {
            game.Runtime.SetFocus(false);
            Assert.Empty(desktop.Shown);
        }

        for (var start = 0; start < 2; start++)
        {
            // A test's calendar begins at the same time in every run, so the schedule is moved instead.
            var settings = _folder["settings.json"];
            // Moving the years back makes the reminder overdue. It happens once only, because the
            // second start has to find what the first one left behind.
            if (start == 0)
                File.WriteAllText(settings,
                    File.ReadAllText(settings).Replace("2027-", "2020-").Replace("2026-", "2020-").Replace("2025-", "2020-"));
            // This record's own reminder is five days away, so a note in the menu can only come
            // from the earlier game.
            using var next = Start(At("MainMenu", "5d", "StartGame", ""), out _);
            Assert.Equal(isThere && start == 0, next.Test.Texts().Contains(next.Test.Text("REMINDER_PAUSE_2_TITLE")));
            if (start > 0 || !isThere)
                continue;
            // Opening the shop by hand must clear the note just as clicking it does, since the
            // player is then where it leads.
            if (isPickedUp)
                next.Test.Click("Note");
            else
                next.Windows().OpenWindow(WindowType.Shop);
            next.Test.Step(3);
            Assert.Equal("Shop", next.ShownWindows());
            Assert.DoesNotContain(next.Test.Text("REMINDER_PAUSE_2_TITLE"), next.Test.Texts());
        }
    }

    [Theory]
    [InlineData("OpenWindow", "Shop", "Shop")]
    [InlineData("OpenWindow", "2450", "Shop")]
    [InlineData("OpenWindow", "ConfirmationPopup", "")]
    [InlineData("OpenWindow", null, "")]
    [InlineData("Format", "C:", "")]
    [InlineData("", "Shop", "")]
    [InlineData("ShowSpecialOffer", null, "BaseOfferPopup|DoubleOfferPopup")]
    [MayLog("Command")]
    public void ACommandOpensOnlyWhatNeedsNothingAndAFailureIsOnlyLogged(string command, string? argument, string window)
    {
        using var game = Start("", out _);
        game.Get<CommandManager>().ExecuteCommand(command, argument is null ? null : [argument]);
        game.Test.Step(3);
        // The expected text may name alternatives split by a bar, because the offer that is shown
        // can be of either kind.
        Assert.Contains(game.ShownWindows(), window.Split('|'));
    }

    [Fact]
    public void ARemoteMessageIsRunOnceByEachPlayer()
    {
        const string message =
            """ "PushMessage": { "correctParseMarker": true, "id": "a", "command": { "name": "OpenWindow", "arguments": ["Shop", "x"] } } """;
        // The message must not count as run when the game merely received it, or the next start
        // would open nothing.
        using (new TestGame(_folder.Path, runtime => runtime.SetRemoteRecords($"{{{message}}}")))
        {
            // This game is closed before the menu can run the message.
        }

        using (var game = Start(message, out _))
            Assert.Equal("Shop", game.ShownWindows());
        // The same folder and the same message id, so this player has had it already.
        using (var game = Start(message, out _))
            Assert.Equal("", game.ShownWindows());
    }

    /// <summary>
    /// The second launch is the first that may ask, and a later prompt launch of 5 holds the
    /// question back at launch 4. After one question 72 hours have to pass: 71 are too few. After
    /// two there is no third, however long ago they were.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 0, 0, false)]
    [InlineData(2, 0, 0, 0, true)]
    [InlineData(4, 5, 0, 0, false)]
    [InlineData(9, 5, 1, 71, false)]
    [InlineData(9, 5, 1, 72, true)]
    [InlineData(9, 5, 2, 9999, false)]
    public void ThePlayerIsAskedTwiceAtMostAndNotAtOnce(int launch, int promptLaunch, int asked, int hoursAgo, bool asks) =>
        Assert.Equal(asks, PushPermissionRules.ShouldAsk(launch, promptLaunch, asked, Now.AddHours(-hoursAgo), Now));

    [Theory]
    [InlineData("Accept", true)]
    [InlineData("Decline", false)]
    public void OneAnswerSettlesThePermissionAndNoServiceAsksNothing(string answer, bool isAllowed)
    {
        using var game = Start("", out _, isAllowed: false);
        // A high launch count, so that the rule on early launches does not hold the question back.
        game.Get<GlobalDataHolder>().Data.gameLaunchCount = 9;
        var (popup, adapter) = (game.Get<PushPermissionPresenter>(), game.Get<INotificationAdapter>());

        popup.TryAsk();
        game.Test.Click(answer);
        // Declining leaves the permission open to a later request, yet the second try straight
        // afterwards must not open the popup.
        Assert.Equal((isAllowed, !isAllowed), (adapter.HasPermission, adapter.CanRequestPermission));
        popup.TryAsk();
        Assert.Equal("", game.ShownWindows());
    }

    /// <summary>
    /// The last argument accepts every entry, so only the time rules and the daily limit shape the
    /// plan.
    /// </summary>
    private static List<(Notification Notification, DateTime FireTime)> Plan(Notification[] entries, NotificationsConfig config) =>
        NotificationTimeRules.Plan(Now, entries, config, (_, _) => true);

    /// <summary>A record with one notification, at any time of the day.</summary>
    private static string At(string place, string delay, string command, string argument) => $$"""
        "NotificationsConfig": { "correctParseMarker": true, "allowedTimeSpanStart": "0:00", "allowedTimeSpanEnd": "0:00", "notifications": [
          { "enabled": true, "ID": 1, "delay": "{{delay}}", "notificationPlace": "{{place}}",
            "command": { "name": "{{command}}", "arguments": ["{{argument}}"] },
            "contents": [{ "title": "REMINDER_PAUSE_2_TITLE", "description": "REMINDER_PAUSE_2" }] }] }
        """;

    /// <summary>
    /// The minimised state is set before the focus goes, so it already holds for whatever reacts to
    /// the loss. Eight seconds outlast the 5 s delay used by the callers. A minimised game stays
    /// unfocused, for the test to click a notice or look at the list.
    /// </summary>
    private static void Leave(TestGame game, bool isMinimised)
    {
        ((HeadlessDesktop)game.Runtime.Desktop).IsMinimized = isMinimised;
        game.Runtime.SetFocus(false);
        game.Test.Run(8);
        if (isMinimised)
            return;
        game.Runtime.SetFocus(true);
        game.Test.Step();
    }

    /// <summary>Starts a game in the menu, just after the loading window.</summary>
    private TestGame Start(string records, out Desk desktop, bool isAllowed = true)
    {
        // A lambda cannot capture an out parameter, so the desk is also kept in a local.
        var desk = desktop = new Desk();
        var game = new TestGame(_folder.Path, runtime =>
        {
            runtime.SetRemoteRecords("{" + records + "}");
            // Stored before the game is built, so the adapter finds the permission in its settings
            // from the start.
            runtime.Settings.SetInt(DesktopNotificationAdapter.PermissionKey, isAllowed ? 1 : 0);
            ((HeadlessDesktop)runtime.Desktop).Notices = desk;
        });
        game.Get<GlobalDataHolder>().Data.isTutorialActive = false;
        game.Get<SessionDataHolder>().Data.isGameplayLoaded = true;
        game.LoadShopScene(Scenes.MenuScene);
        // The two menu parts are begun by hand, and the steps after them give a waiting note or
        // message time to appear.
        game.Get<MenuNotifications>().Begin();
        game.Get<PushNotificationOfferPlace>().Begin();
        game.Test.Step(5);
        return game;
    }

    private sealed class Desk : IDesktopNotices
    {
        public event Action<uint>? Clicked;

        public List<string> Shown { get; } = [];

        public Task<bool> IsAvailable() => Task.FromResult(true);

        public Task<uint?> Show(string title, string text)
        {
            Shown.Add($"{title}: {text}");
            return Task.FromResult<uint?>((uint)Shown.Count);
        }

        /// <summary>
        /// Withdrawing removes nothing, so Shown is the full history of notices and its count keeps
        /// giving fresh numbers.
        /// </summary>
        public void Withdraw(uint number)
        {
        }

        public void Click(uint number) => Clicked?.Invoke(number);
    }
}
