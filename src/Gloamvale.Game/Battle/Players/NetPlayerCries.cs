using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Core.Audio;

namespace Gloamvale.Game.Battle.Players;

/// <summary>
/// The cries and sounds of a hit. The player who was hit hears his own without a place, the others hear them from where it happened.
/// </summary>
public sealed class NetPlayerCries(NetPlayerState state) : Component
{
    [Inject] private readonly IAudioSystem _audio = null!;

    protected override void OnStart() => state.StateChanged += (_, current) =>
    {
        if (!PlayerStates.IsDisabled(current))
            return;

        Play("event:/Neighbour/Oof");
        if (current == PlayerNetState.Frozen)
            Play("event:/General/MechanicFreezeEffect");
        else if (current == PlayerNetState.Shocked)
            Play("event:/Enemies/Shocked");
    };

    private void Play(string sound)
    {
        if (state.IsOwner)
            _audio.PlaySound(sound);
        else
            _audio.PlaySound3DAtPosition(sound, Object.Position);
    }
}
