namespace Gloamvale.Game.Player.State;

public interface IPlayerStateReader
{
    /// <summary>Raised by every write, also one that changes nothing.</summary>
    event Action? OnStateChange;

    /// <summary>True when every given flag is set.</summary>
    bool HasState(PlayerState flags);
}
