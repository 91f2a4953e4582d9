namespace Gloamvale.Scripting.Piloting;

/// <summary>Knows one kind of obstacle that a player clears on his way, such as an unlocked door. Ways are planned through those.</summary>
public interface IWayOpener
{
    /// <summary>Whether this solid collider can be got out of the way now. Asked of all colliders for every plan.</summary>
    bool CanOpen(Collider obstacle);

    /// <summary>
    /// The frames in which the player does it, by <see cref="Pilot.Face(SceneObject)"/> and keys, until the obstacle has come to rest. He
    /// stands about a metre before it, and plans anew afterwards.
    /// </summary>
    IEnumerable Open(Collider obstacle, Pilot pilot);
}
