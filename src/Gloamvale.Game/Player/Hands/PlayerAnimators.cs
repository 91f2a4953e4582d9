using Gloamvale.Engine.Animation;
using static Gloamvale.Game.Player.Hands.HandsParameter;

namespace Gloamvale.Game.Player.Hands;

/// <summary>The states of the player's two animators.</summary>
internal static class PlayerAnimators
{
    /// <summary>Only the arms are ever seen, so the body has its parameters and no clips.</summary>
    public static AnimatorController Body() => new AnimatorController()
        .With(ParameterKind.Trigger, BodyParameter.Jump, BodyParameter.TakeTablet, BodyParameter.HideTablet)
        .With(ParameterKind.Bool, BodyParameter.Carry, BodyParameter.Sit, BodyParameter.Swim)
        .With(ParameterKind.Float, BodyParameter.MoveSpeed, BodyParameter.XAxis, BodyParameter.YAxis);

    public static AnimatorController Hands(Model model)
    {
        var controller = new AnimatorController()
            .With(ParameterKind.Trigger, Throw, Take, ForceCarry, TakeInventory, Hide, DropWithoutAnimation)
            .With(ParameterKind.Trigger, CarryInteract, MagnetInteract, DefaultInteract)
            .With(ParameterKind.Bool, Carry, BigItem, MiddleItem, SmallItem, PistolItem)
            .With(ParameterKind.Float, MoveSpeed);

        var layer = controller.Base;
        (AnimatorState State, Func<Animator, bool> Fits)[] stances =
        [
            (Loop("idle"), hands => !hands.GetBool(Carry) && !IsWalking(hands)),
            (Loop("walk"), hands => !hands.GetBool(Carry) && IsWalking(hands)),
            (Loop("carry"), hands => hands.GetBool(Carry) && !NeedsBoth(hands)),
            (Loop("carry_big"), hands => hands.GetBool(Carry) && NeedsBoth(hands)),
        ];
        foreach (var (from, _) in stances)
        {
            foreach (var (to, fits) in stances.Where(stance => stance.State != from))
                from.To(to, blend: 0.25f).When(fits);
        }

        layer.AnyTo(stances[2].State, blend: 0).On(ForceCarry);
        layer.AnyTo(stances[0].State, blend: 0).On(DropWithoutAnimation);
        var interaction = model.Clip("interact").WithEvent(PlayerAnimationEventReceiver.MiddleOfInteraction, 0.2f);
        Gesture(Take, model.Clip("take"));
        Gesture(TakeInventory, model.Clip("take_inventory"));
        Gesture(Hide, model.Clip("hide"));
        Gesture(Throw, model.Clip("throw").WithEvent(PlayerAnimationEventReceiver.Release, 0.3f));
        Gesture(DefaultInteract, interaction).On(CarryInteract);
        Gesture(MagnetInteract, interaction).On(CarryInteract);
        return controller;

        AnimatorState Loop(string clip) => layer.State(clip, model.Clip(clip).Looping());

        Transition Gesture(string trigger, Clip clip)
        {
            var gesture = layer.State(trigger, clip);
            foreach (var (stance, fits) in stances)
                gesture.To(stance).AtEnd().When(fits);
            return layer.AnyTo(gesture, blend: 0.05f).On(trigger);
        }
    }

    private static bool IsWalking(Animator hands) => hands.GetFloat(MoveSpeed) > 0.1f;

    private static bool NeedsBoth(Animator hands) => hands.GetBool(BigItem) || hands.GetBool(MiddleItem);
}
