/*
 * Looks for windows and texts that a player couldn't read, reach or make sense of. One test plays
 * the script windows.play and has ScreenAudit examine the screen at each of its shots; another
 * puts the game's many texts one after another where they belong. Both gather faults in a list and
 * assert at the end, so that one run reports them together. The last two tests check how key hints
 * name the keys of the device in use.
 */
using System.Text.RegularExpressions;
using Gloamvale.Engine.Play;
using Gloamvale.Game.Cinematics;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Online.Connection;
using Gloamvale.Game.Quests;
using Gloamvale.Game.Quests.Catalogue;
using Gloamvale.Game.Quests.Help;
using Gloamvale.Game.Ui.Framework.Hud;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Level.Journal;
using Gloamvale.Game.Ui.Skin;
using Gloamvale.Scripting.Commands;
using Gloamvale.Tests.Game.Boot;
using Gloamvale.Tests.Game.Online;
using TaskStatus = Gloamvale.Game.Quests.TaskStatus;

namespace Gloamvale.Tests.Game.Ui;

public sealed class WindowTourTests
{
    /// <summary>
    /// Two have neither text nor control; the built-in records give the third no time, and put another in the fourth's place.
    /// </summary>
    private static readonly WindowType[] Unseen =
        [WindowType.ScreenBlocker, WindowType.ShopScreenBlocker, WindowType.PreAdTimer, WindowType.SkinsCatalog];

    /// <summary>The language in which this and similar tests read the game: <c>TOUR_LANGUAGE=German dotnet test ...</c></summary>
    public static readonly string TourLanguage = Environment.GetEnvironmentVariable("TOUR_LANGUAGE") ?? "English";

