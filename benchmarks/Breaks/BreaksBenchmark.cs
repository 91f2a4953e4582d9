using System.Diagnostics;
using Gloamvale.Benchmarks.Saves;
using Gloamvale.Game.Quests;
using Gloamvale.Game.Quests.Catalogue;
using Gloamvale.Scripting;

namespace Gloamvale.Benchmarks.Breaks;

/// <summary>
/// <c>breaks [PART [WORKERS]]</c>: plays the story, the errands, every mini-game and an evening's purchases, and breaks off wherever
/// something is shown. After a new start the player must get what he would have had without the break, and be told how the story goes on.
/// </summary>
public sealed class BreaksBenchmark : IBenchmark
{
    private static readonly string[] Games =
    [
        "Lever", "Bugs", "Dendroid", "Robocat", "Catapult", "PoliceCameras",
        "MiniGameWiresAgatha", "MiniGameWiresPeter", "JumpingPuzzlePathway1",
        "JumpingPuzzlePathway2",
    ];

    /// <summary>An item, a weapon, a box with a costume, apples for money, and two rents, the second of a weapon bought before.</summary>
    private static readonly string[] Purchases =
    [
        "open Shop\nclick \"SHOP_PAGE_ITEMS\"\nclick \"darts\"\nwait 2",
        "open Shop\nclick \"SHOP_PAGE_WEAPONS\"\nclick \"pan\"\nwait 2",
        "open Shop\nclick \"SHOP_PAGE_SKINS\"\nclick \"skinbox\"\nwait 2",
        "open Shop\nclick \"SHOP_PAGE_APPLES\"\nclick \"apples_small\"\nclick \"Pay\"\nwait 2",
        "load Level1\nuntil ready\nopen Shop VendingMachine\nclick \"katana_rent\"\nwait 8",
        "load Level1\nuntil ready\nopen Shop VendingMachine\nclick \"pan_rent\"\nwait 8",
    ];

    public string Name => "breaks";

    public bool IsRoutine => false;

    public bool Run(string[] arguments)
    {
        var (part, workers) =
            (arguments is [var wanted, ..] ? wanted : "", arguments is [_, var count] ? int.Parse(count) : Environment.ProcessorCount);
        using var folders = new Folders();
        var (crew, clock) = (new Crew(), Stopwatch.StartNew());
        var trials = new Trials(folders, crew, part);
        AddStory(trials, folders);
        AddEvening(trials, folders);
        crew.Work(workers);
        Console.WriteLine($"{trials.Count} breaks, {trials.Faults} faults, in {clock.Elapsed:hh\\:mm\\:ss}");
        return trials.Faults == 0;
    }

    private static void AddStory(Trials trials, Folders folders)
    {
        var start = folders.New();
        using var life = new Life(start, folders.Records);
        var story = TaskAct.Story(life.Runtime.Need<QuestViewDataBase>());
        var errands = new Chain(TaskAct.Errands(life.Runtime.Need<QuestViewDataBase>()));
        trials.Add(new Chain(story)
        {
            Fork = story.Find(act => act is TaskAct { Task: TaskId.Neighbor_Quest1_Task1 }),
            Branches = [errands]
        }, start);
    }

    private static void AddEvening(Trials trials, Folders folders)
    {
        var start = folders.New();
        using (var life = new Life(start, folders.Records))
            EveningVictim.Begin(life.Player);

        // The branches begin after the last deed, when the menu opens no more windows by itself.
        List<Act> deeds =
            [.. EveningVictim.Deeds.Select((lines, index) => new DeedAct($"Deed {index + 1} ({lines.Split('\n')[0]})", lines))];
        trials.Add(new Chain(deeds)
        {
            Fork = deeds[^1],
            Branches =
            [
                new Chain([.. Purchases.Select((lines, index) => new DeedAct($"Purchase {index + 1}", lines))]),
                .. Games.Select(game => new Chain([new DeedAct($"Game {game}", $"load Level1\nuntil ready\n{FirstFrames.Win(game)}")])),
            ],
        }, start);
    }
}
