/*
 * Drives the first-person arms from the player's state and controls. Each Update compares what is
 * shown with what should be (held item, wind-up, apple) and acts only on a difference, then passes
 * on the pace. Strokes, shots and reloads come as events from the gun and its loading instead,
 * subscribed in OnStart and released in OnDestroy. The held item and the apple are built here, and
 * destroyed before they are replaced.
 */
using Gloamvale.Game.Battle.Arena;
using Gloamvale.Game.Battle.Pickups;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Battle.Weapons;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.Player.State;

namespace Gloamvale.Game.Battle.Players;

/// <summary>The player's own arms, with the story's gestures.</summary>
public sealed class PvPFirstPersonHands(HandsRig rig, NetPlayerState state,
    NetPlayerController controller, IceGun gun, PvPControls controls)
    : Component, IUpdate
{
    private const float AppleHeight = 0.2f;
    private const float SecondsToLiftApple = 0.35f;

    /// <summary>Between the phrases and the pockets, half in the picture.</summary>
    private static readonly Vector3 ApplePlace = new(-0.27f, -0.4f, 0.6f);

    private readonly GunLoading _loading = state.Object.Require<GunLoading>();
    private SceneObject? _item;
    private PvPItemId _shown;
    private bool _isWindingUp;
    private SceneObject? _apple;
    private float _appleLift;

    private PlayerAnimation Hands => rig.Animation;

    /// <summary>
    /// Made on first use, since an initializer can't reach Log. The IK is given this same holder,
    /// whose state Take changes.
    /// </summary>
    private PlayerStateHolder Carrying => field ??= new(Log);

    /// <summary>Out of the picture while the player looks on from elsewhere.</summary>
    public void Show(bool isShown) => rig.Root.IsActive = isShown;

    public void Update()
    {
        if (state.Held != _shown)
            Take(state.Held);
        if (controls.IsCharging != _isWindingUp)
            Hands.OnWindUp(_isWindingUp = controls.IsCharging);

        // Reads as HasApple != (_apple is not null): true only when the apple must appear or
        // vanish.
        if (state.HasApple != _apple is not null)
            TakeApple(state.HasApple);
        if (_apple is not null && _appleLift < 1)
        {
            // TakeApple sets the lift to 0, and this places the apple in the same Update. It
            // starts 0.4 below its place, 2 * 0.2 * (1 - 0), overshoots a little and rests there
            // at 1.
            _appleLift = Math.Min(1, _appleLift + Clock.Delta / SecondsToLiftApple);
            _apple.LocalPosition = ApplePlace - Vector3.UnitY * (2 * AppleHeight * (1 - Ease.OutBack(_appleLift)));
        }

        var pace = Maths.Clamp01(controller.Pace);
        Hands.ItemSetFloat(HandsParameter.MoveSpeed, pace);
        Hands.SetFloat(BodyParameter.MoveSpeed, pace);
    }

    protected override void OnStart()
    {
        Hands.IK.Init(Carrying);
        gun.Shown += Gesture;
        _loading.Began += Reload;
    }

    protected override void OnDestroy()
    {
        gun.Shown -= Gesture;
        _loading.Began -= Reload;
        rig.Root.Destroy();
        rig.Camera.Object.Destroy();
    }

    private void Gesture(PvPWeaponId weapon) => Hands.OnAttack(PvPWeapons.IsMelee(weapon) ? UseGesture.Slash : UseGesture.Recoil);

    private void Reload() => Hands.OnAttack(UseGesture.Reload);

    private void Take(PvPItemId held)
    {
        _shown = held;
        _item?.Destroy();
        _item = null;
        Carrying.SetState(PlayerState.CarryItem, held != PvPItemId.None);
        if (held == PvPItemId.None)
            return;

        var kind = PvPItemLooks.KindOf(held, state.Base);
        // Only size and pose are read from the prototype; what the hand holds is the bare model,
        // without a shadow.
        var thing = Runtime.Content.Require<Template>(kind.ToString()).Prototype.Require<WorldItem>();
        _item = rig.Settings.PositionFor(thing.ItemSize)!.AddChild(kind.ToString());
        Runtime.Content.Require<Model>(ItemTemplates.ModelOf(kind)).InstantiateShadowless(_item);
        // Whatever is added to the item goes with it at the next change. SaberTrail adds nothing
        // unless the saber is held.
        ChargeGauge.AddTo(_item, state);
        SaberTrail.AddTo(_item, state, gun);
        Hands.OnPlaceItem(_item, thing.ItemSize, thing.Pose);
        Hands.OnTakeFromInventory();
    }

    /// <summary>The others see the apple above the player's head, where he himself doesn't look: he sees it before him.</summary>
    private void TakeApple(bool hasApple)
    {
        _apple?.Destroy();
        _apple = null;
        if (!hasApple)
            return;

        (_apple, _appleLift) = (rig.Root.AddChild("Apple"), 0);
        AppleNet.AddLook(_apple, AppleHeight);
        AppleNet.WearColor(_apple, SpawnAssignment.Opposite(state.Base));
    }
}
