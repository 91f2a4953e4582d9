/*
 * Puts the model of state.Held into the hand of a figure and turns it during a swing. LateUpdate
 * swaps the model when the held item changes, then holds it at the pitch that SwingPitch works out
 * from the time of the last melee swing, which the handler of gun.Shown notes.
 */
using Gloamvale.Game.Battle.Pickups;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Battle.Weapons;

namespace Gloamvale.Game.Battle.Players;

/// <summary>What a player's figure has in its hand, for everybody else.</summary>
public sealed class NetPlayerHeldItem(NetPlayerState state, IceGun gun, SceneObject figure) : Component, ILateUpdate
{
    /// <summary>
    /// SwingPitch takes the saber from -30 to 80 degrees in the first 0.4 of this, 0.18 s, and back
    /// to 0 in the rest.
    /// </summary>
    private const float SwingSeconds = 0.45f;

    private readonly HeldItem _held = new(figure);
    private PvPItemId _shown;
    /// <summary>
    /// So far back that SwingPitch gives 0 until the first swing.
    /// </summary>
    private double _swungAt = double.NegativeInfinity;

    /// <summary>How far the saber is turned so long after a swing began, in degrees.</summary>
    public static float SwingPitch(float since) => (since / SwingSeconds) switch
    {
        < 0 or >= 1 => 0,
        < 0.4f and var rise => -30 + 110 * rise / 0.4f,
        var fall => 80 - 80 * (fall - 0.4f) / 0.6f,
    };

    /// <inheritdoc cref="HeldItem.Wear"/>
    public void Wear(SceneObject? model) => _held.Wear(model);

    public void LateUpdate()
    {
        if (state.Held != _shown)
        {
            _shown = state.Held;
            if (_held.Take(Object, PvPItemLooks.KindOf(_shown, state.Base)) is { } item)
            {
                item.Add(new NearFade(figure));
                ChargeGauge.AddTo(item, state);
                SaberTrail.AddTo(item, state, gun);
            }
        }

        var swing = _shown == PvPItemId.Lightsaber ? SwingPitch((float)(Clock.Time - _swungAt)) : 0;
        _held.Hold(swing, poses: !PlayerStates.IsDisabled(state.State));
    }

    protected override void OnStart() => gun.Shown += weapon =>
    {
        if (PvPWeapons.IsMelee(weapon))
            _swungAt = Clock.Time;
    };
}
