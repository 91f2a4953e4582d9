/*
 * Fires laser bolts from the camera and draws a thinning line from the gun to each one. Launch
 * borrows a bolt from the pool and sets it moving, then borrows a trail and passes it that bolt
 * and the muzzle. The trail follows both in LateUpdate until its width tween ends and pushes it
 * back. LaserTemplates registers the bolt, trail and impact spray under the names Launch asks for,
 * so AddTo has to run before the first shot.
 */
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Weapons.Bullets;
using Gloamvale.Game.World.Effects;

namespace Gloamvale.Game.Minigames.Shooting;

/// <summary>Its bolts start just before the camera and fly along the line of sight; only their trail comes from the muzzle.</summary>
public class LaserGunView : GunView
{
    private const float BoltSpeed = 55;

    protected override async Task Launch()
    {
        var (token, eye) = (Token, Camera.Object);
        AudioSystem.PlaySound("event:/MiniGames/Robocat/RoboCatLaserShot");
        var bolt = await ViewPool.Borrow<Bullet>(LaserTemplates.Bolt, eye.Position + eye.Forward, eye.Rotation, token);
        bolt.Rigidbody.Velocity = bolt.Object.Forward * BoltSpeed;
        var trail = await ViewPool.Borrow<MinigameRobocatBulletTrailView>(LaserTemplates.Trail, eye.Position, eye.Rotation, token);
        trail.Init(bolt, BulletSpawnPoint);
    }
}

/// <summary>A line from the muzzle to a bolt, which thins to nothing.</summary>
public sealed class MinigameRobocatBulletTrailView(LineRenderer line) : View, ILateUpdate
{
    private const float FadeTime = 0.3f;
    private const float MaxWidth = 0.12f;

    /// <summary>
    /// Pairs the bolt with the token it had at Init, because a pooled bolt can be borrowed again
    /// while this line still fades.
    /// </summary>
    private (Bullet View, CancellationToken Flight)? _bolt;
    private SceneObject _source = null!;

    public void Init(Bullet bolt, SceneObject source)
    {
        (_bolt, _source) = ((bolt, bolt.Token), source);
        line.Points.AddRange(source.Position, bolt.Object.Position);
        // The width eases from 0.12 to 0, slowly at first: after 0.15 s it is 0.09 at the bolt and
        // 0.03 at the muzzle.
        Runtime.Tweens.Number(Object, MaxWidth, 0, FadeTime, width => (line.StartWidth, line.EndWidth) = (width / 3, width))
            .Eased(Ease.InQuad).OnComplete(Push);
    }

    public void LateUpdate()
    {
        // Once that flight is over, the points keep their last values and the line fades where it
        // was.
        if (_bolt is { Flight.IsCancellationRequested: false } bolt)
            (line.Points[0], line.Points[1]) = (_source.Position, bolt.View.Object.Position);
    }

    public override void OnPush()
    {
        _bolt = null;
        // Init appends its two points and LateUpdate writes to indexes 0 and 1, so points left
        // over would break the next shot.
        line.Points.Clear();
        base.OnPush();
    }
}

public sealed class LaserTemplates : ITemplateSet
{
    public const string Bolt = "MinigameRobocatBullet";
    public const string Trail = "MinigameRobocatBulletTrail";

    private const string Impact = "MinigameRobocatBulletImpact";
    private const uint Mint = 0x8CFFC8;

    public void AddTo(ContentCatalog content)
    {
        content.AddSpray(Impact, (Sprays.Bits with { Size = (0.05f, 0.14f) }, Mint));
        content.AddTemplate(Trail, root => root.Add(new MinigameRobocatBulletTrailView(
            root.Add(new LineRenderer { StartColor = Color.Hex(0xFFB0E0), EndColor = Color.Hex(Mint) }))));
        content.AddTemplate(Bolt, root =>
        {
            root.Layer = Layers.Bullet;
            root.Add(new SphereCollider { Radius = 0.08f });
            // In a sixtieth of a second a bolt moves about 0.9, far more than its 0.16 width, so
            // only continuous collision keeps it from skipping thin targets.
            root.Add(new Body { HasGravity = false, IsContinuous = true });
            root.Add(new Bullet { LifeTime = 1, ImpactEffect = Impact, ImpactSound = "event:/MiniGames/Robocat/LaserImpact" });
        });
    }
}
