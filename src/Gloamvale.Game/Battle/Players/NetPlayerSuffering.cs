/*
 * Plays a pooled effect on a player's figure to suit his state, and finishes it when Recover is
 * called. Show doesn't end an earlier effect, so callers recover first.
 */
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.World.Effects;

namespace Gloamvale.Game.Battle.Players;

/// <summary>What flies about a player's figure while he can't act.</summary>
public sealed class NetPlayerSuffering(SceneObject figure) : Component
{
    [Inject] private readonly ViewPool _pool = null!;
    private StunEffect? _effect;
    /// <summary>
    /// Raised by each AddEffect and each Recover, so a load overtaken by either can tell.
    /// </summary>
    private int _turn;

    public void Show(PlayerNetState state, ICharacterSkin skin) => AddEffect(skin, state switch
    {
        PlayerNetState.Frozen => StunEffects.Frost,
        PlayerNetState.Shocked => StunEffects.Sparks,
        _ => StunEffects.Stars,
    }).Forget(Log);

    public void Recover()
    {
        _turn++;
        _effect.OrNull()?.Finish();
        _effect = null;
    }

    private async Task AddEffect(ICharacterSkin skin, string key)
    {
        // Stars turn above the head; all other effects surround the whole figure.
        var carrier = key == StunEffects.Stars ? skin.SkinComponent.Object.Find("Mouth") ?? figure : figure;
        var turn = ++_turn;
        var effect = await _pool.PopAsync<StunEffect>(key, carrier.Position, Quaternion.Identity);
        effect!.Follow(carrier);
        // If Recover comes during the await, turn is 1 and _turn 2: the late effect is pushed, not
        // kept.
        if (turn == _turn)
            _effect = effect;
        else
            effect.Push();
    }
}
