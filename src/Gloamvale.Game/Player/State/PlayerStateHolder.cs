/*
 * Holds the player's flags as one value and raises the event after each write, so listeners read
 * the new state.
 */
namespace Gloamvale.Game.Player.State;

public sealed class PlayerStateHolder(Log log) : IPlayerStateReader
{
    private PlayerState _state;

    public event Action? OnStateChange;

    /// <summary>
    /// Asked for None, this is true and HasAnyState is false.
    /// </summary>
    public bool HasState(PlayerState flags) => (_state & flags) == flags;

    public bool HasAnyState(PlayerState flags) => (_state & flags) != 0;

    public void SetState(PlayerState flags, bool value)
    {
        _state = value ? _state | flags : _state & ~flags;
        log.Raise(OnStateChange);
    }

    /// <summary>Clears the flags if all are set, else sets them all.</summary>
    public void ToggleState(PlayerState flags) => SetState(flags, !HasState(flags));
}
