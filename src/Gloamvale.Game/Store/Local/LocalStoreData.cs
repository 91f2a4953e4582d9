namespace Gloamvale.Game.Store.Local;

public enum OrderState
{
    /// <summary>Paid, and not yet confirmed by the game.</summary>
    Pending = 0,

    /// <summary>Kept only for what is bought once.</summary>
    Confirmed = 1,

    /// <summary>Waits for approval, which the next start gives.</summary>
    Deferred = 2,
}

public record struct Order
{
    public string transactionId;
    public string productId;
    public OrderState state;
}

public struct LocalStoreData
{
    public List<Order>? orders;
}
