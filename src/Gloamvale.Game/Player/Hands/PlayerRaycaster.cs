using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Interaction;
using Gloamvale.Game.Core.Processes;
using Gloamvale.Game.Inventory.Views;

namespace Gloamvale.Game.Player.Hands;

/// <summary>Finds what the player looks at, and announces changes. The hands say what counts as a target.</summary>
public sealed class PlayerRaycaster
{
    private static readonly LayerMask AimedAtOnly = LayerMask.Of(Layers.RaycastOnly);

    private readonly LayerMask _layerMask;
    private readonly AsyncProcessor _host;
    private Func<SceneObject, bool>? _targetValidation;
    private Func<SceneObject, bool>? _targetReset;
    private (bool CanAct, bool Glows) _lastAnswers;

    public PlayerRaycaster(LayerMask layerMask, AsyncProcessor host)
    {
        _layerMask = layerMask;
        _host = host;
        IsEnabled = true;
    }

    public event Action? OnTarget;
    public event Action? OffTarget;
    public event Action? OnMyHomeDoor;
    public event Action? Enabled;
    public event Action? Disabled;

    public SceneObject? FoundTarget { get; set; }

    /// <summary>The one that was lost last, so that its glow can be taken off.</summary>
    public SceneObject? PreviousTarget { get; private set; }

    public bool IsEnabled
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            if (!value)
                ResetFoundTarget();
            Log.Raise(value ? Enabled : Disabled);
        }
    }

    private Log Log => _host.Runtime.Log;

    /// <summary>
    /// Zones are seen through. Only on their own layer do triggers count, as something to aim at; but what lies within such a box, as after
    /// a throw against a door, can still be taken.
    /// </summary>
    public static Hit? Cast(PhysicsWorld physics, Ray ray, float length, LayerMask mask)
    {
        var meetsSolid = physics.Raycast(ray, length, mask, out var solid);
        var meetsAim = physics.Raycast(ray, meetsSolid ? solid.Distance : length, AimedAtOnly, out var aim, triggers: true);
        if (meetsAim && mask.Contains(aim.Collider.Object.Layer) && !(meetsSolid && IsTakeableWithin(aim.Collider, solid)))
            return aim;
        return meetsSolid ? solid : null;
    }

    public void Start(Func<SceneObject, bool> targetValidation, Func<SceneObject, bool> targetReset) =>
        (_targetValidation, _targetReset) = (targetValidation, targetReset);

    public void ResetFoundTarget()
    {
        if (FoundTarget is null)
            return;

        (PreviousTarget, FoundTarget) = (FoundTarget, null);
        Log.Raise(OffTarget);
    }

    public bool IsTargetValid(SceneObject target) => _targetValidation?.Invoke(target) == true;

    /// <summary>Whether the same target must be announced again, because the held item's power over it or its glow has changed.</summary>
    public bool NeedResetTarget(SceneObject target)
    {
        var before = _lastAnswers;
        _lastAnswers = (_targetReset?.Invoke(target) == true, target.Get<IHighlightableObject>() is { IsHighlightEnabled: true });
        return before != _lastAnswers;
    }

    /// <summary>To be called once the view has been turned.</summary>
    public void Raycast()
    {
        if (!IsEnabled || _host.Runtime.Drawing.MainCamera is not { } camera)
            return;

        var look = new Ray(camera.Object.Position, camera.Object.Forward);
        var seen = Cast(_host.Runtime.Physics, look, Const.PlayerRaycastLength, _layerMask)?.Collider.Object;
        if (seen is not null && IsTargetValid(seen))
            Accept(seen);
        else if (seen is not { Tag: "Door" })
            ResetFoundTarget();
        else if (seen.Get<ISilentTarget>() is not null)
            FoundTarget = seen;
    }

    private static bool IsTakeableWithin(Collider box, Hit hit) =>
        box.Bounds.Contains(hit.Point) && hit.Collider.Object.Get<WorldItem>() is { Enabled: true, IsTakeAllowed: true };

    private void Accept(SceneObject seen)
    {
        var hasChanged = NeedResetTarget(seen);
        if (seen == FoundTarget && !hasChanged)
            return;

        ResetFoundTarget();
        FoundTarget = seen;
        Log.Raise(seen.Tag == "HomeDoor" ? OnMyHomeDoor : OnTarget);
    }
}
