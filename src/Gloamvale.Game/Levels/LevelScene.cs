using Gloamvale.Engine.Navigation;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Core;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.Spawning;
using Gloamvale.Game.Quests.Catalogue;

namespace Gloamvale.Game.Levels;

/// <summary>A story level: its models, the player, its installer, and then one set-up for each feature.</summary>
public abstract class LevelScene(IReadOnlyList<string> models) : SceneDefinition
{
    protected abstract Atmosphere Atmosphere { get; }

    /// <summary>Each is at the anchor "Pt_" and its name.</summary>
    protected abstract IEnumerable<PlayerSpawnPointType> SpawnPoints { get; }

    /// <summary>Those without an anchor in the models: where they are, and which way the player looks.</summary>
    protected virtual IEnumerable<(PlayerSpawnPointType Type, Vector3 Place, float Yaw)> FurtherSpawnPoints => [];

    /// <summary>Those of <see cref="PlaceModels"/> that stay in memory.</summary>
    protected virtual IEnumerable<string> ModelFolders => [.. PlaceModels.Town, Name];

    /// <summary>In the order in which they run, which is also the order in which their services start.</summary>
    protected abstract IEnumerable<ILevelSetUp> SetUps { get; }

    private string[] Keys => [.. models, PlayerTemplate.HandsModel, .. SetUps.SelectMany(setUp => setUp.Models)];

    public override void ReadAhead(Runtime runtime)
    {
        // In this order: the mesh takes long, but needs only the level itself.
        LevelModel.PreloadAsync(runtime.Content, models).Forget(runtime.Log);
        runtime.PrepareNavigationAsync(models).Forget(runtime.Log);
        LevelModel.PreloadAsync(runtime.Content, Keys.Except(models)).Forget(runtime.Log);
    }

    public override async Task PrepareAsync(Runtime runtime, IProgress<float> progress)
    {
        var keys = Keys;
        ForgetPictures(runtime.Content);
        PlaceModels.KeepOnly(runtime.Content, ModelFolders, keys);

        // The main thread has nothing else to do while the files are read.
        runtime.Drawing.LooksToCome = PassingLooks.All();
        List<Task> loads = [.. keys.Select(key => runtime.Content.GetAsync<Model>(key)), runtime.PrepareNavigationAsync(models)];
        runtime.Project.Resolve<QuestViewDataBase>();
        foreach (var (index, load) in loads.Index())
        {
            await load;
            progress.Report((index + 1f) / loads.Count);
        }

        // Opened from the command line, a level may be ready before the records from which its services take their numbers.
        var configs = runtime.Project.Resolve<IConfigHolder>();
        if (!configs.IsInit)
            await runtime.Scheduler.Until(() => configs.IsInit);
    }

    public override void Build(Scene scene)
    {
        scene.Runtime.Drawing.Atmosphere = Atmosphere;
        scene.Runtime.Drawing.LooksToCome = PassingLooks.All();

        // The player is added first, and so is injected first: many services need him.
        var player = scene.Add("Player");
        var model = new LevelModel(scene.Add("Level"), models.Select(key => scene.Runtime.Content.Require<Model>(key)));
        model.AddNavigation();
        scene.Container.BindInstance(model);
        var level = new LevelBuilder(scene, model);

        List<PlayerSpawnPointDefinition> spawnPoints = [];
        foreach (var type in SpawnPoints)
            level.With($"Pt_{type}", point => spawnPoints.Add(new(type, point)));
        foreach (var (type, place, yaw) in FurtherSpawnPoints)
        {
            var point = scene.Add($"Pt_{type}", place);
            point.Angles = Vector3.UnitY * yaw;
            spawnPoints.Add(new(type, point));
        }

        scene.Container.Install(CreateInstaller(PlayerTemplate.Build(player), new PlayerSpawnPoints(spawnPoints)));

        foreach (var setUp in SetUps)
            setUp.SetUp(level);
        level.AddObstacles();
        level.LogMissing();
    }

    protected abstract IInstaller CreateInstaller(PlayerControllerNew player, PlayerSpawnPoints spawnPoints);

    /// <summary>A model that holds the anchors and the collision, and those in its folder that hold what is drawn.</summary>
    protected static IEnumerable<string> InPieces(string key, params string[] pieces) => [key, .. pieces.Select(name => $"{key}/{name}")];

    private static void ForgetPictures(ContentCatalog content)
    {
        // The loading screen unloads its own pictures.
        foreach (var key in content.Keys<Picture>("Pictures/").Where(key => !key.StartsWith("Pictures/Loading/", StringComparison.Ordinal)))
            content.Unload<Picture>(key);
    }
}
