/*
 * Tests the language in which quests are written: tasks, their steps and conditions, side
 * branches, and what a save keeps of them. Most tests give Stage a small script, set or clear
 * flags to end its tasks, and compare the notes, the active task and the quest's status. Restart
 * and Reload bring the level up again in mid-story, which shows which steps are repeated, made up
 * for or left out. The others check talks with a person, failing listeners, the check for authors'
 * mistakes and the log.
 */
using Gloamvale.Engine.Graphs;
using Gloamvale.Engine.Graphs.Tools;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Data.Migrations;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.People;
using Gloamvale.Game.Player.Progress;
using Gloamvale.Game.Quests;
using Gloamvale.Game.Quests.Nodes;
using Gloamvale.Game.Quests.Writing;
using static Gloamvale.Game.Quests.TaskId;
using static Gloamvale.Game.Quests.Writing.QuestScript;

namespace Gloamvale.Tests.Game.Quests;

public sealed class QuestWritingTests
{
    [Fact]
    public void ARestartRepeatsOnlyTheStepsWhoseEffectIsNotSaved()
    {
        using var stage = new Stage((at, quest) =>
        {
            // Both tasks have a note in every kind of step, so a note such as "undone1" tells
            // which step of which task has run.
            foreach (var (task, n) in new[] { (Gallery_Task1, 1), (Gallery_Task2, 2) })
            {
                quest.Task(task).Prepares(at.Note($"prepares{n}")).First(at.Note($"first{n}")).EndsWhen(Flag($"{n}"))
                    .Meanwhile(at.Note($"meanwhile{n}").UndoneBy(at.Note($"undone{n}")))
                    .Then(at.Note($"then{n}")).Leaves(at.Note($"leaves{n}"));
            }
        });

        Assert.Equal("prepares1 first1 meanwhile1", stage.TakeNotes());
        // The flag is not set yet, so the first task begins again. Its First step was saved as
        // done and is left out, while Prepares and Meanwhile have to be set up anew.
        stage.Restart();
        Assert.Equal("prepares1 meanwhile1", stage.TakeNotes());
        stage.Set("1");
        Assert.Equal("undone1 then1 leaves1 prepares2 first2 meanwhile2", stage.TakeNotes());
        // Clearing the flag shows that a finished task stays finished by its own record and not by
        // its condition.
        stage.Set("1", false);
        stage.Restart();
        Assert.Equal(("prepares1 leaves1 prepares2 meanwhile2", QuestStatus.Accepted), (stage.TakeNotes(), stage.Status));
        stage.Set("2");
        Assert.Equal(("undone2 then2 leaves2", QuestStatus.Completed), (stage.TakeNotes(), stage.Status));
        stage.Restart();
        // Of a completed quest a restart repeats only what its tasks leave behind. Default stands
        // for no active task.
        Assert.Equal(("leaves1 leaves2", Default), (stage.TakeNotes(), stage.Active));
    }

    [Fact]
    public void StepsThatARestartCutOffAreMadeUpForOnce()
    {
        using var stage = new Stage((at, quest) =>
            quest.Task(Gallery_Task1).EndsWhen(Flag("1")).Then(at.Note("talk"), Wait(60), at.Note("gift")));

        stage.Set("1");
        // The restart falls into the wait of 60 seconds. "talk" was noted before it and is not
        // repeated, while "gift" is made up for without the wait. The notes are taken only
        // afterwards and so cover both sessions.
        stage.Restart();
        Assert.Equal(("talk gift", QuestStatus.Completed), (stage.TakeNotes(), stage.Status));
        stage.Restart();
        Assert.Empty(stage.TakeNotes());
    }

    /// <param name="text">What happens after the task. A bar is a long wait, in which the game is closed.</param>
    /// <param name="isOld">The steps were done in a version that only counted them. This one has loaded the level once since.</param>
    [Theory]
    [InlineData("gift", "talk gift more", "")]
    [InlineData("gift", "talk gift more", "", true)]
    [InlineData("talk gift", "gift talk joke", "")]
    [InlineData("talk | gift", "talk | gift more", "gift more")]
    public void WhoeverHasDoneATasksStepsGetsNoneThatAnUpdateAdds(string text, string update, string made, bool isOld = false)
    {
        using var stage = new Stage((at, quest) =>
        {
            quest.Task(Gallery_Task1).EndsWhen(Flag("1")).Then([.. text.Split(' ').Select(word => word == "|" ? Wait(60) : at.Note(word))]);
            // A second task keeps the quest open, so the steps of the first are judged while the
            // story is still going on.
            quest.Task(Gallery_Task2).EndsWhen(Flag("2"));
        });

        stage.Set("1");
        if (isOld)
        {
            // This replaces the saved record of the steps with a bare count, here the number of
            // words in the old text. The restart then loads it with the script unchanged, before
            // the update comes.
            stage.Game.Get<QuestProgressHolder>().SetData(Stage.QuestId, $"{Gallery_Task1}/then", new CountProgress(text.Split(' ').Length, 0));
            stage.Restart();
        }

        stage.TakeNotes();
        // The script reads this variable whenever it is built, so changing it before the restart
        // puts the updated steps in place. In the last row the bar stopped the old steps after
        // "talk", so "gift" is owed and the new "more" comes with it.
        text = update;
        stage.Restart();
        Assert.Equal(made, stage.TakeNotes());
    }

