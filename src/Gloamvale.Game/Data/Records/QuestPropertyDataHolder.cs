using System.Globalization;
using Gloamvale.Engine.Storage;
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;

namespace Gloamvale.Game.Data.Records;

public struct QuestPropertyData
{
    public List<QuestProperty>? properties;

    public struct QuestProperty(string name, string? value)
    {
        public string name = name;
        public string? value = value;
    }
}

/// <summary>Named texts that outlive a level: marks that something has happened. Every change is written at once.</summary>
public sealed class QuestPropertyDataHolder(ILocalDataProvider files, IHoldersRegistry registry)
    : DataHolder<QuestPropertyData>(files, registry)
{
    /// <summary>The story's first film has been shown. Until then no ad comes in its way.</summary>
    public const string TutorialCinematicPlayed = "TutorialCinematicPlayed";

    public event Action? OnUpdate;

    private List<QuestPropertyData.QuestProperty> Properties => Data.properties ??= [];

    public bool HasProperty(string name) => IndexOf(name) >= 0;

    public string? GetProperty(string name) => IndexOf(name) is >= 0 and var index ? Properties[index].value : null;

    /// <summary>The default when there is none. A text that is no <typeparamref name="T"/> throws.</summary>
    public T? GetProperty<T>(string name) => GetProperty(name) switch
    {
        null => default,
        var text when typeof(T).IsEnum => (T)Enum.Parse(typeof(T), text),
        var text when IsPlain(typeof(T)) => (T)Convert.ChangeType(text, typeof(T), CultureInfo.InvariantCulture),
        var text => Json.Read<T>(text),
    };

    public void SetProperty(string name, string? value)
    {
        Properties.RemoveAll(property => property.name == name);
        Properties.Add(new(name, value));
        Save();
        NotifyUpdate();
    }

    public void SetProperty<T>(string name, T value) =>
        SetProperty(name, IsPlain(typeof(T)) ? Convert.ToString(value, CultureInfo.InvariantCulture) : Json.Write(value));

    public void RemoveProperty(string name)
    {
        if (Properties.RemoveAll(property => property.name == name) == 0)
            return;

        Save();
        NotifyUpdate();
    }

    public void NotifyUpdate() => Log.Raise(OnUpdate);

    protected override QuestPropertyData CreateDefault() => new() { properties = [] };

    private static bool IsPlain(Type type) => type.IsPrimitive || type.IsEnum || type == typeof(string);

    private int IndexOf(string name) => Properties.FindIndex(property => property.name == name);
}
