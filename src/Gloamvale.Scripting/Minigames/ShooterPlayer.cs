using Gloamvale.Game.Minigames.Shooting;
using Gloamvale.Game.Minigames.Turrets;
using Gloamvale.Scripting.Solving;

namespace Gloamvale.Scripting.Minigames;

/// <summary>Wins all three shooting games: the mouse follows the nearest enemy, and he fires while the sights are on it.</summary>
public sealed class ShooterPlayer : IMinigamePlayer
{
    /// <summary>Degrees in a frame: a quick hand, but a hand.</summary>
    private const float FastestTurn = 3;

    public bool IsRunning(Runtime runtime) => runtime.Find<Gunner>()?.Gun is not null;

    public IEnumerable Play(Solver player)
    {
        var (gunner, waves, input) = (player.Runtime.Need<Gunner>(), player.Runtime.Need<WaveLoop>(), player.Runtime.Input);
        while (gunner.Gun is { } gun)
        {
            var eye = gun.Camera.Object;
            var target = waves.Alive.Where(enemy => enemy is not TurretEnemyView { Health: < 1 })
                .Select(enemy => (Vector3?)enemy.Object.Require<Collider>().Bounds.Center - eye.Position).MinBy(way => way!.Value.Length());
            if (target is { } way)
            {
                var miss = Rotations.ToAngles(Rotations.Looking(way)) - eye.Angles;
                var turn = new Vector2(Rotations.Signed(miss.Y), Rotations.Signed(miss.X));
                input.FeedMovement(Vector2.Clamp(turn, new(-FastestTurn), new(FastestTurn)) / gunner.DegreesPerPixel);
            }
            input.FeedKey(Key.MouseLeft, isDown: target is not null && gun.IsOnEnemy);
            yield return Clock.FixedStep;
        }
    }
}
