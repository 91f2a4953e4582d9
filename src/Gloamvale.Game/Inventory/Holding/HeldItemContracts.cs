using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Inventory.Views;

namespace Gloamvale.Game.Inventory.Holding;

// What the hands look for on the object that they hold.

/// <summary>Decides the special button. A target under the crosshair may still overrule it.</summary>
public interface ISpecialButtonStateHandler
{
    /// <param name="highlight">The colour in which the target glows.</param>
    void GetSpecialButtonParameters(SceneObject? target, out SpecialButtonStates state, ref Color highlight);
}

/// <summary>Acts on targets itself, in place of their own interaction.</summary>
public interface IInteractionSource
{
    bool IsValidTarget(SceneObject target);

    bool CanInteract(SceneObject? target);

    void Interact(SceneObject? target);
}

public interface IItemThrowHandler
{
    /// <summary>A term: what a throw is meant for, if not to get it far.</summary>
    string? ThrowTerm => null;

    /// <summary>Also when it is only dropped.</summary>
    void OnItemThrown();
}

public interface IGunItem : ISpecialButtonStateHandler
{
    string ItemId { get; }

    /// <summary>It is empty, and the player carries nothing to load it with.</summary>
    bool IsOutOfAmmunition => false;

    /// <summary>How often it can fire before it must be loaded.</summary>
    int? Shots => null;

    /// <summary>The gun decides between firing and reloading.</summary>
    void Fire();
}

public interface IMultiFireGun
{
    ChangeGunRegimeButtonStates ModeButton { get; }

    void ChangeFireMode();
}

public interface IMeleeWeapon
{
    string ItemId { get; }

    void Use();
}

public interface IRechargeableTrap
{
    void Recharge();
}

/// <summary>The player has thrown something of his inventory.</summary>
public interface IPlayerThrowEvent : IEvent<IPlayerThrowEvent, BackpackItem>;
