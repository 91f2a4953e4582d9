using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.World.Effects;

namespace Gloamvale.Game.Battle.Players;

public sealed class BattleEffects : ITemplateSet
{
    /// <summary>The cloud in which a player who was taken out is gone.</summary>
    public const string Vanishing = "Battle/Vanishing";

    private const string RedHomecoming = "Battle/RedHomecoming";
    private const string BlueHomecoming = "Battle/BlueHomecoming";

    /// <summary>The fountain at the home of a team that has brought an apple there.</summary>
    public static string HomecomingOf(PvPBase team) => team == PvPBase.A ? RedHomecoming : BlueHomecoming;

    public void AddTo(ContentCatalog content)
    {
        content.AddSpray(
            Vanishing,
            (Sprays.Bits with { Burst = 24, Speed = (2, 5) }, 0xFFD84A),
            (Sprays.Cloud with { Burst = 22, Area = new Vector3(0.7f, 1.4f, 0.7f), Size = (0.2f, 0.45f) }, 0xFFF3DC));
        AddFountain(RedHomecoming, 0xFF5A4A);
        AddFountain(BlueHomecoming, 0x4AA0FF);

        void AddFountain(string key, uint color)
        {
            var bits = Sprays.Bits with { Burst = 32, Speed = (5, 10), Lifetime = (1.2f, 2), Size = (0.12f, 0.26f), Cone = 35 };
            content.AddSpray(key, (bits, color), (bits, 0xFFD84A), (Sprays.Cloud with { Burst = 16, Size = (0.5f, 1.1f), Speed = (1.5f, 4) }, color));
        }
    }
}
