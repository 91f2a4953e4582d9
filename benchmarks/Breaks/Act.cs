using System.Collections;
using Gloamvale.Benchmarks.Saves;
using Gloamvale.Engine.Play;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Levels.Level1.MainRoad;
using Gloamvale.Game.Quests;
using Gloamvale.Game.Quests.Catalogue;
using Gloamvale.Game.Quests.Rewards;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Weapons;
using Gloamvale.Scripting;
using Gloamvale.Scripting.Solving;
using static Gloamvale.Game.Quests.TaskId;
using TaskStatus = Gloamvale.Game.Quests.TaskStatus;

namespace Gloamvale.Benchmarks.Breaks;

/// <summary>A part of the game that begins and ends with a save. Played again, it leaves out what is done already.</summary>
internal abstract record Act(string Name)
{
    /// <summary>Items of which a different number is used up in each run, so that they can't be compared.</summary>
    public virtual IEnumerable<ItemType> Spent => [];

    /// <summary>Can begin anywhere in the game, also in the menu.</summary>
    public abstract IEnumerable Play(PatientPlayer player);

    /// <summary>Plays on after a break, until everything that it interrupted has been shown.</summary>
    /// <returns>What the menu or the level failed to show on the way back.</returns>
    public abstract IEnumerable<string> GoOn(Life life);
}

/// <summary>A task of the story or of an errand, with all that follows it.</summary>
internal sealed record TaskAct(TaskId Task, bool IsErrand) : Act($"{Task}")
{
    private const float LongestEnd = 120;

    public override IEnumerable<ItemType> Spent => Arsenal.Ammunition.Keys;

    /// <summary>The tasks of the story, in an order in which none has to wait for a later one.</summary>
    public static List<Act> Story(QuestViewDataBase catalogue)
    {
        var town = TasksOf(catalogue, TheIronDoor.Number);
        return
        [
            .. TasksOf(catalogue, TheNightMaryWent.Number), .. town.TakeWhile(act => act.Task != Neighbor_Quest1_Task6),
            .. TasksOf(catalogue, MarysTrail.Number), .. town.SkipWhile(act => act.Task != Neighbor_Quest1_Task6),
            .. TasksOf(catalogue, QuestStatusHolder.BasementQuest), .. TasksOf(catalogue, QuestStatusHolder.LastQuest),
        ];
    }

    public static List<Act> Errands(QuestViewDataBase catalogue) =>
    [
        .. catalogue.GetAll().Where(quest => quest.npcType is NpcType.Peter or NpcType.Agatha or NpcType.Brancy)
            .SelectMany(quest => quest.taskViewInfo).Select(task => new TaskAct(task.id, IsErrand: true)),
    ];

    public override IEnumerable Play(PatientPlayer player)
    {
        var (runtime, solver) = (player.Runtime, player.Solver);
        var road = new Walkthrough(solver) { Errand = IsErrand ? Task : Default };
        foreach (var frame in road.ToTheEnd().Cast<object?>()
            .TakeWhile(_ => runtime.StatusOf(Task) != TaskStatus.Complete || !Life.IsInLevel(runtime)))
            yield return frame;

        // A finished task is followed by a talk, a film and a reward.
        var end = runtime.Clock.RealTime + LongestEnd;
        do
        {
            foreach (var frame in solver.Wait(3).Then(() => solver.Settle()).Cast<object?>().TakeWhile(_ => !HasSeenTheEnd()))
                yield return frame;
        }
        while (!HasSeenTheEnd() && !IsPaid(runtime) && runtime.Clock.RealTime < end);

        bool HasSeenTheEnd() => runtime.Need<IWindowHandler>().IsOpen(WindowType.PopupFinishGame);
    }

    public override IEnumerable<string> GoOn(Life life)
    {
        List<string> faults = [.. life.Continue(IsErrand)];
        life.Player.Play(Play(life.Player));
        return faults;
    }

    /// <summary>Whether the next task has begun, or the quest's reward was paid.</summary>
    private bool IsPaid(Runtime runtime)
    {
        var (statuses, paid) = (runtime.Need<QuestStatusHolder>(), runtime.Need<QuestRewardStatusHolder>().Collected);
        var quest = runtime.Need<QuestViewDataBase>().QuestOf(Task)!.id;
        return (paid.Contains(quest) || runtime.Need<QuestTaskStatusHolder>().GetOrDefault(quest).ActiveTask != Default)
            && (statuses.Data.containers ?? []).All(each => each.data != QuestStatus.Completed || paid.Contains(each.id));
    }

    private static List<TaskAct> TasksOf(QuestViewDataBase catalogue, int quest) =>
        [.. catalogue.Get(quest).taskViewInfo.Select(task => new TaskAct(task.id, IsErrand: false))];
}

/// <summary>A win, a present or a purchase, by the lines of a script.</summary>
internal sealed record DeedAct(string Name, string Lines) : Act(Name)
{
    private const float SecondsOfNews = 4;

    public override IEnumerable Play(PatientPlayer player) =>
        player.ClosingWindows().Then(() => player.MovesOf($"nostory\n{Lines}"))
            .Then(player.ClosingWindows).Then(() => player.Solver.Wait(1));

    public override IEnumerable<string> GoOn(Life life)
    {
        // The game itself shows the rewards and opens the boxes that the break has left.
        life.Player.CloseWindows();
        life.Player.Play(life.Player.Solver.Wait(SecondsOfNews).Then(life.Player.ClosingWindows));
        return [];
    }
}
