namespace Gloamvale.Game.Contracts;

/// <summary>The one road on which apples, items, skins and everything else are granted.</summary>
public interface IPayoutProvider
{
    /// <param name="source">Where it comes from, such as "QuestSource". Skins remember it.</param>
    void GivePayout(string? source, IEnumerable<ProductPayout> payouts);
}
