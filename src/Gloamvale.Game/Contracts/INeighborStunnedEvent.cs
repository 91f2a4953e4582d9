using Gloamvale.Game.Core.Events;

namespace Gloamvale.Game.Contracts;

/// <summary>A shock or a thrown thing has stopped the neighbour.</summary>
public interface INeighborStunnedEvent : IEvent<INeighborStunnedEvent>;
