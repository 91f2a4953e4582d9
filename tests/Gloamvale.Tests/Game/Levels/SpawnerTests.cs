/*
 * Checks which things and characters a level creates for a difficulty mode or the tutorial. The
 * test registers a template for each group of things, installs both spawners on a bare floor,
 * waits until the process controller is done and then looks at the scene. A listener counts how
 * often the characters' spawning is announced.
 */
using Gloamvale.Game.Ai;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Processes;
using Gloamvale.Game.Core.Spawn;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.World.Spawners;
using Gloamvale.Tests.Game.Player;

namespace Gloamvale.Tests.Game.Levels;

public sealed class SpawnerTests
{
    [Theory]
    [InlineData(false, DifficultyMode.Hard, "Main Hard", true)]
    [InlineData(false, DifficultyMode.Ghost, "Main Ghost", true)]
    [InlineData(true, DifficultyMode.Hard, "", false)]
    public void ALevelGetsTheThingsOfItsModeAndItsCharactersOrOnlyThoseOfTheTutorial(
        bool isTutorial, DifficultyMode mode, string things, bool hasNeighbor)
    {
        SpawnType[] groups = [SpawnType.Ghost, SpawnType.Main, SpawnType.Normal, SpawnType.Hard];
        using var game = new TestGame();
        // Each thing gets a View, by which it is found in the scene afterwards.
        foreach (var group in groups)
            game.Runtime.Content.AddTemplate($"{group}", root => root.Add<View>());
        game.Get<GlobalDataHolder>().Data.isTutorialActive = isTutorial;
        game.Get<DifficultyDataHolder>().SetDifficultyLevel(mode);
        var names = groups.Select(group => $"{group}");
        var listener = new Listener();

        Walker.OnAFloor(game, scene =>
        {
            var post = scene.Add("Post", new Vector3(1, 2, 3));
            // Only the first of the two patrol entries holds a point, so exactly one patrol point
            // must come out in the end.
            var policeman = new NpcSpawnData("Policeman", [new([post]), new([])], post, DeactivateOnSpawn: true);
            var container = scene.Container;
            container.Install(new SpawnInstaller(
                [.. groups.Select(group => new SpawnData { spawnType = group, spawnData = [new SpawnItemData { name = $"{group}" }] })]));
            // The first list is for ordinary play, the second for the tutorial, which therefore
            // has a policeman but no neighbour.
            container.Install(new LevelSpawnerInstaller(new([policeman with { TemplateName = "Neighbor" }, policeman], [policeman])));
            // Bound eagerly, so the spawner is created without the test asking for it.
            container.BindFunction(services => services.Resolve<LevelSpawner>()).WithId("Started").Eager();
            container.BindInstance<INpcLevelSpawnEvent>(listener);
        });
        game.Test.Until(() => game.Get<ProcessController>().IsProcessed);

        var characters = game.Get<NpcLevelSpawner>();
        Assert.True(characters.IsInit && game.Get<LevelSpawner>().IsInit);
        // Intersect keeps the scene's order and ignores views that are not from the groups. "Main
        // Ghost" therefore also demands that the common things come before the mode's own,
        // although Ghost stands first in the list.
        Assert.Equal(things, string.Join(' ', game.Runtime.Scenes.Active.GetAll<View>().Select(view => view.Name).Intersect(names)));
        Assert.Equal((hasNeighbor, 1), (characters.Neighbor is not null, listener.Calls));
        // He stands at his post but is inactive, as DeactivateOnSpawn asks.
        Assert.Equal((new Vector3(1, 2, 3), false), (characters.Policeman!.Object.Position, characters.Policeman.Object.IsActive));
        Assert.Equal("Post", Assert.Single(characters.Policeman.PatrolPoints).Name);
    }

    private sealed class Listener : INpcLevelSpawnEvent
    {
        public int Calls { get; private set; }

        public void OnEvent() => Calls++;
    }
}
