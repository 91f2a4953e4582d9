namespace Gloamvale.Game.Contracts;

/// <summary>Something that may open by itself in the main menu. They are asked in their order, one after the other, and few in one visit.</summary>
public interface IMenuPopup
{
    MenuPopupOrder Order { get; }

    /// <summary>For what it needs before it can tell whether it has something to show. The player may open a window meanwhile.</summary>
    Task Prepare(CancellationToken token) => Task.CompletedTask;

    /// <summary>Completes when its windows have closed. False when it had nothing to show, which doesn't count.</summary>
    Task<bool> Show(CancellationToken token);
}

public enum MenuPopupOrder
{
    DailyBonus,
    Season,
    GoldenApples,
    Permission,
    Offer,
}
