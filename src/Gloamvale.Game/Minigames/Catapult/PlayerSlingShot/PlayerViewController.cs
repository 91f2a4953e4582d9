/*
 * Initialize borrows the duel's scene, writes its starting values into PlayerDataHolder and
 * subscribes; Disable takes the same subscriptions back. In between, changes in the data turn the
 * slingshot, move the shield and pull the aim marker along, and Shot starts a throw. Hits go the
 * other way, from the view's collision events to Player.Collision. The handlers need _viewData,
 * which is null outside a round.
 */
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Ui.Framework.Views;

namespace Gloamvale.Game.Minigames.Catapult.PlayerSlingShot;

/// <summary>Shows the slingshot's state on its view, and brings the view's hits back.</summary>
public sealed class PlayerViewController(
    ViewPool pool, PlayerDataHolder data, IPlayer player, IBulletFactory bullets, DuelEffects effects, Clock clock)
{
    private const int TurnSoundFrames = 6;
    private const float MarkerSeconds = 0.1f;

    private IViewData? _viewData;
    private CancellationToken _round;
    private IClipHolder? _rotationClipHolder;
    private long _rotationLastFrameCount;

    private IPlayerSlingshotView Slingshot => _viewData!.PlayerSlingshotView;

    public async Task<IViewData> Initialize(CancellationToken round)
    {
        (_viewData, _round) = (await pool.Borrow<IViewData>(IViewData.Key, default, Quaternion.Identity, round), round);
        (data.PlayerRotation, data.StartAimTransform) = (Slingshot.CatapultRoot.Angles, _viewData.StartAimPoint);
        data.Camera = Slingshot.PlayerCamera;
        Slingshot.AimView.Show = true;

        // Subscribed after the starting rotation was written, so that writing it doesn't set off
        // the turning sound.
        data.PlayerRotationChanged += Turn;
        data.PlayerShieldActiveChanged += MoveShield;
        data.FinishAimPositionChanged += FollowAim;
        Slingshot.PlayerCollision += OnBodyHit;
        Slingshot.ShieldCollision += OnShieldHit;
        player.Shot += Shoot;
        return _viewData;
    }

    public void Disable()
    {
        // Disable may come before the scene was borrowed, or twice; then there is nothing to take
        // back.
        if (_viewData is null)
            return;

        data.PlayerRotationChanged -= Turn;
        data.PlayerShieldActiveChanged -= MoveShield;
        data.FinishAimPositionChanged -= FollowAim;
        Slingshot.PlayerCollision -= OnBodyHit;
        Slingshot.ShieldCollision -= OnShieldHit;
        player.Shot -= Shoot;
        _rotationClipHolder?.Stop();
        (_viewData, _rotationClipHolder) = (null, null);
    }

    private void Turn(float pitch, float yaw)
    {
        Slingshot.CatapultRoot.Rotation = Rotations.FromAngles(pitch, yaw);
        _rotationLastFrameCount = clock.Frame;
        // The sound is started once and afterwards paused and resumed. If Play gave null, the next
        // turn tries again.
        _rotationClipHolder ??= effects.Play(CatapultSounds.Turn);
        if (_rotationClipHolder?.IsPaused() == true)
            _rotationClipHolder.UnPause();
    }

    // The aim is reported in every frame, so this is also where the creaking runs out.
    private void FollowAim(Vector3 end)
    {
        var marker = _viewData!.FinishAimPoint;
        // At a Delta of 0.02 the share is 0.2, which OutQuad raises to 0.36, so the marker covers
        // 36% of what is left. From a Delta of 0.1 on it lands on the aim at once.
        marker.Position = Vector3.Lerp(marker.Position, end, Ease.OutQuad(Maths.Clamp01(clock.Delta / MarkerSeconds)));
        // After a last turn in frame 100 the sound pauses at frame 106, so short gaps between
        // turns don't chop it.
        if (clock.Frame - _rotationLastFrameCount >= TurnSoundFrames && _rotationClipHolder?.IsPaused() == false)
            _rotationClipHolder.Pause();
    }

    private void Shoot()
    {
        // Target and round are fixed at the shot, though the stone leaves later. The launch point
        // is an object, so its position is read when the stone leaves.
        var (target, start, round) = (data.FinishAimPosition, Slingshot.LaunchPosition, _round);
        Slingshot.Shoot(() => effects.Launch(
            bullets.CreateSlingshotBullet(start.Position, start.Rotation, round),
            target, data.Config.playerConfig.timeFlyBullet, CatapultSounds.Fire, CatapultSounds.Miss));
    }

    private void MoveShield(bool show)
    {
        // Set before the view is asked, so that a callback that comes at once can still clear it.
        // A movement that is turned round doesn't call back; the one that replaces it does.
        data.ShieldInProcess = true;
        Slingshot.ShowShield(show, () => data.ShieldInProcess = false);
        effects.Play(show ? CatapultSounds.ShieldUp : CatapultSounds.ShieldDown);
    }

    private void OnBodyHit(SceneObject other)
    {
        effects.Play(CatapultSounds.BodyHit);
        effects.Show(DuelEffects.Hit, other.Position);
        Slingshot.PlayCameraShake();
        // Comes last, since it may lose the round and open the popup.
        player.Collision(other);
    }

    private void OnShieldHit(SceneObject other)
    {
        effects.Show(DuelEffects.Hit, other.Position);
        // With the shield down and at rest, a hit shows its spray but gets no shield sound and no
        // shake.
        if (!data.PlayerShieldActive)
            return;

        effects.Play(CatapultSounds.ShieldHit);
        Slingshot.PlayCameraShake();
    }
}
