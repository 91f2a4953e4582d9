using Gloamvale.Game.Minigames.Catapult;
using Gloamvale.Game.Minigames.Catapult.Views;
using Gloamvale.Scripting.Solving;

namespace Gloamvale.Scripting.Minigames;

/// <summary>Fires at the catapult whose turn it is, and hides while one of its stones is in the air.</summary>
public sealed class CatapultPlayer : IMinigamePlayer
{
    private const float AimHeight = 1.5f;

    public bool IsRunning(Runtime runtime) => runtime.Find<Handler>() is { IsUndecided: true };

    public IEnumerable Play(Solver player)
    {
        var (runtime, duel) = (player.Runtime, player.Runtime.Need<Provider>());
        while (duel.EnemyData.Enemies.Find(enemy => enemy.IsActive) is { } enemy)
        {
            var wanted = enemy.ViewData.Position + Vector3.UnitY * AimHeight - duel.PlayerData.Camera.Object.Position;
            var miss = Rotations.ToAngles(Rotations.Looking(wanted)) - duel.PlayerData.PlayerRotation;
            var turn = new Vector2(Rotations.Signed(miss.Y), Rotations.Signed(miss.X));
            runtime.Input.FeedMovement(turn / 2 / duel.Config.playerConfig.rotationSpeedTouch);

            var isUnderFire = runtime.Scenes.Active.GetAll<BaseBulletView>()
                .Exists(stone => stone is { IsLive: true, Name: CatapultTemplates.EnemyStone });
            runtime.Input.FeedKey(Key.MouseRight, isUnderFire);
            runtime.Input.FeedKey(Key.MouseLeft, turn.Length() < 0.5f && !runtime.Input.IsHeld(Key.MouseLeft));
            yield return null;
        }
    }
}
