namespace Gloamvale.Game.Online.Logging;

/// <summary>What every line of a match's log says about the connection.</summary>
public interface IPvPLogContext
{
    int Tick { get; }

    PvPRole Role { get; }

    int RttMs { get; }
}
