namespace Gloamvale.Game.World.Effects;

/// <param name="rotationSpeed">Degrees a second about its own axes.</param>
public sealed class ObjectRotator(Vector3 rotationSpeed) : Component, IUpdate
{
    public Vector3 RotationSpeed { get; set; } = rotationSpeed;

    public void Update() => Object.LocalRotation *= Rotations.FromAngles(RotationSpeed * Clock.Delta);
}

/// <summary>Turns about its own up axis, also while the game is paused.</summary>
public sealed class AutoRotate(float degreesPerSecond) : Component, IUpdate
{
    public void Update() => Object.LocalRotation *= Rotations.FromAngles(0, degreesPerSecond * Clock.UnscaledDelta);
}

/// <summary>Swings to and fro around the pose in which it started.</summary>
public sealed class ObjectSineMover : Component, IUpdate
{
    private (Vector3 Position, Vector3 Angles) _start;

    public float Speed { get; init; } = 1;

    public float TimeOffset { get; init; } = 1;

    /// <summary>By so many seconds the turning runs ahead of the moving.</summary>
    public float SineOffset { get; init; }

    public Vector3 MoveScale { get; init; }

    public Vector3 RotScale { get; init; }

    public void Update()
    {
        var time = Clock.Time + TimeOffset;
        Object.LocalPosition = _start.Position + MoveScale * (float)Math.Sin(time * Speed);
        Object.LocalAngles = _start.Angles + RotScale * (float)Math.Sin((time + SineOffset) * Speed);
    }

    protected override void OnStart() => _start = (Object.LocalPosition, Object.LocalAngles);
}

public sealed class DestroyInTime(float seconds) : Component
{
    // The scene's routine, since the object's own would end when it is switched off.
    protected override void OnWake() => Runtime.Scenes.Active.Routines.Start(Expire());

    private IEnumerator<Wait> Expire()
    {
        yield return Wait.Seconds(seconds);
        Object.Destroy();
    }
}
