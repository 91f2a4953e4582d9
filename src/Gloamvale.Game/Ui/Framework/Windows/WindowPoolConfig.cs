namespace Gloamvale.Game.Ui.Framework.Windows;

/// <summary>A window and the content key of its template.</summary>
public readonly record struct WindowConfig(WindowType Type, string Name);

/// <summary>Windows that a scene has.</summary>
public sealed record WindowPoolConfig(IReadOnlyList<WindowConfig> WindowConfigs)
{
    public static WindowPoolConfig Of(params IEnumerable<WindowType> types) =>
        new([.. types.Select(type => new WindowConfig(type, WindowTemplates.KeyOf(type)))]);

    /// <summary>Every window that has a template.</summary>
    public static WindowPoolConfig All(ContentCatalog content) =>
        Of(Enum.GetValues<WindowType>().Where(type => content.Has<Template>(WindowTemplates.KeyOf(type))));
}
