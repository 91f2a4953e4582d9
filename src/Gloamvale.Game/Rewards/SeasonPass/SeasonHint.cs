using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Time;

namespace Gloamvale.Game.Rewards.SeasonPass;

/// <summary>Tells a newcomer of the season in the menu. That counts like a window that opens by itself.</summary>
public sealed class SeasonHint(VexelPassSavesHolder saves, IInternetStatus internet, IVexelPassIcon icon) : IMenuPopup
{
    public event Action? Given;

    public MenuPopupOrder Order => MenuPopupOrder.GoldenApples;

    public bool IsGiven { get; private set; }

    public Task<bool> Show(CancellationToken token)
    {
        if (!saves.Data.IsNews || !internet.HasInternet || !icon.CanShowIcon)
            return Task.FromResult(false);

        IsGiven = true;
        Given?.Invoke();
        return Task.FromResult(true);
    }
}
