using Gloamvale.Game.Core;

namespace Gloamvale.Game.Levels;

/// <summary>
/// The models of whole places, for all of which there is no room. A scene forgets those in whose folders it has no business.
/// </summary>
public static class PlaceModels
{
    public const string CardTown = "CardTown";

    /// <summary>What only the real town has. The menu and the last film show it too.</summary>
    public static readonly IReadOnlyList<string> Town = ["Level1/Town", "Level1/House"];

    private static readonly string[] Folders = [.. Town, CardTown, Scenes.Level2, Scenes.Level3, "Arenas"];

    /// <param name="content">Has them all.</param>
    /// <param name="folders">They stay as they are.</param>
    /// <param name="keys">Single models that stay, wherever they lie.</param>
    public static void KeepOnly(ContentCatalog content, IEnumerable<string> folders, IEnumerable<string> keys)
    {
        foreach (var key in Folders.Except(folders).SelectMany(folder => content.Keys<Model>($"Models/{folder}/")).Except(keys))
            content.Unload<Model>(key);
    }
}
