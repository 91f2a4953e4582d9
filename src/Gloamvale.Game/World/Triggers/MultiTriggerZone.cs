/*
 * Joins several trigger volumes into one zone by counting, per object, the entries that have not
 * been left yet. The zone's own physics callbacks and the events of AdditionalColliders run
 * through the same two methods. The first entry publishes the enter event, and Remove publishes
 * the exit event when the last one ends or the object is switched off.
 */
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Util;

namespace Gloamvale.Game.World.Triggers;

public interface IMultiTriggerZoneEnterEvent : IEvent<IMultiTriggerZoneEnterEvent, MultiTriggerZone, SceneObject>;

public interface IMultiTriggerZoneExitEvent : IEvent<IMultiTriggerZoneExitEvent, MultiTriggerZone, SceneObject>;

/// <summary>An area of one or more trigger volumes, which an object enters once and leaves once. Its object's tag names it.</summary>
public sealed class MultiTriggerZone : Component, ITriggerListener
{
    private readonly Dictionary<SceneObject, int> _objects = [];
    [Inject] private readonly EventAggregator _events = null!;
    [Inject] private readonly SceneController _scenes = null!;

    public IReadOnlyList<ColliderHandler> AdditionalColliders { get; init; } = [];

    public LayerMask LayerMask { get; init; } = LayerMask.Of(Layers.Player, Layers.Enemy);

    public bool Contains(SceneObject thing) => _objects.ContainsKey(thing);

    public void OnTriggerEntered(Collider other)
    {
        var thing = other.Object;
        if (!LayerMask.Contains(thing.Layer))
            return;

        if (thing.Get<HandlerActivateFunctionalComponent>() is { } reporter)
        {
            // Taken off before it is put on, so that a second volume does not subscribe Remove
            // twice.
            reporter.DisableObjectEvent -= Remove;
            reporter.DisableObjectEvent += Remove;
        }

        // Walking into two overlapping volumes gives 1, which publishes, then 2, which is silent.
        // Leaving one brings it back to 1, and leaving the other goes to Remove.
        var count = _objects[thing] = _objects.GetValueOrDefault(thing) + 1;
        if (count == 1)
            _events.Publish<IMultiTriggerZoneEnterEvent, MultiTriggerZone, SceneObject>(this, thing);
    }

    public void OnTriggerLeft(Collider other)
    {
        // An object that is not counted reads as 0 and ends in Remove, which then does nothing.
        if (_objects.GetValueOrDefault(other.Object) > 1)
            _objects[other.Object]--;
        else
            Remove(other.Object);
    }

    protected override void OnEnable()
    {
        // On leaving the game, as in OnDisable, the counts are dropped without exit events.
        _scenes.GameExitingEvent += _objects.Clear;
        foreach (var relay in AdditionalColliders)
        {
            relay.TriggerEnterEvent += OnTriggerEntered;
            relay.TriggerEventExit += OnTriggerLeft;
        }
    }

    protected override void OnDisable()
    {
        _scenes.GameExitingEvent -= _objects.Clear;
        _objects.Clear();
        foreach (var relay in AdditionalColliders)
        {
            relay.TriggerEnterEvent -= OnTriggerEntered;
            relay.TriggerEventExit -= OnTriggerLeft;
        }
    }

    // Forgets all its counts at once: it has left the last volume, or was switched off, which physics reports only a step later.
    private void Remove(SceneObject thing)
    {
        // The object is forgotten in any case, but nothing is published once the active scene's
        // token is cancelled.
        if (_objects.Remove(thing) && !Runtime.Scenes.Active.Token.IsCancellationRequested)
            _events.Publish<IMultiTriggerZoneExitEvent, MultiTriggerZone, SceneObject>(this, thing);
    }
}
