using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;
using Gloamvale.Game.Data.Records;

namespace Gloamvale.Game.Minigames.PoliceCameras;

public readonly record struct GameStateDto(GameStateDto.GameState State, GameStateDto.ReasonEnum Reason = GameStateDto.ReasonEnum.None)
{
    public enum GameState
    {
        None = 0,
        InProgress = 1,
        Ending = 2,
        Ended = 3,
    }

    public enum ReasonEnum
    {
        None = 0,
        Close = 1,
        Lose = 2,
        Win = 3,
        Replay = 4,
    }

    public bool IsRunning => State is GameState.InProgress or GameState.Ending;
}

public struct PoliceCamerasSessionData
{
    public string[]? savedGlyphUids; // Still to be collected; null when no set is begun.
    public int completionCount;
    public float timeLeft; // Of a run that was closed.
}

/// <summary>The run, and what is left of the last one. It outlives the level, but is never written to disk.</summary>
public sealed class CamerasMiniGameDataHolder(
    ILocalDataProvider files, IHoldersRegistry registry, IConfigHolder configs, DifficultyDataHolder difficulty)
    : DataHolder<PoliceCamerasSessionData>(files, registry), IResetGameProgressEvent
{
    public const bool StartInShockMode = true;

    private CancellationTokenSource _run = new();

    public event Action<GameStateDto>? OnGameStateChanged;

    public event Action<int>? OnCameraIndexChanged;

    public event Action<int>? OnGlyphsCollectedChanged;

    public event Action<bool>? OnCameraModeChanged;

    public CamerasMinigameConfig Config => configs.MiniGamesConfig.policeCameras;

    /// <summary>Cancelled when everybody has heard that the run has ended.</summary>
    public CancellationToken RunToken => _run.Token;

    public GameStateDto State
    {
        get;
        set
        {
            var run = _run = value.State == GameStateDto.GameState.InProgress ? new() : _run;
            field = value;
            Log.Raise(OnGameStateChanged, value);
            if (value.State == GameStateDto.GameState.Ended)
                run.Cancel();
        }
    }

    public int CameraIndex
    {
        get;
        set
        {
            field = value;
            Log.Raise(OnCameraIndexChanged, value);
        }
    }

    public bool IsModeShock
    {
        get;
        set
        {
            field = value;
            Log.Raise(OnCameraModeChanged, value);
        }
    } = StartInShockMode;

    public string[]? GlyphUids
    {
        get => Data.savedGlyphUids;
        set
        {
            Data.savedGlyphUids = value;
            Log.Raise(OnGlyphsCollectedChanged, CollectedGlyphCount);
            if (IsComplete)
                Data.completionCount++;
        }
    }

    public int CollectedGlyphCount => GlyphUids is { } left ? Config.glyphCount - left.Length : 0;

    public bool IsComplete => GlyphUids is [];

    public float MiniGameTimeLimit =>
        Data.timeLeft > 0 ? Data.timeLeft : difficulty.GetCurrentDifficultySettings.policeVanSettings.minigameTimeLimit;

    public bool IsReplay => Data.completionCount >= 1 && GlyphUids is null;

    protected override bool BlockSave => true;

    public bool IsPending(PoliceCamerasGlyphView glyph) => GlyphUids?.Contains(glyph.additionalData.uid) == true;

    public void Reset() => (IsModeShock, CameraIndex) = (StartInShockMode, 0);

    public void OnEvent()
    {
        Reset();
        Data = default;
    }
}
