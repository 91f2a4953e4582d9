namespace Gloamvale.Game.Battle.Rules;

public enum PvPModeId : byte
{
    CaptureConsole = 0,
    TeamFight = 1,
    Siege = 2,
}

/// <summary>What sets one game mode apart from the others.</summary>
public sealed record PvPModeRules
{
    public static readonly IReadOnlyList<PvPModeId> All = Enum.GetValues<PvPModeId>();

    private static readonly PvPModeRules CaptureConsole = new() { HasConsoles = true };

    private static readonly PvPModeRules TeamFight = new() { HitScores = true, HitSendsToSpawn = true, HitNotices = true };

    private static readonly PvPModeRules Siege = new()
    {
        HasConsoles = true,
        HitSendsToSpawn = true,
        OutLastsTheHit = true,
        OnlyRedConsole = true,
        HasCatapults = true,
        TimeUpWinner = PvPBase.A,
        HitNotices = true,
    };

    /// <summary>The bases have apples to capture.</summary>
    public bool HasConsoles { get; private init; }

    /// <summary>A hit is a point for the shooter's team.</summary>
    public bool HitScores { get; private init; }

    public bool HitSendsToSpawn { get; private init; }

    /// <summary>A player who was taken out returns after the hit's own time, and not after the time that the match sets.</summary>
    public bool OutLastsTheHit { get; private init; }

    public bool OnlyRedConsole { get; private init; }

    public bool HasCatapults { get; private init; }

    /// <summary>Who wins when the time is up. Without one the score decides.</summary>
    public PvPBase? TimeUpWinner { get; private init; }

    /// <summary>Everybody hears who took whom out.</summary>
    public bool HitNotices { get; private init; }

    public static PvPModeRules For(PvPModeId mode) => mode switch
    {
        PvPModeId.TeamFight => TeamFight,
        PvPModeId.Siege => Siege,
        _ => CaptureConsole,
    };

    public bool HasConsoleOf(PvPBase team) => HasConsoles && !(OnlyRedConsole && team == PvPBase.B);

    /// <summary>The modes that a new battle may have, from a comma list of numbers.</summary>
    public static IReadOnlyList<PvPModeId> Offered(string? list) =>
        PlainNumber.Offered(list, All, number => (PvPModeId)number, PvPModeId.CaptureConsole);
}
