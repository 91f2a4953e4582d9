/*
 * Binds the handler and its status record, and collects the migrations that a subclass names in
 * BindAll.
 */
using Gloamvale.Game.Data.Holders;

namespace Gloamvale.Game.Data.Migrations;

/// <summary>Has the migrations run before the container creates its first service.</summary>
public abstract class DataMigrationInstallerBase : IInstaller
{
    private readonly List<MigrationPriority> _dataMigrates = [];

    public void Install(Container container)
    {
        container.FirstResolving += () => container.Resolve<DataMigrationHandler>().Migrate();
        // The list is still empty here: BindAll fills it below, before the first resolve sets the
        // handler going.
        container.Bind<DataMigrationHandler>().WithArguments(_dataMigrates);
        container.BindDataHolder<MigrationStatusesHolder, MigrationStatuses>();
        BindAll();
    }

    protected abstract void BindAll();

    protected void Bind<TMigration>(int priority)
        where TMigration : IDataMigrate => _dataMigrates.Add(new MigrationPriority(priority, typeof(TMigration)));
}
