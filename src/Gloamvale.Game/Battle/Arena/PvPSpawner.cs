/*
 * Sets up the host's side of a battle and keeps its roster, payloads and current match.
 * StartMatchOnHost has to run first, since it sets the config and the roster that later calls use;
 * then each client's payload is remembered and SpawnPlayerOnHost seats him. StartCountdownOnHost
 * puts all back in place before it starts the match's countdown. Every networked object is made,
 * told what it is by InitOnHost, and only then spawned.
 */
using Gloamvale.Engine.Network;
using Gloamvale.Game.Battle.Catapults;
using Gloamvale.Game.Battle.Pickups;
using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Online.Logging;

namespace Gloamvale.Game.Battle.Arena;

/// <summary>Makes, on the host, the match and its players, and gives each his seat.</summary>
public sealed class PvPSpawner(NetworkWorld network, PvPObjects objects, PvPItemSpawner items, PvPSceneRefs place, PvPLog log)
{
    /// <summary>
    /// By client id. A second payload from the same client replaces the first.
    /// </summary>
    private readonly Dictionary<ulong, PvPConnectionPayload> _payloads = [];
    private PvPMatchConfig _config;
    private PvPMatch? _match;

    /// <summary>
    /// Replaced by a new roster with each match, so a reference kept from before no longer shows
    /// the current seats.
    /// </summary>
    public TeamRoster Roster { get; private set; } = new(PvPBattleSettings.Default.TeamSize);

    /// <summary>What an approved player has told about himself.</summary>
    public void RememberPayload(ulong client, PvPConnectionPayload payload) => _payloads[client] = payload;

    public void StartMatchOnHost(PvPMatchConfig config, PvPBattleSettings settings)
    {
        (_config, Roster) = (config, new TeamRoster(settings.TeamSize));
        _match = objects.Make<PvPMatch>(PvPMatch.TemplateKey);
        // Must come before the spawn, in which the match reads these values to build its rules.
        _match.InitOnHost(config, settings);
        network.Spawn(_match.Object);

        items.StartOnHost(place.BatteryPoints, config.BatteryRespawnSeconds);
        var rules = PvPModeRules.For(settings.Mode);
        // The mode decides which teams have an apple, so there may be none for a team.
        foreach (var team in new[] { PvPBase.A, PvPBase.B })
        {
            if (rules.HasConsoleOf(team))
                SpawnApple(team);
        }
        if (rules.HasCatapults)
            SpawnCatapults();
    }

    public void SpawnPlayerOnHost(ulong client)
    {
        // A client without a remembered payload still gets a player, with empty names and the
        // lightsaber as his only weapon.
        var payload = _payloads.TryGetValue(client, out var known)
            ? known
            : new PvPConnectionPayload("", "", PvPWeapons.Bit(PvPWeaponId.Lightsaber), "", "");
        // With no seat left the client gets no player object at all, only a line in the log.
        if (!Roster.Assign(client, payload.PlayerId, out var team, out var slot))
        {
            log.Error($"spawner: no free seat for client={client} (red={Roster.Red} green={Roster.Green})");
            return;
        }

        // Asked after Assign, because it looks up the slot in the roster. Without a seat the slot
        // is -1, for which PvPSceneRefs returns the team's base.
        var point = SpawnPointOf(client, team);
        var player = objects.Make<NetPlayerState>(NetPlayerTemplate.Key, point.Position, point.Rotation);
        player.InitOnHost(payload.SkinId ?? "", team, slot, _config, payload.Weapons, payload.Nickname ?? "");
        network.SpawnFor(client, player.Object);
        log.Info(
            $"spawner: player client={client} team={team} slot={slot} skin={payload.SkinId} at={point.Position} "
            + $"teams red={Roster.Red} green={Roster.Green}");
    }

    /// <summary>Puts everybody and everything on its place, as new.</summary>
    public void StartCountdownOnHost()
    {
        // Covers a missing match as well as one that is past waiting, so a repeated call can't
        // reset players in the middle of play.
        if (_match is not { State: MatchState.WaitingForPlayers })
            return;

        foreach (var player in network.All<NetPlayerState>())
        {
            player.ResetForMatchOnHost();
            player.Object.Require<NetPlayerController>().TeleportOnHost(SpawnPointOf(player.Owner, player.Base));
        }

        // Batteries and thrown things that lie about from the waiting time are replaced, so that nobody has an advantage.
        items.StartOnHost(place.BatteryPoints, _config.BatteryRespawnSeconds);
        // Comes last, so that the countdown begins with everybody already on his place.
        _match.StartCountdownOnHost();
    }

    /// <summary>Where the player begins and comes back.</summary>
    public SceneObject SpawnPointOf(ulong client, PvPBase team) =>
        place.SpawnPoint(team, Roster.TryGet(client, out _, out var slot) ? slot : -1);

    /// <summary>The seat is free, and the player's if he comes back.</summary>
    public void RemovePlayerOnHost(ulong client)
    {
        // Logged only if he had a seat, but the payload goes either way: one who comes back needs
        // RememberPayload again, or he is spawned with the fallback.
        if (Roster.Remove(client))
            log.Info($"spawner: client={client} left, teams red={Roster.Red} green={Roster.Green}");
        _payloads.Remove(client);
    }

    /// <summary>
    /// Forgets the match without despawning it. StartCountdownOnHost does nothing from then on,
    /// while the roster stays until the next start.
    /// </summary>
    public void StopOnHost()
    {
        items.StopOnHost();
        _payloads.Clear();
        _match = null;
    }

    private void SpawnCatapults()
    {
        // Only reported: the loop below then has nothing to do, and the match goes on without
        // catapults.
        if (place.Catapults.Count == 0)
            log.Error("spawner: no catapults in this scene");
        foreach (var point in place.Catapults)
        {
            var catapult = objects.Make<CatapultNet>(CatapultNet.TemplateKey, point.Object.Position, point.Object.Rotation);
            // CatapultNet logs its object's name, which is how its lines can be matched to a place
            // in the scene.
            catapult.Object.Name = point.Object.Name;
            catapult.InitOnHost(point.Team, point.Reach);
            network.Spawn(catapult.Object);
            log.Info($"spawner: catapult {point.Object.Name} team={point.Team} at={point.Object.Position} reach={point.Reach}");
        }
    }

    private void SpawnApple(PvPBase owner)
    {
        // An arena without a point for this team gets no apple for it, and the rest of the start
        // goes on.
        if (place.ApplePoint(owner) is not { } point)
        {
            log.Error($"spawner: PvPSceneRefs has no apple point for base {owner}");
            return;
        }

        var apple = objects.Make<AppleNet>(AppleNet.TemplateKey, point.Position, point.Rotation);
        apple.InitOnHost(owner, _config.AppleReturnSeconds);
        network.Spawn(apple.Object);
    }
}
