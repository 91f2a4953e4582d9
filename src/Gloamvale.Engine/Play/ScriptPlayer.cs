using System.Collections;
using System.Text.Json;

namespace Gloamvale.Engine.Play;

/// <summary>
/// Plays the game from a text, a command a line, through the same input road as a person. It is advanced before each step;
/// a command yields to let a frame pass. Without a main loop there is no picture, and shots and stats are passed over.
/// </summary>
public sealed class ScriptPlayer
{
    private const float UntilLimit = 60;
    private const float FindLimit = 10;

    private static readonly JsonSerializerOptions StatsFormat = new(JsonSerializerDefaults.Web) { WriteIndented = true };

    private readonly Runtime _runtime;
    private readonly MainLoop? _loop;
    private readonly IEnumerator _steps;
    private ScriptLine? _line;

    public ScriptPlayer(string script, Runtime runtime, MainLoop? loop = null)
    {
        _runtime = runtime;
        _loop = loop;
        _steps = Play(ScriptLine.Parse(script)).GetEnumerator();
    }

    /// <summary>How many times as fast as usual the game runs.</summary>
    public float Speed { get; private set; } = 1;

    /// <summary>Which line failed and what was there instead.</summary>
    public string? Failure { get; private set; }

    private InputState Input => _runtime.Input;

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

    private static string Prepared(string path)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        return path;
    }

    private void Fail(string message)
    {
        Failure = message;
        _runtime.Log.Error(message);
        if (_loop is not null)
            _runtime.Log.Guard(Path.Combine(_runtime.DataFolder, "failed.png"), _loop.Screen.Capture);
        _runtime.Quit(1);
    }

    private IEnumerable Play(List<ScriptLine> lines)
    {
        // A script begins in its first scene, not in the emptiness before it.
        while (_runtime.Scenes.Active.Name == "")
            yield return _runtime.Scenes.IsLoading ? null : throw new ScriptException("its scene could not be loaded");

        foreach (var line in lines)
        {
            _line = line;
            var frames = Begin(line);
            if (line.HasMore)
                throw new ScriptException($"\"{line.Word()}\" is a word too many");

            foreach (var frame in frames)
                yield return frame;
            if (_runtime.ExitCode is not null)
                yield break;
        }
    }

    private IEnumerable Begin(ScriptLine line) => line.Word() switch
    {
        "wait" => Wait(line.Float()),
        "until" => Until(ScriptCondition.Read(line, _runtime), line.FloatOr(UntilLimit)),
        "expect" => Until(ScriptCondition.Read(line, _runtime), 0),
        "press" => Press(ScriptKeys.Named(line.Name()), line.FloatOr(0)),
        "hold" => Feed(ScriptKeys.Named(line.Name()), key => Input.FeedKey(key, isDown: true)),
        "release" => Feed(ScriptKeys.Named(line.Name()), key => Input.FeedKey(key, isDown: false)),
        "type" => Feed(line.Word(), Input.FeedText),
        "look" => Feed(line.Pair(), Input.FeedMovement),
        "point" => Feed(line.Pair(), Input.FeedPointer),
        "wheel" => Feed(new Vector2(0, line.Float()), Input.FeedWheel),
        "click" when line.IsAtNumber => Click(line.Pair()),
        "click" => Click(line.Word()),
        "place" when line.IsAtNumber => Place(new Vector3(line.Pair(), line.Float()), line.Float(), line.Float()),
        "place" => Place(line.Word()),
        "load" => Load(line.Word()),
        "speed" => Feed(line.Float(), speed => Speed = speed > 0 ? speed : throw new ScriptException("the speed must be above 0")),
        "shot" => Feed(line.Word(), path => _loop?.Screen.Capture(Prepared(path))),
        "stats" => Feed(line.Word(), WriteStats),
        "quit" => Feed(0, _runtime.Quit),
        var unknown => throw new ScriptException($"there is no command \"{unknown}\""),
    };

    private static IEnumerable Feed<T>(T value, Action<T> feed)
    {
        feed(value);
        yield return null;
    }

    private IEnumerable Wait(float seconds)
    {
        var end = _runtime.Clock.RealTime + seconds;
        do
            yield return null;
        while (_runtime.Clock.RealTime < end);
    }

    private IEnumerable Until(ScriptCondition condition, float seconds)
    {
        // The limit is meant as a person would count it, however fast the game runs.
        var end = _runtime.Clock.RealTime + seconds * Math.Max(Speed, 1);
        while (!condition.Holds())
        {
            if (_runtime.Clock.RealTime >= end)
                throw new ScriptException(condition.Instead());
            yield return null;
        }
    }

    private IEnumerable Press(Key key, float seconds)
    {
        Input.FeedKey(key, isDown: true);
        foreach (var frame in Wait(seconds))
            yield return frame;
        Input.FeedKey(key, isDown: false);
        yield return null;
    }

    private IEnumerable Click(Vector2 pixel) => Then(Feed(pixel, Input.FeedPointer), () => Press(Key.MouseLeft, 0));

    private IEnumerable Click(string name)
    {
        // An element that is still moving in could slip away between press and release.
        Vector2? before = null;
        Vector2? now = null;
        var isAtRest = new ScriptCondition(
            () =>
            {
                (before, now) = (now, _runtime.Interface.ClickPoint(name));
                return now is { } point && before is { } last && Vector2.Distance(point, last) < 0.5f;
            },
            () => "nothing of that name or text can be clicked");
        return Then(Until(isAtRest, FindLimit), () => Click(now!.Value));
    }

    private IEnumerable Load(string scene)
    {
        var load = _runtime.Scenes.Load(scene);
        var isDone = new ScriptCondition(() => load.Error is null ? load.IsDone : throw load.Error, () => "it is still loading");
        return Until(isDone, UntilLimit);
    }

    private IEnumerable Place(string anchorName)
    {
        var scene = _runtime.Scenes.Active;
        var anchor = scene.Find("Pt_" + anchorName) ?? scene.Find(anchorName) ?? throw new ScriptException("there is no such anchor");
        return Place(anchor.Position, anchor.Angles.Y, Rotations.Signed(anchor.Angles.X));
    }

    private IEnumerable Place(Vector3 feet, float yaw, float pitch)
    {
        var placeable = _runtime.Scenes.Active.GetAll<IPlaceable>().FirstOrDefault();
        return Feed(placeable ?? throw new ScriptException("the scene has nobody to place"), found => found.Place(feet, yaw, pitch));
    }

    private void WriteStats(string path)
    {
        if (_loop is not null)
            File.WriteAllText(Prepared(path), JsonSerializer.Serialize(_loop.Meter.Take(), StatsFormat));
    }

    private static IEnumerable Then(IEnumerable first, Func<IEnumerable> second)
    {
        foreach (var frame in first)
            yield return frame;
        foreach (var frame in second())
            yield return frame;
    }
}
