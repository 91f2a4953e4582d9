/*
 * Carries a match's result through the lobby as one line of text: ToString writes four parts with
 * spaces between, and TryParse accepts just that form.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using Gloamvale.Game.Battle.Arena;
using Gloamvale.Game.Battle.Rules;

namespace Gloamvale.Game.Battle.Mode;

/// <summary>How a match ended, as its host writes it into the lobby for those whose line broke in the last moment.</summary>
public sealed record PvPVerdict(MatchResult Result, MatchEndReason Reason, int Red, int Green)
{
    public static PvPVerdict Of(PvPMatch match) => new(match.Result, match.EndReason, match.ScoreRed, match.ScoreGreen);

    public static bool TryParse(string? text, [NotNullWhen(true)] out PvPVerdict? verdict)
    {
        // "Draw Forfeit 3 3" passes; a missing part, a result of None or a score with a sign gives
        // null. Enum.TryParse also takes bare numbers, so the range and IsDefined checks keep out
        // values without a name.
        verdict = text?.Split(' ') is [var result, var reason, var red, var green]
            && Enum.TryParse(result, out MatchResult won) && won is > MatchResult.None and <= MatchResult.Draw
            && Enum.TryParse(reason, out MatchEndReason why) && Enum.IsDefined(why)
            && int.TryParse(red, NumberStyles.None, CultureInfo.InvariantCulture, out var redScore)
            && int.TryParse(green, NumberStyles.None, CultureInfo.InvariantCulture, out var greenScore)
            ? new(won, why, redScore, greenScore)
            : null;
        return verdict is not null;
    }

    /// <summary>
    /// Order and separator must match TryParse, or guests can't read the verdict.
    /// </summary>
    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{Result} {Reason} {Red} {Green}");
}
