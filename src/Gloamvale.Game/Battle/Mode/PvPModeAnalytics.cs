using Gloamvale.Game.Battle.Arena;
using Gloamvale.Game.Battle.Lobbies;
using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core;
using Gloamvale.Game.Online.Logging;

namespace Gloamvale.Game.Battle.Mode;

/// <summary>Reports one visit to an arena, from the wait for players to the end of the match.</summary>
public sealed class PvPModeAnalytics(Runtime runtime, PvPArenaSession session, AnalyticProvider analytics)
{
    private const double SampleSeconds = 1;

    private PvPAnalyticsContext _context;
    private double? _queuedAt;
    private double _nextSample;

    /// <summary>Of the match that is played, until its end is reported.</summary>
    public PvPMatchStats? Stats { get; private set; }

    private double Now => runtime.Clock.UnscaledTime;

    private int RoundTripMs => session.AppRttMs >= 0 ? session.AppRttMs : session.Line.RttMs;

    public void Begin(PvPBattleTicket ticket)
    {
        var battle = ticket.Settings;
        _context = new(
            ticket.MatchId, ticket.Region, PvPLogWriter.RoleName(ticket.Role), PvPBattleRules.ViaName(ticket.Via), BuildInfo.Get().version,
            battle.TeamSize, (int)battle.Mode, (int)battle.Map);
        (_queuedAt, Stats) = (ticket.QueuedAt, new PvPMatchStats());
        Track("pvp_mode_open");
        Track("pvp_queue_start");
    }

    /// <summary>Only the first end counts.</summary>
    public void EndQueue(PvPQueueResult result)
    {
        if (_queuedAt is { } queuedAt)
        {
            _queuedAt = null;
            var (how, waited) = (result.ToString().ToLowerInvariant(), (long)(runtime.Clock.RealTime - queuedAt));
            Track("pvp_queue_end", ended => ended.With("result", how).With("wait_sec", waited));
        }
    }

    public void Observe(PvPMatch? match, NetPlayerState? player)
    {
        if (Stats is null || match is null || player is null)
            return;

        if (!Stats.Started)
        {
            // Before that, players only try their weapons on each other.
            if (!match.IsRunning)
                return;

            Stats.MarkPlayStarted(Now);
            Track("pvp_match_start", started => started.With("rtt_ms", RoundTripMs));
        }

        Stats.ObserveLocal(player.State);
        Stats.ObserveApple(player.HasApple, match.Score(player.Base), Now);
        foreach (var other in runtime.Network.All<NetPlayerState>())
        {
            if (TeamRules.IsEnemy(other.Base, player.Base))
                Stats.ObserveEnemy(other.Owner, other.State, isByLocal: other.FrozenBy == player.Owner);
        }

        if (Now >= _nextSample)
        {
            _nextSample = Now + SampleSeconds;
            Stats.AddRtt(RoundTripMs);
        }
    }

    /// <summary>Once for each match, and not for one that never began unless the player has left it.</summary>
    public void EndMatch(string result, int ownScore, int otherScore)
    {
        if (Stats is { } stats && (stats.Started || result == "leave"))
        {
            Track("pvp_match_end", ended => ended
                .With("result", result).With("duration_sec", stats.DurationSeconds(Now))
                    .With("score_me", ownScore).With("score_opp", otherScore)
                .With("captures", ownScore).With("freezes_dealt", stats.FreezesDealt).With("freezes_taken", stats.FreezesTaken)
                .With("rtt_median_ms", stats.RttMedianMs));
        }
        Stats = null;
    }

    public void Disconnected(string reason, bool hasReturned) =>
        Track("pvp_disconnect", lost => lost.With("reason", reason, maxLength: 40).With("reconnected", hasReturned ? 1 : 0));

    public void Rewarded(int amount, bool isCapped) =>
        Track("pvp_reward", paid => paid.With("amount", amount).With("capped", isCapped ? 1 : 0));

    public void Said(PvPQuickPhrase phrase) => Track("pvp_quick_chat", said => said.With("phrase", QuickChatRules.AnalyticsName(phrase)));

    private void Track(string name, Func<PvPAnalyticsEvent, PvPAnalyticsEvent>? fill = null)
    {
        var happened = new PvPAnalyticsEvent(name, _context);
        fill?.Invoke(happened);
        happened.With("players", Math.Max(session.PlayersInBattle, runtime.Network.All<NetPlayerState>().Count));
        analytics.GetEvent<IPvPAnalyticsAe>().Publish(happened);
    }
}
