/*
 * Keeps a tally of the sounds that start and writes it to a file at each listen line. The first
 * line subscribes Hear and so writes an empty list; later ones write what Hear has counted since
 * and clear it. The tally lives in the command, so one instance must serve all the lines of a run.
 */
using Gloamvale.Engine.Sound;

namespace Gloamvale.Scripting.Commands;

/// <summary><c>listen FILE.txt</c>: what could be heard since the last such line, for players who have only pictures.</summary>
public sealed class ListenCommand : IScriptCommand
{
    private const float Audible = 0.02f;
    private const float Loud = 0.3f;
    private const string Prefix = "event:/";

    private readonly Dictionary<string, int> _heard = [];
    private bool _listens;

    public string Name => "listen";

    public IEnumerable Begin(ScriptLine line, Runtime runtime)
    {
        var path = line.Word();
        return ScriptFrames.Once(() => Write(path, runtime));
    }

    private static string Direction(Vector3 place) => Vector3.Abs(place) switch
    {
        var way when way.Y > MathF.Max(way.X, way.Z) => place.Y > 0 ? "above" : "below",
        var way when way.X > way.Z => place.X > 0 ? "to the right" : "to the left",
        _ => place.Z > 0 ? "ahead" : "behind",
    };

    private void Write(string path, Runtime runtime)
    {
        // A second subscription would count each sound twice.
        if (!_listens)
            runtime.Sounds.Started += Hear;
        _listens = true;
        File.WriteAllLines(ScriptCommands.Prepared(path),
            _heard.Select(sound => sound.Value == 1 ? sound.Key : $"{sound.Key}, {sound.Value} times"));
        _heard.Clear();
    }

    private void Hear(SoundStart sound)
    {
        if (sound.Loudness < Audible)
            return;

        // The whole description is the key, so only sounds alike in all its parts are counted
        // together. A sound "event:/door" of loudness 0.1 at (3, 0, -4) with a muffling of 1
        // becomes "door, faint, 5 m behind, through a wall".
        var what = $"{sound.Path.Replace(Prefix, "")}{(sound.Loudness < Loud ? ", faint" : "")}"
            + (sound.Place is { } place && place.Length() > 1 ? $", {MathF.Round(place.Length())} m {Direction(place)}" : "")
            + sound.Muffling switch { > 1 => ", through a floor", > 0 => ", through a wall", _ => "" };
        _heard[what] = _heard.GetValueOrDefault(what) + 1;
    }
}
