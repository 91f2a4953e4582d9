/*
 * Carries one unit of an item as a view that is taken from a pool and given back. A spawner fills
 * BackpackItemAdditionalData; OnPop copies the uid and kinematic state from it and stops the body,
 * while Clear brings collider, pickup and physics back to their free state. In between,
 * InsertIntoParent fixes the thing to a holder and SetAvailableToTake frees its body again.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Ui.Framework.Views;

namespace Gloamvale.Game.Inventory.Views;

[Flags]
public enum BackpackItemViewAttribute
{
    None = 0,
    IsInLocker = 1,
    UnavailableToTake = 2,
    CollisionAwake = 4,
}

/// <summary>What a spawner tells an item's view.</summary>
public sealed class BackpackItemAdditionalData
{
    public string? uid;
    public bool isKinematic;
    public BackpackItemViewAttribute attributes;

    public void AddAttribute(BackpackItemViewAttribute flags) => attributes |= flags;

    public void RemoveAttribute(BackpackItemViewAttribute flags) => attributes &= ~flags;

    /// <summary>
    /// True only when all the given flags are set: with attributes 1, asking for 3 leaves 1 and so
    /// gives false. Asking for None gives true.
    /// </summary>
    public bool HasAttribute(BackpackItemViewAttribute flags) => (attributes & flags) == flags;
}

/// <summary>One unit of an item as a thing in the level or in the hands. The pool knows it by the name of its kind.</summary>
public class BackpackItem : View<BackpackItemAdditionalData>
{
    /// <summary>Set by the template.</summary>
    public virtual ItemType ItemType { get; set; }

    /// <summary>Its name in analytics.</summary>
    public virtual string ItemId => ItemType.ToString();

    /// <summary>The content key of its icon.</summary>
    public string ItemSprite => SpritesHolder.KeyOf(ItemType);

    public string Uid { get; private set; } = "";

    public bool IsRent { get; set; }

    public bool IsInHands { get; private set; }

    public WorldItem WorldItem => field ??= Object.Require<WorldItem>();

    public Body Rigidbody => Object.Require<Body>();

    public void SetItemUId(string uid) => Uid = uid;

    /// <summary>
    /// Writes the data as well, because OnPop reads Uid from there; SetItemUId changes only the
    /// view.
    /// </summary>
    public void RandomUid() => Uid = additionalData.uid = Guid.NewGuid().ToString();

    public void SetKinematic(bool isKinematic) => Object.SetKinematic(isKinematic);

    public void EnableColliders() => Object.SetCollidersEnabled(true);

    /// <summary>Whatever held it lets it fall.</summary>
    public void SetAvailableToTake()
    {
        // The data is changed along with the body, so that a later OnPop with the same data does
        // not make it kinematic again.
        additionalData.RemoveAttribute(BackpackItemViewAttribute.UnavailableToTake);
        additionalData.isKinematic = false;
        WorldItem.IsTakeAllowed = WorldItem.Enabled = true;
        SetKinematic(false);
    }

    public virtual void OnTookInHands() => IsInHands = true;

    public virtual void OnRemoveFromHands() => IsInHands = false;

    /// <summary>Fixes it at the parent's origin.</summary>
    public void InsertIntoParent(SceneObject parent, bool makeColliderTrigger)
    {
        // The parent comes first because the local pose set below is measured from it.
        Object.SetParent(parent);
        Object.Require<Collider>().IsTrigger = makeColliderTrigger;
        SetKinematic(true);
        (Object.LocalPosition, Object.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        Object.IsActive = true;
    }

    public override void OnPop()
    {
        IsRent = false;
        Uid = additionalData.uid ?? "";
        Object.LocalScale = Vector3.One;
        SetKinematic(additionalData.isKinematic);
        // A reused body could otherwise keep the motion of its last use.
        Rigidbody.Velocity = Rigidbody.AngularVelocity = Vector3.Zero;
        base.OnPop();
    }

    public override void OnPush()
    {
        Object.SetLayerOfTree(Layers.Default);
        base.OnPush();
    }

    public override void Clear()
    {
        base.Clear();
        // On a destroyed object there is nothing to make ready for another use, so only the base
        // part runs.
        if (Object.IsDestroyed)
            return;

        WorldItem.IsTakeAllowed = WorldItem.Enabled = Enabled = true;
        Object.Get<Parcel>()?.Enabled = true;
        Object.Require<Collider>().IsTrigger = false;
        SetKinematic(false);
        EnableColliders();
    }
}
