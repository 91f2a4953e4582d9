namespace Gloamvale.Game.Battle.Rules;

public enum PvPQuickPhrase : byte
{
    Here = 0,
    Help = 1,
    Attack = 2,
    Defend = 3,
    Hi = 4,
    GoodGame = 5,
    Haha = 6,
    Oops = 7,
}

/// <summary>The phrases that players can say, and who hears them.</summary>
public static class QuickChatRules
{
    private const float DefaultCooldown = 2;

    private static readonly IReadOnlyList<PvPQuickPhrase> All = Enum.GetValues<PvPQuickPhrase>();
    private static readonly IReadOnlyList<PvPQuickPhrase> ForEverybody = [.. All.Where(phrase => !IsTeamOnly(phrase))];

    public static bool IsValid(byte phrase) => phrase < All.Count;

    public static bool IsTeamOnly(PvPQuickPhrase phrase) => phrase < PvPQuickPhrase.Hi;

    /// <summary>A player without mates has nothing to say to his team.</summary>
    public static IReadOnlyList<PvPQuickPhrase> PhrasesFor(int teamSize) => teamSize > 1 ? All : ForEverybody;

    public static List<ulong> Recipients(PvPBase sender, PvPQuickPhrase phrase, IEnumerable<(ulong ClientId, PvPBase Team)> players) =>
        [.. players.Where(player => !IsTeamOnly(phrase) || player.Team == sender).Select(player => player.ClientId)];

    public static float Cooldown(float remote) => remote > 0 ? remote : DefaultCooldown;

    /// <summary>The word under which the phrase is counted.</summary>
    public static string AnalyticsName(PvPQuickPhrase phrase) => phrase switch
    {
        PvPQuickPhrase.Here => "here",
        PvPQuickPhrase.Help => "help",
        PvPQuickPhrase.Attack => "attack",
        PvPQuickPhrase.Defend => "defend",
        PvPQuickPhrase.Hi => "hi",
        PvPQuickPhrase.GoodGame => "gg",
        PvPQuickPhrase.Haha => "haha",
        _ => "oops",
    };
}

/// <summary>Keeps each player from saying too much. Times are the host's seconds.</summary>
public sealed class QuickChatLimiter
{
    private readonly Dictionary<ulong, double> _lastAt = [];

    public bool TryAccept(ulong sender, double now, double cooldown)
    {
        if (_lastAt.TryGetValue(sender, out var last) && now - last < cooldown)
            return false;

        _lastAt[sender] = now;
        return true;
    }
}
