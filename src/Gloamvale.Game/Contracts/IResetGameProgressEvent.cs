using Gloamvale.Game.Core.Events;

namespace Gloamvale.Game.Contracts;

/// <summary>The story starts afresh: all that holds story progress clears it.</summary>
public interface IResetGameProgressEvent : IEvent<IResetGameProgressEvent>;
