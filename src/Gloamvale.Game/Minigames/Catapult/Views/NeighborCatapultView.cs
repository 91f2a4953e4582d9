/*
 * Builds an enemy catapult with its crew and plays its turns. Build fills the template and wires
 * the parts into the view's fields. A popped view starts cocked under its bubble; Activate swaps
 * the bubble for the arrow and the crew, and Shot swings the arm and calls back at the release.
 * Bullets that touch the box collider are reported through Collision.
 */
using Gloamvale.Game.Core;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.World.Triggers;

namespace Gloamvale.Game.Minigames.Catapult.Views;

/// <summary>A catapult waits under its bubble until the neighbour comes to work it.</summary>
public sealed class NeighborCatapultView : View, IEnemyView
{
    public const string CrewModel = "Models/People/Neighbor";

    private const float ArrowHeight = 3.6f;

    /// <summary>
    /// The arm's resting angle about X. A shot swings it from -50 to 8, through 58 degrees.
    /// </summary>
    private static readonly Vector3 Cocked = Vector3.UnitX * -50;

    private SceneObject _energyShield = null!;
    private SceneObject _arrow = null!;
    private SceneObject _arm = null!;
    private CharacterSkin _crew = null!;

    public event Action<SceneObject>? Collision;

    public SceneObject LaunchPoint { get; private set; } = null!;

    public IReadOnlyList<SceneObject> ShieldLevels { get; private set; } = [];

    public static void Build(SceneObject root)
    {
        var (view, parts) = (root.Add(new NeighborCatapultView()), CatapultTemplates.Parts);
        parts.AddTo(root, "Catapult");
        view._arm = parts.AddTo(root, "Arm", new Vector3(0, 0.75f, 0.1f));
        view._arrow = parts.AddTo(root, "Arrow");
        view.LaunchPoint = root.AddChild("LaunchPoint", new Vector3(0, 3.3f, 0.8f));
        // The order of the list is the middle plate first, then the two beside it at X -0.82 and
        // 0.82.
        view.ShieldLevels =
        [
            parts.AddTo(root, "Plate1", new Vector3(0, 0.2f, 1.3f)),
            parts.AddTo(root, "Plate2", new Vector3(-0.82f, 0.1f, 1.25f)),
            parts.AddTo(root, "Plate3", new Vector3(0.82f, 0.1f, 1.25f)),
        ];

        view._energyShield = root.AddChild("EnergyShield", Vector3.UnitY);
        var bubble = new Material(Color.Hex(0x8FD8FF, 0.22f), Shading.Unlit) { Blend = Blend.Alpha };
        view._energyShield.Add(new MeshRenderer(Shapes.Sphere(2), bubble) { CastsShadow = false });

        var (crew, neighbor) = (root.AddChild("Crew", new Vector3(1.8f, 0, 0.4f)), root.Runtime.Content.Require<Model>(CrewModel));
        view._crew = CharacterSkin.Build(crew, neighbor, neighbor);
        WornCostume.AddTo(crew.Require<ModelInstance>(), CrewModel);

        root.Layer = Layers.Enemy;
        // Centre 1.3 and height 2.6 make the box stand on the root's own ground level.
        root.Add(new BoxCollider { Size = new Vector3(2.6f, 2.6f, 2.8f), Center = Vector3.UnitY * 1.3f });
        root.Add<ColliderHandler>().CollisionEnterEvent += contact => view.OnContact(contact.Other.Object);
    }

    public void SetArrowColor(Color color) => _arrow.Require<MeshRenderer>().Tint = color;

    /// <summary>
    /// The arrow moves between heights 3.6 and 4.6, half a second each way. Each step sets the
    /// whole local position, so X and Z stay at 0.
    /// </summary>
    public void Activate()
    {
        ShowTurn(true);
        Runtime.Tweens.Number(_arrow, ArrowHeight, ArrowHeight + 1, 0.5f, height => _arrow.LocalPosition = Vector3.UnitY * height)
            .Looped(kind: LoopKind.BackAndForth);
    }

    /// <summary>
    /// In this class only Shot changes the animation again, 0.55 s after its swing begins.
    /// </summary>
    public void Scream() => _crew.SetAnimation(AnimState.Angry);

    /// <summary>
    /// The callback runs after 0.15 s, when the arm has reached its end. The crew changes its pose
    /// 0.4 s later, and the arm then takes 1.2 s to cock itself again: 1.75 s in all.
    /// </summary>
    public void Shot(Action callback)
    {
        // Without this, an earlier sequence could still be turning the arm against the new one.
        Runtime.Tweens.StopFor(_arm);
        Runtime.Tweens.Sequence(_arm)
            .Then(_arm.RotateLocalTo(Vector3.UnitX * 8, 0.15f).Eased(Ease.InQuad))
            .Call(callback).Pause(0.4f).Call(() => _crew.SetAnimation(AnimState.Watching))
            .Then(_arm.RotateLocalTo(Cocked, 1.2f).Eased(Ease.InOutSine));
    }

    public void Despawn() => Push();

    public override void OnPop()
    {
        // The pool may hand back a view whose last shot was cut short, so the arm and the turn are
        // set anew each time.
        base.OnPop();
        _arm.LocalAngles = Cocked;
        ShowTurn(false);
    }

    private void ShowTurn(bool isOn) => (_energyShield.IsActive, _arrow.IsActive, _crew.Object.IsActive) = (!isOn, isOn, isOn);

    // What lies about on the bank touches it too.
    private void OnContact(SceneObject other)
    {
        if (other.Layer == Layers.Bullet)
            Collision?.Invoke(other);
    }
}
