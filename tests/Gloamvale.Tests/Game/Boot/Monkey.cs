using Gloamvale.Benchmarks.Monkey;
using Gloamvale.Game.Boot.Menu;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Levels.Level1;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Weapons.Traps;

namespace Gloamvale.Tests.Game.Boot;

/// <summary>A clumsy player on the <see cref="Road"/>. When he has left the game, he starts it again.</summary>
public sealed class Monkey : IDisposable
{
    private const int Progress = 3;

    /// <summary>Logged when the monkey picks a mini-game in the menu, as the test's level is only a floor.</summary>
    public const string BareLevel = "This level has no mini-game";

    /// <summary>Logged when the monkey looks for a battle, as there is no server.</summary>
    public const string NoServer = "svc: failed";

    private static readonly string[] WaysOut =
        ["CancelPayment", "NEW_GAME_NO", "Stay", "POP_BUT_GOT_IT", "Close", "Sell", "Accept", "LOADING_CONTINUE"];

    private readonly TempFolder _folder = new();
    private readonly List<string> _trail = [];
    private readonly Random _random;
    private Road _road;
    private string _seen = "";
    private bool _hasProgress;
    private bool _wasAsked;

    public Monkey(int seed) => (_random, _road) = (new Random(seed), new Road(_folder));

    private TestRuntime Test => _road.Test;

    private Runtime Runtime => _road.Runtime;

    private string Windows => _road.Game.ShownWindows();

    public void Fumble(int times)
    {
        for (var i = 0; i < times; i++)
        {
            _seen = Windows;
            _trail.Add($"{_road.SceneName} [{_seen}] {Act()}");
            Test.Step(_random.Next(3) == 0 ? _random.Next(40) : _random.Next(3));

            // Files are read on other threads, in real time: without this wait, loading would use up all moves.
            if (_random.Next(3) == 0)
                Test.Until(() => !Runtime.Scenes.IsLoading);

            Check(Test.TakeExceptions() is var logged && logged is [], string.Join('\n', logged));
            var errors = Test.TakeErrors().FindAll(error => !error.Contains(BareLevel) && !error.Contains(NoServer));
            Check(errors is [], string.Join('\n', errors));
            WatchProgress();
            if (Runtime.ExitCode is null)
                continue;

            Check(_seen.Contains("ExitAppPopup") && Runtime.ExitCode == 0, "The game ended unasked.");
            _road.Dispose();
            _road = new Road(_folder);
        }
    }

    /// <summary>Stops the random moves, and plays on until both the menu and a level have been seen to work.</summary>
    public void SoberUp()
    {
        new ClumsyHands(Runtime, _random).SoberUp();
        for (var deadline = Environment.TickCount64 + 20_000; !IsAtRest();)
        {
            Check(Environment.TickCount64 < deadline && Runtime.ExitCode is null, "This screen is dead.");
            var isInALaterLevel = _road.SceneName is Scenes.Level2 or Scenes.Level3;
            if (isInALaterLevel && CanClick("ToMenu"))
                Test.Click("ToMenu");
            else if (Array.Find(WaysOut, CanClick) is { } way)
                Test.Click(way);
            else if (isInALaterLevel || _road.Game.Windows().HasModalWindows())
                Test.Press(Key.Escape);
        }

        if (_road.SceneName == Scenes.MenuScene)
        {
            CheckRunsWith(MenuEntrance.Theme);
            return;
        }

        // The monkey may have caught itself in one of its traps.
        Runtime.Scenes.Active.GetAll<Trap>().FindAll(trap => !trap.IsInHands).ForEach(trap => trap.Disable());
        Test.Until(() => !_road.Get<IPlayerStateReader>().HasState(PlayerState.IsFrozen), seconds: 20);
        Test.Run(1);
        CheckRunsWith(Level1Installer.Theme);
        Check(Runtime.Input.IsPointerCaught, "The pointer is free.");
        _road.AssertIsPlaying();
    }

    public void Dispose()
    {
        _road.Dispose();
        _folder.Dispose();
    }

    private string Act()
    {
        var (what, frames) = new ClumsyHands(Runtime, _random).Next();
        foreach (var _ in frames)
        {
            Test.Step();
            _seen += _seen.EndsWith(Windows, StringComparison.Ordinal) ? "" : $" {Windows}";
        }

        return what;
    }

    private bool CanClick(string text) => Runtime.Interface.ClickPoint(text) is not null;

    private void WatchProgress()
    {
        // The answer takes effect some moves after the question, behind the loading window.
        _wasAsked |= _seen.Contains(nameof(WindowType.StartNewGame));
        ref var player = ref _road.Get<PlayerDataHolder>().Data;
        ref var levels = ref player.availableLevelsCount;
        Check(!_hasProgress || levels == Progress || _wasAsked, "The progress is lost, and he never saw the question.");
        _hasProgress &= levels == Progress;
        if (Runtime.Scenes.IsLoading || (_road.SceneName, Windows) is not (Scenes.Level1, ""))
            return;

        // Neither a Ghost game nor a mini-game from the menu is progress that a new game would lose.
        (_wasAsked, _hasProgress) = (false, player.currentDifficulty is not (null or "" or nameof(DifficultyMode.Ghost)));
        levels = Progress;
    }

    private bool IsAtRest()
    {
        Test.Run(0.6f);
        return !Runtime.Scenes.IsLoading && (_road.SceneName, Windows) is (Scenes.MenuScene, "MainMenuCenterBar") or (Scenes.Level1, "");
    }

    private void CheckRunsWith(string theme)
    {
        var (settings, buses) = (_road.Get<SettingsHolder>(), Runtime.Sounds);
        Check(Runtime.Clock.TimeScale == 1 && Runtime.Physics.IsSimulating, "The game stands still.");
        Check(_road.Get<IAudioSystem>().CurrentThemeClip == theme, "The music is wrong.");
        Check(buses.Bus(AudioEventSystem.ThemesBus).Muted != settings.Music, "The music ignores its option.");
        Check(buses.Bus(AudioEventSystem.SoundsBus).Muted != settings.Sounds, "The sounds ignore their option.");
    }

    private void Check(bool holds, string complaint)
    {
        if (!holds)
            Assert.Fail($"{complaint}\n{string.Join('\n', _trail.TakeLast(10))}\n{_road.SceneName} [{Windows}]");
    }
}
