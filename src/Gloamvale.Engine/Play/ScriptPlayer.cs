using System.Collections;

namespace Gloamvale.Engine.Play;

/// <summary>Plays the game a command a line, through the same input road as a person. It is advanced before each step.</summary>
public sealed class ScriptPlayer : IDisposable
{
    private static readonly object Standstill = new();
    private static readonly TimeSpan ListeningTime = TimeSpan.FromMilliseconds(50);

    private readonly Runtime _runtime;
    private readonly MainLoop? _loop;
    private readonly ScriptCommands _commands;
    private readonly IEnumerator<object?> _steps;
    private ScriptLine? _line;

    /// <summary>Plays a text. The first command that fails ends the run.</summary>
    public ScriptPlayer(string script, Runtime runtime, MainLoop? loop = null, ScriptVocabulary? words = null)
    {
        (_runtime, _loop, _commands) = (runtime, loop, new ScriptCommands(runtime, loop, words));
        _steps = Play(ScriptLine.Parse(script)).GetEnumerator();
    }

    /// <summary>Plays lines as they come, and answers each.</summary>
    public ScriptPlayer(TextReader lines, TextWriter answers, Runtime runtime, MainLoop? loop = null, ScriptVocabulary? words = null)
    {
        (_runtime, _loop, _commands) = (runtime, loop, new ScriptCommands(runtime, loop, words));
        _steps = Converse(lines, answers).GetEnumerator();
    }

    /// <summary>Whether the game waits for the next line, or runs on.</summary>
    public bool StandsStill { get; init; } = true;

    /// <summary>How many times as fast as usual the game runs.</summary>
    public float Speed => _commands.Speed;

    /// <summary>The next line has not come yet, so no step may be taken.</summary>
    public bool IsListening => _steps.Current == Standstill;

    /// <summary>The seconds that the next step may take: who steers needs short ones, however slow the pictures come.</summary>
    public float LongestStep => _steps.Current as float? ?? float.PositiveInfinity;

    /// <summary>Which line failed and what was there instead.</summary>
    public string? Failure { get; private set; }

    public void Advance()
    {
        try
        {
            if (_runtime.ExitCode is null && !_steps.MoveNext())
                _runtime.Quit();
        }
        catch (Exception exception)
        {
            var where = _line is null ? "before its first line" : $"in line {_line.Number} ({_line.Text})";
            Fail($"The script failed {where}: {exception.Message}.");
        }
    }

    public void Dispose() => _steps.Dispose();

    /// <summary>False when the command is over; the answer then says how it went.</summary>
    private static bool TryAdvance(IEnumerator frames, ref string answer)
    {
        try
        {
            if (frames.MoveNext())
                return true;
            answer = "ok";
        }
        catch (Exception exception)
        {
            answer = $"failed: {exception.Message.ReplaceLineEndings(" ")}";
        }

        return false;
    }

    private void Fail(string message)
    {
        Failure = message;
        _runtime.Log.Error(message);
        if (_loop is not null)
            _runtime.Log.Guard(Path.Combine(_runtime.DataFolder, "failed.png"), _loop.Screen.Capture);
        _runtime.Quit(1);
    }

    /// <summary>A script begins in its first scene, not in the emptiness before it.</summary>
    private IEnumerable UntilFirstScene()
    {
        while (_runtime.Scenes.Active.Name == "")
            yield return _runtime.Scenes.IsLoading ? null : throw new ScriptException("its scene could not be loaded");
    }

    private IEnumerable<object?> Play(List<ScriptLine> lines)
    {
        foreach (var frame in UntilFirstScene())
            yield return frame;

        foreach (var line in lines.TakeWhile(_ => _runtime.ExitCode is null))
        {
            foreach (var frame in _commands.FramesOf(_line = line))
                yield return frame;
        }
    }

    private IEnumerable<object?> Converse(TextReader lines, TextWriter answers)
    {
        foreach (var frame in UntilFirstScene())
            yield return frame;

        while (_runtime.ExitCode is null)
        {
            var next = Task.Run(lines.ReadLine);
            while (!next.Wait(StandsStill ? ListeningTime : TimeSpan.Zero))
                yield return StandsStill ? Standstill : null;
            if (next.Result is null)
                yield break;

            foreach (var frame in ScriptLine.Parse(next.Result).SelectMany(line => Answer(line, answers)))
                yield return frame;
        }
    }

    private IEnumerable<object?> Answer(ScriptLine line, TextWriter answers)
    {
        var answer = "failed: the game has ended";
        var frames = _commands.FramesOf(line).GetEnumerator();
        try
        {
            while (TryAdvance(frames, ref answer))
                yield return frames.Current;
        }
        finally
        {
            answers.WriteLine(answer);
            answers.Flush();
        }
    }
}
