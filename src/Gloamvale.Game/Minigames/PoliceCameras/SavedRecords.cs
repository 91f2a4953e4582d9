/*
 * Keeps what the camera game saves: the progress towards rewards in one holder and the passed
 * tutorial stages in another. The reward's rules sit beside the data, so the handlers of box and
 * film judge it alike.
 */
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;

namespace Gloamvale.Game.Minigames.PoliceCameras;

public struct PoliceCamerasPersistentData
{
    public int rewardsCollected;
    public int glyphsProgress; // Towards the next reward.
    public bool isSkinboxPending; // A box was won and is still to be given.
    public bool isCinematicWatched;
}

public sealed class CamerasMinigamePersistentDataHolder(ILocalDataProvider files, IHoldersRegistry registry)
    : DataHolder<PoliceCamerasPersistentData>(files, registry), IResetGameProgressEvent
{
    /// <summary>
    /// Each collected reward makes the next dearer: with 10 per reward and an increment of 5, the
    /// third, after two collected, needs 20.
    /// </summary>
    public int Requirement(in CamerasMinigameConfig config) =>
        config.glyphsPerReward + Data.rewardsCollected * config.glyphsPerRewardReplayIncrement;

    public bool IsRewardReached(in CamerasMinigameConfig config) => Data.glyphsProgress >= Requirement(config);

    /// <summary>
    /// Only the glyphs towards the next reward are lost; collected rewards, a pending box and the
    /// watched film stay.
    /// </summary>
    public void OnEvent() => Data.glyphsProgress = 0;
}

public enum TutorialStage
{
    First = 10,
    Second = 20,
    Third = 30,
    Fourth = 40,
    Fifth = 50,
}

public struct TutorData
{
    public List<TutorialStage>? passedStages;
}

public sealed class CamerasMiniGameTutorialHolder(ILocalDataProvider files, IHoldersRegistry registry)
    : DataHolder<TutorData>(files, registry)
{
    /// <summary>
    /// A record without a list gets one here, and it's stored, so stages added to it are kept.
    /// </summary>
    public List<TutorialStage> PassedStages => Data.passedStages ??= [];

    protected override TutorData CreateDefault() => new() { passedStages = [] };
}
