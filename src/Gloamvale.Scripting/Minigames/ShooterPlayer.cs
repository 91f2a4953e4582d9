/*
 * Aims the current gun at the nearest living enemy and holds the trigger while the sights are on
 * one. Gun, target and turn are read anew in each frame, and the frames end when there is no gun.
 */
using Gloamvale.Game.Minigames.Shooting;
using Gloamvale.Game.Minigames.Turrets;

namespace Gloamvale.Scripting.Minigames;

/// <summary>Wins all three shooting games: he follows the nearest enemy, and fires while the sights are on it.</summary>
public sealed class ShooterPlayer : IMinigamePlayer
{
    public bool IsRunning(Runtime runtime) => runtime.Find<Gunner>()?.Gun is not null;

    public IEnumerable Play(Hands hands)
    {
        var (gunner, waves) = (hands.Runtime.Need<Gunner>(), hands.Runtime.Need<WaveLoop>());
        while (gunner.Gun is { } gun)
        {
            var eye = gun.Camera.Object;
            // The cast to a nullable makes MinBy give null for an empty list instead of throwing.
            // Turret enemies with health below 1 are passed over even while listed as alive.
            var target = waves.Alive.Where(enemy => enemy is not TurretEnemyView { Health: < 1 })
                .Select(enemy => (Vector3?)enemy.Object.Require<Collider>().Bounds.Center - eye.Position).MinBy(way => way!.Value.Length());
            var turn = target is { } way ? Hands.TurnTo(way, eye.Angles) : default;
            hands.Aim(turn, gunner.DegreesPerPixel);
            hands.Hold(Key.MouseLeft, Key.PadRightTrigger, isDown: target is not null && gun.IsOnEnemy);
            yield return Clock.FixedStep;
        }
    }
}
