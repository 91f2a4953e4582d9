using Gloamvale.Game.Contracts.Analytics;

namespace Gloamvale.Game.Contracts;

/// <summary>The golden apples. Spending stops at 0 and never fails: callers compare the price with the balance first.</summary>
public interface IApplesHolder
{
    event Action? OnApplesChange;

    /// <summary>Carries the amount that was asked for, as does <see cref="OnApplesReduce"/>.</summary>
    event Action<int>? OnApplesAdd;

    event Action<int>? OnApplesReduce;

    void AddGoldenApples(int value, ResourceItemType itemType, ItemId itemId);

    /// <param name="product">Null for the special offer.</param>
    void AddGoldenApples(int value, ProductConcrete? product);

    void AddGoldenApples(int value, SkinRarity itemId);

    /// <summary>Each call costs a write of the save file, so follow <see cref="OnApplesChange"/> and don't ask every frame.</summary>
    int GetGoldenApplesCount();

    void ReduceGoldenApples(int value, ResourceItemType itemType, ItemId itemId);

    void ReduceGoldenApples(int value, ProductConcrete product);
}
