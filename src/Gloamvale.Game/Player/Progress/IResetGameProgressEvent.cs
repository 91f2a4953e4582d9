using Gloamvale.Game.Core.Events;

namespace Gloamvale.Game.Player.Progress;

/// <summary>The story starts afresh: whoever keeps story progress forgets it.</summary>
public interface IResetGameProgressEvent : IEvent<IResetGameProgressEvent>;
