using Gloamvale.Game.Ui.Framework.Views;

namespace Gloamvale.Game.Player;

/// <summary>The base of the player and of every enemy: a pooled view that is told which patrol route is its own.</summary>
public abstract class BaseBehaviour : View<PatrolPointsIndex>;

public readonly record struct PatrolPointsIndex(int index);
