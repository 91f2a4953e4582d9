using Gloamvale.Game.Core.Events;

namespace Gloamvale.Game.Contracts;

/// <summary>The player has opened a note that promises an offer.</summary>
public interface IPushNotifyShowOfferEvent : IEvent<IPushNotifyShowOfferEvent>;
