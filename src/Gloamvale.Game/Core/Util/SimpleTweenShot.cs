namespace Gloamvale.Game.Core.Util;

/// <summary>Each time it is switched on, the object flies straight ahead from its first place and switches itself off.</summary>
public sealed class SimpleTweenShot(float duration, float distance) : Component
{
    private SceneObject? _home;
    private Vector3 _startLocalPosition;
    private Quaternion _startLocalRotation;

    protected override void OnWake() =>
        (_home, _startLocalPosition, _startLocalRotation) = (Object.Parent, Object.LocalPosition, Object.LocalRotation);

    protected override void OnEnable()
    {
        // Worked out instead of going back under the parent, which may be inactive and would switch this object off again.
        var start = _home!.ToWorld(_startLocalPosition);
        Object.SetParent(null);
        Object.SetPose(start, _home.Rotation * _startLocalRotation);
        Object.MoveTo(start + Object.Forward * distance, duration).For(this).OnComplete(() => Object.IsActive = false);
    }

    protected override void OnDisable() => Runtime.Tweens.StopFor(this);
}
