using Gloamvale.Game.Minigames.Catapult.Enemies;
using Gloamvale.Game.Minigames.Catapult.PlayerSlingShot;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Minigames.Catapult;

/// <summary>Starts the duel's parts in their order, and stops however many of them have started.</summary>
public sealed class Controller(
    PlayerViewController playerView, HudController hud, PlayerSlingShot.PlayerDataHolder player, AimProcessor aim, EnemyManager enemies)
{
    public async Task Initialize(CancellationToken round)
    {
        hud.Initialize();
        await player.Initialize(round);
        var scene = await playerView.Initialize(round);
        await enemies.Initialize(scene.EnemiesViewData, player.Config.enemies!, round);
        aim.Initialize();
        enemies.ActivateNextEnemy();
    }

    public void Disable()
    {
        aim.Disable();
        enemies.Disable();
        playerView.Disable();
    }
}

/// <summary>The screen stays the duel's from one try to the next.</summary>
public sealed class HudController(MinigameScreen screen)
{
    public void Initialize() => screen.Take(WindowType.HudMiniGameCatapult);

    public void Disable() => screen.GiveBack();
}
