/*
 * Drives the battle menu's window by clicks, keys and typed text, and checks what the player reads
 * and which ticket he ends up with. Most tests take one TestGame per player, all joined to one
 * server process. On asks the server as a given player, Open shows the window, and Until steps the
 * watching game until the server's answer has reached the screen. LateAnswers and StuckDelivery
 * replace a service where an answer must come late or fail. The server is shared by the class, so
 * tests give their battles different numbers and find their own row by it.
 */
using System.Net;
using System.Runtime.CompilerServices;
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Storage;
using Gloamvale.Game.Battle.Lobbies;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Core.Web;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Online.Connection;
using Gloamvale.Game.Online.Logging;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Ui.Battle.Menu;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Tests.Game.Boot;
using Gloamvale.Tests.Game.Online;
using Gloamvale.Tests.Game.Ui;

namespace Gloamvale.Tests.Game.Battle.Lobbies;

/// <summary>The menu's window against the real server. A rival is another player there.</summary>
public sealed class BattleWindowTests(ServerProcess server) : IClassFixture<ServerProcess>
{
    private static readonly string Version = PvPVersion.Current;

    [Fact]
    public void APrivateBattleIsEnteredWithItsCodeAndOneLineSaysWhyNot()
    {
        using TestGame rival = NewPlayer(), game = NewPlayer();
        // The number 456 is what the list shows, while 012345 is the code that opens the battle.
        var lobby = On(rival, () => Lobbies(rival).CreateAsync(new("local", Version, "a match", "456", "012345", WithPassword: true)));
        using var scope = game.Runtime.Enter();
        Open(game);
        Until(game, () => game.Test.Texts().Contains("456"));

        Click(game, "456");
        Assert.False(Button(game, "Join").IsInteractable);
        // The x is dropped and six nines remain: a complete code, but a wrong one.
        Type(game, "99x9999");
        Assert.Contains("999999", game.Test.Texts());
        // Return is pressed twice in a row, so the second press may come while the first answer is
        // still under way. The player must still end up with the plain line about the wrong
        // password.
        Array.ForEach([Key.Return, Key.Return], game.Test.Press);
        Until(game, () => game.Runtime.Interface.Shows("PvP/WRONG_PASSWORD"));
        // The line has to outlast four more seconds of the window's running. Only the next typed
        // digit takes it away.
        game.Test.Run(4);
        Assert.True(game.Runtime.Interface.Shows("PvP/WRONG_PASSWORD"));

        Type(game, "0");
        Assert.False(game.Runtime.Interface.Shows("PvP/WRONG_PASSWORD"));
        // Together with the 0 typed before, this makes 012345, so the refused nines must be gone
        // by now.
        Type(game, "12345");
        game.Test.Press(Key.Return);
        Until(game, () => game.Get<PvPBattleTickets>().Current is not null);

        var ticket = game.Get<PvPBattleTickets>().Current!;
        // Via tells that the battle was entered by its code, and the region is the one the rival
        // created it with.
        Assert.Equal((lobby.Id, PvPMatchVia.Password, "local"), (ticket.Lobby?.Id, ticket.Via, ticket.Region));
        Assert.Equal(Scenes.Level1PvP, game.Get<SceneController>().ActiveLevelName);
    }

