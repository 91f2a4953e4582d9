using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Data.Records;

/// <summary>The current mode and its tuning. The menu may change the mode freely: it is saved only when a story game starts.</summary>
public sealed class DifficultyDataHolder(IConfigHolder configs, PlayerDataHolder player, GlobalDataHolder global)
{
    public event Action<DifficultyMode>? OnDifficultyChanged;

    public DifficultyMode GetCurrentDifficultyMode { get; set; } = SavedMode(player);

    public DifficultySettings GetCurrentDifficultySettings => GetDiffSettingsByMode(GetCurrentDifficultyMode);

    public bool IsGhost => GetCurrentDifficultyMode == DifficultyMode.Ghost;

    /// <summary>Ghosts buy nothing.</summary>
    public bool MayShop => !IsGhost;

    private DifficultyMode? PlayedMode => Enum.TryParse(global.Data.lastPlayedDifficulty, out DifficultyMode mode) ? mode : null;

    public DifficultySettings GetDiffSettingsByMode(DifficultyMode mode) => mode switch
    {
        DifficultyMode.Normal => configs.DifficultySettingsNormal,
        DifficultyMode.Hard => configs.DifficultySettingsHard,
        DifficultyMode.Insane => configs.DifficultySettingsInsane,
        _ => configs.DifficultySettingsGhost,
    };

    public void SetDifficultyLevel(DifficultyMode mode)
    {
        GetCurrentDifficultyMode = mode;
        OnDifficultyChanged?.Invoke(mode);
    }

    public bool HasPlayedDifficultyChanged() => PlayedMode is { } played && played != GetCurrentDifficultyMode;

    public void SavePlayedDifficulty() => global.Data.lastPlayedDifficulty = GetCurrentDifficultyMode.ToString();

    /// <summary>Goes back to the mode of the saved story, after another one was only looked at.</summary>
    public void RestorePlayedDifficulty()
    {
        var mode = PlayedMode ?? SavedMode(player);
        if (mode != GetCurrentDifficultyMode)
            SetDifficultyLevel(mode);
    }

    private static DifficultyMode SavedMode(PlayerDataHolder player)
    {
        var name = player.Data.currentDifficulty;
        if (string.IsNullOrEmpty(name))
            return DifficultyMode.Normal;
        return Enum.TryParse(name, out DifficultyMode mode) ? mode : DifficultyMode.Ghost;
    }
}
