/*
 * Turns a set of objects towards the player's camera while he is in a zone. The zone hands the
 * camera to its watchers when he enters and clears it when he leaves.
 */
using Gloamvale.Game.Player;
using Gloamvale.Game.World.Triggers;

namespace Gloamvale.Game.Story.Basement;

/// <summary>Things that turn their +Z to a target.</summary>
public sealed class PlayerLookAt(IReadOnlyList<SceneObject> lookingObjects) : Component, ILateUpdate
{
    private SceneObject? _target;

    public void StartLooking(SceneObject target) => _target = target;

    public void StopLooking() => _target = null;

    public void LateUpdate()
    {
        // The target is tested in the loop's condition, so without one nothing turns and the
        // objects keep their last rotation.
        for (var i = 0; _target is not null && i < lookingObjects.Count; i++)
            lookingObjects[i].Rotation = Rotations.Looking(_target.Position - lookingObjects[i].Position);
    }
}

/// <summary>While the player is inside, these turn to him.</summary>
public sealed class PlayerLookAtZone(params IReadOnlyList<PlayerLookAt> components) : PlayerZone
{
    [Inject] private readonly PlayerControllerNew _player = null!;

    protected override void OnEntered()
    {
        foreach (var watcher in components)
            watcher.StartLooking(_player.MainCamera.Object);
    }

    protected override void OnLeft()
    {
        foreach (var watcher in components)
            watcher.StopLooking();
    }
}
