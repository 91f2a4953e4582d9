using Gloamvale.Engine.Animation;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Minigames.Shooting;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.World.Damage;
using Gloamvale.Game.World.Effects;

namespace Gloamvale.Game.Minigames.Bugs;

public sealed class MinigameBugsCameraView : LaserGunView
{
    [Template]
    private static void Build(SceneObject root)
    {
        var head = root.AddChild("Head");
        var camera = head.AddChild("Camera").AddRoundCamera(fieldOfView: 52);
        camera.Tint = Color.Hex(0x40FF90, 0.06f);
        root.Add(new MinigameBugsCameraView
        {
            RotationRoot = head,
            Camera = camera,
            BulletSpawnPoint = head.AddChild("Muzzle", new Vector3(0.12f, -0.3f, 0.5f)),
            TurnLimits = (-50, 50),
            TiltLimits = (-5, 50),
            RestingTilt = 15,
        });
    }
}

/// <summary>It rises from its point and flies figures of eight above it. One hit is its end.</summary>
public sealed class MinigameBugsBugView : View, IUpdate, IBulletDamageable
{
    public const string ModelKey = "Models/People/Bug";
    public const string Death = "MinigameBugsDeath";

    private const float RiseSeconds = 0.6f;

    private static readonly Vector3 Swing = new(0.6f, 0.22f, 0.4f);

    [Inject] private readonly ViewPool _viewPool = null!;
    [Inject] private readonly IAudioSystem _audio = null!;

    private (Vector3 Home, Quaternion Heading, float Height, float Pace) _flight;
    private float _age;

    public DamageableAttribute DamageableAttribute => DamageableAttribute.None;

    public void TakeOff()
    {
        var random = Runtime.Random;
        var heading = Rotations.FromAngles(0, random.Between(0f, 360f));
        _flight = (Object.Position, heading, random.Between(1.5f, 1.9f), random.Between(1.1f, 1.7f));
        _age = 0;
        _audio.PlaySound3DAtTransform("event:/MiniGames/Bugs/Appear", Object);
        Update();
    }

    public void HandleBulletHit(BulletAttribute attributes)
    {
        // One step may bring two bolts.
        if (!Object.IsActive)
            return;

        _viewPool.PopAsync<View>(Death, Object.Position, Quaternion.Identity).Forget(Log);
        _audio.PlaySound3DAtPosition("event:/MiniGames/Bugs/Death", Object.Position);
        Push();
    }

    public void Update()
    {
        _age += Clock.Delta;
        var (turn, risen) = (_age * _flight.Pace, Ease.OutBack(MathF.Min(1, _age / RiseSeconds)));
        var loop = new Vector3(MathF.Sin(turn), MathF.Sin(turn * 2.7f), MathF.Sin(turn * 2)) * Swing;
        var place = _flight.Home + Vector3.Transform(loop, _flight.Heading) + Vector3.UnitY * _flight.Height * risen;

        // It leers at whoever watches.
        var watcher = Runtime.Drawing.MainCamera?.Object.Position ?? place + Vector3.UnitZ;
        Object.SetPose(place, Rotations.Looking((watcher - place).Flat()) * Rotations.FromAngles(0, 45 * MathF.Cos(turn)));
    }

    [Template]
    private static void Build(SceneObject root)
    {
        var model = root.Runtime.Content.Require<Model>(ModelKey);
        var controller = new AnimatorController();
        controller.Base.State("Fly", model.Clip("idle"));
        var figure = model.Instantiate(root.AddChild("Model")).Object;
        figure.Add(new Animator { Controller = controller });
        figure.LocalScale = new Vector3(1.2f);
        root.Layer = Layers.Enemy;
        root.Add(new SphereCollider { Radius = 0.34f });
        root.Add(new Body { IsKinematic = true, HasGravity = false });
        root.Add(new MinigameBugsBugView());
    }
}

public sealed class MinigameBugsEffects : ITemplateSet
{
    public void AddTo(ContentCatalog content) => content.AddSpray(
        MinigameBugsBugView.Death, (Sprays.Bits with { Burst = 28, Size = (0.07f, 0.16f) }, 0xE84FA0), (Sprays.Cloud, 0xB6E85A));
}
