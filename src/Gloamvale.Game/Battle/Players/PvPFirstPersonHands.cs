using Gloamvale.Game.Battle.Pickups;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Battle.Weapons;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.Player.State;

namespace Gloamvale.Game.Battle.Players;

/// <summary>The player's own arms, with the story's gestures.</summary>
public sealed class PvPFirstPersonHands(HandsRig rig, NetPlayerState state, NetPlayerController controller, IceGun gun, PvPControls controls)
    : Component, IUpdate
{
    private readonly PlayerStateHolder _carrying = new();
    private SceneObject? _item;
    private SceneObject? _gauge;
    private PvPItemId _shown;
    private bool _isWindingUp;

    private PlayerAnimation Hands => rig.Animation;

    /// <summary>Out of the picture while the player looks on from elsewhere.</summary>
    public void Show(bool isShown) => rig.Root.IsActive = isShown;

    public void Update()
    {
        if (state.Held != _shown)
            Take(state.Held);
        if (controls.IsCharging != _isWindingUp)
            Hands.OnWindUp(_isWindingUp = controls.IsCharging);

        if (_gauge is not null)
            ShowCharge(_gauge);
        var pace = Maths.Clamp01(controller.Pace);
        Hands.ItemSetFloat(HandsParameter.MoveSpeed, pace);
        Hands.SetFloat(BodyParameter.MoveSpeed, pace);
    }

    protected override void OnStart()
    {
        Hands.IK.Init(_carrying);
        gun.Shown += Gesture;
    }

    protected override void OnDestroy()
    {
        gun.Shown -= Gesture;
        rig.Root.Destroy();
        rig.Camera.Object.Destroy();
    }

    private void Gesture(PvPWeaponId weapon) => Hands.OnAttack(PvPWeapons.IsMelee(weapon) ? UseGesture.Sweep : UseGesture.Recoil);

    private void Take(PvPItemId held)
    {
        _shown = held;
        _item?.Destroy();
        _item = _gauge = null;
        _carrying.SetState(PlayerState.CarryItem, held != PvPItemId.None);
        if (held == PvPItemId.None)
            return;

        var kind = PvPItemLooks.KindOf(held, state.Base);
        var thing = Runtime.Content.Require<Template>(kind.ToString()).Prototype.Require<WorldItem>();
        _item = rig.Settings.PositionFor(thing.ItemSize)!.AddChild(kind.ToString());
        Runtime.Content.Require<Model>(ItemTemplates.ModelOf(kind)).InstantiateShadowless(_item);
        _gauge = _item.Find("Vis_Ammo");
        if (held == PvPItemId.CryoBlaster)
            _gauge?.Require<Drawable>().Tint = new Color(0, 1, 0);
        Hands.OnPlaceItem(_item, thing.ItemSize, thing.Pose);
        Hands.OnTakeFromInventory();
    }

    /// <summary>The shots that are loaded stand in the gun's glass, as in the story.</summary>
    private void ShowCharge(SceneObject gauge)
    {
        var full = state.Config.Weapon(state.Weapon).ShotsPerBattery;
        gauge.LocalScale = new Vector3(1, Math.Clamp((float)state.Ammo / Math.Max(1, full), 0.001f, 1), 1);
    }
}
