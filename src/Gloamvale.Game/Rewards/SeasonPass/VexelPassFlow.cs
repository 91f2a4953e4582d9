using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Records;

namespace Gloamvale.Game.Rewards.SeasonPass;

/// <summary>Keeps the season pass out of the first minutes of the game, and says when its button may be seen.</summary>
public sealed class VexelPassFlow(GlobalDataHolder global, VexelPassRun run) : IVexelPassFlow, IVexelPassIcon
{
    private VexelPassManager? _manager;

    public event Action<bool>? CanShowIconStatusChanged;

    public bool CanStart => !global.Data.isTutorialActive;

    public bool CanShowIcon
    {
        get;
        private set
        {
            if (value == field)
                return;
            field = value;
            CanShowIconStatusChanged?.Invoke(value);
        }
    }

    public void Initialize(VexelPassManager manager)
    {
        _manager = manager;
        manager.Started += UpdateIcon;

        // Decided once for each season, so that its button doesn't vanish between two scenes.
        if (run.Seen?.PassId != manager.PassId)
            run.Seen = (manager.PassId, manager.IsExpired || manager.IsCompleted);
        UpdateIcon();
    }

    private void UpdateIcon() =>
        CanShowIcon = _manager is { HasPass: true, IsStarted: true, IsCompleted: false } && run.Seen is { WasOver: false };
}
