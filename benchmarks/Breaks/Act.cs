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
using Gloamvale.Scripting;
using Gloamvale.Scripting.Solving;
using static Gloamvale.Game.Quests.TaskId;
using TaskStatus = Gloamvale.Game.Quests.TaskStatus;

namespace Gloamvale.Benchmarks.Breaks;

/// <summary>A piece of the game between two saves. Played again, it leaves out what is done already.</summary>
internal abstract record Act(string Name)
{
    /// <summary>What he uses up meanwhile, as chance will have it.</summary>
    public virtual IEnumerable<ItemType> Spent => [];

    /// <summary>From wherever he is, also from the menu.</summary>
    public abstract IEnumerable Play(PatientPlayer player);

    /// <summary>After a break, until he can see what he has.</summary>
    /// <returns>What is wrong with the way back.</returns>
    public abstract IEnumerable<string> GoOn(Life life);
}

/// <summary>A task of the story or of an errand, with all that follows it.</summary>
internal sealed record TaskAct(TaskId Task, bool IsErrand) : Act($"{Task}")
{
    private const float LongestEnd = 120;

    public override IEnumerable<ItemType> Spent => Tidying.Ammunition;

    /// <summary>In an order in which no task has to wait for one of another quest.</summary>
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
        foreach (var frame in road.ToTheEnd().Cast<object?>().TakeWhile(_ => runtime.StatusOf(Task) != TaskStatus.Complete || !Life.IsInLevel(runtime)))
            yield return frame;

        // Its last words, its film and its reward.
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

    /// <summary>The next task has begun, or the quest has brought what it brings.</summary>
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
        player.ClosingWindows().Then(() => player.MovesOf($"nostory\n{Lines}")).Then(player.ClosingWindows).Then(() => player.Solver.Wait(1));

    public override IEnumerable<string> GoOn(Life life)
    {
        // What was still to be shown or to be opened comes by itself.
        life.Player.CloseWindows();
        life.Player.Play(life.Player.Solver.Wait(SecondsOfNews).Then(life.Player.ClosingWindows));
        return [];
    }
}
