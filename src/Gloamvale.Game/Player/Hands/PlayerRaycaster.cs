using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Interaction;
using Gloamvale.Game.Core.Processes;
using Gloamvale.Game.Inventory.Views;

namespace Gloamvale.Game.Player.Hands;

/// <summary>Finds what the player looks at, and announces changes. The hands say what counts as a target.</summary>
public sealed class PlayerRaycaster
{
    private const float FarLength = 7;

    // People have turned to him by then, and wait for a word.
    private const float EarshotLength = 3.5f;

    // From corner to corner. A lever's handle and a switch are as easily missed as a key.
    private const float LargestToMiss = 1.5f;
    private static readonly LayerMask AimedAtOnly = LayerMask.Of(Layers.RaycastOnly);

    private readonly LayerMask _layerMask;
    private readonly AsyncProcessor _host;
    private readonly List<Collider> _near = [];
    private Routine? _casting;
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

    /// <summary>He has begun or ceased to look at something that he could use from nearer.</summary>
    public event Action? FarSightChanged;

    public bool SeesSomethingFar
    {
        get;
        private set
        {
            if (field == value)
                return;

            field = value;
            Log.Raise(FarSightChanged);
        }
    }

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
            _casting?.Stop();
            if (value)
                _casting = _host.Routines.Start(Casting());
            else
                LoseSight();
            Log.Raise(value ? Enabled : Disabled);
        }
    }

    private Log Log => _host.Runtime.Log;

    /// <summary>How far beside a small thing a look may pass. A thumb aims less finely than a hand.</summary>
    private float NearMiss => _host.Runtime.Input.LastDevice == InputDevice.Pad ? 0.4f : 0.25f;

    /// <summary>Zones are seen through. Only on their own layer do triggers count, as something to aim at.</summary>
    public static Hit? Cast(PhysicsWorld physics, Ray ray, float length, LayerMask mask)
    {
        var meetsSolid = physics.Raycast(ray, length, mask, out var solid);
        if (physics.Raycast(ray, meetsSolid ? solid.Distance : length, mask & AimedAtOnly, out var aim, triggers: true))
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

    public void Raycast()
    {
        if (!IsEnabled || _host.Runtime.Drawing.MainCamera is not { } camera)
            return;

        var look = new Ray(camera.Object.Position, camera.Object.Forward);
        var sight = Cast(_host.Runtime.Physics, look, FarLength, _layerMask);
        Hit? hit = sight is { } met && met.Distance <= LengthTo(met.Collider.Object) ? met : null;
        var seen = hit?.Collider.Object;
        if (seen is not null && IsTargetValid(seen))
            Accept(seen);
        else if (ThingBeside(look, hit?.Distance ?? Const.PlayerRaycastLength) is { } thing)
            Accept(thing);
        else if (seen is not { Tag: "Door" })
            ResetFoundTarget();
        else if (seen.Get<ISilentTarget>() is not null)
            FoundTarget = seen;
        SeesSomethingFar = FoundTarget is null && hit is null && sight is { } far && IsTargetValid(far.Collider.Object);
    }

    /// <summary>A key is a few pixels wide, so a look that passes close by it will do.</summary>
    private SceneObject? ThingBeside(Ray look, float length)
    {
        var (physics, eye, nearMiss) = (_host.Runtime.Physics, look.Origin, NearMiss);
        (SceneObject? best, var least) = (null, float.MaxValue);
        physics.Overlap(Volume.Capsule(eye, look.At(Math.Max(length, nearMiss)), nearMiss), _layerMask, _near, triggers: true);
        foreach (var collider in _near)
        {
            if (!IsEasilyMissed(collider) || !IsTargetValid(collider.Object))
                continue;

            // A dart begins its flight in the eye, where it lies in no direction.
            var way = collider.Bounds.Center - eye;
            var miss = Rotations.Between(way, look.Direction);
            if (way.Length() < nearMiss || miss >= least)
                continue;

            if (Cast(physics, new Ray(eye, way.Normalized()), Const.PlayerRaycastLength + nearMiss, _layerMask)?.Collider.Object
                == collider.Object)
            {
                (best, least) = (collider.Object, miss);
            }
        }

        return best;
    }

    private static float LengthTo(SceneObject seen) => seen.Layer == Layers.Npc ? EarshotLength : Const.PlayerRaycastLength;

    private static bool IsEasilyMissed(Collider collider) => collider.IsTrigger
        ? collider.Object.Layer == Layers.RaycastOnly && collider.Bounds.Size.Length() <= LargestToMiss
        : collider.Bounds.Size.Length() <= LargestToMiss || collider.Object.Get<WorldItem>() is not null;

    private void LoseSight()
    {
        ResetFoundTarget();
        SeesSomethingFar = false;
    }

    private void Accept(SceneObject seen)
    {
        var hasChanged = NeedResetTarget(seen);
        if (seen == FoundTarget && !hasChanged)
            return;

        ResetFoundTarget();
        FoundTarget = seen;
        Log.Raise(seen.Tag == "HomeDoor" ? OnMyHomeDoor : OnTarget);
    }

    // One listener's failure must not leave the player blind for the rest of the level.
    private IEnumerator<Wait> Casting()
    {
        while (true)
        {
            Log.Guard(this, static raycaster => raycaster.Raycast());
            yield return Wait.NextFrame;
        }
    }
}
