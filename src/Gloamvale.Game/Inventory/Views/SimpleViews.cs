/*
 * Views for kinds of item that need parts, effects or behaviour of their own, or just a type to be
 * known by. ItemTemplates creates them, handing the item's object to a constructor that takes one,
 * so named parts and effects are fetched once, at that moment. Views are pooled and used again:
 * whatever one changes on its object has to be undone in OnPop or OnPush, as AlienKey does with
 * its glow and NewYearPresent with its lid.
 */
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Inventory.Holding;
using Gloamvale.Game.Inventory.Items;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Inventory.Views;

/// <summary>
/// Not sealed: a test for this type also matches Card and AlienKey.
/// </summary>
public class KeyView : BackpackItem;

public sealed class Card : KeyView;

/// <summary>Glows once it has been activated.</summary>
public sealed class AlienKey(SceneObject item) : KeyView, IUpdate
{
    private readonly SceneObject _glow = item.Part("Vis_Glow");
    [Inject] private readonly IInventoryProvider _inventory = null!;
    [Inject] private readonly ItemsReferencesMediator _references = null!;
    private bool _isShown;

    public void SetState(bool isActivated) => _glow.IsActive = isActivated;

    public override void OnPop()
    {
        SetState(_isShown = false);
        base.OnPop();
    }

    // Not when it is popped: it learns its uid only afterwards.
    public void Update()
    {
        // The item is looked up once per pop, and not before the inventory is ready, since the
        // lookup makes a new item when it finds none.
        if (_isShown || !_inventory.IsInit)
            return;

        _isShown = true;
        SetState(_references.CreateItemWithUid(this) is AlienKeyItem { AdditionalData.isActivated: true });
    }
}

/// <summary>A gun that only explains why it won't fire.</summary>
public sealed class CrabGun : BackpackItem, IGunItem
{
    [Inject] private readonly IWindowHandler _windows = null!;

    /// <summary>
    /// The target is ignored, so the button offers to fire whatever is aimed at.
    /// </summary>
    public void GetSpecialButtonParameters(SceneObject? target, out SpecialButtonStates state, ref Color highlight) =>
        state = SpecialButtonStates.Fire;

    public void Fire() => _windows.OpenWindow(WindowType.PopupText, Runtime.Texts.Get("CRAB_GUN_USE_TEXT"));
}

public sealed class NewYearPresent : BackpackItem
{
    private readonly SceneObject _lid;
    /// <summary>
    /// Where the lid belongs, noted before it can fly off. Its rotation isn't kept: OnPush assumes
    /// that a shut lid has none.
    /// </summary>
    private readonly (SceneObject? Parent, Vector3 Position) _seat;

    public NewYearPresent(SceneObject item)
    {
        Confetti = item.AddEffect(ItemEffects.Confetti);
        _lid = item.Part("Vis_Lid");
        _seat = (_lid.Parent, _lid.LocalPosition);
    }

    public ParticleEmitter Confetti { get; }

    // The next present that the pool hands out must be shut.
    public override void OnPush()
    {
        // Once popped off, the lid is no longer a child of the present, so either may be destroyed
        // without the other.
        if (!_lid.IsDestroyed && !Object.IsDestroyed)
        {
            _lid.Get<Body>()?.Destroy();
            _lid.Get<Collider>()?.Destroy();
            // The parent comes first, because the local position and rotation set next are
            // relative to it.
            _lid.SetParent(_seat.Parent);
            (_lid.LocalPosition, _lid.LocalRotation) = (_seat.Position, Quaternion.Identity);
        }

        base.OnPush();
    }

    public void PopTheLidOff(float forceMagnitude, float forceVariance, float torqueMagnitude)
    {
        // Beside the present instead of under it, so the lid flies freely and doesn't follow when
        // the present is moved.
        _lid.SetParent(Object.Parent);
        if (_lid.Get<MeshRenderer>()?.Mesh.Bounds is { } shape && _lid.Get<Collider>() is null)
            _lid.Add(new BoxCollider { Center = shape.Center, Size = shape.Size });
        // A second call finds the collider and body of the first and only pushes the lid again.
        var body = _lid.Get<Body>() ?? _lid.Add<Body>();
        // With a magnitude of 5 and a variance of 1, the upward push lies between 4 and 6 and the
        // sideways one is at most 1.
        body.AddForce(Vector3.UnitY * forceMagnitude + Runtime.Random.InsideUnitSphere() * forceVariance);
        body.AddTorque(Runtime.Random.InsideUnitSphere() * torqueMagnitude);
    }
}

public sealed class NewYearPartyPopper(SceneObject item) : BackpackItem
{
    public ParticleEmitter Confetti { get; } = item.AddEffect(ItemEffects.Confetti);

    /// <summary>
    /// Neither effect plays by itself; whoever uses the popper starts them.
    /// </summary>
    public ParticleEmitter Fuse { get; } = item.AddEffect(ItemEffects.Sparks);
}

public sealed class NewYearMiniTree(SceneObject item) : BackpackItem
{
    public Drawable LightsRenderer { get; } = item.Part("Vis_Lights").Require<Drawable>();
}

/// <summary>On the stove, what is heated sits at <see cref="HeatingRoot"/>.</summary>
public sealed class Pot(SceneObject item) : BackpackItem
{
    public SceneObject HeatingRoot { get; } = item.Part("Pt_Heating");

    /// <summary>
    /// Hung on the heating part, not the pot, so the steam rises from what is heated.
    /// </summary>
    public ParticleEmitter HeatingEffect { get; } = item.Part("Pt_Heating").AddEffect(ItemEffects.Steam);
}

/// <summary>Comes loose when something is thrown at it.</summary>
public sealed class Rocket : BackpackItem, IContactListener
{
    public void OnContactBegan(Contact contact)
    {
        // Touching something without a WorldItem, such as the floor, leaves it fixed.
        if (contact.Other.Object.Get<WorldItem>() is not null)
            SetKinematic(false);
    }
}

/// <summary>It can't be taken: it is opened where it is used.</summary>
public sealed class SkinBox : BackpackItem;

// These add nothing; locks, mechanisms and quests know a thing by them.
public sealed class Battery : BackpackItem;
/// <summary>
/// A kind with no view type set gets a plain BackpackItem, which a test for one of these types
/// doesn't match.
/// </summary>
public sealed class BrancyPhoto : BackpackItem;
public sealed class BubbleTank : BackpackItem;
public sealed class Butterfly : BackpackItem;
public sealed class Cheese : BackpackItem;
public sealed class CrowBar : BackpackItem;
public sealed class CryoBattery : BackpackItem;
public sealed class CryoCapsule : BackpackItem;
public sealed class CryoPlant : BackpackItem;
public sealed class Crystal : BackpackItem;
public sealed class ElectronicCard : BackpackItem;
public sealed class Fertilizer : BackpackItem;
public sealed class FishingRod : BackpackItem;
public sealed class Gear : BackpackItem;
public sealed class MagnetBackpackItem : BackpackItem;
public sealed class Secateur : BackpackItem;
public sealed class Shovel : BackpackItem;
public sealed class StickyBullet : BackpackItem;
