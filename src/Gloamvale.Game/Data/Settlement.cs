namespace Gloamvale.Game.Data;

/// <summary>
/// The one step in which the player gets what he has earned, won or paid for. Mark and goods change in a single call, so the frame saves
/// them together, and it is drawn only after that: they are shown and announced afterwards, which may be broken off anywhere.
/// </summary>
public sealed class Settlement(Log log)
{
    /// <param name="mark">
    /// Notes that it was given, and takes the price if there is one. It comes first, so that nothing that the goods set off
    /// gets them again.
    /// </param>
    /// <param name="give">What fails in here is logged. The mark stands, or the rest would be given at every start.</param>
    public void Settle(Action mark, Action give)
    {
        mark();
        log.Raise(give);
    }
}
