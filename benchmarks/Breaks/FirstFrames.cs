using Gloamvale.Benchmarks.Saves;

namespace Gloamvale.Benchmarks.Breaks;

/// <summary>
/// Finds quickly what is saved only after it was shown: one game opens these windows in turn. In the first frame of each, the saves must
/// have all that they have in its last one.
/// </summary>
public static class FirstFrames
{
    private static readonly (string Lines, string Place)[] Places =
    [
        (EveningVictim.Wheel, "RewardPanel"),
        (EveningVictim.Clip, "RewardPanel"),
        (EveningVictim.Code, "PromocodeReward"),
        (EveningVictim.Prize, "VexelPassRewardsWindow"),
        (EveningVictim.Town, "CongratsPopup"),
        (Win("Catapult"), "CommonWinPopup"),
        (Win("PoliceCameras"), PlaceWatch.Ribbon),
        (Win("MiniGameWiresPeter"), PlaceWatch.Ribbon),
        (Win("JumpingPuzzlePathway1"), "CommonWinPopup"),
    ];

    /// <summary>What the saves lacked or had too much, with the name of the window.</summary>
    public static List<string> Faults()
    {
        using var folders = new Folders();
        var data = folders.New();
        using (var life = new Life(data, folders.Records))
            EveningVictim.Begin(life.Player);

        List<(string Name, string? Saves, List<string> Belongings)> shown = [];
        using (var life = new Life(data, folders.Records))
        {
            foreach (var (lines, place) in Places)
            {
                var (saves, belongings) = Play(life, lines, place);
                shown.Add(($"{place} after \"{lines.Split('\n')[0]}\"", saves, belongings));
            }
        }

        return [.. shown.SelectMany(each => Compare(each.Name, each.Saves, each.Belongings))];

        (string? Saves, List<string> Belongings) Play(Life life, string lines, string place)
        {
            var (watch, saves, belongings) = (new PlaceWatch(life.Runtime, alsoInMenu: true), (string?)null, new List<string>());
            life.Player.Play(new DeedAct(place, lines).Play(life.Player).Cast<object?>().Select(frame =>
            {
                watch.Look();
                if (watch.Shown.Contains(place))
                    (saves, belongings) = (saves ?? folders.CopyOf(data), Belongings.Of(life.Runtime));
                return frame;
            }));
            return (saves, belongings);
        }
    }

    public static string Win(string game) => $"begin {game}\nwin\nwait 8";

    private static IEnumerable<string> Compare(string place, string? saves, List<string> expected)
    {
        if (saves is null)
            return [$"{place} is never shown"];

        var found = Belongings.In(saves);
        return found.Except(expected).Concat(expected.Except(found).Select(line => $"in place of {line}"))
            .Select(line => $"{place}: {line}");
    }
}
