namespace Gloamvale.Game.Contracts;

/// <summary>A creature with a will of its own, which doors and gates make way for.</summary>
public interface IEnemy;
