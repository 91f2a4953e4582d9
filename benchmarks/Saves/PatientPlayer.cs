using System.Collections;
using System.Diagnostics;
using Gloamvale.Engine.Play;
using Gloamvale.Game.Battle.Mode;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Web;
using Gloamvale.Game.Online.Connection;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Scripting;
using Gloamvale.Scripting.Solving;

namespace Gloamvale.Benchmarks.Saves;

/// <summary>A game without a window that goes to the menu. Lines of its scripts that fail are left out.</summary>
internal sealed class PatientPlayer : IDisposable
{
    private const int MostWindows = 30;
    private const int MostTries = 8;

    private readonly MainThreadScope _scope;
    private readonly Solver _solver;
    private readonly Stopwatch? _clock;

    /// <param name="data">The game's folder.</param>
    /// <param name="records">The file that has the remote records.</param>
    /// <param name="port">The server's; 0 for none. With a server, the game goes by the clock on the wall.</param>
    /// <param name="heard">Gets the log, which is printed otherwise.</param>
    public PatientPlayer(string data, string records, int port = 0, Action<LogEntry>? heard = null)
    {
        Runtime = new Runtime(new RuntimeOptions
        {
            DataFolder = data,
            ContentFolder = ContentFolder.Find(),
            Console = heard is null ? Console.Out : null,
            IsRepeatable = port == 0,
            Seed = port == 0 ? 1 : null,
        });
        Runtime.Log.Written += heard;
        _clock = port == 0 ? null : Stopwatch.StartNew();
        (_scope, _solver) = (Runtime.Enter(), new Solver(Runtime));
        Runtime.Settings.SetInt(ServerAddress.PortKey, port);
        Runtime.Settings.SetString(ServiceAddresses.RemoteConfigsKey, records);
        GameSetup.Start(Runtime);
        Runtime.Scenes.Load(Scenes.StartScene);
        Play("until window PrivacyPolicy 3\nclick Accept");
        Play("until window DailyBonusPopup\nwait 0.6\npress Escape\nuntil not window DailyBonusPopup");
    }

    public Runtime Runtime { get; }

    public Solver Solver => _solver;

    /// <returns>False when a line failed. Those after it are left out.</returns>
    public bool Play(string lines)
    {
        var isDone = true;
        Play(MovesOf(lines, () => isDone = false));
        return isDone;
    }

    /// <inheritdoc cref="Play(string)"/>
    public IEnumerable MovesOf(string lines, Action? failed = null)
    {
        var commands = new ScriptCommands(Runtime, words: GameScripts.Vocabulary());
        return _solver.Attempt(ScriptLine.Parse(lines).SelectMany(line => commands.FramesOf(line).Cast<object?>()), reason =>
        {
            Runtime.Log.Info($"Left out: {reason}");
            failed?.Invoke();
        });
    }

    /// <summary>Ends early when somebody quits the game.</summary>
    public void Play(IEnumerable frames)
    {
        foreach (var _ in frames.Cast<object?>().TakeWhile(_ => Runtime.ExitCode is null))
        {
            Runtime.Step(Clock.FixedStep);
            if (_clock is not null && TimeSpan.FromSeconds(Runtime.Clock.RealTime) - _clock.Elapsed is { TotalMilliseconds: >= 1 } early)
                Thread.Sleep(early);
        }
    }

    public void CloseWindows() => Play(ClosingWindows());

    public IEnumerable ClosingWindows()
    {
        var windows = Runtime.Need<IWindowHandler>();
        for (var window = 0; window < MostWindows && windows.HasModalWindows(); window++)
        {
            foreach (var frame in _solver.Dismiss())
                yield return frame;
        }
    }

    /// <summary>Goes back to the menu, also from a match, the way to it or its result. Logs an error when that isn't possible.</summary>
    public void GoHome()
    {
        for (var tries = 0; tries < MostTries; tries++)
        {
            CloseWindows();
            if (Play("expect not window LoadingWindow\nexpect window PvPEntryPanel"))
                return;
            if (Play("expect window LoadingWindow"))
                Play("until text \"LOADING_CONTINUE\" 20\nclick \"LOADING_CONTINUE\"");
            else if (!Play("expect text PvP/BACK_TO_MENU\nclick PvP/BACK_TO_MENU"))
                Play($"press Escape\nclick \"{(Runtime.Find<PvPModeController>() is null ? "ToMenu" : "Leave")}\"");
            Play("wait 1");
        }

        if (Runtime.ExitCode is null)
            Runtime.Log.Error($"He finds no way home from {Runtime.Scenes.Active.Name}, under "
                + $"{Runtime.Need<IWindowHandler>().GetTopWindow()?.Type}.");
    }

    public void Dispose()
    {
        Runtime.Dispose();
        _scope.Dispose();
    }
}
