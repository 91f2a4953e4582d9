/*
 * Registers three particle templates in the content catalog, one for each key. AddTo pairs styles
 * with hex colours, and its local Add turns each pair into one emitter. Cloud derives from Bits,
 * so changing a value it does not override, such as Lifetime or Burst, changes both.
 */
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.World.Effects;

namespace Gloamvale.Game.Inventory.Views;

/// <summary>What flies about when an apple bursts.</summary>
public sealed class AppleImpacts : ITemplateSet
{
    public const string Plain = "AppleImpact";
    public const string Frozen = "FrozenAppleImpact";
    public const string Exploding = "ExplodingAppleImpact";

    private static readonly ParticleStyle Bits = new()
    {
        Burst = 14,
        Duration = 0,
        MostParticles = 32,
        Lifetime = (0.45f, 0.9f),
        Speed = (1.2f, 3.4f),
        Size = (0.04f, 0.1f),
        Pull = new Vector3(0, -9, 0),
        Growth = 0.6f,
        Spin = 400,
    };

    private static readonly ParticleStyle Cloud = Bits with
    {
        Speed = (0.6f, 2.4f),
        Size = (0.25f, 0.5f),
        Pull = new Vector3(0, 0.6f, 0),
        Drag = 3,
        Growth = 2.4f,
        Spin = 60,
        StartColor = Color.White with { A = 0.45f },
    };

    public void AddTo(ContentCatalog content)
    {
        Add(Plain, (Bits, 0xF6E7B0), (Bits with { Burst = 8 }, 0xD2452F));
        Add(Frozen, (Bits with { Burst = 22 }, 0xE4F6FF), (Cloud, 0x9FD4FF));
        // The largest Burst here, 26, stays under the MostParticles of 32 taken over from Bits;
        // check that limit when raising it.
        Add(Exploding, (Bits with { Burst = 26, Speed = (3, 7) }, 0xFFD25A), (Cloud, 0xFF8A3C));

        void Add(string key, params (ParticleStyle Style, uint Color)[] sprays) => content.AddTemplate(key, root =>
        {
            root.Add(new LimitedLifetimeView { LifeTime = 1 });
            foreach (var (style, hex) in sprays)
            {
                // The hex value gives the hue and the style the opacity, 0.45 for Cloud. The end
                // colour differs only in alpha, so particles fade without changing hue.
                var color = Color.Hex(hex) with { A = style.StartColor.A };
                root.Add(new ParticleEmitter(style with { StartColor = color, EndColor = color with { A = 0 } }, ItemEffects.Dots()));
            }
        });
    }
}
