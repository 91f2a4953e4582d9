namespace Gloamvale.Engine.Physics;

/// <summary>Two solid colliders that touch, seen from one of them.</summary>
/// <param name="Normal">Points from the other collider towards the own one.</param>
/// <param name="RelativeVelocity">How the other moved against the own one before the contact was solved.</param>
public readonly record struct Contact(Collider Own, Collider Other, Vector3 Point, Vector3 Normal, Vector3 RelativeVelocity)
{
    public float Speed => RelativeVelocity.Length();

    internal Contact Mirrored => new(Other, Own, Point, -Normal, -RelativeVelocity);
}
