using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Holding;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Player.State;

namespace Gloamvale.Game.Player.Hands;

// From the hands into the world.
public sealed partial class PlayerInteractSystem
{
    private const float ImpulsePerPower = 30;
    private const float AimDistance = 5;
    private const float SpinPerPower = 420;
    private const float WhooshingPower = 0.25f;
    private const float StretchSeconds = 0.3f;
    private const float RetakeSeconds = 1;

    /// <summary>So long a thrown thing passes through the player.</summary>
    private const int LeavingFrames = 10;

    /// <summary>After one of these has been thrown, the next comes into the hand by itself.</summary>
    private static readonly ItemType[] Ammunition =
        [ItemType.Apple, ItemType.Battery, ItemType.StickyBullet, ItemType.PaperRoll, ItemType.FrozenApple, ItemType.ExplodingApple];

    private Throw? _throw;

    public event Action? OnThrowItem;

    /// <summary>Lets the held object fall where it is. The inventory is the caller's business.</summary>
    public void ThrowItemNoAnim()
    {
        if (ItemInHands is not { } held)
            return;

        Animation.OnThrowItemWithoutAnimation();
        if (held.IsActive)
            audio.PlaySound(HandSounds.Drop);
        LetGo(held);
        held.Get<IItemThrowHandler>()?.OnItemThrown();
        ThrowEvent();
    }

    /// <summary>The object leaves the hand later, at <see cref="ThrowEvent"/>. The inventory is the caller's business.</summary>
    public bool ThrowItem(float power)
    {
        if (ItemInHands is not { } held
            || state.HasAnyState(PlayerState.IsControlDisabled | PlayerState.IsDroppingItem | PlayerState.IsHidingItem))
        {
            return false;
        }

        state.SetState(PlayerState.CanTakeOtherItem, false);
        if (state.HasState(PlayerState.IsSitting))
            movement.Sit();
        var begun = _throw = new Throw(held, power);
        throwCollider.EnableThrowCollider(held.Get<WorldItem>()?.ItemSize ?? ItemSize.None, StretchSeconds);
        Animation.OnThrowItem();
        audio.PlaySound(power > WhooshingPower ? HandSounds.Throw : HandSounds.Drop);
        SetBusy(PlayerState.IsDroppingItem, true);

        // By time and not by a clip event: another gesture in the same frame would keep the clip from starting.
        After(StretchSeconds, () =>
        {
            if (_throw == begun)
                ThrowEvent();
        });
        return true;
    }

    /// <summary>Drops the held object with the movement of a throw.</summary>
    public void ThrowItemAsync(Action? done)
    {
        ThrowItem(0);
        CallWhenDone().Forget(Log);

        async Task CallWhenDone()
        {
            await Scheduler.While(() => state.HasState(PlayerState.IsDroppingItem), scene.Token);
            done?.Invoke();
        }
    }

    /// <summary>The hand opens. Nothing happens unless a throw has begun.</summary>
    public void ThrowEvent()
    {
        if (_throw is not { } begun)
            return;

        _throw = null;
        var isReleased = begun.Thing == ItemInHands && begun.Thing.IsActive;
        FollowThrough(isReleased ? begun.Thing : null).Forget(Log);
        if (isReleased)
            Release(begun.Thing, begun.Power);
    }

    private void Release(SceneObject thing, float power)
    {
        var eye = PlayerController.MainCamera.Object;

        // Beside a door frame the arm has no room, though the crosshair is free: then it throws from before the face.
        if (throwCollider.IsBlocked)
            thing.Position += eye.ToWorld(eye.ToLocal(Middle(thing)) * Vector3.UnitZ) - Middle(thing);

        Animation.OnThrowEvent();
        LetGo(thing);
        thing.SetLayerOfTree(Layers.ThrownItem);
        if (thing.Get<Body>() is { } body)
        {
            body.AddImpulse((eye.Position + eye.Forward * AimDistance - Middle(thing)).Normalized() * power * ImpulsePerPower);
            body.AngularVelocity = eye.Right * power * SpinPerPower / body.Mass;
        }

        if (thing.Get<BackpackItem>() is { } view && Ammunition.Contains(view.ItemType))
            TakeNext(view.ItemType, _enabled.Token).Forget(Log);
        thing.Get<IItemThrowHandler>()?.OnItemThrown();
    }

    private static Vector3 Middle(SceneObject thing) => thing.ToWorld(thing.Get<WorldItem>()?.Shape.Center ?? default);

    // In the hands it is drawn over everything, and may well be on the far side of the wall that the player stands at.
    private void LetGo(SceneObject thing)
    {
        thing.KeepClearOfWalls(PlayerController.MainCamera.Object.Position);
        thing.LetFall();
        thing.FallPast(Owner);
        EmptyHands();
    }

    private async Task FollowThrough(SceneObject? thrown)
    {
        await Scheduler.Frames(thrown is null ? 1 : LeavingFrames, scene.Token);
        SetBusy(PlayerState.CanTakeOtherItem, true);
        if (thrown is not null)
            Log.Raise(OnThrowItem);

        await Scheduler.NextFrame(scene.Token);
        if (thrown is { IsDestroyed: false, Layer: Layers.ThrownItem })
            thrown.SetLayerOfTree(Layers.Default);
        SetBusy(PlayerState.IsDroppingItem, false);
    }

    private async Task TakeNext(ItemType type, CancellationToken token)
    {
        await Scheduler.Delay(RetakeSeconds, token);
        if (ItemInHands is null && !state.HasState(PlayerState.IsSwipingItem)
            && references.GetItemByTypeFromInventory(type, InventoryProvider.BaseInventoryTypes) is { } next)
        {
            TakeFromInventory(await references.FindReferenceAsync(next));
        }
    }

    private sealed class Throw(SceneObject thing, float power)
    {
        public SceneObject Thing => thing;

        public float Power => power;
    }
}