    /// <summary>Where the tour takes a picture, everything must be readable and reachable. The tour itself leaves every window.</summary>
    [Theory]
    [InlineData(true, 1280, 720)]
    [InlineData(false, 3840, 2160)]
    public void EveryWindowCanBeReadWorkedAndLeft(bool byPad, int width, int height)
    {
        using var server = new ServerProcess();
        server.AnnounceBattles(12);
        // The port of the test's own server goes into the settings through prepare, before the
        // start scene loads and the game looks for a server.
        using var game = new TestGame(
            prepare: runtime => runtime.Settings.SetInt(ServerAddress.PortKey, server.Port), startServices: false, isDeveloper: true);
        Assert.True(game.Runtime.Texts.SetLanguage(TourLanguage));
        ((HeadlessDesktop)game.Runtime.Desktop).ScreenSize = game.Runtime.Drawing.ScreenSize = new Vector2(width, height);
        game.Runtime.Scenes.Load(Scenes.StartScene);
        var audit = new ScreenAudit(game.Test);
        var tour = File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "windows.play"));
        HashSet<string> seen = [];
        List<string> faults = [];

        // The script is written for the pad. For the keyboard its buttons are replaced, and two of
        // them, PadEast and PadStart, both become Escape.
        if (!byPad)
            tour = tour.Replace("PadEast", "Escape").Replace("PadStart", "Escape").Replace("PadSouth", "Return");

        foreach (var line in ScriptLine.Parse(tour))
        {
            // A shot isn't played here: it marks the moment at which the screen is examined.
            if (!line.Takes("shot"))
            {
                game.Play(line.Text);
                continue;
            }

            // A window's canvas bears the name of its WindowType, which the check after the loop
            // relies on.
            seen.UnionWith(game.Runtime.Interface.Canvases.Select(canvas => canvas.Object.Name));
            faults.AddRange(audit.TextFaults().Concat(audit.FrameFaults())
                .Concat(audit.ReachFaults(byPad)).Select(fault => $"{line.Text}: {fault}"));
        }

        // A window added to the pool configuration must also be shown at some shot of the tour or
        // be listed in Unseen, or it is reported here.
        faults.AddRange(WindowPoolConfig.All(game.Runtime.Content).WindowConfigs.Select(window => window.Type).Except(Unseen)
            .Where(type => !seen.Contains($"{type}")).Select(type => $"The tour doesn't show {type}"));
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>The tour shows one sample text in each place. This test shows all texts that can come there.</summary>
    [Fact]
    public void EveryTextFitsWhereItIsShown()
    {
        using var game = new TestGame();
        Assert.True(game.Runtime.Texts.SetLanguage(TourLanguage));
        NoStoryCommand.LeaveOutStory(game.Runtime);
        game.Test.Load(Road.BuildLevel, Scenes.Level1);
        game.Play("wait 1\nopen DetectiveHud");
        var (audit, terms) = (new ScreenAudit(game.Test), game.Runtime.Texts.AllTerms.ToList());
        List<string> faults = [];

        foreach (var kind in Enum.GetValues<ItemType>().Except([ItemType.None]))
            Show(WindowType.ItemDescriptionView, $"{kind}");
        foreach (var note in terms.Where(term => term.StartsWith("NOTE_")))
            Show(WindowType.PopupNewspaper, note);

        // Takes the quests one at a time and makes one task active at a time. Each is examined on
        // the HUD first and then in the detective window, and is completed before the next begins.
        foreach (var quest in game.Get<QuestViewDataBase>().GetAll())
        {
            game.Get<QuestStatusHolder>().SetData(quest.id, QuestStatus.Accepted);
            foreach (var task in quest.taskViewInfo)
            {
                game.Get<QuestTaskStatusHolder>().SetData(quest.id, task.id, TaskStatus.Active);
                // Sets the hint count to the number the task has, so that its hints are among the
                // texts examined.
                game.Get<QuestHintHolder>().SetState(quest.id, new HintState(task.id, task.hints.Length));
                Examine(seconds: 2.2f);
                Show(WindowType.DetectiveWindow);
                game.Get<QuestTaskStatusHolder>().SetData(quest.id, task.id, TaskStatus.Complete);
            }

            game.Get<QuestStatusHolder>().SetData(quest.id, QuestStatus.Claimed);
        }

        game.Play("open DetectiveWindow\nwait 0.5");
        foreach (var tab in game.Runtime.Scenes.Active.GetAll<DetectiveNpcView>())
        {
            tab.Button.Click();
            Examine(seconds: 0.6f);
            tab.Button.Click();
            Examine(seconds: 0.6f);
        }

        // Closed so that it doesn't cover the hints and subtitles that follow.
        game.Windows().CloseWindow(WindowType.DetectiveWindow);
        var slots = game.Get<ScreenHintsHandler>().ScreenHints;
        var film = new CinematicScreen(game.Runtime.Scenes.Active.Root);
        Fill(slots[ScreenHintType.Interact].ShowHint, term => term.StartsWith("TUTORIAL_"));
        Fill(slots[ScreenHintType.Main].ShowHint, term => term.Contains("_SAY"));
        game.Get<HudHandler>().SetHudActive(false);
        film.ShowAbove(null);
        Fill(line => film.Subtitle.Text = line, term => term.StartsWith("FILM_"));
        // A fault that stays on screen is found at every examination, so repeats are dropped.
        Assert.True(faults.Count == 0, string.Join('\n', faults.Distinct()));

        void Examine(float seconds)
        {
            game.Test.Run(seconds);
            faults.AddRange(audit.TextFaults());
        }

        void Show(WindowType window, string? subject = null)
        {
            game.Play($"open {window} {subject}");
            Examine(seconds: 0.3f);
            game.Windows().CloseWindow(window);
        }

        void Fill(Action<string> show, Predicate<string> belongs)
        {
            // Without this, a renamed prefix would match no term and the loop would pass without
            // showing anything.
            Assert.Contains(terms, belongs);
            foreach (var term in terms.FindAll(belongs))
            {
                show(game.Runtime.Texts.Get(term));
                Examine(TestRuntime.FrameTime);
            }
        }
    }

    [Fact]
    public void AKeyHintFollowsTheDeviceInUseAndEveryTextThatNamesAKeyHasOneForThePad()
    {
        using var test = new TestRuntime();
        var texts = test.Runtime.Texts;
        test.AddCanvas().AddLabel("Hint").Term = "TUTORIAL_JUMP";

        test.Press(Key.PadGuide);
        Assert.Equal(["Jump with A"], test.Texts());
        // With the pad in use, a term that has a version for it yields that one, so a text that
        // still names a key or the mouse lacks one. The range C to W leaves out A, B, X and Y,
        // which are also buttons of a pad.
        var keyNames = new Regex(
            @"\bmouse\b|\b[Cc]lick (to|on)\b|\b([Pp]ress|with) (Space|Tab|Enter|[C-W]|1)\b|<b>(Space|Esc)|\b[Dd]rag (the|things)\b");
        Assert.Empty(texts.AllTerms.Where(term => !term.EndsWith("_PAD") && keyNames.IsMatch(texts.Get(term))).ToList());

        test.Press(Key.F9);
        Assert.Equal(["Jump with Space"], test.Texts());
    }

    [Fact]
    public void AKeyIsCalledWhatThePlayersKeyboardCallsIt()
    {
        using var test = new TestRuntime();
        // On a French keyboard the key in W's place is labelled Z and the one in A's place Q. S
        // and D get no label here and keep their own names.
        var french = ((HeadlessDesktop)test.Runtime.Desktop).KeyLabels;
        (french[Key.W], french[Key.A]) = ("Z", "Q");
        var canvas = test.AddCanvas();
        canvas.AddLabel("Hint").Term = "TUTORIAL_WALK";
        canvas.AddKeyCap(Key.W, Key.PadSouth);

        test.Press(Key.F9);
        Assert.Equal(["Walk with Z, Q, S and D", "Z"], test.Texts());
    }
}
