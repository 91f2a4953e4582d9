using Gloamvale.Game.Battle.ConnectionTest;

namespace Gloamvale.Scripting.State;

/// <summary>Whom this game plays with, and where they are.</summary>
public sealed class MatchField : IStateField
{
    public string Name => "match";

    public object? Read(Runtime runtime) => runtime.Scenes.Active.GetAll<PvPSpikeSession>().FirstOrDefault() is { } session
        ? new
        {
            session.JoinCode,
            session.State,
            Markers = runtime.Network.All<SpikePlayer>().Select(marker => IStateField.Rounded(marker.Object.Position)).ToArray(),
        }
        : null;
}
