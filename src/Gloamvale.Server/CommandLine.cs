using System.ComponentModel;
using System.ComponentModel.DataAnnotations;
using System.Reflection;
using System.Text;

namespace Gloamvale.Server;

/// <summary>Reads the settings from the command line and the environment, and lists them.</summary>
internal static class CommandLine
{
    private const string Variables = "GLOAMVALE_SERVER_";

    private static readonly PropertyInfo[] Settings = typeof(ServerSettings).GetProperties();

    public static bool AsksForHelp(string[] arguments) => arguments.Any(argument => argument is "--help" or "-h" or "-?" or "/?" or "help");

    public static string Help()
    {
        var (text, standard) = (new StringBuilder(), new ServerSettings());
        text.AppendLine($"Settings, each also as a variable like {Variables}Port:");
        foreach (var setting in Settings)
        {
            text.Append($"  --{NameOf(setting),-16} {setting.GetCustomAttribute<DescriptionAttribute>()!.Description}");
            text.AppendLine(setting.GetValue(standard) is { } value and not (false or "") ? $" [{value}]" : "");
        }
        return text.ToString();
    }

    /// <exception cref="InvalidOperationException">There is no such setting, or it has no such value.</exception>
    /// <exception cref="ValidationException">A number is too large or too small.</exception>
    public static ServerSettings Read(string[] arguments)
    {
        var all = new ConfigurationBuilder().AddEnvironmentVariables(Variables).AddInMemoryCollection(Pairs(arguments)).Build();
        if (all.GetChildren().FirstOrDefault(given => Find(given.Key) is null) is { } unknown)
            throw new InvalidOperationException($"There is no setting \"{unknown.Key}\"; --help lists them.");
        var settings = all.Get<ServerSettings>() ?? new ServerSettings();
        settings.ProxyNetworks();
        Validator.ValidateObject(settings, new ValidationContext(settings), validateAllProperties: true);
        return settings;
    }

    private static IEnumerable<KeyValuePair<string, string?>> Pairs(string[] arguments)
    {
        for (var i = 0; i < arguments.Length; i++)
        {
            if (!arguments[i].StartsWith("--", StringComparison.Ordinal))
                throw new InvalidOperationException($"\"{arguments[i]}\" is no setting; --help lists them.");
            var (name, value) = arguments[i][2..].Split('=', 2) is [var before, var after] ? (before, after) : (arguments[i][2..], null);
            if (value is null && i + 1 < arguments.Length && !arguments[i + 1].StartsWith("--", StringComparison.Ordinal))
                value = arguments[++i];
            yield return new(name, value ?? ValueOfAlone(name));
        }
    }

    private static string ValueOfAlone(string name) => Find(name)?.Name switch
    {
        nameof(ServerSettings.Listen) => ServerSettings.EveryAddress,
        nameof(ServerSettings.Local) => bool.TrueString,
        _ => throw new InvalidOperationException($"--{name} needs a value."),
    };

    private static PropertyInfo? Find(string name) =>
        Array.Find(Settings, setting => setting.Name.Equals(name, StringComparison.OrdinalIgnoreCase));

    private static string NameOf(PropertyInfo setting) => char.ToLowerInvariant(setting.Name[0]) + setting.Name[1..];
}
