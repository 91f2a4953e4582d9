/*
 * Builds the state machines that PlayerAnimation drives. The body has a resting base and a layer
 * for the tablet; the hands have a single layer, where lasting stances follow the flags and short
 * gestures start from triggers. When a gesture ends, the flags of that moment pick the stance to
 * return to. The tags on states let other code ask what is going on: PlayerIK looks for the
 * tablet's, and PlayerAnimation for the melee one.
 */
using Gloamvale.Engine.Animation;
using static Gloamvale.Game.Player.Hands.HandsParameter;

namespace Gloamvale.Game.Player.Hands;

/// <summary>The states of the player's two animators.</summary>
internal static class PlayerAnimators
{
    public const int TabletLayer = 1;
    public const string TabletTag = "Tablet";
    public const string MeleeTag = "MeleeAttack";

    /// <summary>Only the arms are ever seen. They hang out of the picture until something reaches for them.</summary>
    public static AnimatorController Body(Model model)
    {
        var controller = new AnimatorController()
            .With(ParameterKind.Trigger, BodyParameter.Jump, BodyParameter.TakeTablet, BodyParameter.HideTablet)
            .With(ParameterKind.Bool, BodyParameter.Carry, BodyParameter.Sit, BodyParameter.Swim)
            .With(ParameterKind.Float, BodyParameter.MoveSpeed, BodyParameter.XAxis, BodyParameter.YAxis);
        controller.Base.State("rest", model.Clip("rest").Looping());

        var layer = controller.AddLayer(HandGestures.Tablet);
        var none = layer.State("NoTablet");
        // The event carries the name of the method that it calls, taken with nameof so that a
        // rename of the method can't part them.
        var raising = HandGestures.TakeTablet.WithEvent(nameof(PlayerAnimation.TakeTabletAnimationEnd), float.MaxValue);
        var take = layer.State(BodyParameter.TakeTablet, raising, TabletTag);
        var hide = layer.State(BodyParameter.HideTablet, HandGestures.HideTablet, TabletTag);
        // Nothing leads out of the raised state at its end, so it holds, with its tag, until
        // HideTablet. The lowering state has the tag as well, which keeps the hands on the tablet
        // until it is away.
        layer.AnyTo(take, blend: 0).On(BodyParameter.TakeTablet);
        layer.AnyTo(hide, blend: 0.1f).On(BodyParameter.HideTablet);
        hide.To(none, blend: 0).AtEnd();
        return controller;
    }

    public static AnimatorController Hands()
    {
        var controller = new AnimatorController()
            .With(ParameterKind.Trigger, Throw, Take, ForceCarry, TakeInventory, Hide, DropWithoutAnimation)
            .With(ParameterKind.Trigger, CarryInteract, MagnetInteract, DefaultInteract, Use)
            .With(ParameterKind.Bool, Carry, BigItem, MiddleItem, SmallItem, PistolItem, WindUp)
            .With(ParameterKind.Int, UseIndex)
            .With(ParameterKind.Float, MoveSpeed);

        // The conditions shut each other out and leave no gap, so exactly one stance fits at a
        // time. With Carry set, WindUp not set and a MoveSpeed of 0.3, only "walk" does; setting
        // WindUp leaves only one of the two wind-ups, by size. A new stance must keep to this. The
        // places in the array count too, since idle is used below as 0 and carry as 1.
        var layer = controller.Base;
        (AnimatorState State, Func<Animator, bool> Fits)[] stances =
        [
            (layer.State("idle", HandGestures.Idle), hands => !hands.GetBool(Carry)),
            (layer.State("carry", HandGestures.Carry), hands => Carries(hands) && !IsWalking(hands)),
            (layer.State("walk", HandGestures.Walk), hands => Carries(hands) && IsWalking(hands)),
            (layer.State("wind_up", HandGestures.WindUp(false)), hands => WindsUp(hands) && !NeedsBoth(hands)),
            (layer.State("wind_up_both", HandGestures.WindUp(true)), hands => WindsUp(hands) && NeedsBoth(hands)),
        ];
        // Joins each stance to the four others, which makes 20 transitions, so a change of flags
        // needs no detour through idle.
        foreach (var (from, _) in stances)
        {
            foreach (var (to, fits) in stances.Where(stance => stance.State != from))
                from.To(to, blend: 0.2f).When(fits);
        }

        Gesture(Take, HandGestures.Take, 0).On(Take);
        Gesture(TakeInventory, HandGestures.TakeInventory, 0).On(TakeInventory);
        // Both throws wait for the same trigger. The one with a condition stands before the
        // general one, which is left for big and middle things.
        Gesture(Throw, HandGestures.Throw(false), 0.09f).On(Throw).When(hands => !NeedsBoth(hands));
        Gesture("ThrowBoth", HandGestures.Throw(true), 0.09f).On(Throw);
        Gesture(DefaultInteract, HandGestures.Interact, 0.05f).On(DefaultInteract).On(CarryInteract).On(ForceCarry);
        Gesture(MagnetInteract, HandGestures.Magnet, 0.05f).On(MagnetInteract).On(CarryInteract).On(ForceCarry);
        Attack(UseGesture.Sweep, HandGestures.Sweep, MeleeTag);
        Attack(UseGesture.Slash, HandGestures.Slash, MeleeTag);
        Attack(UseGesture.Chop, HandGestures.Chop, MeleeTag);
        Attack(UseGesture.Recoil, HandGestures.Recoil);
        Attack(UseGesture.Reload, HandGestures.Reload);
        // Stands after the attacks, which ask for a certain UseIndex. Push (0) matches none of
        // them, so it ends here with Carry set, and in the plain Use state without it.
        Gesture("Nudge", HandGestures.Nudge, 0.05f).On(Use).If(Carry);
        Gesture(Use, HandGestures.Use, 0).On(Use);
        layer.AnyTo(stances[0].State, blend: 0.2f).On(Hide);
        layer.AnyTo(stances[0].State, blend: 0.25f).On(DropWithoutAnimation);
        // Shares its trigger with the two interact gestures above, which need two more; with
        // ForceCarry alone, only this one fits.
        layer.AnyTo(stances[1].State, blend: 0).On(ForceCarry);
        return controller;

        void Attack(UseGesture kind, Clip clip, string tag = "") =>
            Gesture(kind.ToString(), clip, 0.03f, tag).On(Use).When(hands => hands.GetInt(UseIndex) == (int)kind);

        Transition Gesture(string name, Clip clip, float blend, string tag = "")
        {
            var gesture = layer.State(name, clip, tag);
            // One way out for each stance, open at the clip's end if the stance fits. Since one
            // always fits, a gesture can't get stuck.
            foreach (var (stance, fits) in stances)
                gesture.To(stance).AtEnd().When(fits);
            // Handed back so that the caller can add the triggers and conditions that start the
            // gesture.
            return layer.AnyTo(gesture, blend);
        }
    }

    private static bool Carries(Animator hands) => hands.GetBool(Carry) && !hands.GetBool(WindUp);

    private static bool WindsUp(Animator hands) => hands.GetBool(Carry) && hands.GetBool(WindUp);

    private static bool IsWalking(Animator hands) => hands.GetFloat(MoveSpeed) > 0.1f;

    private static bool NeedsBoth(Animator hands) => hands.GetBool(BigItem) || hands.GetBool(MiddleItem);
}
