/*
 * Keeps an object's pose relative to its parent and derives the world pose only when it is read.
 * Setters go through SetPart, which stores the local value and marks this object and all below it
 * as moved. World getters call RefreshPose, which brings the parents up to date first and caches
 * the result. World setters convert to local values, so they read the parent's pose.
 */
namespace Gloamvale.Engine.Core;

public sealed partial class SceneObject
{
    private Matrix4x4 _worldMatrix;
    private Quaternion _rotation;
    private int _poseVersion;
    private bool _hasMoved = true;

    /// <summary>The layer has changed, or the world pose for the first time since it was read. A handler only takes note.</summary>
    internal event Action? PlaceChanged;

    public Vector3 LocalPosition
    {
        get;
        set => SetPart(ref field, value, value.LengthSquared());
    }

    public Quaternion LocalRotation
    {
        get;
        set => SetPart(ref field, value, value.LengthSquared());
    } = Quaternion.Identity;

    public Vector3 LocalScale
    {
        get;
        set => SetPart(ref field, value, value.LengthSquared());
    } = Vector3.One;

    /// <summary>Pitch, yaw and roll in degrees.</summary>
    public Vector3 LocalAngles
    {
        get => Rotations.ToAngles(LocalRotation);
        set => LocalRotation = Rotations.FromAngles(value);
    }

    public Vector3 Position
    {
        get => WorldMatrix.Translation;
        set => LocalPosition = Parent?.ToLocal(value) ?? value;
    }

    public Quaternion Rotation
    {
        get
        {
            RefreshPose();
            return _rotation;
        }

        // World rotation is parent times local, so the parent's conjugate goes on the left to get
        // the local part back.
        set => LocalRotation = Quaternion.Normalize(Parent is null ? value : Quaternion.Conjugate(Parent.Rotation) * value);
    }

    /// <inheritdoc cref="LocalAngles"/>
    public Vector3 Angles
    {
        get => Rotations.ToAngles(Rotation);
        set => Rotation = Rotations.FromAngles(value);
    }

    /// <summary>The length of each own axis in the world.</summary>
    public Vector3 Scale => new(WorldMatrix.X.Length(), WorldMatrix.Y.Length(), WorldMatrix.Z.Length());

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);

    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);

    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);

    /// <summary>
    /// This refers to the cached field, so a reference that is kept shows later refreshes; copy the
    /// matrix to hold on to a pose.
    /// </summary>
    public ref readonly Matrix4x4 WorldMatrix
    {
        get
        {
            RefreshPose();
            return ref _worldMatrix;
        }
    }

    /// <summary>Changes whenever the world pose may have, so that followers can tell without comparing.</summary>
    public int PoseVersion
    {
        get
        {
            RefreshPose();
            return _poseVersion;
        }
    }

    public void SetPose(Vector3 position, Quaternion rotation)
    {
        Position = position;
        Rotation = rotation;
    }

    /// <summary>
    /// A point at the object's own position gives the identity rotation.
    /// </summary>
    public void LookAt(Vector3 point) => Rotation = Rotations.Looking(point - Position);

    public void RotateAround(Vector3 point, Vector3 axis, float degrees)
    {
        var turn = Rotations.About(axis, degrees);
        // Both arguments are computed before SetPose changes anything. An object at (0, 0, 1)
        // turned 90 degrees about Y around the origin lands at (1, 0, 0).
        SetPose(point + Vector3.Transform(Position - point, turn), turn * Rotation);
    }

    public Vector3 ToWorld(Vector3 localPoint) => Vector3.Transform(localPoint, WorldMatrix);

    /// <summary>
    /// A world matrix without an inverse, as with a scale of 0 on one axis, gives the zero vector.
    /// </summary>
    public Vector3 ToLocal(Vector3 worldPoint) =>
        Matrix4x4.Invert(WorldMatrix, out var inverse) ? Vector3.Transform(worldPoint, inverse) : Vector3.Zero;

    /// <summary>
    /// The magnitude is a squared length: NaN or infinity in any component makes it non-finite, so
    /// one check covers them all.
    /// </summary>
    private void SetPart<T>(ref T part, T value, float magnitude)
        where T : IEquatable<T>
    {
        if (part.Equals(value))
            return;

        // One such number would spread to every body that touches this object, and never heal.
        if (!float.IsFinite(magnitude))
        {
            Runtime.Log.ErrorOnce($"{this} was given a pose that is no number, and keeps its last one.");
            return;
        }

        part = value;
        Element?.NoteChange();
        MarkMoved();
    }

    /// <summary>
    /// PlaceChanged is raised only on the step from clean to marked, so many writes between two
    /// reads raise it once.
    /// </summary>
    private void MarkMoved()
    {
        // Whatever lies below a marked object is marked already.
        if (_hasMoved)
            return;

        _hasMoved = true;
        PlaceChanged?.Invoke();
        foreach (var child in _children)
            child.MarkMoved();
    }

    private void RefreshPose()
    {
        if (!_hasMoved)
            return;

        var local = Matrix4x4.CreateScale(LocalScale) * Matrix4x4.CreateFromQuaternion(LocalRotation);
        local.Translation = LocalPosition;
        // Reading Parent.WorldMatrix refreshes the parent, which the next line relies on when it
        // takes the parent's _rotation field directly. It also keeps the rule that a clean object
        // has only clean ancestors, without which MarkMoved could stop too early.
        _worldMatrix = Parent is null ? local : local * Parent.WorldMatrix;
        _rotation = Parent is null ? LocalRotation : Parent._rotation * LocalRotation;
        _poseVersion++;
        _hasMoved = false;
    }
}
