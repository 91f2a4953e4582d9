using System.Xml.Linq;
using Dapper;
using Microsoft.AspNetCore.DataProtection.Repositories;

namespace Gloamvale.Server.Data;

/// <summary>Keeps the keys of ASP.NET's tokens where all nodes find them.</summary>
public sealed class TokenKeyTable(Databases databases) : IXmlRepository
{
    private volatile int _known;

    public IReadOnlyCollection<XElement> GetAllElements()
    {
        var keys = databases.Accounts.ReadAsync(db => db.QueryAsync<string>("SELECT Value FROM Secrets WHERE Name LIKE 'token-%'"))
            .GetAwaiter().GetResult().Select(XElement.Parse).ToArray();
        _known = keys.Length;
        return keys;
    }

    /// <summary>
    /// A key is named after how many its maker knew of. So when two nodes find at once that one is missing, the first one's stands;
    /// the other reads the list again after this and uses it too.
    /// </summary>
    public void StoreElement(XElement element, string friendlyName) =>
        databases.Accounts.KeepAsync(db => db.ExecuteAsync(
            "INSERT INTO Secrets (Name, Value) VALUES (@Name, @Value) ON CONFLICT DO NOTHING",
            new { Name = $"token-{_known}", Value = element.ToString(SaveOptions.DisableFormatting) }))
            .GetAwaiter().GetResult();
}
