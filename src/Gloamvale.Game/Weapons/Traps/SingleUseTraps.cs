/*
 * Makes traps that fire once and then remove themselves. OnUpdate shakes the model while Trap
 * reports a warning, OnTrapActivationStart disables the world item and may hide the model, and
 * OnTrapActivationEnd, a second later, takes the uid off the item and pushes the view away.
 * FlowerTrap moves a pair of jaws in place of the shaking.
 */
using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Weapons.Traps;

/// <summary>Trembles while somebody is near, goes off once, and is gone.</summary>
public abstract class SingleUseTrap : Trap
{
    private const float SelfDestroyOffset = 0.5f;

    protected SceneObject Look => field ??= Part("Model");

    protected override StunType ParalyzeType => StunType.Hit;

    protected override float ActivationTime => 2 * SelfDestroyOffset;

    protected virtual bool HideWhenActivated => true;

    protected virtual float ShakeRadius => 0.006f;

    public override void OnPop()
    {
        base.OnPop();
        // The last activation may have hidden the model, and a pooled view keeps that.
        Look.IsActive = true;
    }

    protected override void OnUpdate()
    {
        if (IsWarning)
            Look.LocalPosition = Vector3.Abs(Runtime.Random.InsideUnitSphere()) * ShakeRadius;
    }

    protected override void OnWarningChange() => Look.LocalPosition = default;

    protected override void OnTrapActivationStart() => (WorldItem.Enabled, Look.IsActive) = (false, !HideWhenActivated);

    protected override void OnTrapActivationEnd()
    {
        References.GetItem(this)?.RemoveUid(Uid);
        Push();
    }
}

public sealed class FirecrackerTrap : SingleUseTrap;

public sealed class EggTrap : SingleUseTrap
{
    protected override bool HideWhenActivated => false;

    protected override float ShakeRadius => 0.04f;
}

public sealed class FlowerTrap : SingleUseTrap
{
    private const float Bite = 32;

    protected override StunType ParalyzeType => StunType.Shocked;

    protected override bool HideWhenActivated => false;

    protected override void OnUpdate()
    {
        // The share swings between 0 and 0.6, which turns each jaw by up to 19.2 of its 32
        // degrees.
        if (IsWarning)
            Close(0.3f + 0.3f * MathF.Sin((float)Clock.Time * 22));
    }

    protected override void OnWarningChange() => Close(0);

    protected override void OnTrapActivationStart()
    {
        base.OnTrapActivationStart();
        // Must come after the end of the warning, whose OnWarningChange sets the jaws back to 0;
        // Activate keeps that order.
        Close(1);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Close(0);
    }

    private void Close(float share) =>
        (Part("Vis_JawLeft").LocalAngles, Part("Vis_JawRight").LocalAngles) = (Vector3.UnitZ * -Bite * share, Vector3.UnitZ * Bite * share);
}
