using Gloamvale.Game.Core.Interaction;
using Gloamvale.Game.Inventory.Holding;

namespace Gloamvale.Game.Inventory.Views;

/// <summary>
/// Makes its object something to take, carry and throw. Beside a <see cref="BackpackItem"/> it goes into the inventory too.
/// </summary>
public class WorldItem : HighlightableObject, IInteractable, IContactListener
{
    private const float StunningSpeed = 4;

    [Inject] private readonly ITaker _taker = null!;
    private bool _isInteracting;

    public event Action? OnInteracted;

    public ItemSize ItemSize { get; set; }

    /// <summary>The box around it, in its own space.</summary>
    public Bounds Shape { get; set; }

    /// <summary>Unless set, the pose of its size, fitted to its shape.</summary>
    public HoldPose Pose
    {
        get => field ?? HoldPose.For(ItemSize, Shape);
        set;
    }

    public bool IsInLocker { get; init; }

    public bool DestroyRigidBodyOnStart { get; init; }

    /// <summary>Another component of the object deals with what it hits.</summary>
    public bool HasAlternativeStun { get; set; }

    /// <summary>Without it, using the object only raises <see cref="OnInteracted"/>.</summary>
    public bool IsTakeAllowed { get; set; } = true;

    /// <summary>Otherwise interactables among its children are used in its place.</summary>
    public bool IgnoreChildInteraction { get; set; }

    public Body? Rigidbody => Object.Get<Body>();

    public void Interact()
    {
        if (_isInteracting || !Enabled || (!IgnoreChildInteraction && InteractWithChildren()))
            return;

        Log.Raise(OnInteracted);
        if (IsTakeAllowed && Object.Get<SkinBox>() is null)
            TakeItem();
    }

    public void UpdateHud()
    {
        if (Enabled)
            _taker.Offer(this);
    }

    public void TakeItem() => _taker.Take(this);

    public Body CreateRigidBody() => Rigidbody ?? Object.Add(new Body { Mass = Takeables.MassOf(ItemSize), IsContinuous = true });

    public virtual void OnContactBegan(Contact contact)
    {
        if (!HasAlternativeStun && Rigidbody?.Velocity.Length() > StunningSpeed)
            contact.Other.Object.Get<IWorldItemDamageable>()?.HandleWorldItemHit(this);
    }

    /// <summary>A plain thing has come into the hands.</summary>
    public virtual void OnItemTake()
    {
    }

    protected override void OnStart()
    {
        if (DestroyRigidBodyOnStart)
            Rigidbody?.Destroy();
    }

    private bool InteractWithChildren()
    {
        var children = Object.GetAllInChildren<IInteractable>()
            .FindAll(child => child.Enabled && child.Object != Object && child is not InteractionBridge);
        _isInteracting = true;
        children.ForEach(child => Log.Guard(child, static child => child.Interact()));
        _isInteracting = false;
        return children.Count > 0;
    }
}
