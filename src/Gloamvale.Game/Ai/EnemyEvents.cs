using Gloamvale.Game.Ai.Perception;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Events;

namespace Gloamvale.Game.Ai;

/// <summary>An enemy has turned aggressive at that place, or with false has calmed down.</summary>
public interface IAlertEvent : IEvent<IAlertEvent, Vector3, bool>;

/// <summary>The policeman has begun a chase at that place, or with false has ended it.</summary>
public interface IPolicemanAlertEvent : IEvent<IPolicemanAlertEvent, Vector3, bool>;

public interface IEnemyChaseEvent : IEvent<IEnemyChaseEvent, BaseAI>;

/// <summary>The neighbour tells the others where he last knew the player to be.</summary>
public interface IEnemyLostTargetEvent : IEvent<IEnemyLostTargetEvent, Vector3>;

public interface IEnemyCaughtEvent : IEvent<IEnemyCaughtEvent, BaseAI>;

/// <summary>Freeze, Shocked, or Hit for every other kind of stun.</summary>
public interface IEnemyEffectEvent : IEvent<IEnemyEffectEvent, StunType, BaseAI>;

/// <summary>Once for each search, however it ends.</summary>
public interface IEnemySearchEvent : IEvent<IEnemySearchEvent, BaseAI, SearchOutcome>;
