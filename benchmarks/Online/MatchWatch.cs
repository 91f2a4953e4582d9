using System.Globalization;
using System.Text.RegularExpressions;
using Gloamvale.Game.Battle.Arena;
using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Battle.Rules;

namespace Gloamvale.Benchmarks.Online;

/// <summary>
/// Notes what must not happen in a match: an error, a suspected player, or one who walks and gets nowhere. It also counts thefts and hits.
/// </summary>
internal sealed partial class MatchWatch
{
    private const float SpawnSeconds = 2;
    private const float StuckSeconds = 6;
    private const float StuckRadius = 0.4f;

    private readonly int[] _steps = new int[Enum.GetValues<PlayerNetState>().Length];
    private readonly Dictionary<string, double> _backSince = [];
    private readonly Dictionary<string, double> _readySince = [];
    private readonly Dictionary<Runtime, (Vector3 Place, double Since)> _walkers = [];

    public List<string> Faults { get; } = [];

    public int Thefts { get; private set; }

    /// <summary>The shares of the match in which players could walk, and in which they could also fire.</summary>
    public (double Walks, double Fires) Share
    {
        get
        {
            var all = (double)Math.Max(1, _steps.Sum());
            var fires = _steps[(int)PlayerNetState.Normal] / all;
            return (fires + _steps[(int)PlayerNetState.Invulnerable] / all, fires);
        }
    }

    /// <summary>Hits within a second after a protection has ended, those that a protection kept off, and all that counted.</summary>
    public (int Again, int Vain, int All) Hits { get; private set; }

    /// <summary>How often each weapon was fired and has hit, and for how many seconds its hits held players.</summary>
    public Dictionary<string, (int Shots, int Hits, double Seconds)> Weapons { get; } = [];

    /// <summary>Hits of players who had come back into play less than 2 s before.</summary>
    public List<string> HitsAtSpawn { get; } = [];

    public void Listen(Runtime game, int player) => game.Log.Written += entry =>
    {
        // The host warns when somebody moves or shoots as no honest player can.
        var isSuspicion = entry.Kind == LogKind.Warning && (entry.Text.Contains("speed:") || entry.Text.Contains("bad_"));
        if (entry.Exception is not null || entry.Kind == LogKind.Error || isSuspicion)
            Faults.Add($"Player {player}: {entry.Text} {entry.Exception}");
        if (player != 0)
            return;

        Thefts += entry.Text.Contains(" taken by=") ? 1 : 0;
        if (Shot().Match(entry.Text) is { Success: true } shot)
            Count(shot.Groups[1].Value, new(1, 0, 0));
        if (Effect().Match(entry.Text) is { Success: true } effect)
            Count(effect.Groups[1].Value, new(0, 1, double.Parse(effect.Groups[2].Value, CultureInfo.InvariantCulture)));
        if (Ready().Match(entry.Text) is { Success: true } ready)
            _readySince[ready.Groups[1].Value] = game.Clock.Time;
        if (Hit().Match(entry.Text) is { Success: true } blow && !entry.Text.Contains("ignored") && !entry.Text.Contains("effect=Slow"))
        {
            var isAgain = _readySince.TryGetValue(blow.Groups[1].Value, out var readySince) && game.Clock.Time < readySince + 1;
            Hits = Hits with { Again = Hits.Again + (isAgain ? 1 : 0), All = Hits.All + 1 };
        }
        if (entry.Text.Contains("hit: ignored") && entry.Text.EndsWith($"state={PlayerNetState.Invulnerable}"))
            Hits = Hits with { Vain = Hits.Vain + 1 };
        if (Return().Match(entry.Text) is { Success: true } back)
            _backSince[back.Groups[1].Value] = game.Clock.Time;
        if (Hit().Match(entry.Text) is { Success: true } hit && _backSince.TryGetValue(hit.Groups[1].Value, out var since)
            && game.Clock.Time < since + SpawnSeconds)
            HitsAtSpawn.Add($"{Place(hit.Groups[1])} hit by {Place(hit.Groups[2])} after {game.Clock.Time - since:F1} s");

        string Place(Group id)
        {
            var player = game.Network.Of<NetPlayerState>(ulong.Parse(id.Value, CultureInfo.InvariantCulture));
            return $"{id} at {player?.Object.Position}";
        }
    };

    public void Look(Runtime game)
    {
        if (game.Network.Of<NetPlayerState>(game.Network.LocalId) is not { } player)
            return;

        if (game.Network.Only<PvPMatch>() is { IsRunning: true })
            _steps[(int)player.State]++;
        var (place, now) = (player.Object.Position, game.Clock.Time);
        if (!_walkers.TryGetValue(game, out var last) || Vector3.Distance(place, last.Place) > StuckRadius
            || !game.Input.IsHeld(Key.W) || PlayerStates.IsDisabled(player.State))
        {
            _walkers[game] = (place, now);
        }
        else if (now > last.Since + StuckSeconds)
        {
            Faults.Add($"Player {player.Owner} is stuck at {place}");
            _walkers[game] = (place, now);
        }
    }

    private void Count(string weapon, (int Shots, int Hits, double Seconds) more)
    {
        var (shots, hits, seconds) = Weapons.GetValueOrDefault(weapon);
        Weapons[weapon] = (shots + more.Shots, hits + more.Hits, seconds + more.Seconds);
    }

    [GeneratedRegex(@"state: owner=(\d+) Out->")]
    private static partial Regex Return();

    [GeneratedRegex(@"state: owner=(\d+) Invulnerable->Normal")]
    private static partial Regex Ready();

    [GeneratedRegex(@"fire: accepted .*weapon=(\w+)")]
    private static partial Regex Shot();

    [GeneratedRegex(@"hit: target=.* weapon=(\w+) effect=\w+ seconds=([\d.]+)")]
    private static partial Regex Effect();

    [GeneratedRegex(@"hit: (?!notice).*target=(\d+) by=(\d+)")]
    private static partial Regex Hit();
}
