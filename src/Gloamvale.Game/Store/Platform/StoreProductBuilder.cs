/*
 * Waits for the remote records to arrive, then turns the catalogue's JSON into a ProductCatalog. A
 * catalogue without valid products and unreadable JSON are logged and both come back as null, on
 * which StoreProvider.Initialize ends as failed.
 */
using System.Text.Json;
using Gloamvale.Engine.Storage;
using Gloamvale.Game.Configs;
using IRemoteHolder = Gloamvale.Game.Core.Config.IConfigHolder;

namespace Gloamvale.Game.Store.Platform;

/// <summary>Reads the purchase service's catalogue from its record.</summary>
public sealed class StoreProductBuilder(IRemoteHolder records, Runtime runtime)
{
    /// <summary>Null when the record is broken or names no product.</summary>
    public async Task<ProductCatalog?> ReadCatalog()
    {
        // No token or time limit is given here, so StoreProvider's status stays Started for as
        // long as the records are missing.
        await runtime.Scheduler.Until(() => records.IsInit);
        try
        {
            if (Json.Read<ProductCatalog>(records.GetJson<ProductCatalog>()) is { HasValidProducts: true } catalog)
                return catalog;
            runtime.Log.Error("[StoreProductBuilder] The catalogue holds no valid product.");
        }
        catch (JsonException error)
        {
            runtime.Log.Error("[StoreProductBuilder] The catalogue can't be read: " + error.Message);
        }
        return null;
    }
}
