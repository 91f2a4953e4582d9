using Gloamvale.Engine.Drawing.Rooms;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Util;

namespace Gloamvale.Game.World.Doors;

/// <summary>The trigger around a door: it opens the door for enemies, shuts it behind them, and keeps its portal in step.</summary>
public sealed class DoorHolder(DoorBase door, Portal? occlusionPortal = null) : Component, ITriggerListener
{
    private const float WidestAngle = 85;

    private readonly List<SceneObject> _enemies = [];
    private Routine? _watch;

    public DoorBase Door => door;

    public void ForceCloseDoor()
    {
        _watch?.Stop();
        _enemies.Clear();
        door.SetInteractingEntity(null);
        door.ForceClose();
    }

    public void OnTriggerEntered(Collider other)
    {
        if (other.Object.Get<IInteractingEntity>() is { } entity)
            door.SetInteractingEntity(entity);
        if (!other.Object.IsEnemy() || _enemies.Contains(other.Object))
            return;

        _enemies.Add(other.Object);
        if (_watch is not { IsRunning: true })
            _watch = Routines.Start(OpenForEnemies());
    }

    public void OnTriggerLeft(Collider other)
    {
        var entity = other.Object.Get<IInteractingEntity>();
        if (_enemies.Remove(other.Object) && _enemies.Count == 0
            && door is { IsProcessOpen: false } and ({ Lock: null } or { EnemiesHaveKey: true }))
        {
            door.SetInteractingEntity(entity);
            door.Close();
        }

        if (door.InteractingEntity == entity)
            door.SetInteractingEntity(null);
    }

    protected override void OnEnable()
    {
        door.OnCulled += ShowBeyond;
        ShowBeyond(door.IsOpened || door.IsProcessOpen);
    }

    protected override void OnDisable()
    {
        door.OnCulled -= ShowBeyond;
        _watch?.Stop();
        _enemies.Clear();
    }

    private void ShowBeyond(bool isVisible) => occlusionPortal?.IsOpen = isVisible;

    // Checked for as long as an enemy is here: a door that the player shuts before him must open again, or he would walk through its leaf.
    private IEnumerator<Wait> OpenForEnemies()
    {
        while (_enemies.Count > 0)
        {
            yield return Wait.NextFrame;
            foreach (var enemy in _enemies)
            {
                if (door is { IsOpened: false, OpensForEnemies: true, IsProcessOpen: false } && Faces(enemy))
                {
                    door.SetInteractingEntity(enemy.Get<IInteractingEntity>());
                    door.Open();
                }
            }
        }
    }

    private bool Faces(SceneObject enemy) => Rotations.Between(enemy.Forward, (Object.Position - enemy.Position).Flat()) < WidestAngle;
}

/// <summary>A handle: a second place at which a door can be pressed.</summary>
public sealed class DoorHelper : UsableObject
{
    public DoorBase? Door { get; set; }

    protected override bool EnableHighlight => false;

    public override void Interact() => InvokeInteractEvent();

    public override void UpdateHud()
    {
        if (Door is null)
            base.UpdateHud();
        else
            Door.UpdateHud();
    }
}
