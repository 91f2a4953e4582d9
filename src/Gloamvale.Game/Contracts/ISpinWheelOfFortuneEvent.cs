using Gloamvale.Game.Core.Events;

namespace Gloamvale.Game.Contracts;

/// <summary>The player has spun the wheel of fortune. The further spins that it wins raise nothing.</summary>
public interface ISpinWheelOfFortuneEvent : IEvent<ISpinWheelOfFortuneEvent>;
