/*
 * Lower priorities run first, whatever the order here; equal ones run in the order they are bound.
 */
namespace Gloamvale.Game.Data.Migrations;

public sealed class DataMigrationInstaller : DataMigrationInstallerBase
{
    protected override void BindAll()
    {
        Bind<LockDataMigration3>(priority: 3);
        Bind<ChapterDataMigration3>(priority: 3);
        Bind<PlayerPrefsMigration1>(priority: 1);
        Bind<CommonDataMigration1>(priority: 1);
    }
}
