namespace Gloamvale.Game.Data.Files;

/// <summary>
/// A record with fields that are no progress, because they change by merely starting the game or are cheap to lose. The cloud may
/// replace those unasked. Every other record is progress as a whole.
/// </summary>
public interface IHasBookkeeping
{
    /// <summary>What a player would miss, in any form that can be written as JSON; null for nothing.</summary>
    object? GetProgress();
}
