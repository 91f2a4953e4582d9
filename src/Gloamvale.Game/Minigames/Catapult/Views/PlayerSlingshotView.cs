/*
 * Builds the player's side of the duel and plays its shield, shot and camera shake. Whatever turns
 * with the player hangs below CatapultRoot, which carries this component, while the aim line and
 * its end belong to the outer root. Shield and head have handlers of their own, so a blocked stone
 * and a hit on the player arrive as different events. The movements are tweens that first stop
 * their predecessor, and OnEnable puts the parts back to rest.
 */
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.World.Triggers;

namespace Gloamvale.Game.Minigames.Catapult.Views;

/// <summary>The turning part: the fork, and behind it the shield and the player's head.</summary>
public sealed class PlayerSlingshotView : Component, IPlayerSlingshotView
{
    private const float ShieldSeconds = 0.5f;

    private static readonly Vector3 Eye = new(0, 2.15f, -3);
    private static readonly Vector3 Pouch = new(0, 1.62f, -0.52f);

    private SceneObject _shieldRoot = null!;
    private SceneObject _sling = null!;
    private SceneObject _staticBullet = null!;

    public event Action<SceneObject>? PlayerCollision;

    public event Action<SceneObject>? ShieldCollision;

    public Camera PlayerCamera { get; private set; } = null!;

    public SceneObject CatapultRoot => Object;

    public SceneObject LaunchPosition { get; private set; } = null!;

    public IAimView AimView { get; private set; } = null!;

    /// <summary>Fills the template of the whole scene.</summary>
    public static void Build(SceneObject root)
    {
        var (turning, parts) = (root.AddChild("CatapultRoot"), CatapultTemplates.Parts);
        var view = turning.Add(new PlayerSlingshotView());
        // Sunk so far that its posts hide none of the catapults.
        var fork = turning.AddChild("Fork", Vector3.UnitY * -0.3f);
        parts.AddTo(fork, "Slingshot");
        view._sling = parts.AddTo(fork, "Sling", Vector3.UnitY * 2.2f);
        view._staticBullet = parts.AddTo(fork, "CatStone", Pouch);
        view.LaunchPosition = fork.AddChild("LaunchPoint", new Vector3(0, 1.75f, 0.2f));

        // Wide enough for all four catapults, whichever of them it faces.
        view._shieldRoot = parts.AddTo(turning, "Shield", new Vector3(0, 1.1f, -1.2f));
        // The box spans Z -1.9 to 0, so the pivot lies on one of its edges: the shield is flat at
        // rest and upright after the quarter turn of ShowShield.
        view._shieldRoot.Add(new BoxCollider { Size = new Vector3(3, 0.2f, 1.9f), Center = Vector3.UnitZ * -0.95f });
        view._shieldRoot.Add<ColliderHandler>().CollisionEnterEvent += contact => view.ShieldCollision?.Invoke(contact.Other.Object);

        var head = turning.AddChild("Head", Eye);
        head.Add(new SphereCollider { Radius = 0.7f });
        head.Add<ColliderHandler>().CollisionEnterEvent += contact => view.PlayerCollision?.Invoke(contact.Other.Object);
        view.PlayerCamera = head.AddChild("Camera").AddRoundCamera(fieldOfView: 36);

        var aimEnd = root.AddChild("FinishAimPoint");
        var line = root.Add(new LineRenderer(new Material(Shading.Unlit) { Blend = Blend.Alpha })
        {
            // World space, because the launch point turns with the player and the far end does
            // not.
            IsLocal = false,
            StartWidth = 0.03f,
            EndWidth = 0.14f,
            StartColor = Color.Hex(0xFFF3DC, 0.1f),
            EndColor = Color.Hex(0xFFF3DC, 0.6f),
        });
        // LaunchPosition has to be set before this line, which passes it on.
        view.AimView = root.Add(new CatapultLineView(line, view.LaunchPosition, aimEnd));
        // The start aim point has the height of the eye and lies 3.3 ahead of it, from Z -3 to
        // 0.3.
        root.Add(new MiniGameCatapultViewData(view, turning.AddChild("StartAimPoint", Eye with { Z = 0.3f }), aimEnd));
    }

    /// <summary>
    /// The callback runs when the turn is complete. A call in the middle of an earlier turn stops
    /// that one and takes the full half second for its own.
    /// </summary>
    public void ShowShield(bool show, Action callback)
    {
        Runtime.Tweens.StopFor(_shieldRoot);
        _shieldRoot.RotateLocalTo(Vector3.UnitX * (show ? 90 : 0), ShieldSeconds).OnComplete(callback);
    }

    /// <summary>
    /// The sling is drawn for 0.14 s and snaps forward in 0.06 s, so the callback comes at 0.2 s.
    /// The resting stone is hidden just before it, so that it isn't seen beside the one that flies.
    /// It returns at 0.9 s, after the sling has swung out.
    /// </summary>
    public void Shoot(Action callback)
    {
        var tweens = Runtime.Tweens;
        // An earlier shot is brought to its end, not left halfway, before the new one draws the
        // sling.
        tweens.StopFor(_sling, complete: true);
        tweens.Sequence(_sling)
            .Then(tweens.Number(_sling, 1, 1.6f, 0.14f, Draw))
            .Then(tweens.Number(_sling, 1.6f, 0.05f, 0.06f, Draw))
            .Call(() => _staticBullet.IsActive = false).Call(callback)
            .Then(tweens.Number(_sling, 0.05f, 1, 0.7f, Draw).Eased(Ease.OutElastic))
            .Call(() => _staticBullet.IsActive = true);
    }

    public void PlayCameraShake()
    {
        // Completing the old shake first keeps the new one from starting at a displaced camera.
        Runtime.Tweens.StopFor(PlayerCamera.Object, complete: true);
        PlayerCamera.Object.Shake(0.1f, 0.35f);
    }

    // A round may end in the middle of any movement.
    protected override void OnEnable()
    {
        (_shieldRoot.LocalRotation, PlayerCamera.Object.LocalPosition, _staticBullet.IsActive) = (Quaternion.Identity, default, true);
        PlayerCamera.Vignette = Color.Clear;
        Draw(1);
    }

    /// <summary>
    /// Scales the sling along Z and moves the stone by the same factor, so that it stays in the
    /// pouch. With the pouch at Z -0.52, a stretch of 1.6 puts the stone at -0.832, and 1 is the
    /// state of rest.
    /// </summary>
    private void Draw(float stretch) =>
        (_sling.LocalScale, _staticBullet.LocalPosition) = (new Vector3(1, 1, stretch), Pouch with { Z = Pouch.Z * stretch });
}
