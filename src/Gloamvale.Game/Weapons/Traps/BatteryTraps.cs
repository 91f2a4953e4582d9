/*
 * Builds traps that spend a charge when they go off and need a battery to work again. Recharge
 * uses up the battery and sets IsCharged; the cycle in Trap then asks IsTrapReady, which includes
 * the charge, and clears it through OnTrapActivationStart. The subclasses choose the kind of stun
 * and move the shared Locator part from OnUpdate, which runs on each fixed step whether or not the
 * trap is ready. OnAttach has to come first, as it finds the Locator and notes its resting place.
 */
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Damage;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Inventory.Holding;
using Gloamvale.Game.Inventory.Items;
using Gloamvale.Game.Player.Hands;

namespace Gloamvale.Game.Weapons.Traps;

/// <summary>Goes off once for each battery. Its charge lives in its item, and is saved with it.</summary>
public abstract class BatteryRechargedTrap : Trap, ISpecialButtonStateHandler, IRechargeableTrap
{
    private const float HeightOffset = 0.06f;

    private Vector3 _locatorRest;

    /// <summary>
    /// Stored as its opposite in the item, so a trap with no item yet, or with no data in it,
    /// counts as charged. Writing gets the item through CreateItemWithUid and replaces its whole
    /// AdditionalData.
    /// </summary>
    public bool IsCharged
    {
        get => References.GetItem(this) is not TrapItem { AdditionalData.isDischarged: true };
        private set => ((TrapItem)References.CreateItemWithUid(this)).AdditionalData = new TrapAdditionalData { isDischarged = !value };
    }

    public override bool IsTrapReady => base.IsTrapReady && IsCharged;

    protected SceneObject Locator { get; private set; } = null!;

    public void GetSpecialButtonParameters(SceneObject? target, out SpecialButtonStates state, ref Color highlight) =>
        state = IsCharged ? SpecialButtonStates.Inactive : SpecialButtonStates.ReloadTrap;

    public void Recharge()
    {
        if (IsCharged)
            return;

        // Batteries from the chest count, too: nobody loads a trap in a hurry.
        if ((Ammunition(ItemType.Battery) ?? References.GetItemByTypeFromInventory(ItemType.Battery)) is not { } batteries)
        {
            ComplainOfLack(ItemType.Battery);
            return;
        }

        UseUp(batteries);
        IsCharged = true;
        Audio.PlaySound("event:/InventoryItems/FlowerGunCharge");
        PlayerController.Animation.OnAttack(UseGesture.Reload);
    }

    protected override void OnAttach() => _locatorRest = (Locator = Part("Vis_Locator")).LocalPosition;

    protected override void OnTrapActivationStart() => IsCharged = false;

    /// <summary>
    /// Covers 15% of the remaining way on each call, so it has to be called step after step. From
    /// rest, the first two calls lift the part to 0.009 and then to about 0.0167 of the full 0.06.
    /// </summary>
    protected void RaiseLocator(bool isUp) =>
        Locator.LocalPosition = Vector3.Lerp(Locator.LocalPosition, _locatorRest + Vector3.UnitY * (isUp ? HeightOffset : 0), 0.15f);

    protected void TurnLocator(float degreesASecond) => Locator.LocalRotation *= Rotations.FromAngles(0, degreesASecond * Clock.FixedStep);
}

public sealed class ElectroTrap : BatteryRechargedTrap
{
    private SpriteRenderer _charge = null!;

    protected override StunType ParalyzeType => StunType.Shocked;

    protected override void OnAttach()
    {
        base.OnAttach();
        _charge = Locator.AddChild("Charge", Vector3.UnitY * 0.25f)
            .Add(new SpriteRenderer(Spots.Shine()) { Tint = Color.Hex(0xFF4A30, 0.8f), Reach = 20 });
    }

    protected override void OnUpdate()
    {
        RaiseLocator(IsWarning || ActivationParticles.IsEmitting);

        // It lies in dark places, and must be seen before it is stepped on; red, or it would pass for something to take.
        _charge.Enabled = IsTrapReady;
        // The sine makes the glow pulse between 0.7 and 1.1.
        _charge.Size = new Vector2(0.9f + 0.2f * MathF.Sin((float)Clock.Time * 11));
    }
}

public sealed class IceTrap : BatteryRechargedTrap
{
    protected override StunType ParalyzeType => StunType.Freeze;

    protected override void OnUpdate()
    {
        if (IsWarning)
            TurnLocator(-720);
    }
}

/// <summary>Stuns nobody: it makes a racket where it lies, and the neighbour comes to look.</summary>
public sealed class SoundTrap : BatteryRechargedTrap
{
    private const float TrapWorkTime = 8;
    private const float SecondsBetweenNoises = 0.5f;
    private const int Alarm = 3;

    private double _nextNoise;

    protected override StunType ParalyzeType => StunType.None;

    protected override float StunTime => TrapWorkTime;

    /// <summary>
    /// Replaces the stun: a next noise at 0 is already due, so the first honk comes with the next
    /// update.
    /// </summary>
    protected override void DamageTarget(ITrapDamageable target) => _nextNoise = 0;

    /// <summary>
    /// The base leaves a fired trap active until it is set again; this one goes quiet after its 8
    /// seconds and can fire again where it lies, once recharged.
    /// </summary>
    protected override void OnTrapActivationEnd() => IsActive = false;

    protected override void OnUpdate()
    {
        RaiseLocator(IsActive);
        if (!IsActive)
            return;

        TurnLocator(540);
        if (Clock.Time < _nextNoise)
            return;

        _nextNoise = Clock.Time + SecondsBetweenNoises;
        Audio.PlaySound3DAtPosition("event:/InventoryItems/Traps/Honk", Object.Position);
        PlayerController.SetNoise(Alarm, Object.Position);
    }
}
