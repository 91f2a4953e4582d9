using Gloamvale.Game.Configs;
using Gloamvale.Game.Core.Time;

namespace Gloamvale.Game.Rewards.SeasonPass;

/// <summary>Which season applies, and what becomes of the player's when another one takes its place.</summary>
public static class VexelPassSeasons
{
    private const int MostLeftSeasons = 4;
    private const string DefaultOverText = "WINTER_2027_PASS_EVENT_OVER_TEXT";

    /// <summary>Two systems on one computer may disagree by a time zone, which must not undo the change of a season.</summary>
    private static readonly TimeSpan ClockSlip = TimeSpan.FromDays(1);

    /// <summary>A season whose dates or steps make no sense isn't among them.</summary>
    public static List<(DateTime Start, DateTime End, VexelPassConfig Pass)> All(VexelPassConfig config)
    {
        List<(DateTime Start, DateTime End, VexelPassConfig Pass)> seasons = [];
        foreach (var pass in Named(config))
        {
            if (TimeHelper.TryParseUTC(pass.startDate, out var start)
                && TimeHelper.TryParseUTC(pass.endDate, out var end) && HasSteps(pass))
                seasons.Add((start, end, pass));
        }

        seasons.Sort(static (a, b) => a.Start.CompareTo(b.Start));
        return seasons;
    }

    /// <summary>
    /// The running season, else the next one. A clock that stands before the saved season doesn't take the player out of it.
    /// </summary>
    public static bool TryResolve(VexelPassConfig config, string? savedStartDate, DateTime nowUtc, out VexelPassConfig pass)
    {
        var seasons = All(config);
        var toCome = seasons.FindAll(season => season.Start > nowUtc);
        VexelPassConfig[] byPreference =
        [
            toCome.Find(season => season.Pass.startDate == savedStartDate && season.Start - nowUtc < ClockSlip).Pass,
            seasons.FindLast(season => season.Start <= nowUtc && nowUtc < season.End).Pass,
            toCome.Find(season => season.Pass.startDate == savedStartDate).Pass,
            IsUnreadable(config, savedStartDate) ? default : toCome.FirstOrDefault().Pass,
        ];

        pass = Array.Find(byPreference, static season => season.startDate is not null);
        return pass.startDate is not null;
    }

    /// <summary>Also finds a season whose dates can't be read.</summary>
    public static bool TryFind(VexelPassConfig config, string? startDate, out VexelPassConfig pass)
    {
        pass = Named(config).FirstOrDefault(each => each.startDate == startDate);
        return pass.startDate is not null;
    }

    /// <summary>
    /// True when the record was replaced, by a fresh one or by what was left of the season before. What the old season owes is noted in it.
    /// </summary>
    public static bool SwitchSave(
        ref VexelPassSaveData save, VexelPassConfig fullConfig, bool hasPass, VexelPassConfig pass, Predicate<string?> isBought)
    {
        var key = hasPass ? pass.startDate : "";
        var hadPass = !string.IsNullOrEmpty(save.startDate);
        if (save.startDate == key)
        {
            if (hasPass)
                save.endDate = pass.endDate;
            return false;
        }

        if (!hasPass && (!hadPass || IsUnreadable(fullConfig, save.startDate)))
            return false;

        var ended = save.endedPasses ?? [];
        if (hadPass && !save.completed && TryFind(fullConfig, save.startDate, out var old))
        {
            var owed = Settle(save, old, isBought(old.goldenPassProductId));
            if (owed.HasRewards || save.tutorialCompleted)
                ended.Add(owed);
        }

        var (left, leaving) = (save.leftSeasons ?? [], save with { endedPasses = null, leftSeasons = null });
        if (hadPass && leaving.GetProgress() is not null)
            left.Add(leaving);
        var known = left.FindLast(season => season.startDate == key);

        // It isn't over after all: what hasn't been paid yet is taken from its steps again.
        ended.RemoveAll(owed => owed.passStartDate == key);
        left.RemoveAll(season => season.startDate == key);
        left.RemoveRange(0, Math.Max(0, left.Count - MostLeftSeasons));
        save = (known.startDate is null ? new() { startDate = key, anchors = [], dailyTasks = [] } : known) with
        {
            endDate = hasPass ? pass.endDate : "",
            endedPasses = ended,
            leftSeasons = left,
        };
        return true;
    }

