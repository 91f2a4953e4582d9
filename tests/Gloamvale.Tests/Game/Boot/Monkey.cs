using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Boot.Menu;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.Web;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Inventory.Weapons.Traps;
using Gloamvale.Game.Levels.Level1;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Tests.Game.Boot;

/// <summary>A clumsy player on the <see cref="Road"/>. When he has left the game, he starts it again.</summary>
public sealed class Monkey : IDisposable
{
    private const int Progress = 3;

    /// <summary>His level is only a floor, so a card of the menu leads straight back.</summary>
    public const string BareLevel = "This level has no mini-game";

    private static readonly Key[] Keys =
    [
        Key.Return, Key.Return, Key.Escape, Key.Escape, Key.Space, Key.Tab, Key.Up, Key.Down, Key.Left, Key.Right, Key.O, Key.O, Key.W,
        Key.C, Key.E, Key.LeftShift, Key.B, Key.J, Key.MouseLeft, Key.MouseRight,
        Key.PadSouth, Key.PadEast, Key.PadStart, Key.PadBack, Key.PadUp, Key.PadDown, Key.PadLeft, Key.PadRight,
    ];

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

            // Files are read on other threads, in real time; he would spend all his moves waiting for them.
            if (_random.Next(3) == 0)
                Test.Until(() => !Runtime.Scenes.IsLoading);

            Check(Test.TakeExceptions() is var logged && logged is [], string.Join('\n', logged));
            Check(Test.TakeErrors().FindAll(error => !error.Contains(BareLevel)) is var errors && errors is [], string.Join('\n', errors));
            WatchProgress();
            if (Runtime.ExitCode is null)
                continue;

            Check(_seen.Contains("ExitAppPopup") && Runtime.ExitCode == 0, "The game ended unasked.");
            _road.Dispose();
            _road = new Road(_folder);
        }
    }

    /// <summary>Goes on sensibly from wherever he is, until he has been in a menu and a level that work.</summary>
    public void SoberUp()
    {
        Runtime.Input.ReleaseAll();
        Runtime.SetFocus(true);
        _road.Get<InternetCheckerController>().PretendOffline = false;
        for (var deadline = Environment.TickCount64 + 20_000; !IsAtRest();)
        {
            Check(Environment.TickCount64 < deadline && Runtime.ExitCode is null, "This screen is dead.");
            if (Array.Find(["CancelPayment", "Keep it", "Stay", "Got it", "Close", "Accept", "Tap to continue"], CanClick) is { } way)
                Test.Click(way);
            else if (_road.Game.Windows().HasModalWindows())
                Test.Press(Key.Escape);
        }

        if (_road.SceneName == Scenes.MenuScene)
        {
            CheckRunsWith(MenuEntrance.Theme);
            return;
        }

        // He may well stand in a trap of his own.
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
        var input = Runtime.Input;
        var key = Keys[_random.Next(Keys.Length)];
        var controls = Runtime.Scenes.Active.GetAll<Control>();
        var control = controls.Count > 0 ? controls[_random.Next(controls.Count)] : null;
        var (anywhere, aim) = (AnyPixel(), control?.ScreenRect.Center ?? default);
        return _random.Next(100) switch
        {
            < 25 => Did($"presses {key}", () => Test.Press(key)),
            < 30 => Did($"presses {key} twice", () => Twice(() => Test.Press(key))),
            < 35 => Did($"holds {key}", () => input.FeedKey(key, isDown: true)),
            < 40 => Did("lets go", input.ReleaseAll),
            < 70 => Did($"clicks {control?.Object.Name}", () => Test.Click(aim)),
            < 78 => Did($"clicks {control?.Object.Name} twice", () => Twice(() => Test.Click(aim))),
            < 84 => Did($"clicks {anywhere}", () => Test.Click(anywhere)),
            < 87 => Did($"drags {control?.Object.Name}", () => Test.Drag(aim, anywhere)),
            < 90 => Did("moves the sticks", () => input.FeedSticks(AnyPixel() / 360 - Vector2.One, AnyPixel() / 360 - Vector2.One)),
            < 92 => Did("changes the focus", () => Runtime.SetFocus(!Runtime.HasFocus)),
            < 93 => Did("pulls the cable", () => _road.Get<InternetCheckerController>().PretendOffline ^= true),
            _ => Did("waits", () => Test.Run(2)),
        };

        static string Did(string what, Action act)
        {
            act();
            return what;
        }
    }

    private void Twice(Action act)
    {
        act();
        Test.Step(_random.Next(12));
        _seen += " " + Windows;
        act();
    }

    private Vector2 AnyPixel() => new Vector2(_random.NextSingle(), _random.NextSingle()) * Runtime.Interface.ScreenSize;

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

        // Neither a Ghost game nor a mini-game from the menu is a story that he could lose.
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
