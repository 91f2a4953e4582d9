/*
 * Turns the zone events, which the EventAggregator delivers for anybody's object, into locations
 * of one target. The zone's tag decides what happens. For the player, entering and leaving update
 * the flags in GetCurrentLocation, the last Mars area and the IsInHouse state, and raise the
 * events here. For another target only the roof is tracked. The subscriptions last from OnWake to
 * OnDestroy, so disabling the component does not end them.
 */
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.State;

namespace Gloamvale.Game.World.Triggers;

/// <summary>Raised only for the roof. Other locations are told by the events of <see cref="TargetTriggersInteractor"/> alone.</summary>
public interface IEnterLocationEvent : IEvent<IEnterLocationEvent, TargetTriggersInteractor.Locations, BaseBehaviour>;

/// <summary>Follows the player or the neighbour through the level's zones.</summary>
public sealed class TargetTriggersInteractor(BaseBehaviour target) : Component, IMultiTriggerZoneEnterEvent, IMultiTriggerZoneExitEvent
{
    private const Locations TriggerLocation = Locations.Yard | Locations.MissionsZone;

    /// <summary>
    /// The zones the target is in now. A repeated entry, or an exit without an entry, stops here.
    /// </summary>
    private readonly HashSet<MultiTriggerZone> _activeMultiTriggerZones = [];
    [Inject] private readonly PlayerStateHolder _state = null!;
    [Inject] private readonly EventAggregator _events = null!;
    /// <summary>
    /// The Mars area entered last. Leaving does not clear it, so it still names the area after the
    /// player has walked out.
    /// </summary>
    private Locations _lastLocationLvl3;
    private bool _isNeighborOnRoof;

    public event Action? OnPlayerEnterNewLocation;
    public event Action? OnPlayerExitLocation;
    public event Action? OnPlayerEnterTrigerLocation;
    public event Action? OnPlayerExitTrigerLocation;
    public event Action<Locations>? OnPlayerWalkToLocation;

    /// <summary>
    /// The values are powers of two, so that overlapping zones add up: in City and Yard at once the
    /// location is 3.
    /// </summary>
    [Flags]
    public enum Locations
    {
        None = 0,
        City = 1,
        Yard = 2,
        House = 4,
        Barn = 8,
        Hub = 16,
        Ship = 32,
        Corridor = 64,
        GreenHouse = 128,
        MissionsZone = 256,
        Roof = 512,
    }

    public Locations GetCurrentLocation { get; private set; }

    /// <summary>Where the neighbour may see the player.</summary>
    public bool IsInTriggerLocations => (GetCurrentLocation & TriggerLocation) != 0;

    /// <summary>
    /// Only these tags become flags. "FullHous" sets the House flag, while "House" is a different
    /// tag that PlayerEntered and PlayerLeft handle on their own.
    /// </summary>
    public static Locations LocationStringToEnum(string tag) => tag switch
    {
        "FullHous" => Locations.House,
        "Yard" => Locations.Yard,
        "City" => Locations.City,
        "MissionsZone" => Locations.MissionsZone,
        "Roof" => Locations.Roof,
        _ => Locations.None,
    };

    /// <summary>
    /// All the flags asked for must be set: Yard with House (6) is false for someone in the Yard
    /// (2) alone. None is contained in everything, so a tag without a flag gives true.
    /// </summary>
    public bool IsInLocation(Locations locations) => (GetCurrentLocation & locations) == locations;

    public bool IsInLocation(string tag) => IsInLocation(LocationStringToEnum(tag));

    public bool IsLastInfoEquals(Locations location) => location == _lastLocationLvl3;

    void IEvent<IMultiTriggerZoneEnterEvent, MultiTriggerZone, SceneObject>.OnEvent(MultiTriggerZone zone, SceneObject thing)
    {
        if (thing != target.Object || !_activeMultiTriggerZones.Add(zone))
            return;

        if (target is PlayerControllerNew)
            PlayerEntered(zone.Object.Tag);
        else
            NeighborEntered(zone.Object.Tag);
    }

