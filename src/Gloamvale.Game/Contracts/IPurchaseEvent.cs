using Gloamvale.Game.Core.Events;

namespace Gloamvale.Game.Contracts;

/// <summary>A product was bought, in whatever way. Comes once for each purchase.</summary>
public interface IPurchaseEvent : IEvent<IPurchaseEvent, ProductConcrete>;
