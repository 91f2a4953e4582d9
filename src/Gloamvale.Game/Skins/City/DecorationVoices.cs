using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Audio.Seasonal;

namespace Gloamvale.Game.Skins.City;

/// <summary>What some of the town's decorations say to whoever comes near.</summary>
internal static class DecorationVoices
{
    private const float Earshot = 2;

    public static EnvironmentSoundsData Sounds => new()
    {
        enable = true,
        proximitySounds =
        [
            Sound(ProximitySoundType.NewYearAnimalIce, "event:/InventoryItems/Impacts/Ice"),
            Sound(ProximitySoundType.NewYearAnimalBell, "event:/Things/Bell"),
        ],
    };

    /// <summary>It comes from the middle of the ornaments, so they must stand close together.</summary>
    public static void GiveTo(SceneObject element, BundleId bundle, Bounds ornaments)
    {
        ProximitySoundType? voice = bundle switch
        {
            BundleId.Winter => ProximitySoundType.NewYearAnimalIce,
            BundleId.Circus => ProximitySoundType.NewYearAnimalBell,
            _ => null,
        };
        if (voice is not { } type)
            return;

        // On the layer that only the player meets, and no ray.
        var zone = element.AddChild("Voice", ornaments.Center);
        zone.Layer = Layers.BillboardText;
        zone.Add(new BoxCollider { Size = ornaments.Size + new Vector3(2 * Earshot), IsTrigger = true });
        zone.Add(new ProximitySoundSource(type));
    }

    private static ProximitySound Sound(ProximitySoundType type, string clip) =>
        new() { type = type, clips = [clip], minDelay = 20, maxDelay = 40 };
}
