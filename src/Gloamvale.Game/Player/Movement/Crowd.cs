using Gloamvale.Game.Core;

namespace Gloamvale.Game.Player.Movement;

/// <summary>Those who go their own ways through the level. The player makes room, or they would walk into his eyes.</summary>
public sealed class Crowd(PhysicsWorld physics)
{
    /// <summary>A policeman's coat is wide.</summary>
    private const float Distance = 1.15f;

    private readonly List<Collider> _people = [];

    public void Join(Collider passer) => _people.Add(passer);

    public void Leave(Collider passer) => _people.Remove(passer);

    public Vector3 MakeRoom(Vector3 walk, Vector3 feet)
    {
        foreach (var passer in _people)
        {
            if (passer.Object.IsActiveInHierarchy && !passer.LetsThrough.Contains(Layers.Player) && IsBeside(feet, passer))
                walk = ElbowRoom.Keep(walk, feet, passer.Object.Position, passer.Object.Right, Distance);
        }

        return walk;
    }

    /// <summary>With no wall between them.</summary>
    private bool IsBeside(Vector3 feet, Collider passer)
    {
        var way = passer.Object.Position - feet;
        return way.Length() is > 0.01f and < 2 * Distance and var length
            && (!physics.Raycast(new Ray(feet + Vector3.UnitY, way / length), length, PlayerMovementSettings.Ground, out var hit)
                || hit.Collider == passer);
    }
}
