using Gloamvale.Game.Core.Events;

namespace Gloamvale.Game.Contracts;

/// <summary>The story starts afresh: whoever keeps story progress forgets it.</summary>
public interface IResetGameProgressEvent : IEvent<IResetGameProgressEvent>;
