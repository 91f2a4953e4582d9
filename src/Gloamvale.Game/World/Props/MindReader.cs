/*
 * Plays a particle effect and a sound for effectDuration seconds at a press. _isBusy, set and
 * cleared by the Effect routine, drops presses in that time and makes UpdateHud offer an inactive
 * button.
 */
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Player.Hands;

namespace Gloamvale.Game.World.Props;

public sealed class MindReader(ParticleEmitter effectSystem, float effectDuration) : UsableObject
{
    [Inject] private readonly PlayerInteractSystem _hands = null!;
    private bool _isBusy;

    public override void Interact()
    {
        if (_isBusy)
            return;

        Routines.Start(Effect());
        InvokeInteractEvent();
    }

    public override void UpdateHud() => Offer(_isBusy ? SpecialButtonStates.Inactive : SpecialButtonStates.Interact);

    private IEnumerator<Wait> Effect()
    {
        _isBusy = true;
        PlayHere("event:/General/MindReaderEffect");
        effectSystem.Play();
        // Comes after the flag has changed, since this object's UpdateHud picks the button from
        // it.
        _hands.UpdateHud();
        yield return Wait.Seconds(effectDuration);
        effectSystem.Stop();
        _isBusy = false;
        _hands.UpdateHud();
    }
}
