using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using Gloamvale.Engine.Texts;
using Gloamvale.Game.Core;

namespace Gloamvale.Scripting.Checks;

/// <summary>
/// Every term, sound event, model and picture that the game's code names exists, also on roads that no test takes. They are known by
/// their shape among the program's strings. One that is only the beginning of a name passes, since the code may add the rest.
/// </summary>
public sealed class NameCheck : IContentCheck
{
    /// <summary>Strings that only look like terms.</summary>
    private static readonly string[] NoTerms =
    [
        "REGEX_DEFAULT_MATCH_TIMEOUT", "REWARDED_VIDEO", "APP_OPEN_VIDEO", "APP_RETURN", "SKIN_DEFAULT_minecraft",
    ];

    public IEnumerable<string> InGame(Runtime runtime)
    {
        var strings = StringsOf(typeof(Scenes).Assembly.Location);
        var sounds = runtime.Sounds.Library.All.ToList();
        var terms = runtime.Texts.AllTerms.ToList();

        // The placeholders inside texts are named as terms are.
        var texts = string.Join('\n', terms.Select(runtime.Texts.Get));
        return
        [
            .. Unknown("term", strings.Where(TextTables.LooksLikeTerm).Except(NoTerms).Where(name => !texts.Contains(name)), terms),
            .. Unknown("sound event", StartingWith("event:/"), sounds.ConvertAll(sound => sound.Path)),
            .. Unknown("model", StartingWith("Models/"), runtime.Content.Keys<Model>()),
            .. Unknown("picture", StartingWith("Pictures/"), runtime.Content.Keys<Picture>()),
            .. from sound in sounds
               from file in sound.Files
               where !runtime.Sounds.Library.HasFile(file)
               select $"The sound event \"{sound.Path}\" names the file \"{file}\", which is missing.",
        ];

        IEnumerable<string> StartingWith(string prefix) => strings.Where(text => text.StartsWith(prefix, StringComparison.Ordinal));
    }

    private static IEnumerable<string> Unknown(string kind, IEnumerable<string> named, List<string> known) =>
        from name in named
        let beginning = name.Split('{')[0]
        where !known.Exists(candidate => candidate.StartsWith(beginning, StringComparison.Ordinal))
        select $"The code names the {kind} \"{name}\", which is missing.";

    private static List<string> StringsOf(string assembly)
    {
        using var file = new PEReader(File.OpenRead(assembly));
        var metadata = file.GetMetadataReader();
        List<string> strings = [];
        for (var next = MetadataTokens.UserStringHandle(1); !next.IsNil; next = metadata.GetNextHandle(next))
            strings.Add(metadata.GetUserString(next));
        return strings;
    }
}
