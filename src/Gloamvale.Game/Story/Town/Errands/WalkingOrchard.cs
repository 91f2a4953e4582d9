using Gloamvale.Game.Cinematics;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Spawn;
using Gloamvale.Game.Quests.Nodes;
using Gloamvale.Game.Quests.Writing;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.World.Locks;
using static Gloamvale.Game.Quests.TaskId;

namespace Gloamvale.Game.Story.Town.Errands;

public sealed class WalkingOrchard() : Errand(10, NpcType.Peter, order: 12)
{
    private const string Crate = "ErrandsCrate";

    protected override void Write(QuestBuilder quest)
    {
        quest.UnlockedBy(Completed(3));
        quest.Task(PeterChain1_Quest3_Task1).Then(Play<TreesComeNearer>()).Talk(Peter).Leaves(Spawn(SpawnType.PeterChain1Quest3Permanent));
        quest.Task(PeterChain1_Quest3_Task2).Spawns(SpawnType.PeterChain1Quest3, SpawnType.PeterChain1QuestKey)
            .EndsWhen(Has(ItemType.CrabKey) | Unlocked(Crate)).Reopens();
        Find(quest.Task(PeterChain1_Quest3_Task3), ItemType.CrabGunQuest).Target(Crate).Leaves(ClearAway(ItemType.CrabKey));
        Find(quest.Task(PeterChain1_Quest3_Task4), ItemType.FlaskOfOil)
            .Prepares(If(Named<LockBase>(Crate).Ask(crate => crate.IsLocked), Do<LockBase>(Crate, crate => crate.Open())))
            .Meanwhile(((Step)new SpawnDendroidCheckPointNode()).UndoneBy(Despawn(SpawnType.MiniDendroidCheckPoints)))
            .Meanwhile(Say("PeterChain1_Quest3_Task4_RUN"));
        quest.Task(PeterChain1_Quest3_Task5).EndsWhen(Solve(WindowType.MiniGameWiresPeter, "ErrandsFuseBox"))
            .Then(Take(ItemType.CrabGunQuest), Take(ItemType.FlaskOfOil), Say("PeterChain1_Quest3_Task5_SAY", Peter));
        quest.Task(PeterChain1_Quest3_Task6).EndsWhen(Win(StartFacadeMinigameNode.Type.Dendroid, Peter)).Answers().Marked()
            .Then(Say("PeterChain1_Quest3_Task6_SAY", Peter));
    }
}

/// <summary>They move only while Peter isn't looking.</summary>
public sealed class TreesComeNearer : CinematicScript
{
    protected override void Write(Film film)
    {
        Vector3[] lawn = [new(-35.5f, 0, -10), new(-32, 0, -7.5f), new(-29, 0, -11)];
        Vector3[] yard = [new(-36.3f, 0, -25.2f), new(-33.8f, 0, -24), new(-32.6f, 0, -27)];
        var post = Place("Pt_Peter");
        film.Hides("Pt_Peter");
        var peter = film.Actor("Models/People/Peter", post, facing: post.Plus(-1, 0, -2));
        string[] kinds = ["Green", "Red", "Yellow"];
        var trees = kinds.Zip(lawn, (kind, spot) => film.Actor($"Models/People/Dendroid{kind}", spot, facing: post)).ToArray();

        var far = film.Shot(3).From(new Vector3(-32, 1.9f, -18), new Vector3(-32, 1.9f, -16.4f)).LookingAt(lawn[1] + Vector3.UnitY * 2)
            .Say("FILM_TREES_1");
        var back = film.Shot(3.2f).From(post.Plus(-1.3f, 1.9f, -2.6f), post.Plus(-1.1f, 1.9f, -2.2f)).LookingAt(post.Up(1.85f)).Lens(38)
            .Play(peter, "idle", loops: true).Sound("event:/Errands/Tiptoe").At(2.2f).Turn(peter, yard[1], 0.9f);
        var near = film.Shot(3.8f).From(post.Plus(-2.6f, 1.3f, -2.6f), post.Plus(-2.2f, 1.2f, -2.2f)).LookingAt(yard[1] + Vector3.UnitY * 2)
            .Lens(58).Play(peter, "idle", loops: true).Sound("event:/Errands/Peter").Say("FILM_TREES_2");
        foreach (var (index, tree) in trees.Index())
        {
            far.Play(tree, "idle", loops: true);
            back.At(0).Hide(tree);
            near.At(0).Put(tree, yard[index], facing: post).Show(tree).Play(tree, "idle", loops: true);
        }

        near.At(2.2f).Move(trees[0], yard[0] + new Vector3(-0.3f, 0, -1), 0.35f, arc: 0.4f)
            .At(2.55f).Sound("event:/Errands/Footfall").Shake(0.04f, 0.4f).Play(peter, "shocked", loops: true);
    }
}
