namespace Gloamvale.Game.Data.Migrations;

/// <summary>
/// Carries old data into its new form, once for each installation. The class name is saved as the mark that it has run, and must
/// never change. The marks can be lost, so where there is no old data a migration leaves the current records alone.
/// </summary>
public interface IDataMigrate
{
    void Migrate();
}

/// <summary>Marks a migration of the status record itself, which runs before all others.</summary>
public interface IMigrationStatus;
