namespace Gloamvale.Game.Contracts.Damage;

/// <summary>The enemy who has caught the player, for the offer of a second chance.</summary>
public interface IRebornPopupSource
{
    event Action? OnRebornAvailabilityChange;

    bool IsRebornAvailable { get; }
}
