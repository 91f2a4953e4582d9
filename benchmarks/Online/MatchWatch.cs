using System.Globalization;
using System.Text.RegularExpressions;
using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Battle.Rules;

namespace Gloamvale.Benchmarks.Online;

/// <summary>
/// What must not happen in a match: an error, an honest player under suspicion, one who walks and gets nowhere, a hit at a spawn.
/// </summary>
internal sealed partial class MatchWatch
{
    private const float SpawnSeconds = 2;
    private const float StuckSeconds = 6;
    private const float StuckRadius = 0.4f;

    private readonly Dictionary<string, double> _backSince = [];
    private readonly Dictionary<Runtime, (Vector3 Place, double Since)> _walkers = [];

    public List<string> Faults { get; } = [];

    public int Thefts { get; private set; }

    /// <summary>Shots that met somebody who had been back in play for less than 2 s.</summary>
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

    [GeneratedRegex(@"state: owner=(\d+) Out->")]
    private static partial Regex Return();

    [GeneratedRegex(@"hit: (?!notice).*target=(\d+) by=(\d+)")]
    private static partial Regex Hit();
}