    /// <summary>The oldest of the ended seasons is paid out, and owes nothing either if its record comes back.</summary>
    public static void NotePaid(ref VexelPassSaveData save)
    {
        var paid = save.endedPasses![0];
        save.endedPasses.RemoveAt(0);
        var index = save.leftSeasons?.FindIndex(season => season.startDate == paid.passStartDate) ?? -1;
        if (index >= 0)
            save.leftSeasons![index] = save.leftSeasons[index] with { points = paid.pointsAfterwards, anchors = paid.anchorsAfterwards };
    }

    /// <summary>The prizes of all steps that were reached, without those that were taken.</summary>
    public static VexelPassEndedData Settle(VexelPassSaveData save, VexelPassConfig endedPass, bool goldenBought)
    {
        VexelPassEndedData owed = new()
        {
            passStartDate = endedPass.startDate,
            eventOverTextKey = EventOverTextKey(endedPass),
            goldenPassProductId = endedPass.goldenPassProductId,
            freeRewards = [],
            goldenRewards = [],
            pointsAfterwards = save.points,
            anchorsAfterwards = [.. save.anchors ?? []],
        };
        var (threshold, steps) = (0, endedPass.anchors ?? []);
        foreach (var (index, anchor) in steps.Index())
        {
            threshold += anchor.points;
            if (save.points < threshold)
                break;

            var taken = save.anchors?.ElementAtOrDefault(index) ?? default;
            while (owed.anchorsAfterwards.Count <= index)
                owed.anchorsAfterwards.Add(default);

            // The last step is earned anew from the one before it.
            if (index == steps.Length - 1)
                owed.pointsAfterwards = threshold - anchor.points;
            else
                owed.anchorsAfterwards[index] = new() { freeClaimed = true, goldenClaimed = taken.goldenClaimed || goldenBought };

            if (!taken.freeClaimed)
                owed.freeRewards.AddRange(anchor.freePassRewards ?? []);
            if (goldenBought && !taken.goldenClaimed)
                owed.goldenRewards.AddRange(anchor.goldenPassRewards ?? []);
        }

        return owed;
    }

    public static string EventOverTextKey(VexelPassConfig pass) =>
        string.IsNullOrEmpty(pass.eventOverTextKey) ? DefaultOverText : pass.eventOverTextKey;

    private static IEnumerable<VexelPassConfig> Named(VexelPassConfig config) =>
        (config.nextPasses ?? []).Select(next => With(config, next)).Prepend(config);

    private static VexelPassConfig With(VexelPassConfig top, VexelPassSeasonConfig next) => top with
    {
        nextPasses = null,
        startDate = next.startDate,
        endDate = next.endDate,
        goldenPassProductId = next.goldenPassProductId,
        eventOverTextKey = next.eventOverTextKey,
        anchors = next.anchors is [_, ..] ? next.anchors : top.anchors,
        dailyTasks = next.dailyTasks is [_, ..] ? next.dailyTasks : top.dailyTasks,
        eventTasks = next.eventTasks is [_, ..] ? next.eventTasks : top.eventTasks,
    };

    // The last step repeats from the one before, and for nothing it would repeat for ever.
    private static bool HasSteps(VexelPassConfig pass) =>
        pass.anchors is [_, .., { points: > 0 }] && Array.TrueForAll(pass.anchors, static anchor => anchor.points >= 0);

    private static bool IsUnreadable(VexelPassConfig config, string? startDate) =>
        !string.IsNullOrEmpty(startDate) && TryFind(config, startDate, out _)
        && !All(config).Exists(season => season.Pass.startDate == startDate);
}
