/*
 * Keeps the state of the police camera minigame: its round, the current camera, the shock mode and
 * the glyphs still to be collected. GameStateDto translates the game's own states and reasons into
 * those of the shared Round, which holds the state and the run's token. Glyphs, time left and the
 * completion count live in Data, the camera and the mode in the holder itself. The setters of
 * camera, mode and glyphs store the value before raising their event, so a listener can read it
 * back.
 */
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Minigames.Rounds;

namespace Gloamvale.Game.Minigames.PoliceCameras;

public readonly record struct GameStateDto(GameStateDto.GameState State, GameStateDto.ReasonEnum Reason = GameStateDto.ReasonEnum.None)
    : IRoundState<GameStateDto>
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

    RoundPhase IRoundState<GameStateDto>.Phase => State switch
    {
        GameState.InProgress => RoundPhase.InProgress,
        GameState.Ending => RoundPhase.Ending,
        GameState.Ended => RoundPhase.Ended,
        _ => RoundPhase.None,
    };

    /// <summary>
    /// Replay has no counterpart and comes out as None, so it counts as neither win, loss nor
    /// close.
    /// </summary>
    EndGameReason IRoundState<GameStateDto>.Outcome => Reason switch
    {
        ReasonEnum.Win => EndGameReason.Win,
        ReasonEnum.Lose => EndGameReason.Lose,
        ReasonEnum.Close => EndGameReason.Close,
        _ => EndGameReason.None,
    };

    /// <summary>
    /// Keeps the reason, so a won round still has Win as its outcome after it has ended.
    /// </summary>
    GameStateDto IRoundState<GameStateDto>.Ended() => this with { State = GameState.Ended };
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

    public event Action<GameStateDto>? OnGameStateChanged
    {
        add => Round.OnGameStateChanged += value;
        remove => Round.OnGameStateChanged -= value;
    }

    public event Action<int>? OnCameraIndexChanged;

    public event Action<int>? OnGlyphsCollectedChanged;

    public event Action<bool>? OnCameraModeChanged;

    public CamerasMinigameConfig Config => configs.MiniGamesConfig.policeCameras;

    /// <summary>
    /// Made on first use because it needs the holder's Log, which an initializer can't reach.
    /// </summary>
    public Round<GameStateDto> Round => field ??= new(Log);

    public CancellationToken RunToken => Round.Token;

    public GameStateDto State
    {
        get => Round.State;
        set => Round.State = value;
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

    /// <summary>
    /// Null means that no set is begun, an empty array that all are collected. Each assignment of
    /// an empty array adds a completion, so assign it once per run.
    /// </summary>
    public string[]? GlyphUids
    {
        get => Data.savedGlyphUids;
        set
        {
            Data.savedGlyphUids = value;
            // Raised before the completion is counted, so listeners still find the old count.
            Log.Raise(OnGlyphsCollectedChanged, CollectedGlyphCount);
            if (IsComplete)
                Data.completionCount++;
        }
    }

    /// <summary>
    /// With a glyphCount of 5 and 2 uids left this is 3. Without a set it is 0.
    /// </summary>
    public int CollectedGlyphCount => GlyphUids is { } left ? Config.glyphCount - left.Length : 0;

    /// <summary>
    /// The empty pattern does not match null, so a set that was never begun is not complete.
    /// </summary>
    public bool IsComplete => GlyphUids is [];

    /// <summary>
    /// A run that was closed goes on with the time it had left; at 0 the limit comes from the
    /// current difficulty.
    /// </summary>
    public float MiniGameTimeLimit =>
        Data.timeLeft > 0 ? Data.timeLeft : difficulty.GetCurrentDifficultySettings.policeVanSettings.minigameTimeLimit;

    /// <summary>
    /// A finished set is an empty array, so this stays false until GlyphUids goes back to null.
    /// </summary>
    public bool IsReplay => Data.completionCount >= 1 && GlyphUids is null;

    protected override bool BlockSave => true;

    /// <summary>
    /// Comparing with true makes the answer false when no set is begun.
    /// </summary>
    public bool IsPending(PoliceCamerasGlyphView glyph) => GlyphUids?.Contains(glyph.additionalData.uid) == true;

    /// <summary>
    /// Goes through the setters, so both events are raised even if nothing changes. Glyphs and time
    /// left stay.
    /// </summary>
    public void Reset() => (IsModeShock, CameraIndex) = (StartInShockMode, 0);

    public void OnEvent()
    {
        Reset();
        // Replaces the data directly and not through GlyphUids, so OnGlyphsCollectedChanged is not
        // raised.
        Data = default;
    }
}
