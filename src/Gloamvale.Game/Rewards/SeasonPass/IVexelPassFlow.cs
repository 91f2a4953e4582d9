namespace Gloamvale.Game.Rewards.SeasonPass;

/// <summary>The game's word on whether the season pass may begin.</summary>
public interface IVexelPassFlow
{
    bool CanStart { get; }

    void Initialize(VexelPassManager manager);
}
