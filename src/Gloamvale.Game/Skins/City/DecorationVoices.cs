/*
 * Gives bundles their sounds in two steps that share one table. SoundsOf lists the sounds of the
 * air and those heard close by, for the whole level at once, whatever is worn. GiveTo puts a
 * trigger zone around the ornaments of one element, and the zone carries only a sound type, which
 * has to match a type in that list.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Audio.Seasonal;

namespace Gloamvale.Game.Skins.City;

/// <summary>What a look of the town sounds like: its decorations when the player is near, and the air above him.</summary>
internal static class DecorationVoices
{
    private const float Earshot = 2;

    /// <summary>
    /// No two bundles share a type, so a zone's type stands for one clip. A bundle without an entry
    /// gets no zone: Summer, for one, is heard only in the air.
    /// </summary>
    private static readonly Dictionary<BundleId, (ProximitySoundType Type, string Clip)> Voices = new()
    {
        [BundleId.Winter] = (ProximitySoundType.NewYearAnimalIce, "event:/InventoryItems/Impacts/Ice"),
        [BundleId.Circus] = (ProximitySoundType.NewYearAnimalBell, "event:/Things/Bell"),
        [BundleId.Chinese] = (ProximitySoundType.NewYearBigTree, "event:/Looks/Lantern"),
        [BundleId.Gingerbread] = (ProximitySoundType.NewYearSanta, "event:/Looks/Cookie"),
        [BundleId.Colors1] = (ProximitySoundType.Pumpkin, "event:/Looks/Pots"),
        [BundleId.Rework] = (ProximitySoundType.Skeleton, "event:/Looks/Joints"),
        [BundleId.Spring] = (ProximitySoundType.Whisper, "event:/Looks/Whisper"),
    };

    /// <summary>
    /// The witch is no bundle, so her cackle is added beside the table; her own template carries
    /// the source for it.
    /// </summary>
    public static EnvironmentSoundsData SoundsOf(CitySkinDataHolder town)
    {
        return new()
        {
            enable = true,
            environmentSounds =
            [
                Around("event:/Looks/Sleigh", BundleId.Winter, EnvironmentSoundType.FlyingAbovePlayer),
                Around("event:/Looks/Gull", BundleId.Summer, EnvironmentSoundType.FlyingAbovePlayer),
                Around("event:/Looks/Fireworks", BundleId.Chinese, EnvironmentSoundType.Binaural),
            ],
            proximitySounds =
                [.. Voices.Values.Select(voice => Near(voice.Type, voice.Clip)), Near(ProximitySoundType.Witch, "event:/Looks/Cackle")],
        };

        // The isHeard test reads the map anew at each call, so these sounds follow a change of
        // look. A single slot in the bundle is enough.
        EnvironmentSound Around(string clip, BundleId bundle, EnvironmentSoundType type) => new()
        {
            type = type,
            clips = [clip],
            minDelay = 30,
            maxDelay = 90,
            pathPointsDistance = 30,
            pathHeight = 16,
            pathTime = 5,
            isHeard = () => town.Data.Slots.Any(slot => town.Data.BundleOf(slot.Quarter, slot.Category) == bundle),
        };
    }

    /// <summary>It comes from the middle of the ornaments, so they must stand close together.</summary>
    public static void GiveTo(SceneObject element, BundleId bundle, Bounds ornaments)
    {
        if (!Voices.TryGetValue(bundle, out var voice))
            return;

        // On the layer that only the player meets, and no ray.
        var zone = element.AddChild("Voice", ornaments.Center);
        zone.Layer = Layers.BillboardText;
        // Earshot counts twice, once for each side: ornaments 6 wide get a zone 10 wide.
        zone.Add(new BoxCollider { Size = ornaments.Size + new Vector3(2 * Earshot), IsTrigger = true });
        zone.Add(new ProximitySoundSource(voice.Type));
    }

    private static ProximitySound Near(ProximitySoundType type, string clip) =>
        new() { type = type, clips = [clip], minDelay = 20, maxDelay = 40 };
}
