using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Core.Audio;

namespace Gloamvale.Game.Battle.Players;

/// <summary>
/// The cries and sounds of a hit. The player who was hit hears his own without a place, the others hear them from where it happened.
/// </summary>
public sealed class NetPlayerCries(NetPlayerState state) : Component
{
    [Inject] private readonly IAudioSystem _audio = null!;
    private IClipHolder? _buzz;

    protected override void OnStart() => state.StateChanged += (_, current) =>
    {
        _buzz?.Stop();
        if (!PlayerStates.IsDisabled(current))
            return;

        Play("event:/Neighbour/Oof");
        if (current == PlayerNetState.Frozen)
            Play("event:/General/MechanicFreezeEffect");
        else if (current == PlayerNetState.Shocked)
            _buzz = Play("event:/Enemies/Shocked");
    };

    protected override void OnDisable() => _buzz?.Stop();

    private IClipHolder? Play(string sound) =>
        state.IsOwner ? _audio.PlaySound(sound) : _audio.PlaySound3DAtPosition(sound, Object.Position);
}
