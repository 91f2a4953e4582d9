using Gloamvale.Game.Core;

namespace Gloamvale.Game.Player.Movement;

/// <summary>Those who go their own ways through the level. The player makes room, or they would walk into his eyes.</summary>
public sealed class Crowd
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
            if (passer.Object.IsActiveInHierarchy && !passer.LetsThrough.Contains(Layers.Player))
                walk = ElbowRoom.Keep(walk, feet, passer.Object.Position, passer.Object.Right, Distance);
        }

        return walk;
    }
}
