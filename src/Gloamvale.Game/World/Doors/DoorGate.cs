using Gloamvale.Engine.Navigation;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Util;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.State;

namespace Gloamvale.Game.World.Doors;

/// <summary>A yard gate, pressed at its wings and opened by enemies who walk into its trigger. It is placed shut.</summary>
public sealed class DoorGate : DoorBase, ITriggerListener
{
    private const float Seconds = 1.1f;

    [Inject] private readonly PlayerStateHolder _playerState = null!;
    [Inject] private readonly DifficultyDataHolder _difficulty = null!;
    private readonly HashSet<Collider> _passing = [];
    private Vector3[] _closedAngles = [];

    /// <summary>Each turns about its origin, by so many degrees. Its obstacle, if it has one, is on while it stands open.</summary>
    public required IReadOnlyList<(DoorHelper Wing, float Swing)> Wings { get; init; }

    /// <summary>There is none on Insane.</summary>
    public SceneObject? SaveZone { get; init; }

    public override void Open()
    {
        Lock = null;
        if (!IsProcessOpen)
            _playerState.SetState(PlayerState.IsPlayerInSafeZone, false);
        Swing(open: true);
    }

    /// <summary>Not in the face of an enemy, who would walk through the shut wings.</summary>
    public override void Close() => Swing(open: IsOpened && Lock is null && _passing.Count > 0);

    /// <summary>Does nothing: only the mode decides whether the neighbour may leave his yard.</summary>
    public override void DisableNavMeshObstacle()
    {
    }

    public void PlayGateAudio() => PlayHere("event:/GeneralCity/Door/Gate");

    public void OnTriggerEntered(Collider other)
    {
        if (IsEnemyAi(other))
            _passing.Add(other);
        if (Lock is null && (IsEnemyAi(other) || other.Object.IsEnemy()))
            Open();
    }

    public void OnTriggerLeft(Collider other)
    {
        if (_passing.Remove(other) && Lock is null)
            Close();
    }

    protected override void DoInteract()
    {
        Log.Raise(PlayerAction.DoorClick);
        if (Lock is not null)
            Lock.Interact();
        else if (IsOpened)
            Close();
        else
            Open();
    }

    protected override void OnWake()
    {
        base.OnWake();
        _closedAngles = [.. Wings.Select(each => each.Wing.Object.LocalAngles)];
        foreach (var (wing, _) in Wings)
        {
            wing.Door = this;
            wing.OnInteracted += Interact;
        }

        if (_difficulty.GetCurrentDifficultyMode == DifficultyMode.Insane)
            SaveZone?.Tag = "Untagged";
    }

    private static bool IsEnemyAi(Collider other) => other.Body?.Object.Get<IEnemy>() is not null;

    private void Swing(bool open)
    {
        // Never reset: only the first opening ends the safe zone.
        IsProcessOpen = true;
        if (open == IsOpened)
            return;

        IsOpened = open;
        PlayGateAudio();
        foreach (var (index, (wing, swing)) in Wings.Index())
        {
            var (leaf, obstacle) = (MovingLeaf.On(wing.Object), wing.Object.Get<NavObstacle>());
            Runtime.Tweens.StopFor(wing.Object);
            leaf.BeginMove();
            obstacle?.Enabled = false;
            wing.Object.RotateLocalTo(_closedAngles[index] + Vector3.UnitY * (open ? swing : 0), Seconds)
                .OnComplete(() => leaf.EndMove(() => obstacle?.Enabled = open));
        }
    }
}
