using Gloamvale.Game.Data.Files;

namespace Gloamvale.Game.Data.Migrations;

/// <param name="Priority">Lower runs earlier.</param>
public readonly record struct MigrationPriority(int Priority, Type Type);

public sealed class DataMigrationHandler(
    List<MigrationPriority> migrations, MigrationStatusesHolder statuses, Container container, Runtime runtime)
{
    public event Action<string>? ErrorEvent;

    /// <summary>Runs what has not run yet. A failure ends the game: playing on would build on data that is half moved.</summary>
    public void Migrate()
    {
        var ordered = migrations
            .OrderByDescending(migration => migration.Type.IsAssignableTo(typeof(IMigrationStatus)))
            .ThenBy(migration => migration.Priority);
        try
        {
            foreach (var migration in ordered)
                RunOnce(migration.Type);
        }
        catch (Exception error)
        {
            ErrorEvent?.Invoke(error.Message);
            runtime.Quit(exitCode: 1);
            throw;
        }
    }

    private void RunOnce(Type migration)
    {
        if (statuses.GetStatus(migration.Name).completed)
            return;

        runtime.Log.Info(migration.FormattedName());
        ((IDataMigrate)container.Create(migration)).Migrate();
        statuses.GetStatus(migration.Name).completed = true;
        statuses.Save();
    }
}
