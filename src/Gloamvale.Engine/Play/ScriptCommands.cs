/*
 * Reads one script line, picks the command by its first word and returns the frames that carry it
 * out; whoever steps through them drives the game. Arguments are read and checked while the
 * command is being chosen, whereas most effects wait until the first frame is asked for. Commands
 * that wait are built from a ScriptCondition and a time limit, and ones with several stages are
 * chained with Then. Words not known here go to the vocabulary.
 */
using System.Collections;
using System.Text.Json;

namespace Gloamvale.Engine.Play;

/// <summary>Turns lines into frames. Without a main loop there is no picture, and shots and stats are passed over.</summary>
public sealed class ScriptCommands(Runtime runtime, MainLoop? loop = null, ScriptVocabulary? words = null)
{
    /// <summary>
    /// Seconds, before Until stretches them: at speed 4 the limit becomes 240 on the runtime's
    /// clock, at speed 0.5 it stays 60.
    /// </summary>
    private const float UntilLimit = 60;
    private const float FindLimit = 10;

    private static readonly JsonSerializerOptions JsonFormat = new(JsonSerializerDefaults.Web) { WriteIndented = true };

    private readonly ScriptVocabulary _words = words ?? new([], []);
    /// <summary>
    /// FeedSticks takes both sticks at once while a line names only one, so the other's last tilt
    /// is remembered here and fed again.
    /// </summary>
    private (Vector2 Left, Vector2 Right) _sticks;

    internal float Speed { get; private set; } = 1;

    private InputState Input => runtime.Input;

    /// <summary>Writes what a script has asked to know.</summary>
    public static void WriteJson(string path, object value) =>
        File.WriteAllText(Prepared(path), JsonSerializer.Serialize(value, JsonFormat));

    /// <summary>The path of a file that a script asks for, once its folder is there.</summary>
    public static string Prepared(string path)
    {
        // The full path comes first because a bare file name has no folder part to create.
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        return path;
    }

    /// <inheritdoc cref="IScriptCommand.Begin"/>
    public IEnumerable FramesOf(ScriptLine line)
    {
        // Begin has to take its words before the check for leftovers, and the check comes before
        // the first frame. So "quit now" fails without quitting.
        var frames = Begin(line);
        if (line.HasMore)
            throw new ScriptException($"\"{line.Word()}\" is a word too many");

        foreach (var frame in frames)
            yield return frame;
    }

    /// <summary>
    /// The value is already worked out when this is called; only the feeding waits for the first
    /// frame.
    /// </summary>
    private static IEnumerable Feed<T>(T value, Action<T> feed) => ScriptFrames.Once(() => feed(value));

    /// <summary>
    /// Order matters twice. Guarded cases must stand before the plain case of the same word, and
    /// arguments take their words from left to right: in "until window Map 5" the condition takes
    /// "window Map" and leaves 5 as the limit. With its limit of 0, "expect" tests once and fails
    /// in the same frame.
    /// </summary>
    private IEnumerable Begin(ScriptLine line) => line.Word() switch
    {
        "wait" => runtime.FramesFor(line.Float()),
        "until" => Until(ScriptCondition.Read(line, runtime, _words), line.FloatOr(UntilLimit)),
        "expect" => Until(ScriptCondition.Read(line, runtime, _words), 0),
        "press" => runtime.FramesOfPress(ScriptKeys.Named(line.Name()), line.FloatOr(0)),
        "hold" => Feed(ScriptKeys.Named(line.Name()), key => Input.FeedKey(key, isDown: true)),
        "release" => Feed(ScriptKeys.Named(line.Name()), key => Input.FeedKey(key, isDown: false)),
        "type" => Feed(line.Word(), Input.FeedText),
        "look" => Feed(line.Pair(), Input.FeedMovement),
        "stick" when line.Takes("left") => Feed(line.Pair(), tilt => Tilt(tilt, _sticks.Right)),
        "stick" when line.Takes("right") => Feed(line.Pair(), tilt => Tilt(_sticks.Left, tilt)),
        "stick" => throw new ScriptException("a stick is left or right"),
        "point" => Feed(line.Pair(), Point),
        "wheel" => Feed(new Vector2(0, line.Float()), Input.FeedWheel),
        "click" when line.IsAtNumber => Click(line.Pair()),
        "click" => Click(line.Word()),
        "place" when line.IsAtNumber => Place(line.Point(), line.Float(), line.Float()),
        "place" => Place(line.Word()),
        "load" => Load(line.Word()),
        "speed" => Feed(line.Float(), speed => Speed = speed > 0 ? speed : throw new ScriptException("the speed must be above 0")),
        "shot" => Feed(line.Word(), path => loop?.Screen.Capture(Prepared(path))),
        "stats" => Feed(line.Word(), WriteStats),
        "trace" => Feed(line.Word(), WriteTrace),
        "quit" => Quit(),
        var added => _words.Command(added).Begin(line, runtime),
    };

