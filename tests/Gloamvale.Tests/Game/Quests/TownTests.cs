using Gloamvale.Engine.Graphs;
using Gloamvale.Game.Ai;
using Gloamvale.Game.Ai.States;
using Gloamvale.Game.Cinematics;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Quests;
using Gloamvale.Game.Quests.Nodes;
using Gloamvale.Game.Quests.Writing;
using Gloamvale.Game.Skins;
using static Gloamvale.Game.Quests.Writing.QuestScript;

namespace Gloamvale.Tests.Game.Quests;

/// <summary>Quests among the real enemies.</summary>
public sealed class TownTests
{
    [Fact]
    public void AFilmWaitsForTheEndOfAChaseAndSendsTheMenOnPatrolAfterwards()
    {
        var isOver = false;
        using var game = Playing(quest => quest.OnLoad(
            new TutorialNeighborCatchAnimationNode { Position = Named("Pt_NeighborPatrol_04").Position(), Target = ThePlayer, Delay = 1 },
            Do<NpcLevelSpawner>(enemies => enemies.Policeman!.ForceChase()),
            Play<Glance>(),
            Do<Scene>(_ => isOver = true)));
        var (neighbor, policeman) = (game.Get<NpcLevelSpawner>().Neighbor!, game.Get<NpcLevelSpawner>().Policeman!);
        game.Test.Run(0.5f);
        Assert.Equal((EnemyState.None, AnimState.Catch), (neighbor.State, neighbor.LastAnimationState));
        Assert.InRange(neighbor.DistanceTo(game.Runtime.Scenes.Active.Find("Pt_NeighborPatrol_04")!.Position), 0, 0.5f);

        game.Test.Until(() => policeman.State == EnemyState.ChasePlayer);
        game.Test.Step(3);
        Assert.Empty(game.Runtime.Scenes.Active.GetAll<BaseCinematic>());
        policeman.Idle();
        game.Test.Until(() => !neighbor.Object.IsActive && !policeman.Object.IsActive);
        game.Test.Until(() => isOver);

        var place = neighbor.Object.Position;
        Assert.Equal((EnemyState.Patrol, EnemyState.Patrol), (neighbor.State, policeman.State));
        game.Test.Until(() => neighbor.DistanceTo(place) > 2, seconds: 20);
    }

    private static TestGame Playing(Action<QuestBuilder> write)
    {
        var game = new TestGame();
        game.Get<GlobalDataHolder>().Data.isTutorialActive = false;
        new Glance().AddTo(game.Runtime.Content);
        game.Runtime.Content.AddTemplate(
            $"{nameof(TemplateResource)}-{TemplateResource.Level1QuestChains}",
            root => root.Add(new ChainFlowScriptController("Test", new Stage.Script(write))));
        game.Test.Load(Scenes.Level1);
        game.Test.Until(() => game.Get<QuestInitializeStatus>().IsInit);
        return game;
    }

    private sealed class Glance : CinematicScript
    {
        protected override void Write(Film film) => film.Shot(1).From("Pt_Default");
    }
}