    [Fact]
    public void WhoHasGuessedTooOftenReadsWhenHeMayTryAgain_AndThatOneBattleIsOverNotUnderTheNext()
    {
        // The list begins with the oldest battles, and those of other tests stay in it for a while.
        using var empty = new ServerProcess();
        using TestGame rival = NewPlayer(empty), other = NewPlayer(empty), game = NewPlayer(empty);
        // The private battle 461 and the open battle 462 need two rivals, each hosting one.
        var shut = On(rival, () => Lobbies(rival).CreateAsync(new("local", Version, "a match", "461", "012345", WithPassword: true)));
        var open = On(other, () => Lobbies(other).CreateAsync(new("local", Version, "a match", "462", null, WithPassword: false)));
        using var scope = game.Runtime.Enter();
        Open(game);
        Until(game, () => game.Test.Texts().Contains("462"));

        Click(game, "462");
        Assert.Contains(game.Test.Text("PvP/MODE_CAPTURE_DESC").Split('\n')[0], game.Test.Texts());
        // The host leaves while the row is still chosen in the other game, so the join meets a
        // battle that no longer exists.
        On(other, () => LeaveAsync(Lobbies(other), open));
        Click(game, "PvP/JOIN");
        Until(game, () => game.Runtime.Interface.Shows("PvP/BATTLE_GONE"));
        // The line must vanish again while 461 stays in the list, or it would seem to speak of
        // that battle.
        Until(game, () => !game.Runtime.Interface.Shows("PvP/BATTLE_GONE"));
        Assert.Contains("461", game.Test.Texts());

        Click(game, "461");
        // Five wrong codes, 999990 to 999994, go past the window but come from the same player.
        // After them even the right code typed below is refused, with the line about too many
        // codes.
        for (var guess = 0; guess < 5; guess++)
            On(game, () => Lobbies(game).JoinAsync(shut.Id, $"99999{guess}"));
        Type(game, "012345");
        game.Test.Press(Key.Return);
        Until(game, () => game.Runtime.Interface.Shows(game.Test.Text("PvP/TOO_MANY_CODES", 5)));
    }

    [Theory, MayLog("create failed")]
    [InlineData("Join")]
    [InlineData("NewBattle")]
    public void ThePlayerReadsThatTooManyOfHisNetworkAreWaiting(string way)
    {
        using TestGame rival = NewPlayer(), game = NewPlayer();
        On(rival, () => Lobbies(rival).CreateAsync(new("local", Version, "a match", "463", null, WithPassword: false)));
        using var scope = game.Runtime.Enter();
        var lobbies = new LateAnswers(Lobbies(game));
        Open(game, lobbies);
        Until(game, () => game.Test.Texts().Contains("463"));

        Assert.Contains(game.Test.Text("PvP/ASK_NUMBER"), game.Test.Texts());
        // Both ways end in a request to the server: joining the rival's battle, or going through
        // the steps of a new one.
        string[] clicks = way == "Join" ? ["463", "Join"] : ["NewBattle", "FlowNext", "FlowNext", "FlowNext"];
        Array.ForEach(clicks, name => Click(game, name));
        // Waiting rises only after the real server has answered, so there is now a held answer for
        // Refuse to turn into a failure.
        Until(game, () => lobbies.Waiting > 0);
        lobbies.Refuse(new OnlineException("too many", HttpStatusCode.TooManyRequests));
        Until(game, () => game.Runtime.Interface.Shows("PvP/TOO_MANY_WAITING"));
    }

