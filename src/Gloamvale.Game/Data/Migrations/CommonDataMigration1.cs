/*
 * Copies the old record's fields into the player's and the common holder, and touches neither when
 * there is no old record.
 */
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Records;

namespace Gloamvale.Game.Data.Migrations;

/// <summary>Splits the old common record: the spawn point now belongs to the player's.</summary>
public sealed class CommonDataMigration1(ILocalDataProvider files, PlayerDataHolder player, CommonDataHolder common) : IDataMigrate
{
    public void Migrate()
    {
        if (!files.TryLoadOld(out Old.CommonData old))
            return;

        player.Data.rememberedSpawnPoint = old.rememberedSpawnPoint;
        player.SaveCarried();
        common.Data.amountEntranceInLevel4OnMode = old.amountEntranceInLevel4OnMode;
        common.Data.amountEntranceInSpaceShooterArcade = old.amountEntranceInSpaceShooterArcade;
        common.SaveCarried();
        // Comes after both saves, so that an exception in either leaves the source for another
        // run.
        files.Delete(typeof(Old.CommonData), PathType.Persistent);
    }
}
