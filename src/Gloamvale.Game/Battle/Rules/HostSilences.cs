namespace Gloamvale.Game.Battle.Rules;

/// <summary>
/// The times in which nobody could play because the host was silent. They move the end of the running phase, by one grace a match at most.
/// </summary>
public sealed class HostSilences(double grace)
{
    private double _left = grace;
    private (double Game, double Real) _heard;

    public bool IsSilent { get; private set; }

    /// <param name="game">The host's game clock, which may have stood still while the host hung.</param>
    /// <param name="real">The time on the wall.</param>
    public void Note(double game, double real, bool isSilent)
    {
        IsSilent |= isSilent;
        if (!IsSilent)
            _heard = (game, real);
    }

    /// <summary>The host is heard again. Returns by how much the phase ends later on its game clock.</summary>
    public double End(double game, double real)
    {
        var granted = Math.Min(real - _heard.Real, _left);
        var postponed = granted - (real - _heard.Real) + (game - _heard.Game);
        (_left, _heard, IsSilent) = (_left - granted, (game, real), false);
        return postponed;
    }
}
