using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Core.Events;

namespace Gloamvale.Game.Battle.Arena;

/// <summary>A player was taken out, by the client of that id.</summary>
public interface ITakenOutEvent : IEvent<ITakenOutEvent, NetPlayerState, ulong>;

/// <summary>Another player has left the battle, or his line has broken.</summary>
public interface IPlayerGoneEvent : IEvent<IPlayerGoneEvent, NetPlayerState>;

/// <summary>The client of that id says a phrase that is meant for this player, too.</summary>
public interface IQuickChatEvent : IEvent<IQuickChatEvent, ulong, PvPQuickPhrase>;
