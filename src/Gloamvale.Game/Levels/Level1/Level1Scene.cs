using Gloamvale.Engine.Navigation;
using Gloamvale.Game.Core;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Later;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.Spawning;
using Gloamvale.Game.World.Spawners;

namespace Gloamvale.Game.Levels.Level1;

/// <summary>The town, the neighbour's house and the sewers.</summary>
public sealed class Level1Scene : SceneDefinition
{
    public static readonly IReadOnlyList<string> Models = ["Models/Level1/Town", "Models/Level1/House"];

    private static readonly PlayerSpawnPointType[] SpawnPoints =
    [
        PlayerSpawnPointType.Default, PlayerSpawnPointType.BasementDoor,
        PlayerSpawnPointType.MarySecretBasement, PlayerSpawnPointType.SpaceArcade,
    ];

    public override string Name => Scenes.Level1;

    public override async Task PrepareAsync(Runtime runtime, IProgress<float> progress)
    {
        EmptyQuestChains.AddTo(runtime.Content);
        var loads = Models.Append(PlayerTemplate.HandsModel).Select(key => runtime.Content.GetAsync<Model>(key)).ToList();
        foreach (var (index, load) in loads.Index())
        {
            await load;
            progress.Report((index + 1f) / loads.Count);
        }
    }

    public override void Build(Scene scene)
    {
        var runtime = scene.Runtime;
        runtime.Drawing.Atmosphere = Dusk.Atmosphere;
        var level = new LevelModel(scene.Add("Level"), Models.Select(key => runtime.Content.Require<Model>(key)));
        level.AddNavigation();
        var anchors = new LevelAnchors(level);
        Level1Ambience.Add(scene, level, anchors);

        List<PlayerSpawnPointDefinition> spawnPoints = [];
        foreach (var type in SpawnPoints)
            anchors.With($"Pt_{type}", point => spawnPoints.Add(new(type, point)));
        anchors.LogMissing(runtime.Log);

        var player = PlayerTemplate.Build(scene.Add("Player"));
        var container = scene.Container;
        container.BindInstance(level);
        container.Install(new Level1Installer(player, new PlayerSpawnPoints(spawnPoints), new TutorialData([])));
        container.Install(new LevelSpawnerInstaller(new NpcLevelSpawnData([], [])));
    }
}
