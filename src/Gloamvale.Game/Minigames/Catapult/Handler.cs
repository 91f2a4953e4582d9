using Gloamvale.Game.Minigames.Catapult.Enemies;

namespace Gloamvale.Game.Minigames.Catapult;

/// <summary>Decides a round, once. What it listens to ends with the same level.</summary>
public sealed class Handler(PlayerSlingShot.PlayerDataHolder player, EnemyDataHolder enemies, Provider provider) : IInitializable
{
    /// <summary>A round runs, and nobody has won it yet.</summary>
    public bool IsUndecided { get; private set; }

    public void Initialize()
    {
        provider.Initialized += () => IsUndecided = true;
        provider.Disabled += () => IsUndecided = false;
        player.PlayerHealthChanged += health => Decide(health == 0, provider.FireLoseEvent);
        enemies.DiedEnemy += () => Decide(enemies.Standing == 0, provider.FireWinEvent);
    }

    private void Decide(bool isOver, Action announce)
    {
        if (!isOver || !IsUndecided)
            return;

        IsUndecided = false;
        announce();
    }
}
