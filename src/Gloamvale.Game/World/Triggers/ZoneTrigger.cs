using Gloamvale.Game.Core;
using Gloamvale.Game.Player.Hands;

namespace Gloamvale.Game.World.Triggers;

/// <summary>Reports who comes into its trigger. What the player carries comes in only when he lets go of it.</summary>
public sealed class ZoneTrigger : Component, ITriggerListener
{
    [Inject] private readonly PlayerInteractSystem _hands = null!;
    private QuestObject? _objectInHands;

    public event Action<QuestObject>? OnObjectInZone;

    public event Action<QuestObject>? OnObjectExitZone;

    public event Action? OnPlayerInZone;

    public event Action? OnPlayerExitZone;

    public event Action? OnNeighborInZone;

    public event Action? OnNeighborExitZone;

    // A carried thing has no collider that a trigger would notice, so the player's own stands for it.
    void ITriggerListener.OnTriggerEntered(Collider other)
    {
        if (other.Object.Get<QuestObject>() is { } thing)
        {
            if (thing.Object != _hands.ItemInHands)
                Report(thing);
        }
        else if (other.Object.Layer == Layers.Player)
        {
            WatchHands();
            OnPlayerInZone?.Invoke();
        }
        else if (other.Object.Layer == Layers.Enemy)
        {
            OnNeighborInZone?.Invoke();
        }
    }

    void ITriggerListener.OnTriggerLeft(Collider other)
    {
        if (other.Object.Get<QuestObject>() is { } thing)
        {
            if (thing.Object != _hands.ItemInHands)
                OnObjectExitZone?.Invoke(thing);
        }
        else if (other.Object.Layer == Layers.Player)
        {
            LeaveHands();
            OnPlayerExitZone?.Invoke();
        }
        else if (other.Object.Layer == Layers.Enemy)
        {
            OnNeighborExitZone?.Invoke();
        }
    }

    protected override void OnDisable() => LeaveHands();

    private void WatchHands()
    {
        LeaveHands();
        _hands.ItemInHandsChanged += NoteCarried;
        _hands.OnThrowItem += OnThrown;
        NoteCarried();
    }

    private void LeaveHands()
    {
        _hands.ItemInHandsChanged -= NoteCarried;
        _hands.OnThrowItem -= OnThrown;
        _objectInHands = null;
    }

    // The throw is reported some frames after the hands have become empty.
    private void NoteCarried()
    {
        if (_hands.ItemInHands is { } held)
            _objectInHands = held.Get<QuestObject>();
    }

    // By then it has come in already, unless it flew out at once.
    private void OnThrown()
    {
        if (_objectInHands is { } thrown)
            Report(thrown);
    }

    private void Report(QuestObject thing)
    {
        if (thing == _objectInHands)
            _objectInHands = null;
        OnObjectInZone?.Invoke(thing);
    }
}

public static class Zones
{
    /// <summary>Everybody who is in the zone enters it again in the next physics step, for new listeners.</summary>
    public static void ReportAnew(this SceneObject zone)
    {
        zone.IsActive = false;
        zone.IsActive = true;
    }
}
