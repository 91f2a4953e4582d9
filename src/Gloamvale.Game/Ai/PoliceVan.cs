using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Util;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Skins;
using Gloamvale.Game.World.Flows;
using Gloamvale.Game.World.Triggers;

namespace Gloamvale.Game.Ai;

/// <summary>Tells the level when the player comes near the van and when he is in it. In the tutorial it says nothing.</summary>
public sealed class PoliceVan(ColliderHandler dangerZone, ColliderHandler safeZone) : Component, IPublisher
{
    [Inject] private readonly GlobalDataHolder _global = null!;

    public enum ZoneType
    {
        None = 0,
        Safe = 1,
        Dangerous = 2,
    }

    public interface IZoneEnterEvent : IEvent<IZoneEnterEvent, ZoneType>;

    public interface IZoneExitEvent : IEvent<IZoneExitEvent, ZoneType>;

    [Inject]
    public EventAggregator? EventAggregator { get; set; }

    protected override void OnWake()
    {
        if (_global.Data.isTutorialActive)
            return;

        Watch(dangerZone, ZoneType.Dangerous);
        Watch(safeZone, ZoneType.Safe);
    }

    private void Watch(ColliderHandler relay, ZoneType zone)
    {
        relay.TriggerEnterEvent += other => Tell<IZoneEnterEvent>(other, zone);
        relay.TriggerEventExit += other => Tell<IZoneExitEvent>(other, zone);
    }

    private void Tell<TEvent>(Collider other, ZoneType zone) where TEvent : IEvent<TEvent, ZoneType>
    {
        if (other.Object.IsPlayer())
            this.Publish<TEvent, ZoneType>(zone);
    }
}

/// <summary>Starts the camera game, and can be used only from inside the van.</summary>
public sealed class PoliceVanConsole(InteractableFlow interactable, Action startGame)
    : Component, PoliceVan.IZoneEnterEvent, PoliceVan.IZoneExitEvent
{
    [Inject] private readonly EventAggregator _events = null!;

    void IEvent<PoliceVan.IZoneEnterEvent, PoliceVan.ZoneType>.OnEvent(PoliceVan.ZoneType zone) =>
        interactable.Enabled |= zone == PoliceVan.ZoneType.Safe;

    void IEvent<PoliceVan.IZoneExitEvent, PoliceVan.ZoneType>.OnEvent(PoliceVan.ZoneType zone) =>
        interactable.Enabled &= zone != PoliceVan.ZoneType.Safe;

    protected override void OnWake()
    {
        interactable.Enabled = false;
        interactable.OnInteracted += Use;
        _events.Subscribe<PoliceVan.IZoneEnterEvent>(this);
        _events.Subscribe<PoliceVan.IZoneExitEvent>(this);
    }

    private void Use()
    {
        if (interactable.Enabled)
            startGame();
    }
}

/// <param name="Target">The place to stand for it, and which way to look.</param>
public readonly record struct PolicemanSpecialAnimation(SceneObject PatrolPoint, SceneObject Target, AnimState Animation);

/// <summary>What the policeman may do at his patrol points.</summary>
public sealed record PolicemanSpecialAnimationData(IReadOnlyList<PolicemanSpecialAnimation> Animations, float AnimationPlayChance)
{
    /// <summary>For a point without an entry, the animation is <see cref="AnimState.Idle"/>.</summary>
    public PolicemanSpecialAnimation Get(SceneObject patrolPoint) => Animations.FirstOrDefault(entry => entry.PatrolPoint == patrolPoint);
}
