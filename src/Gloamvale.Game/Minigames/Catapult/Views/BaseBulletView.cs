using Gloamvale.Game.Ui.Framework.Views;

namespace Gloamvale.Game.Minigames.Catapult.Views;

/// <summary>A stone. It flies once, in an arc, and goes back at the first thing that it touches.</summary>
public sealed class BaseBulletView(Body body, SceneObject looks) : View, IBullet, IFixedUpdate, IContactListener
{
    public const float HeightShoot = 1.7f;

    private const float SpinSpeed = 400;

    private Vector3 _launchPosition;
    private Vector3 _targetPosition;
    private float _timeFly;
    private float _elapsedTime;
    private bool _launched;

    public event Action<IBullet>? Missed;

    public static Vector3 OnArc(Vector3 from, Vector3 to, float share) =>
        Vector3.Lerp(from, to, share) + Vector3.UnitY * MathF.Sin(MathF.PI * share) * HeightShoot;

    public void Launch(Vector3 targetPosition, float timeFly)
    {
        _launchPosition = Object.Position;
        _targetPosition = targetPosition;
        _timeFly = timeFly;
        _elapsedTime = 0;
        _launched = true;
    }

    public void FixedUpdate()
    {
        if (!_launched)
            return;

        // A step after the arrival, so that a contact at the very end has been found.
        if (_elapsedTime > 0 && _elapsedTime >= _timeFly)
        {
            Missed?.Invoke(this);
            Push();
            return;
        }

        _elapsedTime += Clock.FixedStep;
        body.MoveTo(OnArc(_launchPosition, _targetPosition, _elapsedTime < _timeFly ? _elapsedTime / _timeFly : 1));
        looks.LocalRotation = Rotations.FromAngles(_elapsedTime * SpinSpeed, 0);
    }

    public void OnContactBegan(Contact contact)
    {
        if (Object.IsActive)
            Push();
    }

    public override void OnPush()
    {
        base.OnPush();
        (Missed, _launched) = (null, false);
    }
}
