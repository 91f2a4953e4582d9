/*
 * Shows the hands rig under a flying camera, with a caption naming what is on show. HandsShow runs
 * the gestures as a routine that begins on its own and starts over at the end; keys restart it or
 * stop it to step through the items. Hold and Drop swap the object in the hands and keep the
 * CarryItem state in step with it. The screen effects sit on the rig's camera and are switched by
 * keys of their own.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.Player.Overlays;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.World.Effects;

namespace Gloamvale.Gallery.Hands;

/// <summary>Every gesture of the hands with one item of each size, every kind of item in its pose, and the overlays.</summary>
public sealed class HandsGallery : SceneDefinition
{
    public override string Name => "Gallery/Hands";

    public override void Build(Scene scene)
    {
        var camera = FreeCamera.AddTo(scene, new Vector3(0, 1.5f, -3), new Vector3(0, 1.5f, 0));
        // The flying camera leaves out the layers of the rig, which has a camera of its own.
        camera.Layers = ~HandsRig.OwnLayers;
        scene.AddLawn();
        AddOrnaments(scene);

        var rig = HandsRig.Build(camera.Object);
        var caption = scene.Add("Caption").Add<Canvas>().AddLabel("Gesture").At(Anchor.Top, 0, 30);
        var show = scene.Root.Add(new HandsShow(rig, caption));
        scene.OnKey(Key.N, show.HoldNextKind);
        scene.OnKey(Key.G, show.PlayAll);

        var view = rig.Camera.Object;
        var (ice, poison, water) = (view.Add<FreezeEffect>(), view.Add<PoisonedEffect>(), view.Add<WaterEffect>());
        scene.OnKey(Key.Digit1, () => ice.StartFreezingEffect(4));
        scene.OnKey(Key.Digit2, () => poison.IsPoisoned = !poison.IsPoisoned);
        // An effect range of 0 counts as above water, so the key reads the state from the effect
        // and needs no flag.
        scene.OnKey(Key.Digit3, () => water.SetIsUnderWater(water.EffectRange == 0));
        scene.AddHint("G: all gestures, N: the next item, O: an outline, 1 to 3: ice, poison, water").Parent!.At(Anchor.TopLeft, 20, 90);
    }

    private static void AddOrnaments(Scene scene)
    {
        var outlined = scene.Root.AddBlock(new Vector3(-1.6f, 1.6f, 2), new Vector3(0.5f), 0xB5764A);
        outlined.Add(new ObjectSineMover { MoveScale = Vector3.UnitY * 0.2f, RotScale = new Vector3(10, 30, 0) });
        scene.OnKey(Key.O, outlined.Add<OutlineToggler>().OutlineOn);

        var blade = scene.Root.AddBlock(new Vector3(1.6f, 1.9f, 2), new Vector3(0.05f, 1.2f, 0.05f), 0xDDE6EE);
        blade.Add(new ObjectRotator(new Vector3(0, 0, 400)));
        // The tip lies 0.6 above the centre, at the end of the 1.2 long blade, and the trail gets
        // both objects as it spins.
        blade.Add(new SwordTrailRenderer(blade, blade.AddChild("Tip", Vector3.UnitY * 0.6f), Color.White));
    }

    private sealed class HandsShow(HandsRig rig, Label caption) : Component
    {
        private static readonly ItemType[] OneOfEachSize = [ItemType.Apple, ItemType.Gun, ItemType.Pumpkin, ItemType.BodyScarecrow];
        /// <summary>
        /// Leaves out the first enum value. GetValues sorts by unsigned value, so that is the
        /// lowest one.
        /// </summary>
        private static readonly ItemType[] Kinds = Enum.GetValues<ItemType>()[1..];

        private SceneObject? _held;
        private int _shown;

        private PlayerAnimation Hands => rig.Animation;

        /// <summary>
        /// Made on first read, because an initializer cannot reach the component's Log.
        /// </summary>
        private PlayerStateHolder State => field ??= new(Log);

        public void PlayAll()
        {
            // Stops the routine in progress first, or two of them would drive the same hands and
            // caption.
            Routines.StopAll();
            Routines.Start(Gestures());
        }

        public void HoldNextKind()
        {
            Routines.StopAll();
            // The counter only grows and the remainder wraps it, so after the last kind the first
            // comes again.
            var kind = Kinds[_shown++ % Kinds.Length];
            caption.Text = kind.ToString();
            Hold(kind);
            Hands.RestoreCarry(hasItem: true);
        }

        protected override void OnStart()
        {
            Hands.IK.Init(State);
            // The thrown item goes when the animation reaches its release event, not when the
            // throw begins, so it stays in the hand through the swing.
            Hands.ItemAnimator.EventPassed += passed =>
            {
                if (passed.Name == PlayerAnimationEventReceiver.Release)
                    Drop(Hands.OnThrowEvent);
            };
            PlayAll();
        }

        private IEnumerator<Wait> Gestures()
        {
            foreach (var kind in OneOfEachSize)
            {
                Hold(kind);
                yield return Play("take", Hands.OnTake);
                yield return Play("walk", () => Hands.ItemSetFloat(HandsParameter.MoveSpeed, 1));
                // Ends the walk that was started by setting the speed to 1, before the gestures
                // made standing still.
                Hands.OnStopPlayer();
                yield return Play("use, with full hands", Hands.OnUse);
                yield return Play("work with it", () => Hands.OnCarryInteract(TypeCarryAnimation.Default));
                yield return Play("fish with it", () => Hands.OnCarryInteract(TypeCarryAnimation.Magnet));
                yield return Play("put away", Hands.OnHideInventoryItem);
                // Puts the same kind in the hands afresh, so that there is something to take out
                // after it was put away.
                Hold(kind);
                yield return Play("take out", Hands.OnTakeFromInventory);
                // The wound-up pose lasts for the wait of this step and is let go just before the
                // throw.
                yield return Play("wind up", () => Hands.OnWindUp(true));
                Hands.OnWindUp(false);
                yield return Play("throw", Hands.OnThrowItem);
            }

            yield return Play("use", Hands.OnUse);
            yield return Play("raise the tablet", Hands.OnTakeTablet);
            yield return Play("lower the tablet", Hands.OnHideTablet);
            // Starts the show over with a new routine, which stops this one on the way.
            PlayAll();
        }

        /// <summary>
        /// Makes the gesture at once and returns the wait for the caller to yield. Without the
        /// yield the next gesture would follow immediately.
        /// </summary>
        private Wait Play(string name, Action gesture)
        {
            caption.Text = name;
            gesture();
            return Wait.Seconds(1.3f);
        }

        // Only the looks: a real item needs a level and a player.
        private void Hold(ItemType kind)
        {
            // Clears the hands first, so one item at most is held. Drop also sets CarryItem to
            // false, so it has to come before the line that sets it to true.
            Drop(Hands.OnInsertItem);
            // The prototype is only read for its size and pose. The size picks the place on the
            // rig, and the model alone is put there.
            var item = Runtime.Content.Require<Template>(kind.ToString()).Prototype.Require<WorldItem>();
            _held = rig.Settings.PositionFor(item.ItemSize)!.AddChild(kind.ToString());
            foreach (var renderer in Runtime.Content.Require<Model>(ItemTemplates.ModelOf(kind)).Instantiate(_held).Renderers)
                renderer.CastsShadow = false;
            Hands.OnPlaceItem(_held, item.ItemSize, item.Pose);
            State.SetState(PlayerState.CarryItem, true);
        }

        private void Drop(Action gesture)
        {
            // The gesture runs while the item still exists; only then is it destroyed.
            gesture();
            _held?.Destroy();
            State.SetState(PlayerState.CarryItem, false);
        }
    }
}
