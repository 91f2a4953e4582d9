using Gloamvale.Game.Data.Records;

namespace Gloamvale.Game.Later;

/// <summary>Stands in for the start of analytics, whose count of launches the cloud save relies on.</summary>
public sealed class LaunchCounter(GlobalDataHolder global) : IInitializable
{
    public void Initialize() => global.Data.gameLaunchCount++;
}
