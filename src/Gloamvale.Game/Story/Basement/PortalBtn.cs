/*
 * Decides whether a press on a slot or on the red button counts. Interact tests in turn for
 * disabled, already activated and missing key; only a press that passes them all sets the flag and
 * raises OnActivated, whose listener does the rest.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Items;
using Gloamvale.Game.World;

namespace Gloamvale.Game.Story.Basement;

public enum PortalKey
{
    CardRed = 0,
    AlienKeyActivated = 1,
    Hand = 2,
}

/// <summary>A slot of the portal's panel, or its red button. Each is activated once.</summary>
public sealed class PortalBtn(PortalKey portalKey) : UsableObject
{
    [Inject] private readonly ItemsHolder _items = null!;

    public event Action<PortalBtn>? OnActivated;

    public PortalKey PortalKey => portalKey;
    public bool IsActivated { get; private set; }
    public bool IsDisabled { get; set; }

    protected override bool EnableHighlight => !IsActivated && !IsDisabled;

    public override void Interact()
    {
        if (IsDisabled)
            return;

        if (IsActivated)
        {
            Refuse("VALVE_DENIED");
        }
        else if (CheckAvailabilityKey())
        {
            // Set before the event, because the panel's handler reads this flag to tell whether
            // both keys are in.
            IsActivated = true;
            OnActivated?.Invoke(this);
        }
        else
        {
            Refuse("USE_LOCKED");
        }

        InvokeInteractEvent();
    }

    /// <summary>
    /// Raises no event, so an opened portal can be restored without taking keys again.
    /// </summary>
    public void SetBtnToActivated() => IsActivated = true;

    public bool CheckAvailabilityKey() => portalKey switch
    {
        PortalKey.CardRed => _items.IsInInventory(ItemType.CardRed),
        PortalKey.AlienKeyActivated => _items.IsInInventory(ItemType.AlienKey, out var key) && IsAwake(key),
        PortalKey.Hand => IsAwake(_items.GetItem(ItemType.AlienKey)),
        _ => throw new InvalidOperationException($"No slot takes {portalKey}."),
    };

    /// <summary>
    /// A null key, or an item of another class, doesn't match and counts as not awake.
    /// </summary>
    private static bool IsAwake(Item? key) => key is AlienKeyItem { AdditionalData.isActivated: true };
}
