/*
 * Starts a bug round if its config can be played and the player isn't caught, by setting the state
 * to which the handlers of the round respond.
 */
using Gloamvale.Game.Configs;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Minigames.Rounds;
using Gloamvale.Game.Player.State;

namespace Gloamvale.Game.Minigames.Bugs;

/// <summary>Through the eye of a security camera, the player shoots every bug before the time is up.</summary>
public sealed class MinigameBugsFacade(MinigameBugsDataHolder data, IConfigHolder config, PlayerStateHolder player, Log log)
    : RoundFacade<GameStateDto>(data, new(GameState.Ending, EndGameReason.Close))
{
    public override MiniGameType Type => MiniGameType.Bugs;

    protected override bool TryStart()
    {
        data.Config = config.MiniGamesConfig.bugs;
        // The list pattern asks for at least one wave, and a null config or null intervals fail it
        // too.
        var isPlayable = data.Config is { waveIntervals: [_, ..], volleyCount: > 0, timeLimit: > 0 };
        if (!isPlayable)
            log.Error($"The mini-game {Type} can't start: it needs waves, shots and time.");
        if (!isPlayable || player.HasState(PlayerState.IsCaught))
            return false;

        // Set last, because the handlers read the config as soon as the round is in progress.
        data.State = new(GameState.InProgress);
        return true;
    }
}
