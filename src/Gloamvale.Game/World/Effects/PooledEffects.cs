using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Ui.Framework.Views;

namespace Gloamvale.Game.World.Effects;

/// <summary>Goes back to the pool when its particles have ended.</summary>
public class ViewParticle : View
{
    public override void OnPop()
    {
        base.OnPop();
        Routines.Start(PushWhenOver(Object.GetAllInChildren<ParticleEmitter>()));
    }

    private IEnumerator<Wait> PushWhenOver(List<ParticleEmitter> emitters)
    {
        do
            yield return Wait.NextFrame;
        while (emitters.Exists(static emitter => emitter.IsAlive));
        Push();
    }
}

public sealed class AppleCrash : ViewParticle;

/// <summary>Its rim pulses while it is handed out.</summary>
public sealed class ShipShieldSphereView(Material material) : View
{
    public override void OnPop()
    {
        base.OnPop();

        // The tween ends when the view goes back.
        Runtime.Tweens.Number(Object, 1, 2, 0.3f, value => material.Set("_Fresnel", value)).Looped(kind: LoopKind.BackAndForth);
    }
}
