using Gloamvale.Engine.Network;
using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Battle.Rules;

namespace Gloamvale.Game.Ui.Battle;

/// <summary>Somebody who has left the match, or whose line has broken. He comes back on a new line, so only his name and team tell that it is he.</summary>
internal readonly record struct PvPGonePlayer(string Nickname, PvPBase Team, int NamesakesLeft)
{
    /// <param name="network">The match, in which he may still be counted.</param>
    /// <param name="gone">The one who is just going.</param>
    public static PvPGonePlayer Of(NetworkWorld network, NetPlayerState gone) =>
        new(gone.Nickname, gone.Base, Count(network, gone.Nickname, gone.Base, except: gone));

    public bool IsBack(NetworkWorld network) => Count(network, Nickname, Team) > NamesakesLeft;

    private static int Count(NetworkWorld network, string nickname, PvPBase team, NetPlayerState? except = null)
    {
        var count = 0;
        foreach (var player in network.All<NetPlayerState>())
            count += player != except && player.Base == team && player.Nickname == nickname ? 1 : 0;
        return count;
    }
}
