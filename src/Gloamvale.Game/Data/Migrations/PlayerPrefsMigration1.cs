/*
 * Copies values from the key-value settings into the global and player records and then deletes
 * the keys listed in OldKeys. Migrate fills a record when any of those keys exists or when the
 * record is new. Both records are saved before the first deletion, because SaveCarried throws if
 * carried data was not written, and the old keys then remain for another run.
 */
using Gloamvale.Engine.Storage;
using Gloamvale.Game.Data.Records;

namespace Gloamvale.Game.Data.Migrations;

/// <summary>Moves what the first releases kept in the stored settings into the global and the player's record.</summary>
public sealed class PlayerPrefsMigration1(GlobalDataHolder global, PlayerDataHolder player, StoredSettings settings) : IDataMigrate
{
    private static readonly string[] OldKeys =
    [
        "EventFebruarySeasonReward2023", "GameLaunch", "FirstLaunch", "Tutorial", "LastAppVersion", "LastPlayedDifficultyMode",
        "PolicyAccept", "FreeApples", "SolarSystemFreeSkinbox", "DifficultyMode", "PreviousMode",
    ];

    public void Migrate()
    {
        var hasOldData = OldKeys.Any(settings.Has);
        if (hasOldData || global.IsNew)
            MigrateGlobal(ref global.Data);
        if (hasOldData || player.IsNew)
            MigratePlayer(ref player.Data);

        global.SaveCarried(hasOldData);
        player.SaveCarried(hasOldData);
        foreach (var key in OldKeys)
            settings.Delete(key);
        settings.Flush();
    }

    private void MigrateGlobal(ref GlobalData data)
    {
        data.gameLaunchCount = settings.GetInt("GameLaunch");
        // Only a stored 1 means that the first launch is over.
        data.isFirstLaunch = settings.GetInt("FirstLaunch") != 1;
        data.isTutorialActive = settings.GetInt("Tutorial", 1) == 1;
        data.lastApplicationVersion = settings.GetString("LastAppVersion");
        data.lastPlayedDifficulty = settings.GetString("LastPlayedDifficultyMode");
        // Acceptance was stored as 3; any other number counts as not accepted.
        data.privacyPolicyAccepted = settings.GetInt("PolicyAccept") == 3;
        data.firstEntryRewardReceived = settings.GetInt("FreeApples") == 1;
        // Inverted against the line above: 0 means received, and a missing key reads as 1, not
        // received.
        data.solarSystemSkinboxReceived = settings.GetInt("SolarSystemFreeSkinbox", 1) == 0;
    }

    private void MigratePlayer(ref PlayerData data)
    {
        data.currentDifficulty = settings.GetString("DifficultyMode");
        data.previousDifficulty = settings.GetString("PreviousMode");
        data.lastLevelName = settings.GetString("LastVisitedLevel");
    }
}
