using Gloamvale.Game.Core;

namespace Gloamvale.Game.Configs;

/// <summary>The newest published version of the game.</summary>
public record struct VersionConfig
{
    public string? version;
    public bool correctParseMarker;

    public readonly bool IsUpToDate => IsMetBy(BuildInfo.Get().version);

    /// <summary>From the left, the first difference decides. A version that is missing or unreadable asks for no update.</summary>
    public readonly bool IsMetBy(string appVersion)
    {
        var wanted = (version ?? "").Split('.');
        var running = appVersion.Split('.');
        for (var i = 0; i < wanted.Length; i++)
        {
            if (!int.TryParse(wanted[i], out var want) || !int.TryParse(running.ElementAtOrDefault(i) ?? "0", out var have))
                return true;
            if (have != want)
                return have > want;
        }
        return true;
    }

    public readonly bool Equals(VersionConfig other) => version == other.version;

    public override readonly int GetHashCode() => HashCode.Combine(version);
}
