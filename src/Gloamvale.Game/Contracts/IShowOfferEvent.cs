using Gloamvale.Game.Core.Events;

namespace Gloamvale.Game.Contracts;

/// <summary>An offer's window has been opened at this place.</summary>
public interface IShowOfferEvent : IEvent<IShowOfferEvent, OfferPlaces>;
