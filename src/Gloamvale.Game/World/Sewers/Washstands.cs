/*
 * Seats ducks on washstands and opens the guarded way when each seat holds a king. A duck reaches
 * Seat either through Interact and Place, or at the start through FindSeatedDuck, so a restored
 * duck raises the same event as a newly placed one. The handler checks the whole set at each such
 * event, completes the kings, passes the result to the guards and then raises its own event.
 * Taking a duck undoes the seat through DuckTaken.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Items;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.World.Spawners;

namespace Gloamvale.Game.World.Sewers;

/// <summary>A seat for one duck. While it is taken, the player aims at the duck instead.</summary>
public sealed class WashstandPlacement : UsableObject
{
    private const float SeatRadius = 0.01f;

    [Inject] private readonly ItemsHolder _items = null!;
    [Inject] private readonly PlayerInteractSystem _hands = null!;
    [Inject] private readonly ItemsReferencesMediator _references = null!;
    [Inject] private readonly LevelSpawner _spawner = null!;
    /// <summary>
    /// Covers the wait in Place, when the seat still looks free because PlacedDuck is set only at
    /// its end. A second press in that time is refused.
    /// </summary>
    private bool _isBusy;

    public event Action<Duck>? OnDuckPlaced;

    public Duck? PlacedDuck { get; private set; }

    public bool IsFree => PlacedDuck is null;

    public bool IsCanInteract() => IsFree && !_isBusy && DuckToPlace() is not null;

    public override void UpdateHud() => Offer(IsCanInteract() ? SpecialButtonStates.Interact : SpecialButtonStates.Inactive);

    public override void Interact()
    {
        if (IsCanInteract())
            Place(DuckToPlace()!).Forget(Log);
    }

    protected override void OnStart() => Routines.Start(FindSeatedDuck());

    /// <summary>The one in the hands, else a king, else any.</summary>
    private Item? DuckToPlace() => _hands.ItemInHands?.Get<Duck>() is { } held && _references.IsConcreteItemInInventory(held)
        ? _references.GetItem(held)
        : _items.IsInInventory(ItemType.KingToyDuck, out var item) || _items.IsInInventory(ItemType.ToyDuck, out item) ? item : null;

    private async Task Place(Item item)
    {
        _isBusy = true;
        try
        {
            var duck = (Duck)await _references.FindReferenceAsync(item);
            _hands.InsertItemFromInventory(duck, Object);
            duck.Object.Angles = new Vector3(0, 180, 0);
            Seat(duck);
        }
        finally
        {
            // Reset on failure too, so that a failed lookup does not lock the seat.
            _isBusy = false;
        }
    }

    private IEnumerator<Wait> FindSeatedDuck()
    {
        yield return Wait.Until(() => _spawner.IsInit);

        // A saved duck takes its seat at its own start.
        yield return Wait.Frames(2);
        List<Collider> near = [];
        // The tiny radius finds just a duck that sits at this very spot; colliders whose object
        // has no Duck are dropped below.
        Runtime.Physics.Overlap(Volume.Sphere(Object.Position, SeatRadius), LayerMask.All, near);
        if (near.Select(collider => collider.Object.Get<Duck>()).OfType<Duck>().FirstOrDefault() is { } duck)
            Seat(duck);
    }

    private void Seat(Duck duck)
    {
        // Set before the event is raised, because the handler's IsComplete must count this duck.
        PlacedDuck = duck;
        duck.OnTookItem += DuckTaken;
        Object.SetCollidersEnabled(false);
        Log.Raise(OnDuckPlaced, duck);
    }

    private void DuckTaken(Duck duck)
    {
        // Without this, a duck taken from here and later from another washstand would free this
        // seat again, whoever sits on it by then.
        duck.OnTookItem -= DuckTaken;
        PlacedDuck = null;
        Object.SetCollidersEnabled(true);
    }
}

/// <summary>Opens the way for good when a king sits on every washstand.</summary>
public sealed class WashstandHandler(IReadOnlyList<WashstandPlacement> placements, SecurityDucksHandler securityDucks) : Component
{
    public event Action<Duck>? OnDuckPlaced;

    public IReadOnlyList<WashstandPlacement> Placements => placements;

    /// <summary>
    /// An empty seat holds null, which is no KingDuck, so one free washstand is enough to make this
    /// false.
    /// </summary>
    public bool IsComplete => placements.All(placement => placement.PlacedDuck is KingDuck);

    protected override void OnWake()
    {
        foreach (var placement in placements)
            placement.OnDuckPlaced += DuckPlaced;
    }

    private void DuckPlaced(Duck duck)
    {
        if (IsComplete)
        {
            // The cast holds because IsComplete has just found a king on each seat. The new state
            // makes each king store its pose and refuse to be taken.
            foreach (var placement in placements)
                ((KingDuck)placement.PlacedDuck!).InteractableFlow.State = KingDuck.Complete;
        }

        securityDucks.SetState(IsComplete, duck);
        Log.Raise(OnDuckPlaced, duck);
    }
}
