using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Inventory;

namespace Gloamvale.Game.Player.Progress;

/// <summary>Starts and continues story games, and keeps the saved progress in step with the mode that is played.</summary>
public sealed class GameProgressCtrl : IPublisher<IResetGameProgressEvent>, IDisposable
{
    private const string OldGhostSaveFile = "Level2_saveComponentGHOST.json";

    private readonly Runtime _runtime;
    private readonly SceneController _scenes;
    private readonly DifficultyDataHolder _difficulty;
    private readonly IInventoryProvider _inventory;
    private readonly StoryStores _stores;
    private readonly PlayerDataHolder _player;
    private readonly GlobalDataHolder _global;
    private readonly SessionDataHolder _session;
    private bool _newGame;

    public GameProgressCtrl(
        Runtime runtime, SceneController scenes, DifficultyDataHolder difficulty, IInventoryProvider inventory, StoryStores stores,
        PlayerDataHolder player, GlobalDataHolder global, SessionDataHolder session)
    {
        _runtime = runtime;
        _scenes = scenes;
        _difficulty = difficulty;
        _inventory = inventory;
        _stores = stores;
        _player = player;
        _global = global;
        _session = session;
        scenes.GameLoadingEvent += OnGameLoading;
        scenes.GameExitingEvent += OnGameExiting;
    }

    public EventAggregator? EventAggregator { get; set; }

    /// <summary>A story is played that ends with the way back to the menu.</summary>
    public bool IsGhostStory { get; private set; }

    public bool IsPvPTransition => Scenes.IsPvPScene(_scenes.ActiveLevelName);

    private bool IsEnteringStory =>
        Scenes.AllGameScenes.Contains(_scenes.ActiveLevelName) && _session.Data.miniGameType == MiniGameType.None;

    public void StartNewGame()
    {
        if (_scenes.IsChangingScene)
            return;

        _session.Data.miniGameType = MiniGameType.None;
        Enter(Scenes.Level1, newGame: true);
    }

    public void ContinueLevel(string levelName) => Enter(levelName, newGame: false);

    public void RestartLevel(string levelName) => ContinueLevel(levelName);

    public void RestartCurrentLevel() => ContinueLevel(_scenes.ActiveLevelName ?? _scenes.ActiveSceneName);

    /// <summary>Starts Ghost mode afresh. The caller has made it the current mode.</summary>
    public void StartGhostMode()
    {
        if (_scenes.IsChangingScene)
            return;

        File.Delete(Path.Combine(_runtime.DataFolder, OldGhostSaveFile));
        _stores.DeleteLevels(DifficultyMode.Ghost);
        if (_player.Data.currentDifficulty != nameof(DifficultyMode.Ghost))
            _player.Data.previousDifficulty = _player.Data.currentDifficulty;
        AnnounceReset();
        StartNewGame();
    }

    public void ResetGameProgress()
    {
        _stores.DeleteLevels(DifficultyMode.Normal);
        _player.Data.currentDifficulty = _difficulty.GetCurrentDifficultyMode.ToString();
        _global.Data.savesVersion = GlobalDataHolder.CURRENT_SAVES_VERSION;
    }

    public void Dispose()
    {
        _scenes.GameLoadingEvent -= OnGameLoading;
        _scenes.GameExitingEvent -= OnGameExiting;
    }

    // The mark lives only as long as the call, so that it can never reach a later change.
    private void Enter(string levelName, bool newGame)
    {
        _newGame = newGame;
        try
        {
            _scenes.LoadLoadingScene(levelName, Scenes.LoadingScene);
        }
        finally
        {
            _newGame = false;
        }
    }

    private void OnGameLoading()
    {
        IsGhostStory = IsEnteringStory && _difficulty.IsGhost;
        if (IsPvPTransition)
            return;

        if (IsEnteringStory)
            BeginStory();
        else
            _difficulty.RestorePlayedDifficulty();

        if (!_difficulty.IsGhost)
            TidyInventory();
        if (_newGame && _difficulty.IsGhost)
            _stores.DeleteInventory(DifficultyMode.Ghost);
        else if (_newGame)
            _inventory.RemoveInventoryItems(ItemAttribute.Story, removeBought: false);
    }

    private void OnGameExiting()
    {
        if (!IsPvPTransition && !_difficulty.IsGhost)
            TidyInventory();
    }

    private void BeginStory()
    {
        var startsAfresh = _newGame || _difficulty.HasPlayedDifficultyChanged();
        _difficulty.SavePlayedDifficulty();
        if (!startsAfresh)
            return;

        AnnounceReset();
        ResetGameProgress();
    }

    // The reset clears the player's record, but after a Ghost game the menu still offers the former mode.
    private void AnnounceReset()
    {
        var formerMode = _player.Data.previousDifficulty;
        this.Event1();
        if (_difficulty.IsGhost)
            _player.Data.previousDifficulty = formerMode;
    }

    private void TidyInventory()
    {
        _inventory.RemoveInventoryItems(ItemAttribute.Mission, removeBought: false);
        _inventory.RemoveInventoryItems(ItemAttribute.Obsolete, removeBought: false);
        _inventory.MoveInventoryItems(InventoryType.Pantry, InventoryType.Belt);
    }
}
