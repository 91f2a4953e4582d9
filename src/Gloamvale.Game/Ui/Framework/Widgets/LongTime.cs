using Gloamvale.Engine.Texts;

namespace Gloamvale.Game.Ui.Framework.Widgets;

/// <summary>Nobody counts the hours of weeks and months.</summary>
public static class LongTime
{
    private const int FromDays = 7;
    private const int FromMonths = 100;
    private const float DaysInMonth = 30.4f;

    /// <summary>Null where hours matter.</summary>
    public static string? Tell(TextTables texts, TimeSpan time) => time.Days switch
    {
        >= FromMonths => texts.Format("TIMER_MONTHS", (int)MathF.Round(time.Days / DaysInMonth)),
        >= FromDays => texts.Format("TIMER_DAYS", time.Days),
        _ => null,
    };
}
