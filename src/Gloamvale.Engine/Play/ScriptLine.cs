using System.Globalization;
using System.Text.RegularExpressions;

namespace Gloamvale.Engine.Play;

/// <summary>A script asked for something that is not so, or can't be understood.</summary>
public sealed class ScriptException(string message) : Exception(message);

/// <summary>One command of a script; its words are taken one after another.</summary>
public sealed partial class ScriptLine
{
    private readonly Queue<Match> _words;

    private ScriptLine(int number, string text)
    {
        Number = number;
        Text = text.Trim();
        _words = new(Words().Matches(text).TakeWhile(word => !word.Value.StartsWith('#')));
    }

    public int Number { get; }

    public string Text { get; }

    public bool HasMore => _words.Count > 0;

    public bool IsAtNumber =>
        _words.TryPeek(out var word) && float.TryParse(word.Value, NumberStyles.Float, CultureInfo.InvariantCulture, out var number)
        && float.IsFinite(number);

    public static List<ScriptLine> Parse(string script) =>
        [.. script.Split('\n').Select((text, index) => new ScriptLine(index + 1, text)).Where(line => line.HasMore)];

    public string Word() => _words.TryDequeue(out var word) ? word.Groups["text"].Value : throw new ScriptException("a word is missing");

    /// <summary>A name of one word or more, up to the next number.</summary>
    public string Name()
    {
        var name = Word();
        while (HasMore && !IsAtNumber)
            name += " " + Word();
        return name;
    }

    public bool Takes(string word) => _words.TryPeek(out var next) && next.Value == word && _words.TryDequeue(out _);

    public float Float() =>
        IsAtNumber ? float.Parse(Word(), CultureInfo.InvariantCulture) : throw new ScriptException("a number is missing");

    public float FloatOr(float otherwise) => HasMore ? Float() : otherwise;

    public Vector2 Pair() => new(Float(), Float());

    public Vector3 Point() => new(Pair(), Float());

    /// <summary>A value of an enumeration by its name, in any case.</summary>
    public T OneOf<T>()
        where T : struct, Enum
    {
        var word = Word();
        return Enum.TryParse<T>(word, ignoreCase: true, out var value) && Enum.IsDefined(value)
            ? value
            : throw new ScriptException($"\"{word}\" is no {typeof(T).Name}");
    }

    [GeneratedRegex("""
        "(?<text>[^"]*)"|(?<text>\S+)
        """)]
    private static partial Regex Words();
}
