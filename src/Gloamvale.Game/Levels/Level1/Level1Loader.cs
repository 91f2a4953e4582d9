using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Later;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.Progress;
using Gloamvale.Game.Ui.Framework.Loading;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.World.Spawners;

namespace Gloamvale.Game.Levels.Level1;

/// <param name="ObjectsToDisable">What is switched off during the tutorial.</param>
public sealed record TutorialData(IReadOnlyList<SceneObject> ObjectsToDisable);

/// <summary>Covers the start of the first level with the loading window, and starts its quest chain once the player has gone on.</summary>
public sealed class Level1Loader : BaseLevelLoader
{
    private readonly Scene _scene;
    private readonly SceneController _scenes;
    private readonly SessionDataHolder _session;
    private readonly PlayerControllerNew _player;

    [Inject] private readonly GlobalDataHolder _global = null!;
    [Inject] private readonly AssetProvider _assets = null!;
    [Inject] private readonly TutorialData _tutorial = null!;
    [Inject] private readonly LevelSpawner _levelSpawner = null!;
    [Inject] private readonly NpcLevelSpawner _npcSpawner = null!;
    [Inject] private readonly CitySkinDataHolder _citySkins = null!;
    [Inject] private readonly LevelAsMiniGameController _miniGames = null!;
    [Inject] private readonly IWindowHandler _windows = null!;

    public Level1Loader(
        Scene scene, PlayerDataHolder playerData, SceneController scenes, SessionDataHolder session, IAudioSystem audio,
        PlayerControllerNew player)
        : base(playerData, scenes, session, audio)
    {
        (_scene, _scenes, _session, _player) = (scene, scenes, session, player);
        playerData.Data.lastLevel1 = Scenes.Level1;
        playerData.Data.availableLevelsCount = Math.Max(playerData.Data.availableLevelsCount, 1);
        EnablePlayer(player, false);
    }

    public override void Initialize() => Start().Forget(_scene.Runtime.Log);

    public override void HandleCloseLoadingPopup()
    {
        EnablePlayer(_player, true);
        base.HandleCloseLoadingPopup();
        if (_session.Data.miniGameType is not MiniGameType.None and var miniGame)
        {
            _session.Data.miniGameType = MiniGameType.None;
            _miniGames.Start(miniGame);
        }
    }

    private async Task Start()
    {
        var scheduler = _scene.Runtime.Scheduler;
        var window = _scenes.LastSceneName == Scenes.SpaceShooterArcadeLevel
            ? WindowType.SpaceArcadeLoadingWindow
            : WindowType.LoadingWindow;
        if (_scenes.HasChangedScene)
            await _windows.OpenWindowAsync(window, new LoadingWindowOpenData { IsFakeLoading = true });

        await scheduler.Until(() => _levelSpawner.IsInit && _citySkins.IsLoaded && _npcSpawner.IsInit, _scene.Token);
        var questChain = _session.Data.miniGameType == MiniGameType.None ? await LoadQuestChain() : null;
        await DrawOnce(_player, _scene);
        IsLoaded = true;

        // Opened from the command line, the level has no loading window to wait for.
        if (!_scenes.HasChangedScene)
            HandleCloseLoadingPopup();

        await scheduler.While(() => _windows.IsOpen(window), _scene.Token);
        base.Initialize();
        questChain?.Instantiate(_scene.Container);
    }

    private Task<Template> LoadQuestChain()
    {
        if (!_global.Data.isTutorialActive)
            return _assets.Get<Template>(this, TemplateResource.Level1QuestChains);

        foreach (var hidden in _tutorial.ObjectsToDisable)
            hidden.IsActive = false;
        return _assets.Get<Template>(this, TemplateResource.TutorialQuestChains);
    }
}
