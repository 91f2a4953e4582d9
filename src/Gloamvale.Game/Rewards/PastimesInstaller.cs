/*
 * Registers what the wheel and the television need, in two installers: the saves, the payouts and
 * the television's handler in one, the wheel's model, also under its interfaces, in the other.
 */
using Gloamvale.Game.Data.Holders;
using Gloamvale.Game.Rewards.Television;
using Gloamvale.Game.Rewards.Wheel;

namespace Gloamvale.Game.Rewards;

/// <summary>What the wheel and the television keep for the whole run.</summary>
public sealed class PastimesProjectInstaller : IInstaller
{
    public void Install(Container container)
    {
        container.BindDataHolder<FortuneDataHolder, FortuneData>();
        container.BindDataHolder<VexelTvDataHolder, VexelTvDto>();
        container.Bind<PlayRewards>();
        container.Bind<VexelTvHandler>();
    }
}

public sealed class PastimesMenuInstaller : IInstaller
{
    public void Install(Container container) => container.Bind<WheelOfFortuneModel>().AndInterfaces();
}
