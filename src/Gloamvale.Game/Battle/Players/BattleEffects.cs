using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.World.Effects;

namespace Gloamvale.Game.Battle.Players;

public sealed class BattleEffects : ITemplateSet
{
    /// <summary>The cloud in which a player who was taken out is gone.</summary>
    public const string Vanishing = "Battle/Vanishing";

    public void AddTo(ContentCatalog content) => content.AddSpray(
        Vanishing,
        (Sprays.Bits with { Burst = 24, Speed = (2, 5) }, 0xFFD84A),
        (Sprays.Cloud with { Burst = 22, Area = new Vector3(0.7f, 1.4f, 0.7f), Size = (0.2f, 0.45f) }, 0xFFF3DC));
}
