using Gloamvale.Game.Minigames.PatrollingUnits;

namespace Gloamvale.Game.Minigames;

/// <summary>What the mini-games of a level share. Each game has an installer of its own.</summary>
public sealed class MinigamesInstaller : IInstaller
{
    public void Install(Container container)
    {
        container.Bind<MinigameHelper>();
        container.Bind<MinigameScreen>();
        container.Bind<MinigameAim>();
        container.Bind<MinigamePrizes>();
        container.Bind<MinigamePatrollingUnitSpawner>().AndInterfaces();
        container.Bind<MinigameOutcomePublisher>().AndInterfaces();
    }
}