    [Fact]
    public void EachUseOfAPersonBeginsOnlyOneOfTheTalksThatWaitForHim()
    {
        Npc peter = null!;
        using var stage = new Stage(
            (at, quest) =>
            {
                quest.Whenever(SpeakTo("Peter"), at.Note("errand"));
                quest.Whenever(SpeakTo("Peter"), at.Note("invitation"));
                // This branch hears each use, also those that begin an errand or an invitation,
                // and must stay silent while Peter is answering. The lambda reads the variable
                // only at that moment, when the scene callback has long since filled it.
                quest.OnLoad(EachUse("Peter"), OnlyIf(new Value<bool>(() => !peter.IsAnswering)), at.Note("small talk"));
                quest.Task(Gallery_Task1).EndsWhen(Flag("1"));
            },
            scene => peter = new NpcCharacter("Models/People/Peter").Build(scene.Add("Peter", new Vector3(0, 0, 3))));
        // One use starts one talk, although two are waiting at first. Small talk comes only when
        // neither is left.
        foreach (var answer in new[] { "errand", "invitation", "small talk" })
        {
            peter.Interact();
            Assert.Equal(answer, stage.TakeNotes());
        }
    }

    [Fact]
    public void AListenerThatFailsHoldsUpNoQuest()
    {
        using var stage = new Stage(
            (_, quest) =>
            {
                quest.Task(Gallery_Task1).EndsWhen(Flag("1"));
                quest.Task(Gallery_Task2).EndsWhen(Flag("2"));
            },
            before: game =>
            {
                // The failing listeners are attached before the level loads, so they are in place
                // from the first status the quest reports.
                game.Get<QuestTaskStatusHolder>().Attach(Stage.QuestId, new Failing<QuestTaskStatuses>());
                game.Get<QuestStatusHolder>().Attach(Stage.QuestId, new Failing<QuestStatus>());
                game.Get<QuestPropertyDataHolder>().OnUpdate += static () => throw new InvalidOperationException();
            });

        stage.Set("1");
        Assert.Equal(Gallery_Task2, stage.Active);
        stage.Set("2");
        Assert.Equal(QuestStatus.Completed, stage.Status);
        Assert.NotEmpty(stage.Test.TakeExceptions());
    }

    [Fact]
    public void ALostItemReopensItsTaskUntilALaterOneIsSaved()
    {
        using var stage = new Stage((at, quest) =>
        {
            quest.Task(Gallery_Task1).EndsWhen(Flag("key")).Reopens().Then(at.Note("found"), Wait(1));
            quest.Task(Gallery_Task2).EndsWhen(Flag("door")).Meanwhile(at.Note("on").UndoneBy(at.Note("off")));
            quest.Task(Gallery_Task3).EndsWhen(Flag("never"));
        });

        // The key is lost again before the flow has reached the second task.
        stage.Set("key");
        stage.Set("key", false);
        // The wait after "found" has to run out before the flow can move on and notice that the
        // key is missing, which leads back to the first task.
        stage.Test.Run(2);
        Assert.Equal(("found", Gallery_Task1), (stage.TakeNotes(), stage.Active));

        stage.Set("key");
        stage.Set("key", false);
        // "found" does not come again, since the steps after a task are played only once. This
        // time the second task has begun when the key is lost, so its Meanwhile step is undone.
        Assert.Equal(("on off", Gallery_Task1), (stage.TakeNotes(), stage.Active));
        stage.Set("key");
        stage.Set("door");
        // The second task is saved as done by now, so losing the key no longer reopens the first
        // one, not even after a restart.
        stage.Set("key", false);
        stage.Restart();
        Assert.Equal(Gallery_Task3, stage.Active);
    }

