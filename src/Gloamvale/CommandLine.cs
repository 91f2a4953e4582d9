/*
 * Turns the program's arguments into one immutable record, or into a FormatException whose message
 * can be shown as it is. Parse starts from the defaults of the properties and takes the words from
 * left to right, each option replacing the record by a changed copy. The private helpers check a
 * value before it gets in, and what depends on two options is checked at the end.
 */
namespace Gloamvale;

internal sealed record CommandLine
{
    public const string Usage = """
        Gloamvale [options]
          --data DIR      the folder for saves, settings and the log
          --scene NAME    start in this scene, for example Yard or Gallery/Physics
          --size WxH      the size of the window
          --mute          no sound
          --play FILE     play by a script (docs/play.md); with - by lines from standard input
          --no-window     play the script without picture and sound, as fast as it goes
          --real-time     play it by the clock on the wall, and go on between lines from standard input
          --seed N        the same chances as in every run with this number
          --developer     with the developer's tools
          --check-content list the mistakes in all scenes, templates and graphs, and end
          --help          list these options, and end
        """;

    public const string StandardInput = "-";

    private const int LongestSide = 8192;

    /// <summary>
    /// DoNotVerify gives the path even when the folder doesn't exist yet.
    /// </summary>
    public string DataFolder { get; private init; } = Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify),
        "Gloamvale");

    public string Scene { get; private init; } = "StartScene";

    public (int Width, int Height) Size { get; private init; } = (1280, 720);

    public bool IsMute { get; private init; }

    public bool HasWindow { get; private init; } = true;

    public bool IsRealTime { get; private init; }

    public int? Seed { get; private init; }

    public bool IsDeveloper { get; private init; }

    public bool ChecksContent { get; private init; }

    public bool AsksForHelp { get; private init; }

    /// <summary>
    /// Null without --play. StandardInput stands here for the console instead of a file.
    /// </summary>
    public string? ScriptFile { get; private init; }

    /// <exception cref="FormatException">The message says what is wrong.</exception>
    public static CommandLine Parse(string[] arguments)
    {
        var words = new Queue<string>(arguments);
        var line = new CommandLine();
        while (words.TryDequeue(out var option))
        {
            // A repeated option overrides the earlier one: after --seed 1 --seed 2 the seed is 2.
            line = option switch
            {
                "--data" => line with { DataFolder = Folder(Value()) },
                "--scene" => line with { Scene = Value() },
                "--size" => line with { Size = ParseSize(Value()) },
                "--mute" => line with { IsMute = true },
                "--no-window" => line with { HasWindow = false },
                "--real-time" => line with { IsRealTime = true },
                "--seed" => line with { Seed = ParseSeed(Value()) },
                "--developer" => line with { IsDeveloper = true },
                "--check-content" => line with { ChecksContent = true },
                "--help" or "-h" => line with { AsksForHelp = true },
                "--play" => line with { ScriptFile = Existing(Value()) },
                _ => throw new FormatException($"There is no option {option}.\n\n{Usage}"),
            };

            // Takes the next word off the queue, so that the loop doesn't read it as an option.
            string Value() => words.TryDequeue(out var value) ? value : throw new FormatException($"{option} needs a value.");
        }

        // Only here are all options known, so their order doesn't matter. Program relies on this
        // rule: without a window it plays the script without asking whether there is one.
        return line is { HasWindow: false, ScriptFile: null } ? throw new FormatException("--no-window needs --play.") : line;
    }

    private static string Existing(string file) =>
        file == StandardInput || File.Exists(file) ? file : throw new FormatException($"There is no file {file}.");

    private static string Folder(string path)
    {
        if (string.IsNullOrWhiteSpace(path))
            throw new FormatException("--data needs the name of a folder.");

        // Goes up to the root, where GetDirectoryName gives null. If /a/b is a file, the path
        // /a/b/c is refused at the second step, before anything tries to make a folder there.
        for (var part = Path.GetFullPath(path); part is not null; part = Path.GetDirectoryName(part))
        {
            if (File.Exists(part))
                throw new FormatException($"--data needs a folder, but {part} is a file.");
        }

        return path;
    }

    private static int ParseSeed(string text) =>
        int.TryParse(text, out var seed) ? seed : throw new FormatException($"{text} is no whole number.");

    private static (int, int) ParseSize(string text)
    {
        // 1280x720 gives two parts; 1280 alone gives one and 1280x720x2 gives three, and both are
        // refused.
        if (text.Split('x') is not [var w, var h] || !int.TryParse(w, out var width) || !int.TryParse(h, out var height))
            throw new FormatException($"{text} is no size like 1280x720.");

        return width is > 0 and <= LongestSide && height is > 0 and <= LongestSide
            ? (width, height)
            : throw new FormatException($"A window can't be {text}: each side has 1 to {LongestSide} pixels.");
    }
}
