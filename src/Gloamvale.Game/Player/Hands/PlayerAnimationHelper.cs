/*
 * Translates each action of the hands into triggers and flags on both animators, and into sizes,
 * anchors and fingers for the IK. An action usually sets a trigger for the gesture and then the
 * Carry flag, which decides the stance that the gesture ends in. Setting a trigger on the hands
 * drops those still waiting, so triggers that belong together go in one call.
 */
using Gloamvale.Game.Inventory.Holding;

namespace Gloamvale.Game.Player.Hands;

public enum TypeCarryAnimation
{
    Default = 0,
    Magnet = 1,
}

/// <summary>What the hands do with the thing that they use.</summary>
public enum UseGesture
{
    /// <summary>
    /// No attack state is built for this one, so Use falls through to the nudge of a full hand or
    /// the push of an empty one.
    /// </summary>
    Push = 0,
    Sweep = 1,
    Chop = 2,
    Recoil = 3,
    Reload = 4,
    Slash = 5,
}

/// <summary>The parameters that each action of the hands sets.</summary>
public static class PlayerAnimationHelper
{
    extension(PlayerAnimation animation)
    {
        public void RestoreCarry(bool hasItem)
        {
            if (!hasItem)
                return;

            // The trigger cuts straight to the carry stance without a blend; the flag keeps the
            // hands there, as the stance would otherwise give way to idle.
            animation.ItemSetTrigger(HandsParameter.ForceCarry);
            animation.SetCarry(true);
        }

        /// <summary>Puts a thing that hangs on its hold position into its pose, and the hands on it.</summary>
        public void OnPlaceItem(SceneObject thing, ItemSize size, HoldPose pose)
        {
            // The anchors are children of the thing itself. They are made the first time and found
            // again later, so placing it twice adds no more.
            var (right, left) = (Anchor("RightAnchor"), Anchor("LeftAnchor"));
            (thing.LocalPosition, thing.LocalAngles) = (pose.ItemPos, pose.ItemRot);
            (right.LocalPosition, right.LocalAngles) = (pose.RightPos, pose.RightRot);
            (left.LocalPosition, left.LocalAngles) = (pose.LeftPos, pose.LeftRot);
            animation.SetItemSize(size);
            // Has to come before the anchors are set: it clears the old ones, and SetAcnhors reads
            // the size to choose the grip and whether the left hand takes part.
            animation.IK.SetItemSize(size);
            animation.IK.SetAcnhors(right, left);
            // Only after SetAcnhors, which lays the fingers in the usual grip of the size and
            // would overwrite these.
            if (pose.Right is { } rightFingers)
                animation.IK.SetRightFingers(rightFingers);
            if (pose.Left is { } leftFingers)
                animation.IK.SetLeftFingers(leftFingers);
            animation.SetCarry(true);

            SceneObject Anchor(string name) => thing.FindPath(name) ?? thing.AddChild(name);
        }

        public void OnTake()
        {
            animation.ItemSetTrigger(HandsParameter.Take);
            animation.SetCarry(true);
        }

        /// <summary>An empty hand comes up and pushes; a full one only nods.</summary>
        public void OnUse()
        {
            if (!animation.ItemAnimator.GetBool(HandsParameter.Carry))
                animation.IK.ReadyEmptyHand();
            animation.OnAttack(UseGesture.Push);
        }

        public void OnAttack(UseGesture gesture)
        {
            // Use alone doesn't say which gesture is meant; the transitions compare this number.
            // Chop, for example, sets 2, and only the Chop state accepts 2.
            animation.ItemSetInteger(HandsParameter.UseIndex, (int)gesture);
            animation.ItemSetTrigger(HandsParameter.Use);
        }

        public void OnWindUp(bool isCharging) => animation.ItemSetBool(HandsParameter.WindUp, isCharging);

        public void OnTakeFromInventory()
        {
            animation.ItemSetTrigger(HandsParameter.TakeInventory);
            animation.SetCarry(true);
        }

        public void OnTakeFromInventoryWithoutAnim() => animation.SetCarry(true);

        public void OnHideInventoryItem()
        {
            animation.ItemSetTrigger(HandsParameter.Hide);
            animation.EmptyHands();
        }

        public void OnThrowItemWithoutAnimation()
        {
            animation.ItemSetTrigger(HandsParameter.DropWithoutAnimation);
            animation.EmptyHands();
        }

        // The interact transitions name all three triggers, and separate calls would leave only
        // the last one waiting.
        public void OnCarryInteract(TypeCarryAnimation kind) => animation.ItemSetTrigger(
            HandsParameter.ForceCarry,
            HandsParameter.CarryInteract,
            kind == TypeCarryAnimation.Magnet ? HandsParameter.MagnetInteract : HandsParameter.DefaultInteract);

        // Carry and the size flags stay set, because the size flags choose between the throw with
        // one hand and that with both. OnThrowEvent clears them.
        public void OnThrowItem() => animation.ItemSetTrigger(HandsParameter.Throw);

        public void OnThrowEvent()
        {
            animation.EmptyHands();
            animation.IK.OpenFingers();
        }

        public void OnInsertItem() => animation.EmptyHands();

        public void OnStopPlayer()
        {
            // Zero is below the walking threshold of the hands, so a walk with a thing turns into
            // the still carry stance.
            animation.SetFloat(BodyParameter.XAxis, 0);
            animation.SetFloat(BodyParameter.YAxis, 0);
            animation.SetFloat(BodyParameter.MoveSpeed, 0);
            animation.ItemSetFloat(HandsParameter.MoveSpeed, 0);
        }

        public void OnTakeTablet() => animation.SetTrigger(BodyParameter.TakeTablet);

        public void OnHideTablet() => animation.SetTrigger(BodyParameter.HideTablet);

        private void SetCarry(bool carries)
        {
            animation.ItemSetBool(HandsParameter.Carry, carries);
            animation.SetBool(BodyParameter.Carry, carries);
        }

        private void EmptyHands()
        {
            // Both Carry flags, the size flags and the IK's size go together. Setting the IK's
            // size to None also drops its anchors, so the hands no longer follow the thing.
            animation.SetCarry(false);
            animation.ResetItemSize();
            animation.IK.SetItemSize(ItemSize.None);
        }
    }
}
