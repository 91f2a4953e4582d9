namespace Gloamvale.Game.Contracts.Damage;

/// <summary>Whoever caught the player, as the offer of a second chance sees him.</summary>
public interface IRebornPopupSource
{
    event Action? OnRebornAvailabilityChange;

    bool IsRebornAvailable { get; }
}
