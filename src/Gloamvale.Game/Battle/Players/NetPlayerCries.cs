using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Core.Audio;

namespace Gloamvale.Game.Battle.Players;

/// <summary>Whoever is hit is heard, as in the story: by himself wherever he is put, by the others from where it happened.</summary>
public sealed class NetPlayerCries(NetPlayerState state) : Component
{
    [Inject] private readonly IAudioSystem _audio = null!;

    protected override void OnStart() => state.StateChanged += (_, current) =>
    {
        if (CryOf(current) is not { } cry)
            return;

        if (state.IsOwner)
            _audio.PlaySound(cry);
        else
            _audio.PlaySound3DAtPosition(cry, Object.Position);
    };

    private static string? CryOf(PlayerNetState state) => state switch
    {
        PlayerNetState.Frozen => "event:/General/MechanicFreezeEffect",
        PlayerNetState.Shocked => "event:/Enemies/Shocked",
        PlayerNetState.Stunned or PlayerNetState.Out => "event:/Neighbour/Oof",
        _ => null,
    };
}
