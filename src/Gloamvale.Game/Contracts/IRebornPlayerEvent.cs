using Gloamvale.Game.Core.Events;

namespace Gloamvale.Game.Contracts;

/// <summary>After a catch the player has bought himself free.</summary>
public interface IRebornPlayerEvent : IEvent<IRebornPlayerEvent>;
