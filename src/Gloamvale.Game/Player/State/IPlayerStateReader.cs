namespace Gloamvale.Game.Player.State;

public interface IPlayerStateReader
{
    /// <summary>True when every given flag is set.</summary>
    bool HasState(PlayerState flags);
}
