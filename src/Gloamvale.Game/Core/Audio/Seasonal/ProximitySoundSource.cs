using Gloamvale.Game.Core.Util;

namespace Gloamvale.Game.Core.Audio.Seasonal;

/// <summary>A decoration that sounds when the player enters its trigger.</summary>
public sealed class ProximitySoundSource(ProximitySoundType soundType) : Component, ITriggerListener
{
    [Inject]
    private ProximitySoundController Controller { get; set; } = null!;

    public void OnTriggerEntered(Collider other)
    {
        if (other.Object.IsPlayer())
            Controller.TryPlaySound(soundType, Object);
    }
}
