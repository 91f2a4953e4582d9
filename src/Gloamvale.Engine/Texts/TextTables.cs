using System.Globalization;
using System.Text.Json;
using System.Text.RegularExpressions;
using Gloamvale.Engine.Storage;

namespace Gloamvale.Engine.Texts;

/// <summary>The texts of the current language by term. A language is a folder of flat JSON files, named by its code.</summary>
public sealed partial class TextTables
{
    /// <summary>The stored setting that holds the name of the language the player chose.</summary>
    public const string SavedLanguageKey = "Language";

    private const string PadSuffix = "_PAD";
    private const string NameFile = "Language.json";
    private const string NameTerm = "LANGUAGE_NAME";

    private readonly string _folder;
    private readonly StoredSettings _settings;
    private readonly Log _log;
    private readonly List<ITextParameters> _parameters = [];
    private Dictionary<string, string>? _terms;
    private Dictionary<string, string>? _padTwins;

    public TextTables(string folder, StoredSettings settings, Log log)
    {
        _folder = folder;
        _settings = settings;
        _log = log;
        Languages = FindLanguages();
        Language = Match(settings.GetString(SavedLanguageKey)) ?? Language.English;
    }

    /// <summary>Raised before the texts change, for those who must get ready for a script.</summary>
    public event Action<Language>? LanguageLoading;

    public event Action? LanguageChanged;

    /// <summary><see cref="IsPadInUse"/> has changed.</summary>
    public event Action? DeviceChanged;

    /// <summary>The English name of the language the operating system is set to.</summary>
    public static string DeviceLanguage => CultureInfo.CurrentUICulture.EnglishName;

    /// <summary>The languages that have tables, English first.</summary>
    public IReadOnlyList<Language> Languages { get; }

    public Language Language { get; private set; }

    /// <summary>Meanwhile a term gives way to its twin that ends in "_PAD", where it has one.</summary>
    public bool IsPadInUse
    {
        get;
        internal set
        {
            if (field == value)
                return;

            field = value;
            _log.Raise(DeviceChanged);
        }
    }

    public IEnumerable<string> AllTerms => Terms.Keys;

    private Dictionary<string, string> Terms => _terms ??= ReadAll(new[] { Language.English, Language }.Distinct());

    private Dictionary<string, string> PadTwins => _padTwins ??= Terms
        .Where(entry => entry.Key.EndsWith(PadSuffix, StringComparison.Ordinal))
        .ToDictionary(entry => entry.Key[..^PadSuffix.Length], entry => entry.Value);

    /// <summary>Capitals and digits, joined by underscores or behind a topic such as "PvP/": nothing that a player should read.</summary>
    public static bool LooksLikeTerm(string text) => TermShape().IsMatch(text);

    public bool Has(string term) => Terms.ContainsKey(term);

    /// <summary>What a language's own tables hold, read anew.</summary>
    public IReadOnlyDictionary<string, string> TermsOf(Language language) => ReadAll([language]);

    /// <summary>The same by table, which is named after its topic.</summary>
    public IReadOnlyDictionary<string, IReadOnlyDictionary<string, string>> TablesOf(Language language) =>
        FilesOf(language).ToDictionary(path => Path.GetFileNameWithoutExtension(path), path =>
            (IReadOnlyDictionary<string, string>)ReadTable(path));

    /// <summary>The term's text: in English where the language lacks it, and the term itself where English does too.</summary>
    /// <remarks>A missing term is logged as an error; where it may be missing, ask <see cref="Has"/> first.</remarks>
    public string Get(string term)
    {
        var text = (IsPadInUse ? PadTwins.GetValueOrDefault(term) : null) ?? Terms.GetValueOrDefault(term) ?? Missing(term);
        return _parameters.Count == 0 || !text.Contains('{') ? text : Placeholders.Fill(text, ParameterValue);
    }

    public string Format(string term, params object?[] arguments) =>
        arguments.Length == 0 ? Get(term) : Placeholders.FillFor(Language, Get(term), arguments);

    /// <summary>Until it is removed, the source fills named placeholders in every text that is looked up.</summary>
    public void AddParameters(ITextParameters source) => _parameters.Add(source);

    public void RemoveParameters(ITextParameters source) => _parameters.Remove(source);

    /// <summary>
    /// The language of that name, else one that differs only by region, as "English (Canada)" from English, or by its own variant, as
    /// "Norwegian Bokmål (Norway)" from Norwegian.
    /// </summary>
    public Language? Match(string name) =>
        Languages.FirstOrDefault(language => IsSame(language.Name, name))
        ?? Languages.FirstOrDefault(language => IsSame(WithoutRegion(language.Name), WithoutRegion(name)))
        ?? Languages.FirstOrDefault(language => IsSame(WithoutRegion(language.Name), name.Split(' ')[0]));

    /// <summary>Changes the language; false when there are no tables for it.</summary>
    /// <param name="remember">Whether this is the player's choice, to be kept for the next start.</param>
    public bool SetLanguage(string name, bool remember = true)
    {
        if (Match(name) is not { } language)
            return false;
        if (remember)
            _settings.SetString(SavedLanguageKey, language.Name);
        if (language == Language)
            return true;

        _log.Raise(LanguageLoading, language);
        Language = language;
        _terms = _padTwins = null;
        _log.Raise(LanguageChanged);
        return true;
    }

    [GeneratedRegex("^([A-Z][A-Z0-9]*(_[A-Za-z0-9]+)+|[A-Z][A-Za-z]*[a-z][A-Za-z]*/[A-Z][A-Z0-9_]+)$")]
    private static partial Regex TermShape();

    private static bool IsSame(string a, string b) => a.Equals(b, StringComparison.OrdinalIgnoreCase);

    private static string WithoutRegion(string name) => name.Split('(')[0].Trim();

    private string Missing(string term)
    {
        // Plain words pass through here as well, such as a title that a remote record brings.
        if (LooksLikeTerm(term))
            _log.ErrorOnce($"There is no term \"{term}\".");
        return term;
    }

    private string? ParameterValue(string name) =>
        _parameters.Select(source => source.GetParameterValue(name)).FirstOrDefault(value => value is not null);

    private List<Language> FindLanguages()
    {
        List<Language> languages = [Language.English];
        if (!Directory.Exists(_folder))
            return languages;

        foreach (var folder in Directory.GetDirectories(_folder).Order(StringComparer.Ordinal))
        {
            var code = Path.GetFileName(folder);
            if (code != Language.English.Code && ReadTable(Path.Combine(folder, NameFile)).TryGetValue(NameTerm, out var name))
                languages.Add(new Language(name, code));
        }

        return languages;
    }

    private Dictionary<string, string> ReadAll(IEnumerable<Language> languages)
    {
        var terms = new Dictionary<string, string>();
        foreach (var (term, text) in languages.SelectMany(FilesOf).SelectMany(ReadTable))
            terms[term] = text;
        return terms;
    }

    private IEnumerable<string> FilesOf(Language language)
    {
        var folder = Path.Combine(_folder, language.Code);
        return Directory.Exists(folder) ? Directory.GetFiles(folder, "*.json").Order(StringComparer.Ordinal) : [];
    }

    private Dictionary<string, string> ReadTable(string path)
    {
        try
        {
            return Json.Read<Dictionary<string, string>>(File.ReadAllText(path));
        }
        catch (Exception error) when (error is JsonException || SafeFile.IsDiskError(error))
        {
            _log.Error($"The text table {path} could not be read: {error.Message}");
            return [];
        }
    }
}
