using Gloamvale.Engine.Network;
using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Battle.Rules;

namespace Gloamvale.Game.Ui.Battle;

/// <summary>
/// Somebody who has left the match, or whose line has broken. If he comes back it is on a new line, but to the same seat.
/// </summary>
internal readonly record struct PvPGonePlayer(int Number, string Nickname, PvPBase Team)
{
    public PvPGonePlayer(NetPlayerState gone) : this(gone.Number, gone.Nickname, gone.Base)
    {
    }

    public bool IsBack(NetworkWorld network)
    {
        foreach (var player in network.All<NetPlayerState>())
        {
            if (player.Number == Number && player.Nickname == Nickname)
                return true;
        }
        return false;
    }
}
