/*
 * Plays the catapult duel frame by frame: it finds the active enemy, turns towards him, then sets
 * the hiding and firing buttons. The frames end when no enemy is active, and play is begun again
 * if the duel is still undecided.
 */
using Gloamvale.Game.Minigames.Catapult;
using Gloamvale.Game.Minigames.Catapult.Views;

namespace Gloamvale.Scripting.Minigames;

/// <summary>Fires at the catapult whose turn it is, and hides while one of its stones is in the air.</summary>
public sealed class CatapultPlayer : IMinigamePlayer
{
    private const float AimHeight = 1.5f;

    public bool IsRunning(Runtime runtime) => runtime.Find<Handler>() is { IsUndecided: true };

    public IEnumerable Play(Hands hands)
    {
        var (runtime, duel, isFiring) = (hands.Runtime, hands.Runtime.Need<Provider>(), false);
        while (duel.EnemyData.Enemies.Find(enemy => enemy.IsActive) is { } enemy)
        {
            var wanted = enemy.ViewData.Position + Vector3.UnitY * AimHeight - duel.PlayerData.Camera.Object.Position;
            var turn = Hands.TurnTo(wanted, duel.PlayerData.PlayerRotation);
            hands.Aim(turn, duel.Config.playerConfig.rotationSpeedTouch);

            var isUnderFire = runtime.Scenes.Active.GetAll<BaseBulletView>()
                .Exists(stone => stone is { IsLive: true, Name: CatapultTemplates.EnemyStone });
            hands.Hold(Key.MouseRight, Key.PadLeftTrigger, isUnderFire);
            // The last term lets go after a frame of pressing, so a steady aim gives down, up,
            // down, up instead of one long press. The turn left must be under 2 degrees.
            hands.Hold(Key.MouseLeft, Key.PadRightTrigger, isFiring = duel.PlayerData.IsAimOnEnemy && turn.Length() < 2 && !isFiring);
            yield return Clock.FixedStep;
        }
    }
}
