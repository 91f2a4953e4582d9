/*
 * Collect publishes the item itself and only then pushes it back, so tasks that count it are told
 * before it leaves the level.
 */
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Views;

namespace Gloamvale.Game.Rewards.SeasonPass.Collectables;

public interface ICollectItemEvent : IEvent<ICollectItemEvent, VexelPassCollectableItem>;

/// <summary>A thing of the season that the player takes.</summary>
public class VexelPassCollectableItem : View, IPublisher<ICollectItemEvent>
{
    [Inject]
    public EventAggregator? EventAggregator { get; set; }

    public void Collect()
    {
        this.Event1(this);
        Push();
    }
}