    /// <summary>The server answers only after the player has closed the window and opened it again.</summary>
    [Theory, MayLog("create failed")]
    [InlineData("Join")]
    [InlineData("Create")]
    public void APlayerWhoClosesTheWindowWhileHeJoinsLeavesNoBattleBehindAndCanBeginAnew(string wait)
    {
        using TestGame rival = NewPlayer(), game = NewPlayer();
        var theirs = On(rival, () => Lobbies(rival).CreateAsync(new("local", Version, "a match", "457", null, WithPassword: false)));
        using var scope = game.Runtime.Enter();
        var lobbies = new LateAnswers(Lobbies(game));
        Open(game, lobbies);
        Until(game, () => game.Test.Texts().Contains("457"));

        // The row is chosen in both cases, though only joining needs it.
        Click(game, "457");
        Begin();
        // From here on the server counts the player in a battle, but his window doesn't know it
        // yet.
        Until(game, () => lobbies.Waiting == 1);
        game.Test.Press(Key.Escape);
        Assert.False(game.Windows().IsOpen(WindowType.PvPBattle));

        game.Windows().OpenWindow(WindowType.PvPBattle);
        Until(game, () => game.Test.Texts().Contains("457"));
        // The row is chosen again before the old answer arrives, so that answer meets a window
        // that is already in use for something new.
        Click(game, "457");
        // The answer belongs to the closed window. It must lead to one leave and to no ticket, and
        // the rival must be alone in his battle again.
        lobbies.Answer();
        Until(game, () => lobbies.Left == 1);
        Assert.Null(game.Get<PvPBattleTickets>().Current);
        Assert.Equal(1, game.Test.Await(lobbies.GetAsync(theirs.Id))?.PlayerCount);

        Begin();
        // Waiting counts all held requests and does not fall after an answer, so 2 means the
        // second attempt. That one waits on a new source and needs its own Answer.
        Until(game, () => lobbies.Waiting == 2);
        lobbies.Answer();
        Until(game, () => game.Get<PvPBattleTickets>().Current is not null);

        void Begin()
        {
            if (wait == "Join")
                Click(game, "PvP/JOIN");
            else
                Array.ForEach(["NewBattle", "FlowNext", "FlowNext", "FlowNext"], step => Click(game, step));
        }
    }

    /// <summary>A pad has no digits, so the window shows them as buttons.</summary>
    [Fact]
    public void APadAloneTypesTheCode()
    {
        using TestGame rival = NewPlayer(), game = NewPlayer();
        var lobby = On(rival, () => Lobbies(rival).CreateAsync(new("local", Version, "a match", "460", "907110", WithPassword: true)));
        using var scope = game.Runtime.Enter();
        Open(game);
        Until(game, () => game.Test.Texts().Contains("460"));
        // The pad is used before the row is chosen, so that the window knows the player has no
        // keyboard at hand.
        game.Test.Press(Key.PadGuide);
        Press(RowOf(game, "460"));
        // Checked after the row is chosen, when the digit buttons are on the screen. Press sets
        // the focus directly and so would not notice a button that the pad can't reach.
        Assert.Empty(new ScreenAudit(game.Test).ReachFaults(byPad: true));

        // Seven digits for a code of six: the last 0 must be ignored, as the battle opens only
        // with 907110.
        foreach (var digit in "9071100")
            Press(Button(game, $"Key{digit}"));
        Press(Button(game, "Done"));
        Until(game, () => game.Get<PvPBattleTickets>().Current?.Lobby?.Id == lobby.Id);

        void Press(Control control)
        {
            game.Runtime.Interface.Focused = control;
            game.Test.Run(0.5f);
            game.Test.Press(Key.PadSouth);
        }
    }

    [Fact]
    public void ALostServerIsOneLineUntilItIsBack()
    {
        // This test kills its server, so it can't use the one that the other tests of the class
        // share.
        using var own = new ServerProcess();
        using var game = new TestGame(prepare: runtime => runtime.Settings.SetString(ServiceAddresses.OnlineKey, own.Address));
        Open(game);
        Until(game, () => game.Runtime.Interface.Shows("PvP/NO_BATTLES"));

        own.Kill();
        Until(game, () => game.Test.Texts("PvP/OFFLINE") is not []);
        // The steps of a new battle can still be taken while the server is away. Only the request
        // at their end fails.
        Array.ForEach(["NewBattle", "FlowNext", "FlowNext", "FlowNext"], step => Click(game, step));
        Until(game, () => game.Runtime.Interface.Shows("PvP/CREATE_FAILED"));

        own.StartAgain();
        // The same window is used again without being reopened, so it must recover from the failed
        // attempt by itself.
        Array.ForEach(["NewBattle", "FlowNext", "FlowNext", "FlowNext"], step => Click(game, step));
        Until(game, () => game.Get<PvPBattleTickets>().Current is not null);
        // The outage has to leave errors in the log, and they are taken from it here.
        Assert.NotEmpty(game.Test.TakeErrors());
    }

