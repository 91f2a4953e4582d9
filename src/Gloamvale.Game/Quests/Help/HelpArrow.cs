using Gloamvale.Game.Core;
using Gloamvale.Game.Player;
using Gloamvale.Game.Ui.Skin;
using Gloamvale.Game.World.Effects;

namespace Gloamvale.Game.Quests.Help;

/// <summary>An arrow before the player's eyes that turns towards its target, which it outlines.</summary>
public sealed class HelpArrow : Component, ILateUpdate
{
    private static readonly Vector3 BeforeTheEyes = new(0, 0.3f, 0.9f);
    private static readonly Quaternion Tilt = Rotations.FromAngles(-60, 0);

    private SceneObject _visual = null!;
    private SceneObject _shape = null!;

    /// <summary>Its target has been destroyed.</summary>
    public event Action<SceneObject>? TargetLost;

    public SceneObject? Target { get; private set; }

    /// <summary>The hands' camera draws it, so no wall hides it.</summary>
    public static HelpArrow AddTo(PlayerControllerNew player)
    {
        var arrow = player.MainCamera.Object.AddChild(nameof(HelpArrow), BeforeTheEyes);
        (arrow.Layer, arrow.IsActive) = (Layers.Hand, false);
        return arrow.Add(new HelpArrow());
    }

    public void SetTarget(SceneObject? target)
    {
        Target.OrNull()?.Get<OutlineToggler>()?.OutlineOff();
        Target = target;
        Target.OrNull()?.Get<OutlineToggler>()?.OutlineOn();
        Object.IsActive = target is not null;
    }

    public void SetVisible(bool isVisible) => _visual.IsActive = isVisible;

    void ILateUpdate.LateUpdate()
    {
        if (Target is { IsDestroyed: true } lost)
        {
            SetTarget(null);
            Log.Raise(TargetLost, lost);
        }
        else if (Target is not null)
        {
            Object.LookAt(Target.Position);

            // Ahead is up, as on a map held before the eyes: an arrow seen along its shaft would be a blob.
            var eyes = Object.Parent!.Rotation;
            _visual.Rotation = eyes * Tilt * Quaternion.Inverse(eyes) * Object.Rotation;
            _shape.LocalPosition = Vector3.UnitZ * (0.012f * MathF.Sin((float)Clock.Time * 6));
        }
    }

    protected override void OnAttach()
    {
        var outline = new Material(Shading.Outline);
        outline.Set("_OutlineColor", SkinColors.Ink);
        outline.Set("_OutlineWidth", 3f);
        var paint = new Material(SkinColors.Amber);
        paint.Set("_Emission", SkinColors.Ember.Darker(0.3f));
        Vector2[] profile = [new(0, 0.11f), new(0.075f, 0.005f), new(0.075f, 0), new(0.025f, 0), new(0.025f, -0.09f), new(0, -0.09f)];
        _visual = Object.AddChild("Visual");
        _shape = _visual.AddChild("Shape");
        (_shape.LocalAngles, _shape.LocalScale) = (new Vector3(90, 0, 0), new Vector3(1, 1, 0.35f));
        _shape.Add(new MeshRenderer(Shapes.Lathe(profile), paint, outline));
    }
}

/// <summary>Decides whose wish the arrow follows: the highest priority, and within that the latest.</summary>
public sealed class HelpArrowMediator(PlayerControllerNew player)
{
    private readonly List<(SceneObject Target, int Priority)> _requests = [];

    public HelpArrow Arrow => field ??= NewArrow();

    public void ShowArrowHint(SceneObject target, int priority)
    {
        _requests.Add((target, priority));
        UpdateHintArrow();
    }

    /// <summary>Withdraws one request.</summary>
    public void HideArrowHint(SceneObject target)
    {
        if (_requests.FindIndex(request => request.Target == target) is not (>= 0 and var index))
            return;

        _requests.RemoveAt(index);
        UpdateHintArrow();
    }

    private HelpArrow NewArrow()
    {
        var arrow = HelpArrow.AddTo(player);
        arrow.TargetLost += HideArrowHint;
        return arrow;
    }

    private void UpdateHintArrow()
    {
        _requests.RemoveAll(request => request.Target.IsDestroyed);
        Arrow.SetTarget(_requests.OrderBy(request => request.Priority).LastOrDefault().Target);
    }
}
