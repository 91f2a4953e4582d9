/*
 * Decides on the host whether a hit on this player counts, and carries out what follows. Slowing
 * weapons add a bubble; other weapons, throws and catapults go through TryHit, where the freeze
 * state machine accepts or refuses them. An accepted hit is written to the replicated values, may
 * send the player to his spawn, and is reported to the match last.
 */
using System.Globalization;
using Gloamvale.Game.Battle.Arena;
using Gloamvale.Game.Battle.Rules;

namespace Gloamvale.Game.Battle.Players;

public sealed partial class NetPlayerState
{
    /// <summary>
    /// With this many on him, a further bubble is refused.
    /// </summary>
    private const int MostBubbles = 10;

    /// <summary>A shot or a swing has met this player.</summary>
    public bool TryHitOnHost(ulong shooter, PvPWeaponId weapon)
    {
        var effect = PvPWeapons.EffectOf(weapon);
        return effect == HitEffect.Slow
            ? TryAddBubbleOnHost(shooter, weapon)
            : TryHit(shooter, $"weapon={weapon}", _config.Weapon(weapon).FreezeSeconds, effect);
    }

    public bool TryStunByThrowOnHost(ulong thrower, PvPItemId item) =>
        TryHit(thrower, $"thrown={item}", _config.ThrowStunSeconds, HitEffect.Stun);

    public bool TryFreezeByCatapultOnHost(ulong rider, float seconds) =>
        TryHit(rider, "catapult", seconds, HitEffect.Freeze);

    /// <summary>A bubble clings to every player but one who has just recovered.</summary>
    public bool TryAddBubbleOnHost(ulong by, PvPWeaponId weapon)
    {
        AssertHost();
        if (State == PlayerNetState.Invulnerable || _bubbleSet.Count >= MostBubbles)
        {
            _log.Info($"hit: bubble ignored target={Owner} by={by} state={State} bubbles={_bubbleSet.Count}");
            return false;
        }

        _bubbleSet.Add(Clock.Time, _config.BubbleSeconds);
        _bubbles.Value = (byte)_bubbleSet.Count;
        _log.Info(string.Create(
            CultureInfo.InvariantCulture,
            $"hit: target={Owner} by={by} weapon={weapon} effect=Slow bubbles={_bubbleSet.Count} for={_config.BubbleSeconds}s"));
        return true;
    }

    /// <summary>The first hit wins: a player who suffers from one or has just recovered takes no other.</summary>
    private bool TryHit(ulong by, string cause, float seconds, HitEffect effect)
    {
        AssertHost();
        var match = Network.Only<PvPMatch>();
        if (match is { IsHostMissed: true })
            return false;

        // Where there is no match, the rules of CaptureConsole apply, and the change to Out below
        // is left out, as it needs a running match.
        var rules = match?.ModeRules ?? PvPModeRules.For(PvPModeId.CaptureConsole);
        if (rules.HitSendsToSpawn && match is { IsRunning: true })
        {
            // Replaces whatever the weapon, throw or catapult would have done. It lasts as long as
            // that hit, or else TfOutSeconds from the match.
            effect = HitEffect.Out;
            seconds = rules.OutLastsTheHit ? seconds : match.Config.TfOutSeconds;
        }

        // Without a state machine, which InitOnHost makes, the result is null and the hit is
        // refused as well.
        if (_freeze?.TryHit(Clock.Time, seconds, effect) != true)
        {
            _log.Info($"hit: ignored target={Owner} by={by} {cause} effect={effect} state={State}");
            return false;
        }

        _log.Info(string.Create(
            CultureInfo.InvariantCulture, $"hit: target={Owner} by={by} {cause} effect={effect} seconds={seconds}"));
        // This and _outSeconds are set before the state, so that a listener to StateChanged on the
        // host finds the values of this hit.
        _frozenBy.Value = by;
        if (effect == HitEffect.Out)
        {
            _outSeconds.Value = seconds;

            // Before the player is moved home, as the apple would go with him.
            AppleNet.CarriedBy(Network, Owner)?.DropOnHost(Object.Position, this, "carrier_out");
        }
        _state.Value = _freeze.State;
        if (effect == HitEffect.Out)
        {
            SendToSpawnOnHost();
            if (rules.HitNotices)
                Call(TakenOutClientRpc, by);
        }

        // Only accepted hits come this far. A bubble takes the other path and isn't reported to
        // the match.
        match?.HitScoredOnHost(TeamOf(by));
        return true;
    }

    /// <summary>A shooter who has left since still scores against this player's team.</summary>
    private PvPBase TeamOf(ulong client) => Network.Of<NetPlayerState>(client)?.Base ?? SpawnAssignment.Opposite(Base);

    private void SendToSpawnOnHost()
    {
        var point = _spawner.SpawnPointOf(Owner, Base);
        Object.Require<NetPlayerController>().TeleportOnHost(point);
        _log.Info($"hit: owner={Owner} sent to spawn at={point.Position}");
    }
}
