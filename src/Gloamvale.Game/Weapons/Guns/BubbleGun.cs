/*
 * Each press starts a burst that goes on by itself, blowing one blob every 0.15 seconds through
 * the base Shoot. Sizes and counts come from the guns config, read again at each OnPop. The gun
 * keeps its living blobs in a list, oldest first, to hold their number to the configured limit.
 */
using Gloamvale.Game.Configs;
using Gloamvale.Game.Ui.Framework.Views;
using IConfigHolder = Gloamvale.Game.Core.Config.IConfigHolder;

namespace Gloamvale.Game.Weapons.Guns;

/// <summary>Blows its blobs in bursts. Beyond a certain number, each new one pops the oldest.</summary>
public sealed class BubbleGun : RechargedGun
{
    private const float BulletsCooldown = 0.15f;

    [Inject] private readonly IConfigHolder _configs = null!;

    private readonly List<View> _bullets = [];
    private BubbleGunSettings _settings;

    /// <summary>
    /// At least 1, since RechargedGun.Shots divides by it.
    /// </summary>
    protected override int ShotsPerPress => Math.Max(1, _settings.bulletsCount);

    public override void OnPop()
    {
        _configs.Get(out GunsConfig guns);
        _settings = guns.BubbleGun;
        (MagazineSize, FireRate) = (Math.Max(1, _settings.clampSize), _settings.shootCountdown);
        base.OnPop();
    }

    protected override async Task PerformShot()
    {
        var held = Token;
        // The burst ends early when the magazine runs dry or the gun leaves the hands.
        for (var blown = 0; blown < _settings.bulletsCount && ShotsLeft > 0 && IsInHands; blown++)
        {
            SpinFan();
            var bullet = await Shoot(BulletTemplate, shots: 1);
            // Restarted with each blob, so the wait for the next press counts from the last one
            // and not from the press.
            LastFireTime = Clock.Time;
            _bullets.Add(bullet);
            // This takes a blob off the list however it came to be pushed, by the limit below or
            // by its own end.
            bullet.Pushed += popped => _bullets.Remove(popped);
            // New blobs go to the end, so index 0 is the oldest: with a limit of 3, the fourth
            // blob pushes the first.
            if (_bullets.Count > _settings.projectTileCount)
                _bullets[0].Push();
            await Scheduler.Delay(BulletsCooldown, held);
        }
    }

    protected override void UpdateReloadVisuals(float share) => ShowGauge(share);

    private void SpinFan()
    {
        var fan = Part("Vis_Fan");
        var from = fan.LocalAngles.Z;
        // A spin takes 0.8 seconds but blobs follow faster, so the running one is stopped and the
        // new one starts from the angle reached.
        Runtime.Tweens.StopFor(fan);
        Runtime.Tweens.Number(fan, from, from + Runtime.Random.Next(500, 900), 0.8f, roll => fan.LocalAngles = Vector3.UnitZ * roll);
    }
}
