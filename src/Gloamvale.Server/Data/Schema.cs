using System.Reflection;
using Dapper;
using DbUp;
using DbUp.Builder;
using Microsoft.Data.Sqlite;
using Npgsql;

namespace Gloamvale.Server.Data;

/// <summary>Runs the scripts that a database hasn't had. They only ever add, so nodes of an older version go on beside it.</summary>
internal static class Schema
{
    private const long Lock = 47700;

    /// <returns>The connection string.</returns>
    public static string ApplyToFile(string path)
    {
        MakePrivate(path);
        var address = new SqliteConnectionStringBuilder { DataSource = path, ForeignKeys = true }.ConnectionString;
        using (var connection = new SqliteConnection(address))
            connection.Execute("PRAGMA journal_mode = WAL");

        Apply(DeployChanges.To.SqliteDatabase(address));
        return address;
    }

    /// <summary>Its folder may have been there before, and open to everybody. New files beside it get its rights.</summary>
    private static void MakePrivate(string path)
    {
        if (OperatingSystem.IsWindows())
            return;
        const UnixFileMode OwnerOnly = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        File.Open(path, new FileStreamOptions { Mode = FileMode.OpenOrCreate, Access = FileAccess.Write, UnixCreateMode = OwnerOnly })
            .Dispose();
        foreach (var file in new[] { path, path + "-wal", path + "-shm" }.Where(File.Exists))
        {
            try
            {
                File.SetUnixFileMode(file, OwnerOnly);
            }
            catch (UnauthorizedAccessException)
            {
                // Some disks know no rights.
            }
        }
    }

    public static void ApplyToPostgres(string address)
    {
        // Kept ones would be missing elsewhere.
        address = new NpgsqlConnectionStringBuilder(address) { Pooling = false }.ConnectionString;
        using var connection = new NpgsqlConnection(address);
        connection.Open();
        connection.Execute("SELECT pg_advisory_lock(@Lock)", new { Lock });
        Apply(DeployChanges.To.PostgresqlDatabase(address));
        connection.Execute("SELECT pg_advisory_unlock(@Lock)", new { Lock });
    }

    private static void Apply(UpgradeEngineBuilder database)
    {
        var result = database
            .WithScriptsEmbeddedInAssembly(Assembly.GetExecutingAssembly(), name => name.EndsWith(".sql", StringComparison.Ordinal))
            .WithTransactionPerScript()
            .WithVariablesDisabled()
            .LogToNowhere()
            .Build()
            .PerformUpgrade();
        if (!result.Successful)
            throw new InvalidOperationException($"The database can't be brought up to date: {result.Error.Message}", result.Error);
    }
}
