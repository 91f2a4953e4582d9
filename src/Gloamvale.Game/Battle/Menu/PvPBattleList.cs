using Gloamvale.Game.Battle.Lobbies;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Online.Logging;
using Gloamvale.Game.Online.Relay;

namespace Gloamvale.Game.Battle.Menu;

/// <summary>The battles that the player can join, as they were when the server was last asked, and the one that he has picked.</summary>
public sealed class PvPBattleList(IPvPLobbyApi lobbies, PvPRegion regions, PvPLog log)
{
    /// <summary>Until then no battle can be made.</summary>
    public bool KnowsRegion { get; private set; }

    /// <summary>The nearest; null when none has answered.</summary>
    public string? Region { get; private set; }

    public IReadOnlyList<PvPLobbyInfo> Visible { get; private set; } = [];

    /// <summary>One of the player's own is open, on a computer with the same saves. The server takes both for one player.</summary>
    public bool HasOwn { get; private set; }

    public PvPLobbyInfo? Selected { get; private set; }

    public void Clear() => (Visible, Selected) = ([], null);

    public void Select(string? lobbyId) => Selected = PvPBattleRules.Reselect(lobbyId, Visible);

    /// <summary>False when the server can't be reached; what was known then stays.</summary>
    public async Task<bool> Refresh(CancellationToken token)
    {
        try
        {
            if (!KnowsRegion)
                await FindRegion();
            token.ThrowIfCancellationRequested();
            Take(await lobbies.QueryOpenAsync(PvPVersion.Current), token);
            return true;
        }
        catch (Exception error)
        {
            token.ThrowIfCancellationRequested();
            log.Warn($"battle screen: {(KnowsRegion ? "list" : "region")} failed {error.GetType().Name}: {error.Message}");
            return false;
        }
    }

    private async Task FindRegion()
    {
        Region = await regions.NearestAsync();
        KnowsRegion = true;
        log.Info($"battle screen: region '{Region}'");
    }

    private void Take(IReadOnlyList<PvPLobbyInfo> open, CancellationToken token)
    {
        token.ThrowIfCancellationRequested();
        var visible = PvPBattleRules.Visible(open, lobbies.PlayerId, Region);
        if (visible.Count != Visible.Count)
        {
            var places = string.Join(", ", visible.Select(lobby => lobby.Get(LobbyKeys.Region)));
            log.Info($"battle screen: list {visible.Count} battles ({places})");
        }
        Visible = visible;
        HasOwn = open.Any(lobby => lobby.HostId == lobbies.PlayerId);
        Select(Selected?.Id);
    }
}
