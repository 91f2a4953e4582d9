/*
 * Opens the menu's bars behind a covering window and then starts what the player meets there. The
 * constructor joins the process chain; PreProcess opens the cover, and Process opens the bars,
 * waits until the scene can be drawn, settles reward, cloud and levels, and sets IsLoaded.
 * HandleCloseLoadingPopup starts what belongs to the uncovered menu: music and ads, notifications
 * and popups.
 */
using Gloamvale.Game.Boot.Loading;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Core.Processes;
using Gloamvale.Game.Data.Cloud;
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Levels;
using Gloamvale.Game.Notifications;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Queue;

namespace Gloamvale.Game.Boot.Menu;

/// <summary>Sets the main menu up behind the screen that led to it.</summary>
public sealed class MainMenuLoader : IProcess, ILoader
{
    /// <summary>
    /// Opened in this order, each awaited before the next. A bar that the window handler doesn't
    /// contain is passed over.
    /// </summary>
    private static readonly WindowType[] Bars =
    [
        WindowType.MainMenuTopBar, WindowType.MainMenuCenterBar, WindowType.RightBarMainMenu, WindowType.MainMenuBottomBar,
        WindowType.MainMenuDailyBonusBar, WindowType.MainMenuDetectiveBar,
    ];

    [Inject] private readonly Scene _scene = null!;
    [Inject] private readonly ISceneController _scenes = null!;
    [Inject] private readonly WindowHandlerWrapper _windows = null!;
    [Inject] private readonly FirstEntryReward _reward = null!;
    [Inject] private readonly AvailableLevelsRepair _levelsRepair = null!;
    [Inject] private readonly MenuEntrance _entrance = null!;
    [Inject] private readonly MenuNotifications _notifications = null!;
    [Inject] private readonly MenuPopups _popups = null!;
    [Inject] private readonly DeviceIdHolder _devices = null!;
    /// <summary>
    /// Null where no cloud controller is bound; the calls on it in Process are then skipped.
    /// </summary>
    [Inject(Optional = true)] private readonly CloudSyncController? _cloud = null;

    public MainMenuLoader(ProcessController chain, SettingsHolder settings)
    {
        settings.Data.countMainMenuLoad++;
        chain.AddProcess(this);
    }

    public bool IsLoaded { get; private set; }

    public int ProcessPriority => 0;

    private Runtime Runtime => _scene.Runtime;

    /// <summary>
    /// After the start scene the preloader is the cover. After any other scene it is a loading
    /// window in its fake mode, as the menu scene is already there.
    /// </summary>
    public Task PreProcess() => _scenes.LastSceneName == Scenes.StartScene
        ? _windows.OpenWindow(WindowType.Preloader, true)
        : _windows.OpenWindow(WindowType.LoadingWindow, new LoadingWindowOpenData(IsFakeLoading: true));

    public async Task Process()
    {
        // There is nowhere to fall back to from the menu, so it is uncovered with whatever could be set up.
        try
        {
            await OpenBars();
            await _scene.ReadyToDraw();
            _reward.GrantWhenKnown();
            _cloud?.NoteNewGame();
            // Not awaited, so a slow upload doesn't keep the menu covered.
            _cloud?.UploadIfChangedAsync().Forget(Runtime.Log);
            _levelsRepair.Run();
        }
        finally
        {
            // Set even when a step above throws, so that whoever watches IsLoaded isn't kept
            // waiting. The exception still leaves the method.
            IsLoaded = true;
        }
    }

    public void HandleCloseLoadingPopup()
    {
        // Readied under the menu, so that the first level comes sooner.
        Runtime.Drawing.LooksToCome = PassingLooks.All();
        _entrance.Greet().Forget(Runtime.Log);
        // Guarded, so that a failure here doesn't keep the windows below from opening.
        Runtime.Log.Guard(_notifications, static notifications => notifications.Begin());
        if (_devices.IsFirstEntrance)
            _windows.OpenWindow(WindowType.SimplePopupText, Runtime.Texts.Get("POP_TEXT_NEW_ROLE")).Forget(Runtime.Log);
        _popups.Show().Forget(Runtime.Log);
    }

    private async Task OpenBars()
    {
        await Runtime.Scheduler.NextFrame(_scene.Token);
        foreach (var bar in Bars.Where(_windows.Contains))
        {
            await _windows.OpenWindow(bar, null);
            // Bars share a frame until it has used up MaxDeltaTime; the rest then go on in the
            // next frame, so the cover doesn't freeze for the whole list.
            if (Runtime.Clock.SpentInFrame >= GlobalConst.MaxDeltaTime)
                await Runtime.Scheduler.NextFrame(_scene.Token);
        }
    }
}
