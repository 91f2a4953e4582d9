using Gloamvale.Game.Battle.Arena;
using Gloamvale.Game.Battle.ConnectionTest;
using Gloamvale.Game.Battle.Lobbies;
using Gloamvale.Game.Battle.Players;

namespace Gloamvale.Scripting.State;

/// <summary>The match as this game sees it, or with whom it plays in the connection test, and where they are.</summary>
public sealed class MatchField : IStateField
{
    public string Name => "match";

    public object? Read(Runtime runtime)
    {
        if (runtime.Find<PvPSpikeSession>() is { } test)
        {
            var markers = runtime.Network.All<SpikePlayer>().Select(marker => IStateField.Rounded(marker.Object.Position)).ToArray();
            return new { test.JoinCode, test.State, Markers = markers };
        }

        return runtime.Network.Only<PvPMatch>() is not { } match ? null : new
        {
            runtime.Find<PvPArenaSession>()?.JoinCode,
            BattleCode = runtime.Project.Resolve<PvPBattleTickets>().Current?.Code,
            Mode = $"{match.Settings.Mode}",
            State = $"{match.State}",
            match.SecondsLeft,
            Red = match.ScoreRed,
            Green = match.ScoreGreen,
            Result = $"{match.Result}",
            Players = runtime.Network.All<NetPlayerState>().Select(player => new
            {
                Client = player.Owner,
                Team = $"{player.Base}",
                Position = IStateField.Rounded(player.Object.Position),
                Held = $"{player.Held}",
                State = $"{player.State}",
            }).ToArray(),
        };
    }
}
