using Gloamvale.Game.Contracts.Damage;

namespace Gloamvale.Game.Player.Spawning;

/// <param name="OnTimeOutReplaceBase">Giving up does this, in place of restarting the level.</param>
/// <param name="OnTimeOutCanceledAdditional">Runs just before the reborn player is freed.</param>
/// <param name="Source">The catcher. When he is knocked out the player goes free for nothing.</param>
public readonly record struct RebornOpenData(
    Action? OnOpenAdditional = null, Action? OnTimeOutReplaceBase = null, Action? OnTimeOutCanceledAdditional = null,
    IRebornPopupSource? Source = null);
