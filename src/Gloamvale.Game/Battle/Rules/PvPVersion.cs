using Gloamvale.Engine.Network;
using Gloamvale.Game.Core;

namespace Gloamvale.Game.Battle.Rules;

/// <summary>By this two games know whether they can play together: only those of one version see each other's battles.</summary>
public static class PvPVersion
{
    /// <summary>Goes up when the same values and calls would no longer mean the same to an older game of the same version.</summary>
    private const int Battle = 6;

    public static string Current { get; } = $"{BuildInfo.Get().version}-{Battle}-{NetProtocol.HashOf(
        new[] { typeof(NetComponent), typeof(PvPVersion) }.SelectMany(type => DerivedTypes.Of<NetComponent>(type.Assembly)))}";
}