    // The limit is meant as a person would count it, however fast the game runs.
    private IEnumerable Until(ScriptCondition condition, float seconds) => runtime.FramesUntil(condition, seconds * Math.Max(Speed, 1));

    private void Tilt(Vector2 left, Vector2 right)
    {
        _sticks = (left, right);
        Input.FeedSticks(left, right);
    }

    /// <summary>As a hand does it, so that the game knows that the mouse is in use again.</summary>
    private void Point(Vector2 pixel)
    {
        // The difference must be taken before FeedPointer moves the position: from (100, 100) to
        // (130, 90) the movement is (30, -10).
        if (!Input.IsPointerCaught)
            Input.FeedMovement(pixel - Input.PointerPosition);
        Input.FeedPointer(pixel);
    }

    /// <summary>
    /// The pointer arrives one frame before the button goes down.
    /// </summary>
    private IEnumerable Click(Vector2 pixel) => Feed(pixel, Input.FeedPointer).Then(() => runtime.FramesOfPress(Key.MouseLeft));

    private IEnumerable Click(string name)
    {
        // An element that is still moving in could slip away between press and release.
        Vector2? before = null;
        Vector2? now = null;
        // Each test shifts the last point into "before", so it must run once a frame, as
        // FramesUntil does. Heights of 100, 80 and 80 in three frames pass at the third; the first
        // test can't pass, having nothing to compare with.
        var isAtRest = new ScriptCondition(
            () =>
            {
                (before, now) = (now, runtime.Interface.ClickPoint(name));
                return now is { } point && before is { } last && Vector2.Distance(point, last) < 0.5f;
            },
            () => "nothing of that name or text can be clicked");
        // The point is read inside the lambda, after the wait, when the condition has made sure
        // that it isn't null.
        return Until(isAtRest, FindLimit).Then(() => Click(now!.Value));
    }

    private IEnumerable Load(string scene)
    {
        var load = runtime.Scenes.Load(scene);
        // A failed load throws from the test itself, so the script stops with the load's own
        // message instead of waiting for the limit.
        var isDone = new ScriptCondition(
            () => load.Error is null ? load.IsDone : throw new ScriptException(load.Error.Message), () => "it is still loading");
        return Until(isDone, UntilLimit);
    }

    private IEnumerable Place(string anchorName)
    {
        var scene = runtime.Scenes.Active;
        // A name with the prefix wins over the bare one.
        var anchor = scene.Find("Pt_" + anchorName) ?? scene.Find(anchorName) ?? throw new ScriptException("there is no such anchor");
        return Place(anchor.Position, anchor.Angles.Y, Rotations.Signed(anchor.Angles.X));
    }

    private IEnumerable Place(Vector3 feet, float yaw, float pitch)
    {
        // The first one found is moved. The search happens as the line is read, the move with the
        // first frame.
        var placeable = runtime.Scenes.Active.GetAll<IPlaceable>().FirstOrDefault();
        return Feed(placeable ?? throw new ScriptException("the scene has nobody to place"), found => found.Place(feet, yaw, pitch));
    }

    /// <summary>
    /// Being an iterator, it quits only once its frames are asked for, and it adds no frame.
    /// </summary>
    private IEnumerable Quit()
    {
        runtime.Quit();
        yield break;
    }

    private void WriteTrace(string path) => File.WriteAllText(Prepared(path), TraceSheet.Draw(runtime.Trace?.Entries ?? []));

    private void WriteStats(string path)
    {
        // The path has been taken from the line by now, so the same script also runs without a
        // loop.
        if (loop is not null)
            WriteJson(path, loop.Meter.Take());
    }
}
