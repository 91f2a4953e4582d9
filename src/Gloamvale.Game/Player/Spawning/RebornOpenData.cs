using Gloamvale.Game.Contracts.Damage;

namespace Gloamvale.Game.Player.Spawning;

/// <param name="OnTimeOutReplaceBase">Giving up does this, in place of restarting the level.</param>
/// <param name="OnTimeOutCanceledAdditional">Runs just before the reborn player is freed.</param>
/// <param name="Source">The enemy who has caught the player. If he is knocked out, the player is free at no cost.</param>
public readonly record struct RebornOpenData(
    Action? OnOpenAdditional = null, Action? OnTimeOutReplaceBase = null, Action? OnTimeOutCanceledAdditional = null,
    IRebornPopupSource? Source = null);
