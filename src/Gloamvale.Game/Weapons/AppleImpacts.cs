/*
 * Registers the three effects of a bursting apple under the keys by which apples fetch them from
 * the view pool, and names the sound of the plain one.
 */
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.World.Effects;
using static Gloamvale.Game.World.Effects.Sprays;

namespace Gloamvale.Game.Weapons;

/// <summary>What flies about when an apple bursts.</summary>
public sealed class AppleImpacts : ITemplateSet
{
    public const string Sound = "event:/Items/AppleSplat";
    public const string Plain = "AppleImpact";
    public const string Frozen = "FrozenAppleImpact";
    public const string Exploding = "ExplodingAppleImpact";

    public void AddTo(ContentCatalog content)
    {
        // `with` makes a changed copy, so a burst of 8 here leaves the shared Bits untouched.
        content.AddSpray<AppleCrash>(Plain, (Bits, 0xF6E7B0), (Bits with { Burst = 8 }, 0xD2452F));
        content.AddSpray<AppleCrash>(Frozen, (Bits with { Burst = 22 }, 0xE4F6FF), (Cloud, 0x9FD4FF));
        content.AddSpray<AppleCrash>(Exploding, (Bits with { Burst = 26, Speed = (3, 7) }, 0xFFD25A), (Cloud, 0xFF8A3C));
    }
}
