/*
 * Holds the global record, whose defaults describe a first launch with the tutorial active and
 * progress begun under the current saves version.
 */
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;

namespace Gloamvale.Game.Data.Records;

public sealed class GlobalDataHolder(ILocalDataProvider localDataProvider, IHoldersRegistry registry)
    : DataHolder<GlobalData>(localDataProvider, registry)
{
    public const int CURRENT_SAVES_VERSION = 2;

    protected override GlobalData CreateDefault() =>
        new() { isFirstLaunch = true, isTutorialActive = true, savesVersion = CURRENT_SAVES_VERSION };
}
