/*
 * Binds the event aggregator in a container, marked to be made eagerly.
 */
namespace Gloamvale.Game.Core.Events;

public sealed class EventAggregatorInstaller : IInstaller
{
    public void Install(Container container) => container.Bind<EventAggregator>().Eager();
}