    [Theory]
    [InlineData("a", Gallery_Task1)]
    [InlineData("a c", Gallery_Task1)]
    [InlineData("a b", Gallery_Task2)]
    [InlineData("d c", Gallery_Task1)]
    [InlineData("c e", Gallery_Task2)]
    [InlineData("ahead", Default)]
    public void ATasksCombinedConditionsAreEvaluatedAsWritten(string flags, TaskId active)
    {
        using var stage = new Stage((_, quest) =>
        {
            // Either half is enough. "a c" has only a part of each and leaves the task open, while
            // "c e" fulfils the second half as long as d is not set. OrNext lets the next task's
            // condition end this one as well, so "ahead" finishes both.
            quest.Task(Gallery_Task1).EndsWhen((Flag("a") & Flag("b")) | (Flag("c") & Flag("e") & !Flag("d"))).OrNext();
            quest.Task(Gallery_Task2).EndsWhen(Flag("ahead"));
        });

        Array.ForEach(flags.Split(' '), flag => stage.Set(flag));
        Assert.Equal(active, stage.Active);
    }

    [Fact]
    public void ATaskThatIsDoneInAnOldSavePlaysNoneOfItsSteps()
    {
        using var stage = new Stage(
            (at, quest) =>
            {
                // The scene has nobody of this name to use, so only the old save, in which number
                // 4 is marked as done, can end the task. Neither the film nor the gift may be
                // played then.
                quest.Task(Gallery_Task1).Old(4).First(at.Note("film")).EndsWhen(Use("Nobody")).Then(at.Note("gift"));
                quest.Task(Gallery_Task2).EndsWhen(Flag("2"));
            },
            before: game => game.Get<ConditionHubHolder>().SetData(Stage.QuestId, StoryUids.ConditionHub(Stage.QuestId, 4), true));

        Assert.Equal(("", Gallery_Task2), (stage.TakeNotes(), stage.Active));
    }

    [Fact]
    public void ALockedQuestBeginsWhenItIsUnlockedAndItsSideBranchesOutlastEveryStatus()
    {
        using var stage = new Stage((at, quest) =>
        {
            quest.UnlockedBy(Flag("open"));
            quest.Whenever(Flag("side"), at.Note("side"));
            // The steps complete the quest themselves. Repeats lets the task run again when its
            // flag is set once more, even after that.
            quest.Task(Gallery_Task1).EndsWhen(Flag("1")).Repeats().Then(CompleteQuest(), at.Note("end"));
        });

        Assert.Equal((QuestStatus.None, Default), (stage.Status, stage.Active));
        Array.ForEach(["open", "1", "side"], flag => stage.Set(flag));
        // With the flags cleared, the restart finds no condition fulfilled, so "end" and "side"
        // appear once each.
        Array.ForEach(["1", "side"], flag => stage.Set(flag, false));
        stage.Restart();
        Assert.Equal(("end side", QuestStatus.Completed), (stage.TakeNotes(), stage.Status));
        stage.Set("1");
        Assert.Equal("end", stage.TakeNotes());
    }

    [Fact]
    public void AZoneCountsAlsoForAPlayerWhoIsInItAlready()
    {
        using var stage = new Stage(
            (_, quest) =>
            {
                quest.Task(Gallery_Task1).EndsWhen(Flag("1"));
                // The player already stands in the zone when this task begins, so no entry will be
                // reported and the condition has to look at where he is.
                quest.Task(Gallery_Task2).EndsWhen(At("Zone_Here"));
                quest.Task(Gallery_Task3).EndsWhen(!At("Zone_Here"));
            },
            scene => scene.Add("Zone_Here").Add(new BoxCollider { Size = new Vector3(4), IsTrigger = true }));

        stage.Set("1");
        stage.Test.Run(0.2f);
        Assert.Equal(Gallery_Task3, stage.Active);
        // The zone reaches two units from its centre, and a second's walk must take him out of it.
        stage.Walker.Walk(1, Key.W);
        Assert.Equal(QuestStatus.Completed, stage.Status);
    }

