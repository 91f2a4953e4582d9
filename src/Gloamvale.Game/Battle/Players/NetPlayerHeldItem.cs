using Gloamvale.Game.Battle.Pickups;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Battle.Weapons;
using Gloamvale.Game.Inventory.Views;

namespace Gloamvale.Game.Battle.Players;

/// <summary>What a player's figure has in its hand, for everybody else.</summary>
public sealed class NetPlayerHeldItem(NetPlayerState state, IceGun gun, SceneObject figure) : Component, ILateUpdate
{
    private const string HandName = "BipRHand";
    private const float SwingSeconds = 0.45f;

    private SceneObject? _hand;
    private HeldItemPose? _pose;
    private SceneObject? _item;
    private PvPItemId _shown;
    private double _swungAt = double.NegativeInfinity;

    /// <summary>How far the saber is turned so long after a swing began, in degrees.</summary>
    public static float SwingPitch(float since) => (since / SwingSeconds) switch
    {
        < 0 or >= 1 => 0,
        < 0.4f and var rise => -30 + 110 * rise / 0.4f,
        var fall => 80 - 80 * (fall - 0.4f) / 0.6f,
    };

    /// <summary>The figure has put on another costume, or none.</summary>
    public void Wear(SceneObject? model)
    {
        _hand = model?.Find(HandName);
        _pose = _hand is null ? null : HeldItemPose.For(figure, _hand);
    }

    public void LateUpdate()
    {
        if (state.Held != _shown)
            Take(state.Held);
        _item?.IsActive = _hand is not null;
        if (_item is null || _hand is null)
            return;

        if (!PlayerStates.IsDisabled(state.State))
            _pose?.Apply();
        var swing = _shown == PvPItemId.Lightsaber ? SwingPitch((float)(Clock.Time - _swungAt)) : 0;
        _item.SetPose(_pose?.Grip ?? _hand.Position, figure.Rotation * Rotations.FromAngles(swing, 0));
    }

    protected override void OnStart() => gun.Shown += weapon =>
    {
        if (PvPWeapons.IsMelee(weapon))
            _swungAt = Clock.Time;
    };

    private void Take(PvPItemId item)
    {
        _shown = item;
        _item?.Destroy();
        _item = null;
        if (item == PvPItemId.None)
            return;

        _item = Object.AddChild("Held");
        var model = Runtime.Content.Require<Model>(ItemTemplates.ModelOf(PvPItemLooks.KindOf(item, state.Base)));
        foreach (var renderer in model.Instantiate(_item).Renderers)
            renderer.CastsShadow = false;
    }
}
