using Gloamvale.Game.Core.Events;

namespace Gloamvale.Game.Ai;

/// <summary>An enemy has turned aggressive at that place, or with false has calmed down.</summary>
public interface IAlertEvent : IEvent<IAlertEvent, Vector3, bool>;
