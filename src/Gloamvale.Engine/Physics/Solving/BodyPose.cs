namespace Gloamvale.Engine.Physics.Solving;

/// <summary>
/// A body's pose at its last two steps, and what its object was last shown. Position and rotation are followed apart:
/// code that turns a walking body in every frame must not pull it back to where it was drawn.
/// </summary>
internal struct BodyPose
{
    private Vector3 _earlierPosition;
    private Quaternion _earlierRotation;
    private Vector3 _shownPosition;
    private Quaternion _shownRotation;
    private Vector3 _shownLocalPosition;
    private SceneObject? _shownParent;
    private bool _isShownAtRest;

    public BodyPose(SceneObject shown)
    {
        Position = _earlierPosition = shown.Position;
        Rotation = _earlierRotation = shown.Rotation;
        Remember(shown);
    }

    public Vector3 Position { get; private set; }

    public Quaternion Rotation { get; private set; }

    public void Halt() => (_earlierPosition, _earlierRotation) = (Position, Rotation);

    public void Advance(Vector3 position, Quaternion rotation) => (Position, Rotation, _isShownAtRest) = (position, rotation, false);

    /// <summary>The turn to the given rotation as an axis as long as the angle in radians.</summary>
    public readonly Vector3 TurnTo(Quaternion rotation)
    {
        var turn = rotation * Quaternion.Conjugate(Rotation);
        var axis = new Vector3(turn.X, turn.Y, turn.Z) * MathF.CopySign(1, turn.W);
        var sine = axis.Length();
        return sine < 1e-6f ? Vector3.Zero : axis * (2 * MathF.Atan2(sine, MathF.Abs(turn.W)) / sine);
    }

    /// <summary>Adopts what others have written into the object, and says whether there was anything.</summary>
    public bool Follow(SceneObject shown)
    {
        var isMoved = shown.Position != _shownPosition;
        var isTurned = shown.Rotation != _shownRotation;
        if (isTurned)
            Rotation = _earlierRotation = shown.Rotation;

        if (isMoved && shown.Parent == _shownParent && shown.LocalPosition == _shownLocalPosition)
        {
            var carried = shown.Position - _shownPosition;
            Position += carried;
            _earlierPosition += carried;
        }
        else if (isMoved)
        {
            Position = _earlierPosition = shown.Position;
        }

        Remember(shown);
        return isMoved || isTurned;
    }

    public void Show(SceneObject shown, float betweenSteps)
    {
        if (_isShownAtRest)
            return;

        var isTurning = Rotation != _earlierRotation;
        shown.Position = Vector3.Lerp(_earlierPosition, Position, betweenSteps);
        if (isTurning || Rotation != _shownRotation)
            shown.Rotation = isTurning ? Quaternion.Slerp(_earlierRotation, Rotation, betweenSteps) : Rotation;

        _isShownAtRest = !isTurning && Position == _earlierPosition;
        Remember(shown);
    }

    private void Remember(SceneObject shown)
    {
        (_shownPosition, _shownRotation) = (shown.Position, shown.Rotation);
        (_shownLocalPosition, _shownParent) = (shown.LocalPosition, shown.Parent);
    }
}
