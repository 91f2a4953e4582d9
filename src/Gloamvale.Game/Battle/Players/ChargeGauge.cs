using Gloamvale.Game.Battle.Rules;

namespace Gloamvale.Game.Battle.Players;

/// <summary>The glass of a gun, in which its loaded shots stand as in the story. While it loads, the glass fills.</summary>
public sealed class ChargeGauge(NetPlayerState state) : Component, IUpdate
{
    private readonly bool _isTube = state.Held is PvPItemId.CryoBlaster or PvPItemId.BubbleGun;
    private readonly GunLoading _loading = state.Object.Require<GunLoading>();

    /// <summary>If the thing has such a glass.</summary>
    public static void AddTo(SceneObject item, NetPlayerState state)
    {
        if (item.Find("Vis_Ammo") is not { } glass)
            return;

        glass.Add(new ChargeGauge(state));
        if (state.Held == PvPItemId.CryoBlaster)
            glass.Require<Drawable>().Tint = new Color(0, 1, 0);
    }

    public void Update()
    {
        var share = _loading.Share ?? (float)state.Ammo / Math.Max(1, state.Config.Weapon(state.Weapon).ShotsPerBattery);
        share = Math.Clamp(share, 0.001f, 1);
        Object.LocalScale = _isTube ? new Vector3(1, share, 1) : new Vector3(share);
    }
}