    [Fact]
    public void ABattleChangesNothingInTheStoryWhicheverModeWasLookedAt()
    {
        using var road = new Road(prepare: runtime => runtime.Settings.SetInt(ServerAddress.PortKey, server.Port));
        road.ToMenu().Click("MENU_PLAY", "DIFFICULTY_Normal", "DIFFICULTY_NEW_GAME", "LOADING_CONTINUE");
        road.AssertIsPlaying();
        road.BackToMenu();
        // Taken after a story on Normal has been started, so there is real progress that a battle
        // could spoil.
        var story = Story();

        // Insane is only looked at and left with Escape. Neither this nor the battle after it may
        // become the difficulty that the story continues with.
        road.Click("MENU_PLAY", "DIFFICULTY_Insane").Test.Press(Key.Escape);
        road.Click("PvP/BATTLE", "PvP/NEW_BATTLE", "PvP/NEXT", "PvP/NEXT", "PvP/CREATE").Await("PvP/WAITING_FOR_PLAYERS");
        road.Test.Press(Key.Escape);
        road.Click("PvP/LEAVE", "LOADING_CONTINUE");

        Assert.Equal(story, Story());
        road.Click("MENU_PLAY", "DIFFICULTY_CONTINUE", "MENU_PLAY", "LOADING_CONTINUE").AssertIsPlaying();

        // Joins the player's data, the difficulty played last and the current one into a single
        // text, so that a change in one of them makes the comparison fail.
        string Story() => Json.Write(road.Get<PlayerDataHolder>().Data) + road.Get<GlobalDataHolder>().Data.lastPlayedDifficulty
            + road.Get<DifficultyDataHolder>().GetCurrentDifficultyMode;
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhileTheArenasAreMissingTheWindowSaysSoAndStillWorks(bool breaks)
    {
        using var game = NewPlayer();
        var delivery = new StuckDelivery();
        // Bound in the window's scene, so the window waits for this delivery, which stays at 40%
        // until the test ends it.
        Open(game, build: scene => scene.Container.BindInstance<IContentDelivery>(delivery));
        Until(game, () => game.Runtime.Interface.Shows("40%"));
        Array.ForEach(["NewBattle", "FlowNext", "FlowNext", "FlowNext"], step => Click(game, step));
        // Going through the steps must not start a battle or hide the progress while the arenas
        // are missing.
        Assert.True(game.Runtime.Interface.Shows("40%"));

        // With null the delivery ends with false, otherwise with an exception. Both must lead to
        // the same line, with the buttons still in use.
        delivery.End(breaks ? new IOException("The disk is full.") : null);
        Until(game, () => game.Test.Texts("PvP/OFFLINE") is not []);
        Assert.True(Button(game, "NewBattle").IsInteractable);
    }

    [Fact]
    public void TheFocusStaysWithItsBattleWhileOthersComeAndGo()
    {
        using TestGame rival = NewPlayer(), other = NewPlayer(), game = NewPlayer();
        // Created before 459, so its row should stand above the other one, and its removal moves
        // the focused row up.
        var first = On(rival, () => Lobbies(rival).CreateAsync(new("local", Version, "a match", "458", null, WithPassword: false)));
        On(other, () => Lobbies(other).CreateAsync(new("local", Version, "a match", "459", null, WithPassword: false)));
        using var scope = game.Runtime.Enter();
        Open(game);
        Until(game, () => game.Test.Texts().Contains("459"));
        game.Test.Press(Key.F9);
        var row = game.Runtime.Interface.Focused = RowOf(game, "459");

        On(rival, () => LeaveAsync(Lobbies(rival), first));
        Until(game, () => !game.Test.Texts().Contains("458"));

        // The very same button must still have the focus: a list that built its rows anew, or gave
        // this one to another battle, would fail here.
        Assert.Same(row, game.Runtime.Interface.Focused);
        // Return acts on the focused row. Join is ready at once, because 459 is open and needs no
        // code.
        game.Test.Press(Key.Return);
        Assert.True(Button(game, "Join").IsInteractable);
    }

    [Fact]
    public void TheCodeOfABattleThatIsGoneIsNotKeptForAnother()
    {
        using TestGame rival = NewPlayer(), game = NewPlayer();
        var lobby = On(rival, () => Lobbies(rival).CreateAsync(new("local", Version, "a match", "464", "012345", WithPassword: true)));
        using var scope = game.Runtime.Enter();
        Open(game);
        Until(game, () => game.Test.Texts().Contains("464"));
        Click(game, "464");
        // Four of six digits, so the code is unfinished and stays on the screen.
        Type(game, "0123");
        Assert.Contains("0123", game.Test.Texts());

        On(rival, () => LeaveAsync(Lobbies(rival), lobby));
        Until(game, () => !game.Test.Texts().Contains("464"));
        // The digits must go with their battle, or they would be the start of a code for the next
        // one chosen.
        Assert.DoesNotContain("0123", game.Test.Texts());
    }

    /// <summary>
    /// Gives the leave a result, because On in this class takes only tasks that return one.
    /// </summary>
    private static async Task<bool> LeaveAsync(IPvPLobbyApi lobbies, PvPLobbyInfo lobby)
    {
        await lobbies.LeaveAsync(lobby);
        return true;
    }

    private static IPvPLobbyApi Lobbies(TestGame player) => player.Runtime.Project.Resolve<IPvPLobbyApi>();

    /// <summary>
    /// Goes from the label that shows the number up to the button around it. First throws when
    /// there is no such label, so wait for the number with Until before calling this.
    /// </summary>
    private static Button RowOf(TestGame game, string number) =>
        game.Runtime.Scenes.Active.GetAll<Label>().First(label => label.IsLive && label.Text == number).Object.GetInParents<Button>()!;

    /// <summary>
    /// Looks for the name of the object, not for the text on it, and takes the first match in the
    /// active scene.
    /// </summary>
    private static Button Button(TestGame game, string name) =>
        game.Runtime.Scenes.Active.GetAll<Button>().First(button => button.Object.Name == name);

    /// <summary>Slows the game down while it waits: at a test's speed it would ask the server too often, and be refused.</summary>
    private static void Until(TestGame game, Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string what = "")
    {
        // The deadline is one minute of real time, because the server is a process of its own and
        // doesn't follow the game's clock. On failure the message quotes the condition as the
        // caller wrote it.
        for (var end = DateTime.UtcNow.AddMinutes(1); !condition(); Thread.Sleep(2))
        {
            Assert.True(DateTime.UtcNow < end, $"Waited in vain for {what}");
            game.Test.Step();
        }
    }

    private static void Click(TestGame game, string what)
    {
        // The short run afterwards lets the window react before the next step looks at it.
        game.Test.Click(what);
        game.Test.Run(0.1f);
    }

    private static void Type(TestGame game, string text)
    {
        // Feeds characters rather than key presses, then steps two frames so that the window takes
        // them in.
        game.Runtime.Input.FeedText(text);
        game.Test.Step(2);
    }

    /// <summary>
    /// Loads a scene with the battle menu and opens its window. Given lobbies are bound in that
    /// scene only, so the rest of the game and On keep the real service. The caller's build runs
    /// last, after the menu's own bindings.
    /// </summary>
    private static void Open(TestGame game, IPvPLobbyApi? lobbies = null, Action<Scene>? build = null)
    {
        game.LoadWithWindows(build: scene =>
        {
            scene.Container.Install(new BattleMenuInstaller());
            scene.Container.Bind<SkinsPool>().As<IDisposable>();
            if (lobbies is not null)
                scene.Container.BindInstance(lobbies);
            build?.Invoke(scene);
        });
        game.Windows().OpenWindow(WindowType.PvPBattle);
        game.Test.Run(0.5f);
    }

    /// <summary>
    /// Enters the player's runtime for just this request, even inside another game's scope, and
    /// steps his game until the answer is there.
    /// </summary>
    private static T On<T>(TestGame player, Func<Task<T>> ask)
    {
        using var scope = player.Runtime.Enter();
        return player.Test.Await(ask());
    }

    /// <summary>
    /// Points the new game at the shared server, or at another one when a test needs an empty list.
    /// </summary>
    private TestGame NewPlayer(ServerProcess? other = null) =>
        new(prepare: runtime => runtime.Settings.SetInt(ServerAddress.PortKey, (other ?? server).Port));

    private sealed class StuckDelivery : IContentDelivery
    {
        /// <summary>
        /// Shared by all callers, so they end together. It takes a single result, so End may be
        /// called only once.
        /// </summary>
        private readonly TaskCompletionSource<bool> _end = new();

        public void End(Exception? failure)
        {
            if (failure is null)
                _end.SetResult(false);
            else
                _end.SetException(failure);
        }

        public Task<bool> NeedsDownloadAsync(IEnumerable<string> keys) => Task.FromResult(true);

        public Task<bool> EnsurePacksForAsync(IEnumerable<string> keys, Action<float>? progressed)
        {
            // Reports its progress once, before the wait begins, and the window shows this as 40%.
            progressed?.Invoke(0.4f);
            return _end.Task;
        }
    }

    /// <summary>Passes requests on to the server at once, but holds back the answers.</summary>
    private sealed class LateAnswers(IPvPLobbyApi lobbies) : IPvPLobbyApi
    {
        /// <summary>
        /// The gate that held answers wait at. Requests that come in before the next Answer share
        /// it.
        /// </summary>
        private TaskCompletionSource _answer = new();

        public int Waiting { get; private set; }

        public int Left { get; private set; }

        public string? PlayerId => lobbies.PlayerId;

        public void Answer()
        {
            // Lets go those who wait now, then sets up a new gate, so that later requests are held
            // again.
            _answer.SetResult();
            _answer = new TaskCompletionSource();
        }

        /// <summary>
        /// Fails the held requests although the server has accepted them. The gate is not replaced,
        /// so later requests fail as well.
        /// </summary>
        public void Refuse(Exception refusal) => _answer.SetException(refusal);

        /// <summary>
        /// The inner await comes first, so the battle exists on the server before its answer is
        /// held.
        /// </summary>
        public async Task<PvPLobbyInfo> CreateAsync(PvPNewBattle battle) => await Late(await lobbies.CreateAsync(battle));

        public async Task<PvPJoinResult> JoinAsync(string lobbyId, string? password) =>
            await Late(await lobbies.JoinAsync(lobbyId, password));

        public async Task LeaveAsync(PvPLobbyInfo lobby)
        {
            await lobbies.LeaveAsync(lobby);
            // Counted only when the server has confirmed the leave, which is not held back.
            Left++;
        }

        public Task<PvPLobbyInfo?> GetAsync(string lobbyId) => lobbies.GetAsync(lobbyId);

        public Task<IReadOnlyList<PvPLobbyInfo>> QueryOpenAsync(string appVersion) => lobbies.QueryOpenAsync(appVersion);

        public Task<bool> HeartbeatAsync(string lobbyId, IReadOnlyCollection<string>? present) => lobbies.HeartbeatAsync(lobbyId, present);

        public Task SetDataAsync(string lobbyId, string key, string value) => lobbies.SetDataAsync(lobbyId, key, value);

        public Task LockAsync(string lobbyId) => lobbies.LockAsync(lobbyId);

        private async Task<T> Late<T>(T answer)
        {
            Waiting++;
            await _answer.Task;
            return answer;
        }
    }
}
