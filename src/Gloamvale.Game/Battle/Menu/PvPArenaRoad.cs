using Gloamvale.Game.Battle.Lobbies;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Online.Logging;
using Gloamvale.Game.Player.Progress;

namespace Gloamvale.Game.Battle.Menu;

/// <summary>The way from the menu into the arena. The story's progress and mode stay as they are.</summary>
public sealed class PvPArenaRoad(
    PvPBattleTickets tickets, GameProgressCtrl progress, SceneController scenes, SessionDataHolder session, IAudioSystem audio, PvPLog log)
{
    /// <summary>False when the game is on its way to somewhere else.</summary>
    public bool TryTake(PvPBattleTicket ticket, IPvPLobbyApi lobbies)
    {
        if (scenes.IsChangingScene)
            return false;

        tickets.Begin(ticket, lobbies);
        try
        {
            var arena = PvPMaps.Get(ticket.Settings.Map).SceneName;
            log.Info($"battle screen: entering {arena} with {ticket}");
            session.Data.miniGameType = MiniGameType.None;
            audio.StopMusic();
            progress.ContinueLevel(arena);
            return true;
        }
        catch
        {
            // Otherwise a host's lobby would go on inviting others.
            _ = tickets.EndAsync("enter_exception");
            throw;
        }
    }
}
