using Gloamvale.Game.Contracts.Analytics;

namespace Gloamvale.Game.Battle.Mode;

/// <summary>Something worth counting has happened in a match.</summary>
public interface IPvPAnalyticsAe : IAnalyticsEvent<PvPAnalyticsEvent>;

/// <summary>What every event of one visit to an arena says.</summary>
public readonly record struct PvPAnalyticsContext(
    string? MatchId, string? Region, string? Role, string? Via, string? AppVersion, int TeamSize, int Mode, int Map);

public sealed class PvPAnalyticsEvent(string name, PvPAnalyticsContext context)
{
    private readonly List<(string Name, object? Value)> _parameters =
    [
        ("match_id", context.MatchId ?? ""), ("region", context.Region ?? ""), ("role", context.Role ?? ""), ("via", context.Via ?? ""),
        ("app_version", context.AppVersion ?? ""), ("team_size", (long)context.TeamSize),
        ("mode", (long)context.Mode), ("map", (long)context.Map),
    ];

    public string Name => name;

    /// <summary>Numbers and texts, those of the context first.</summary>
    public IReadOnlyList<(string Name, object? Value)> AllParameters => _parameters;

    public PvPAnalyticsEvent With(string key, long value)
    {
        _parameters.Add((key, value));
        return this;
    }

    public PvPAnalyticsEvent With(string key, string? value, int maxLength = 100)
    {
        _parameters.Add((key, value is null ? "" : value[..Math.Min(value.Length, maxLength)]));
        return this;
    }

    public override string ToString() =>
        $"{name} {string.Join(' ', _parameters.Select(parameter => $"{parameter.Name}={parameter.Value}"))}";
}