    [Fact]
    public void AGiftThatFindsNoRoomGoesIntoTheChestAndThePlayerIsTold()
    {
        using var stage = new Stage((_, quest) =>
        {
            // The shovels are given first and fill the belt, so the key that follows finds no room
            // there.
            quest.Task(Gallery_Task1).EndsWhen(Flag("1"))
                .Gives(ItemType.Shovel, 60).Then(new AddBackpackItem { ItemType = ItemType.GoldKey, InventoryType = InventoryType.Belt });
            quest.Task(Gallery_Task2).EndsWhen(Has(ItemType.GoldKey));
        });

        stage.Set("1");
        stage.Test.Run(0.5f);
        // The key lies in the chest, and that does not count as having it: the second task stays
        // open until it is moved to the belt.
        Assert.Equal(Gallery_Task2, stage.Active);
        Assert.Contains(stage.Test.Text("QUEST_IN_CHEST"), stage.Test.Texts());

        var inventory = stage.Game.Get<IInventoryProvider>();
        inventory.RemoveItemsByInventoryType(ItemType.Shovel, InventoryType.Belt);
        stage.Test.Step(2);
        inventory.MoveInventoryItems(ItemType.GoldKey, InventoryType.Belt, moveBought: true);
        stage.Test.Step(2);
        Assert.Equal(QuestStatus.Completed, stage.Status);
    }

    [Fact]
    public void TheCheckNamesWhatAnAuthorHasForgotten()
    {
        // The empty script only provides a running level, whose services and objects the written
        // chain is checked against.
        using var stage = new Stage((_, _) => { });
        var chain = new ChainFlowScript("Sloppy", [new Stage.Script(
            quest =>
            {
                quest.Task(Gallery_Task8).EndsWhen(Flag("x")).Then(Say("Unsaid"), Sound("event:/Unheard"));
                // One name is given for each mode. Only "Nowhere" is missing from the scene, so
                // "Floor" must not be reported, which is checked below.
                quest.Task(Gallery_Task1).EndsWhen(Win(StartFacadeMinigameNode.Type.Bugs, ByMode("Floor", "Floor", "Nowhere", "Floor")));
            },
            id: 999)]);

        var mistakes = string.Join('\n', GraphMistakes.MissingServices(chain, stage.Game.Runtime.Scenes.Active.Container));
        Assert.All(
            ["QUEST_999\"", "\"Gallery_Task8\"", "Gallery_Task8_HINT1", "no target", "Unsaid1", "Unheard", "Nowhere", "MinigameBugsFacade"],
            mistake => Assert.Contains(mistake, mistakes));
        Assert.DoesNotContain("\"Floor\"", mistakes);
        // Missing texts, sounds and targets are found by the other check. The connections between
        // the nodes are in order.
        Assert.Empty(GraphMistakes.InWiring(chain));
    }

    [Fact]
    public void ANewGameForgetsTheStoryButNotTheGlobalFlags()
    {
        using var stage = new Stage((at, quest) => quest.Task(Gallery_Task1).First(at.Note("film")).EndsWhen(Flag("1")));
        stage.Set("1");
        stage.Set("IsGarageWashingMachineWasDone");

        stage.Game.Get<GameProgressCtrl>().Event1();
        stage.Reload();

        // The film was noted in the first game and again after the reset, so the task's First step
        // has been forgotten along with its end. The global flag survives.
        Assert.Equal(("film film", Gallery_Task1), (stage.TakeNotes(), stage.Active));
        Assert.True(stage.Game.Get<QuestPropertyDataHolder>().HasProperty("IsGarageWashingMachineWasDone"));
        Assert.Equal(2, stage.Test.Logged(LogKind.Info).Count(line => line.Contains("QuestArcTaskStart")));
    }

    [Fact]
    public void TasksAreReportedOnceWithTheirTime()
    {
        using var stage = new Stage((_, quest) => quest.Task(Gallery_Task1).EndsWhen(Flag("1")));
        // Reloading in the middle of the task and again after its end must not repeat a report.
        // The three seconds played in between are the expected duration.
        stage.Reload();
        stage.Test.Run(3);
        stage.Set("1");
        stage.Reload();

        // Collection demands exactly three lines in this order, so a report that came twice would
        // fail here.
        Assert.Collection(
            stage.Test.Logged(LogKind.Info).Where(line => line.Contains("QuestArc")),
            start => Assert.EndsWith("Status=Start, QuestId=QuestArcTaskStart, Difficulty=10, TaskId=Gallery_Task1", start),
            done => Assert.EndsWith("TaskId=Gallery_Task1, Duration=3", done),
            quest => Assert.EndsWith("QuestArcComplete: ArcId=900, Duration=3", quest));
    }

    /// <summary>
    /// Throws whatever it is told. It is generic because the two holders it is attached to pass on
    /// different types of data.
    /// </summary>
    private sealed class Failing<T> : IQuestDataObserver<T>
    {
        public void Update(int questId, T data) => throw new InvalidOperationException();
    }
}
