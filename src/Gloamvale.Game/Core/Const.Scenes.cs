/*
 * Builds the lists of scene names and the map from scene to sound banks, once, when the static
 * fields of the class are initialized. Both lists start from the game scenes and pass through
 * WithPvPScenes. The bank lists grow out of shared base arrays, so a bank added to a base reaches
 * each variant built on it.
 */
namespace Gloamvale.Game.Core;

public static partial class Const
{
    /// <summary>Every scene that a scene change may name.</summary>
    public static readonly IReadOnlyList<string> AvailableScenes =
        WithPvPScenes([.. Scenes.AllGameScenes, Scenes.SpaceArcadeLoadingScene, Scenes.MenuScene, Scenes.LoadingScene]);

    public static readonly IReadOnlyList<string> AvailableLevels = WithPvPScenes([.. Scenes.AllGameScenes]);

    /// <summary>The sound banks that are loaded with a scene. A scene without an entry has none.</summary>
    public static readonly IReadOnlyDictionary<string, string[]> LevelAudioBanks = ListAudioBanks();

    /// <summary>
    /// Appends to the list it is given and returns that same list. Callers pass a fresh copy; a
    /// shared list would grow with every call.
    /// </summary>
    public static List<string> WithPvPScenes(List<string> scenes)
    {
        scenes.AddRange(Scenes.PvPScenes);
        return scenes;
    }

    private static Dictionary<string, string[]> ListAudioBanks()
    {
        string[] town =
        [
            "Level1", "MiniGame-Wires", "Player", "GeneralCity", "Tutorial", "Sewerage", "MusicalInstruments", "MinigameDendroids",
            "LeverMinigame", "PoliceCameras", "Robocat", "AgathaArc", "CamerasMinigame", "CinematicCity", "MaryArc", "PeterArc", "Agata",
            "Mary", "MrCao",
        ];
        // Spreading copies the names, so the town array stays as it is for the Minecraft variant,
        // which adds other banks to it and gets neither "BrancyArc" nor "Catapult".
        string[] level1 = [.. town, "TutorialTheme", "BrancyArc", "Catapult"];
        string[] level2 = ["Level2", "MinigameDendroids", "Level2Basement", "Robocat", "Player", "MaryArc", "MiniGame-Wires"];
        string[] level3 = ["Level3", "Player", "Robocat", "MinigameDendroids", "Level3MarsBase"];
        // Variants add to their base: level3 has 5 banks, so Level3PvP gets 6 and MarsCityPvP 8. A
        // repeated key in this initializer would silently replace the earlier entry.
        return new()
        {
            [Scenes.MenuScene] = ["MainMenu", "DailyBonus", "MainMenuTheme"],
            [Scenes.Level1] = level1,
            [Scenes.Level1PvP] = [.. level1, "PvPThemes"],
            [Scenes.Level1Minecraft] = [.. town, "Level1PixelMode", "TutorialTheme"],
            [Scenes.Level2] = level2,
            [Scenes.Level2PvP] = [.. level2, "PvPThemes"],
            [Scenes.Level3] = level3,
            [Scenes.Level3PvP] = [.. level3, "PvPThemes"],
            [Scenes.MarsCityPvP] = [.. level3, "GeneralCity", "Catapult", "PvPThemes"],
            [Scenes.SpaceShooterArcadeLevel] = ["Level4", "Level4Airplane"],
        };
    }
}
