/*
 * Registers one fountain spray for each team in the content catalog, under the same two keys that
 * HomecomingOf gives out, so a key finds its spray only once AddTo has run.
 */
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.World.Effects;

namespace Gloamvale.Game.Battle.Players;

public sealed class BattleEffects : ITemplateSet
{
    private const string RedHomecoming = "Battle/RedHomecoming";
    private const string BlueHomecoming = "Battle/BlueHomecoming";

    /// <summary>The fountain at the home of a team that has brought an apple there.</summary>
    public static string HomecomingOf(PvPBase team) => team == PvPBase.A ? RedHomecoming : BlueHomecoming;

    public void AddTo(ContentCatalog content)
    {
        AddFountain(RedHomecoming, 0xFF5A4A);
        AddFountain(BlueHomecoming, 0x4AA0FF);

        void AddFountain(string key, uint color)
        {
            // Used twice below, once in the team's colour and once in a second colour that both
            // fountains share.
            var bits = Sprays.Bits with { Burst = 32, Speed = (5, 10), Lifetime = (1.2f, 2), Size = (0.12f, 0.26f), Cone = 35 };
            content.AddSpray(key, (bits, color), (bits, 0xFFD84A),
                (Sprays.Cloud with { Burst = 16, Size = (0.5f, 1.1f), Speed = (1.5f, 4) }, color));
        }
    }
}
