/*
 * Brings the purchase service up and guards the way to it. Initialize reads the catalogue through
 * StoreProductBuilder, hands it to StoreListener, and moves Status from Started to Success or
 * Fail, with an event for each step. When the internet returns and Status is Fail, the same path
 * runs again. BuyProduct and RestorePurchases only start something and report whether that worked;
 * the orders themselves arrive through the listener's events.
 */
using Gloamvale.Game.Core.Time;

namespace Gloamvale.Game.Store.Platform;

/// <summary>Starts the purchase service, again when the internet comes back after a failure, and says how that went.</summary>
public sealed class StoreProvider : IDisposable
{
    private readonly StoreListener _listener;
    private readonly StoreProductBuilder _builder;
    private readonly IInternetStatus _internet;
    private readonly Log _log;

    public StoreProvider(StoreListener listener, StoreProductBuilder builder, IInternetStatus internet, Log log)
    {
        _listener = listener;
        _builder = builder;
        _internet = internet;
        _log = log;
        internet.OnInternetStatusChange += OnInternetStatusChange;
    }

    public event Action? StoreInitializationStarted;
    public event Action? StoreInitializationSuccess;
    public event Action? StoreInitializationFailed;

    public enum InitializationStatus
    {
        None = 0,
        Started = 1,
        Success = 2,
        Fail = 3,
    }

    public InitializationStatus Status { get; private set; }

    public bool IsInitSuccess => Status == InitializationStatus.Success;

    public bool IsInitFailed => Status == InitializationStatus.Fail;

    public string? PriceNote => _listener.PriceNote;

    /// <summary>Always ends with a status.</summary>
    public async Task Initialize(bool force = false)
    {
        // A start under way is not doubled, even with force. Force matters only after a success; a
        // failed start may be repeated without it.
        if (Status == InitializationStatus.Started || (IsInitSuccess && !force))
            return;

        Status = InitializationStatus.Started;
        _log.Raise(StoreInitializationStarted);
        var isUp = false;
        // Without a catalogue the right side of the && is skipped, so the listener isn't connected
        // and isUp stays false.
        await _log.GuardAsync(async () => isUp = await _builder.ReadCatalog() is { } catalog && await _listener.Initialize(catalog));

        Status = isUp ? InitializationStatus.Success : InitializationStatus.Fail;
        _log.Raise(isUp ? StoreInitializationSuccess : StoreInitializationFailed);
        // Comes after the success event, on which ProductIndex binds its products, and before
        // which no old order should be fetched.
        if (isUp)
            _listener.FetchPurchases();
    }

    /// <summary>False when nothing was begun, and so no result will follow.</summary>
    public bool BuyProduct(string productId)
    {
        // The listener's IsInitialized, unlike Status, isn't reset by a forced start, so such a
        // start doesn't block buying here.
        if (_listener.IsInitialized && _listener.GetProduct(productId) is { IsAvailable: true } product)
        {
            _listener.InitiatePurchase(product);
            return true;
        }

        _log.Error(_listener.IsInitialized
            ? "BuyProductID: FAIL. Not purchasing product, either is not found or is not available for purchase"
            : "BuyProductID FAIL. Not initialized.");
        return false;
    }

    public bool RestorePurchases()
    {
        var error = _listener.IsInitialized ? _listener.RestoreTransactions() : "Not initialized.";
        if (error is not null)
            _log.Error("RestorePurchases FAIL. " + error);
        return error is null;
    }

    public bool NeedRestoreButton() => OperatingSystem.IsMacOS();

    public void Dispose() => _internet.OnInternetStatusChange -= OnInternetStatusChange;

    private void OnInternetStatusChange(bool hasInternet)
    {
        if (hasInternet && IsInitFailed)
            Initialize(force: true).Forget(_log);
    }
}
