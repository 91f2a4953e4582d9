/*
 * Handles what a quest graph does around scenes, windows and ads: it loads levels, ends the
 * tutorial, opens windows and shows interstitials. Some nodes act and let the flow go on, while
 * the awaited ones hold it until a window has closed, a fade has ended or an ad call has finished.
 * The window waits poll a condition through the scheduler and end with the graph's token.
 * WindowWaitNode holds the shared rule for when a window counts as closed.
 */
using Gloamvale.Engine.Graphs;
using Gloamvale.Game.Ads;
using Gloamvale.Game.Contracts.Ads;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Player.Progress;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Quests.Catalogue;
using Gloamvale.Game.Quests.Rewards;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Blocker;
using Gloamvale.Game.Ui.Popups.Queue;

namespace Gloamvale.Game.Quests.Nodes;

public sealed class LoadSceneNode : FlowNode, IFlowTarget
{
    [Inject] private readonly GameProgressCtrl _progress = null!;
    [Inject] private readonly PlayerDataHolder _player = null!;

    public enum Name
    {
        None = 0,
        Level1 = 1,
        Level2 = 2,
        Level3 = 3,
        Level4 = 4,
    }

    public required Value<Name> SceneName { get; init; }

    /// <summary>Left out, the remembered one stays.</summary>
    public Value<PlayerSpawnPointType>? SpawnPoint { get; init; }

    public FlowInput In => FlowIn(_ =>
    {
        var name = SceneName.Read();
        // Refused before anything is written, so a bad name leaves the remembered spawn point as
        // it was. IsDefined also catches numbers cast to the enum, such as 9.
        if (name == Name.None || !Enum.IsDefined(name))
            throw new ArgumentOutOfRangeException(nameof(SceneName), name, null);

        // Must come before ContinueLevel, so that the new spawn point is already in the player's
        // data when the level is asked for.
        if (SpawnPoint is not null)
            _player.Data.rememberedSpawnPoint = SpawnPoint.Read();
        // The member's name is passed on as the level's name: Name.Level2 gives "Level2". Renaming
        // a member therefore changes what is loaded.
        _progress.ContinueLevel($"{name}");
    });
}

public sealed class FinishTutorialNode : ActionNode
{
    [Inject] private readonly GlobalDataHolder _global = null!;
    [Inject] private readonly SceneController _scenes = null!;

    /// <summary>
    /// Static, with its services passed in, so that other code in the assembly can end the tutorial
    /// in the same way without a node. The flag is cleared before the load is asked for.
    /// </summary>
    internal static void Finish(GlobalDataHolder global, SceneController scenes)
    {
        global.Data.isTutorialActive = false;
        scenes.LoadLoadingScene(Scenes.Level1);
    }

    protected override void Run(ref Flow flow) => Finish(_global, _scenes);
}

public sealed class OpenWindowNode : ActionNode
{
    [Inject] private readonly IWindowHandler _windows = null!;

    public required Value<WindowType> WindowType { get; init; }

    public override string Title => $"Open {WindowType}";

    protected override void Run(ref Flow flow) => _windows.OpenWindow(WindowType.Read());
}

/// <summary>A window that has been asked for and is not there yet counts as open.</summary>
public abstract class WindowWaitNode : AwaitedNode
{
    [Inject] private readonly PromptMessageWindowValidator _prompts = null!;
    [Inject] private readonly SceneController _scenes = null!;

    [Inject]
    protected IWindowHandler Windows { get; private set; } = null!;

    // A change of scene takes the windows away, which is not the closing that was waited for.
    protected async Task UntilClosed(WindowType type) => await Runtime.Scheduler.While(
        () => Windows.IsOpenOrAskedFor(type) || _prompts.IsHolding(type) || _scenes.IsChangingScene, Graph.Token);
}

public sealed class WaitForWindowToCloseNode : WindowWaitNode
{
    public required Value<WindowType> WindowType { get; init; }

    /// <summary>
    /// The type is read once at the start, and the wait stays with that window. If it is neither
    /// open, asked for nor held back, and no scene is changing, the flow goes on at once.
    /// </summary>
    protected override Task RunAsync(Flow flow) => UntilClosed(WindowType.Read());
}

public sealed class OpenQuestCompletedPopupNode : WindowWaitNode
{
    public Value<bool> ShowReviewPopup { get; init; } = false;

    public required Value<string> PopupTextKey { get; init; }

    public Value<string> ShareImagePath { get; init; } = "";

    public required Value<string> ShareTextKey { get; init; }

    protected override Task RunAsync(Flow flow)
    {
        var share = new QuestShareInfo(true, ShowReviewPopup.Read(), PopupTextKey.Read(), ShareTextKey.Read(), ShareImagePath.Read());
        Windows.OpenWindow(WindowType.QuestCompletedPopup, new QuestCompletedPopupData(0, share));
        // Waits only after the window has been asked for; the other way round it would not count
        // as open yet, and the wait could end at once.
        return UntilClosed(WindowType.QuestCompletedPopup);
    }
}

/// <summary>The flow goes on when the fade has ended, or when a catch that broke it off has.</summary>
public sealed class OpenScreenBlockerNode : AwaitedNode
{
    [Inject] private readonly IWindowHandler _windows = null!;
    [Inject] private readonly PlayerStateHolder _player = null!;

    public required Value<ScreenBlocker.Type> Type { get; init; }

    protected override async Task RunAsync(Flow flow)
    {
        // A transparent blocker is not waited for: the flag starts as true, so the node only opens
        // the window and goes on.
        var hasEnded = Type.Read() == ScreenBlocker.Type.Transparent;
        // The callback sets the captured flag. Should it already run inside OpenWindow, the check
        // below sees that and skips the wait.
        var fade = new ScreenBlocker.OpenData(Type.Read(), () => hasEnded = true);
        _windows.OpenWindow(WindowType.ScreenBlocker, fade);
        if (!hasEnded)
            await Runtime.Scheduler.While(IsUnderWay, Graph.Token);

        // As long as no end is reported, the wait needs one of three reasons: the fade is shown,
        // the blocker is still asked for, or the player is caught. A fade that vanishes without
        // its callback thus does not hold the flow for good, and after a catch the flow goes on
        // once that state is gone.
        bool IsUnderWay() => !hasEnded
            && (fade.IsShown || _windows.IsAskedFor(WindowType.ScreenBlocker) || _player.HasState(PlayerState.IsCaught));
    }
}

public sealed class ShowInterstitial : AwaitedNode
{
    [Inject] private readonly IAdvertisementHandler _ads = null!;

    public required Value<AdPlacement> AdPlacement { get; init; }

    protected override Task RunAsync(Flow flow) => _ads.ShowInterstitialAsync(AdPlacement.Read());
}

public sealed class IsShowInterstitialAfterTutorialCinematic : CallableFunctionNode<bool>
{
    [Inject] private readonly AdsMediationManager _ads = null!;

    protected override bool Invoke() => _ads.Config1.showInterstitialAfterTutorialCinematic;
}
