/*
 * Names the scenes by the strings that identify them, and sorts them into groups. Code that starts
 * from a scene name can pass it through LevelOf to fold the Minecraft variant into Level1, look up
 * its number in LevelIndices, or test it with IsPvPScene.
 */
namespace Gloamvale.Game.Core;

/// <summary>The names of the game's scenes.</summary>
public static class Scenes
{
    public const string StartScene = "StartScene";
    public const string MenuScene = "MainMenu";
    public const string LoadingScene = "LoadScene";
    public const string SpaceArcadeLoadingScene = "SpaceArcadeLoadingScene";
    public const string Level1 = "Level1";
    public const string Level1Minecraft = "Level1_Minecraft";
    public const string Level2 = "Level2";
    public const string Level3 = "Level3";
    public const string Level4 = "Level4";
    public const string SpaceShooterArcadeLevel = "SpaceShooterArcade";
    public const string Level1PvP = "Level1_PvP";
    public const string Level2PvP = "Level2_PvP";
    public const string Level3PvP = "Level3_PvP";
    public const string MarsCityPvP = "MarsCity_PvP";

    public static readonly IReadOnlyList<string> PvPScenes = [Level1PvP, Level2PvP, Level3PvP, MarsCityPvP];
    public static readonly IReadOnlyList<string> AllGameScenes = [Level1, Level1Minecraft, Level2, Level3, Level4, SpaceShooterArcadeLevel];

    /// <summary>
    /// Level1_Minecraft has no entry under its own name; LevelOf turns it into Level1, which gives
    /// 1. The arcade and PvP scenes have no number, so a lookup must allow for a missing key.
    /// </summary>
    public static readonly IReadOnlyDictionary<string, int> LevelIndices =
        new Dictionary<string, int> { [Level1] = 1, [Level2] = 2, [Level3] = 3, [Level4] = 4 };

    /// <summary>The level as saves and doors know it, whatever it is built of.</summary>
    public static string LevelOf(string sceneName) => sceneName == Level1Minecraft ? Level1 : sceneName;

    /// <summary>
    /// Null gives false, since the list holds no null. The comparison is exact, including case.
    /// </summary>
    public static bool IsPvPScene(string? sceneName) => PvPScenes.Contains(sceneName);
}