    void IEvent<IMultiTriggerZoneExitEvent, MultiTriggerZone, SceneObject>.OnEvent(MultiTriggerZone zone, SceneObject thing)
    {
        // The zone is removed before the target's kind is checked, so the neighbour's zones are
        // forgotten too and can be entered again.
        if (thing == target.Object && _activeMultiTriggerZones.Remove(zone) && target is PlayerControllerNew)
            PlayerLeft(zone.Object.Tag);
    }

    protected override void OnWake()
    {
        _events.Subscribe<IMultiTriggerZoneEnterEvent>(this);
        _events.Subscribe<IMultiTriggerZoneExitEvent>(this);
    }

    protected override void OnDestroy()
    {
        _events.UnSubscribe<IMultiTriggerZoneEnterEvent>(this);
        _events.UnSubscribe<IMultiTriggerZoneExitEvent>(this);
    }

    private static Locations MarsAreaOf(string tag) => tag switch
    {
        "HubZone" => Locations.Hub,
        "ShipZone" => Locations.Ship,
        "GreenHouseZone" => Locations.GreenHouse,
        "CorridorZone" => Locations.Corridor,
        _ => Locations.None,
    };

    private void PlayerEntered(string tag)
    {
        var location = LocationStringToEnum(tag);
        // A tag without a flag gives None, which counts as present, and so raises no event here.
        if (!IsInLocation(location))
        {
            // Set before the events, whose listeners may read the location.
            GetCurrentLocation |= location;
            OnPlayerEnterNewLocation?.Invoke();
            if ((location & TriggerLocation) != 0)
                OnPlayerEnterTrigerLocation?.Invoke();
        }

        if (MarsAreaOf(tag) is not Locations.None and var area)
        {
            // Coming back into the same area is silent. Hub, Corridor, Hub is told three times,
            // but Hub, out, Hub only once.
            if (area != _lastLocationLvl3)
                OnPlayerWalkToLocation?.Invoke(area);
            _lastLocationLvl3 = area;
        }
        else if (tag == "House")
        {
            OnPlayerWalkToLocation?.Invoke(Locations.House);
            _state.SetState(PlayerState.IsInHouse, true);
        }
        else if (tag == "BarnArea")
        {
            OnPlayerWalkToLocation?.Invoke(Locations.Barn);
        }
        else if (tag == "Roof")
        {
            AnnounceRoof();
        }
    }

    private void PlayerLeft(string tag)
    {
        if (LocationStringToEnum(tag) is not Locations.None and var location)
        {
            // Clears this flag alone: from City and Yard (3), leaving the Yard (2) keeps City (1).
            GetCurrentLocation &= ~location;
            OnPlayerExitLocation?.Invoke();
            if ((location & TriggerLocation) != 0)
                OnPlayerExitTrigerLocation?.Invoke();
        }
        else if (tag == "House")
        {
            _state.SetState(PlayerState.IsInHouse, false);
            // Leaving the house is told as a walk to the City, though the City flag is not
            // touched.
            OnPlayerWalkToLocation?.Invoke(Locations.City);
        }
    }

    private void NeighborEntered(string tag)
    {
        // The neighbour's exits are not looked at, so his time on the roof ends when he enters one
        // of the floors. Until then, entering the roof again is not announced.
        if (tag == "Roof" && !_isNeighborOnRoof)
        {
            _isNeighborOnRoof = true;
            AnnounceRoof();
        }
        else if (tag is "FirstFloor" or "SecondFloor" or "ThirdFloor")
        {
            _isNeighborOnRoof = false;
        }
    }

    private void AnnounceRoof() => _events.Publish<IEnterLocationEvent, Locations, BaseBehaviour>(Locations.Roof, target);
}
