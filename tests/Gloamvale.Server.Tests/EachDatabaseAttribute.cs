using System.Reflection;
using Xunit.Sdk;

namespace Gloamvale.Server.Tests;

/// <summary>Runs a test on SQLite, and on PostgreSQL where tests/with-postgres has started one.</summary>
public sealed class EachDatabaseAttribute : DataAttribute
{
    public static readonly string? Postgres = Environment.GetEnvironmentVariable("TEST_POSTGRES");

    public override IEnumerable<object[]> GetData(MethodInfo testMethod) => Postgres is null ? [["SQLite"]] : [["SQLite"], ["PostgreSQL"]];
}

/// <summary>A test that needs several nodes on one database.</summary>
public sealed class PostgresFactAttribute : FactAttribute
{
    public PostgresFactAttribute()
    {
        if (EachDatabaseAttribute.Postgres is null)
            Skip = "It needs tests/with-postgres.";
    }
}
