/*
 * Builds and moves what is seen in a bug round: the camera with its gun, the bug, and the spray at
 * its death. The Build methods put the objects together, and TakeOff then draws the random values
 * of one flight. From these and its age, Update works out the bug's pose in each frame, so TakeOff
 * has to be called every time a bug is spawned. A hit shows the death effect and pushes the bug
 * back.
 */
using Gloamvale.Engine.Animation;
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Contracts.Damage;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Minigames.Shooting;
using Gloamvale.Game.Minigames.Turrets;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.World.Effects;

namespace Gloamvale.Game.Minigames.Bugs;

public sealed class MinigameBugsCameraView : LaserGunView
{
    [Template]
    internal static void Build(SceneObject root)
    {
        // Camera and gun both hang on the head, which is the rotation root, so the view and the
        // barrel turn together.
        var head = root.AddChild("Head");
        var camera = head.AddChild("Camera").AddRoundCamera(fieldOfView: 52);
        camera.Tint = Color.Hex(0x40FF90, 0.06f);
        var zapper = TurretParts.Model.AddTo(head.AddChild("Mount", new Vector3(0, -0.31f, 0.8f)), "BugZapper");
        root.Add(new MinigameBugsCameraView
        {
            RotationRoot = head,
            Camera = camera,
            Barrel = zapper,
            BulletSpawnPoint = zapper.AddChild("Muzzle", Vector3.UnitZ * 0.2f),
            TurnLimits = (-42, 42),
            TiltLimits = (-5, 50),
            RestingAim = new Vector2(0, 15),
        });
    }
}

/// <summary>It rises from its point and flies figures of eight above it, but for its meals at the computer. One hit is its end.</summary>
public sealed class MinigameBugsBugView : View, IUpdate, IBulletDamageable
{
    public const string ModelKey = "Models/People/Bug";
    public const string Death = "MinigameBugsDeath";

    private const float RiseSeconds = 0.6f;

    /// <summary>
    /// Counted from the start of one meal to the start of the next. The 3.4 seconds of a meal
    /// include 0.7 for the way there and 0.7 for the way back, which leaves 2 at the seat. A meal
    /// shorter than both ways would never bring the bug fully to it.
    /// </summary>
    private const float MealEvery = 6;
    private const float MealSeconds = 3.4f;
    private const float WaySeconds = 0.7f;

    private static readonly Vector3 Swing = new(0.6f, 0.22f, 0.4f);

    // Before the four screens.
    private static readonly Vector3[] Seats =
        [new(0, 0.45f, 0.55f), new(-0.85f, 0.4f, 0.55f), new(0.85f, 0.4f, 0.55f), new(0.1f, 1, 0.45f)];

    [Inject] private readonly ViewPool _viewPool = null!;
    [Inject] private readonly IAudioSystem _audio = null!;
    [Inject] private readonly MinigameBugsData _site = null!;

    private SceneObject _crumbs = null!;
    private (Vector3 Home, Quaternion Heading, float Height, float Pace) _flight;
    private (Vector3 Seat, float Time) _firstMeal;
    private float _age;

    public DamageableAttribute DamageableAttribute => DamageableAttribute.None;

    public void TakeOff()
    {
        var random = Runtime.Random;
        var heading = Rotations.FromAngles(0, random.Between(0f, 360f));
        // Home is taken from the object, so the bug must already stand at its spawn point.
        _flight = (Object.Position, heading, random.Between(1.5f, 1.9f), random.Between(1.1f, 1.7f));
        _firstMeal = (_site.Computer.ToWorld(random.Pick(Seats)), random.Between(1.2f, 3.5f));
        _age = 0;
        _audio.PlaySound3DAtTransform("event:/MiniGames/Bugs/Appear", Object);
        // Sets the pose at once, and switches off crumbs that may still be on if the bug was last
        // shot during a meal.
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
        // The turn is in radians, so a pace of 1.1 to 1.7 makes one loop last about 5.7 to 3.7
        // seconds. OutBack goes a little beyond 1 before it settles, so the bug overshoots its
        // height.
        var (turn, risen) = (_age * _flight.Pace, Ease.OutBack(MathF.Min(1, _age / RiseSeconds)));
        // Sideways one swing, in depth two: that draws the eight. The factor 2.7 keeps the bobbing
        // out of step with it. Swing is the furthest reach along each axis.
        var loop = new Vector3(MathF.Sin(turn), MathF.Sin(turn * 2.7f), MathF.Sin(turn * 2)) * Swing;
        var place = _flight.Home + Vector3.Transform(loop, _flight.Heading) + Vector3.UnitY * _flight.Height * risen;

        // Seconds since the latest meal began, or 0 before the first. With a first meal at 2, an
        // age of 9 gives 1.
        var meal = _age < _firstMeal.Time ? 0 : (_age - _firstMeal.Time) % MealEvery;
        // Goes from 0 to 1 on the way there and back to 0 on the way home: 0.35 and 3.05 seconds
        // both give a half. After 3.4 the difference is negative and is clamped to 0, which means
        // free flight.
        var closeness = Ease.InOutSine(Maths.Clamp01(MathF.Min(meal, MealSeconds - meal) / WaySeconds));
        var bite = Vector3.UnitY * 0.04f * MathF.Sin(_age * 30);
        place = Vector3.Lerp(place, _firstMeal.Seat + bite, closeness);
        // Crumbs fly only at the seat itself, from about 0.7 to 2.7 seconds into a meal.
        _crumbs.IsActive = closeness == 1;

        // It faces the camera, swaying, and turns to the computer that it eats.
        var watcher = Runtime.Drawing.MainCamera?.Object.Position ?? place + Vector3.UnitZ;
        // The sway reaches 45 degrees to either side. Flat keeps the bug upright when the camera
        // is higher or lower.
        var leering = Rotations.Looking((watcher - place).Flat()) * Rotations.FromAngles(0, 45 * MathF.Cos(turn));
        Object.SetPose(place, Quaternion.Slerp(leering, Rotations.Looking(-_site.Computer.Forward), closeness));
    }

    [Template]
    internal static void Build(SceneObject root)
    {
        var model = root.Runtime.Content.Require<Model>(ModelKey);
        var controller = new AnimatorController();
        controller.Base.State("Fly", model.Clip("idle"));
        var figure = model.Instantiate(root.AddChild("Model")).Object;
        figure.Add(new Animator { Controller = controller });
        figure.LocalScale = new Vector3(1.2f);
        root.Layer = Layers.Enemy;
        root.Add(new SphereCollider { Radius = 0.42f });
        // Kinematic and without gravity, because Update sets the pose itself.
        root.Add(new Body { IsKinematic = true, HasGravity = false });

        var crumbs = root.AddChild("Crumbs", new Vector3(0, 0, 0.3f));
        // The spray has no end of its own; Update turns it on and off through the object.
        crumbs.Add(new ParticleEmitter(
            Sprays.Bits.Colored(0x7CF0C8) with { Rate = 50, Duration = float.PositiveInfinity, Size = (0.05f, 0.12f) }, Spots.Puffs()));
        root.Add(new MinigameBugsBugView { _crumbs = crumbs });
    }
}

public sealed class MinigameBugsEffects : ITemplateSet
{
    public void AddTo(ContentCatalog content) => content.AddSpray(
        MinigameBugsBugView.Death, (Sprays.Bits with { Burst = 28, Size = (0.07f, 0.16f) }, 0xE84FA0), (Sprays.Cloud, 0xB6E85A));
}
