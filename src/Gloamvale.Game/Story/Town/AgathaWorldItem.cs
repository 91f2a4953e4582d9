using Gloamvale.Game.Ai;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Inventory.Holding;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Player;

namespace Gloamvale.Game.Story.Town;

/// <summary>The robot kitten. It mews whenever it is picked up, and the neighbour comes to look.</summary>
public sealed class AgathaWorldItem : WorldItem, IItemThrowHandler
{
    [Inject] private readonly NpcLevelSpawner _npcs = null!;
    [Inject] private readonly IAudioSystem _sounds = null!;

    public void OnItemThrown() => Mew();

    public override void OnItemTake()
    {
        Mew();
        _npcs.Neighbor?.StartWalkToNoise(Object.Position, NoiseLevel.Alarm);
    }

    private void Mew() => _sounds.PlaySound3DAtTransform(AgathaSounds.ThrowNoise, Object);
}
