/*
 * Holds the catalogue's products by id and ties those for real money to the purchase service. The
 * record and the service's start may come in either order, so both lead to Bind, which can run
 * repeatedly and raises Changed each time.
 */
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Config;
using Gloamvale.Game.Store.Platform;
using IRemoteHolder = Gloamvale.Game.Core.Config.IConfigHolder;

namespace Gloamvale.Game.Store;

/// <summary>The catalogue's products, bound to those of the purchase service anew after every delivery of the record.</summary>
public sealed class ProductIndex : IConfigObserver<ProductCatalogConcreteV2>
{
    private readonly StoreListener _listener;
    private readonly Log _log;
    private OrderedDictionary<string, ProductConcrete> _products = [];

    public ProductIndex(IRemoteHolder records, StoreProvider platform, StoreListener listener, Log log)
    {
        (_listener, _log) = (listener, log);
        platform.StoreInitializationSuccess += Bind;
        // Last, because a record handed over at once would need _listener and _log in Config1.
        records.Attach(this);
    }

    public event Action? Changed;

    public bool HasArrived { get; private set; }

    public IEnumerable<ProductConcrete> All => _products.Values;

    public ProductCatalogConcreteV2 Config1
    {
        set
        {
            _products = [];
            foreach (var product in value.products ?? [])
            {
                // The first of two equal ids wins: of "a", "b", "a" the third is logged and
                // dropped. A null entry is treated like an empty id.
                if (string.IsNullOrEmpty(product?.id) || !_products.TryAdd(product.id, product))
                    _log.Error($"The catalogue's product \"{product?.id}\" was passed by: its id is empty or taken.");
            }

            HasArrived = true;
            Bind();
        }
    }

    public ProductConcrete? Find(string? id) => id is null ? null : _products.GetValueOrDefault(id);

    private void Bind()
    {
        foreach (var product in All.Where(product => product.IsForRealMoney))
        {
            product.Product = _listener.GetProduct(product.id);
            // Asks the listener on each check, so ownership isn't frozen at the time of binding.
            product.SetOwnedChecker(() => _listener.IsProductOwned(product.id));
        }
        _log.Raise(Changed);
    }
}
