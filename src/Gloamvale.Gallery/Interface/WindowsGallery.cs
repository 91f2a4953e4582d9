/*
 * Opens the game's windows from a menu of buttons, each with sample data, so that they can be seen
 * without playing. Build binds the services first and adds Menu last, because Menu has them
 * injected. Every button goes through the Add overload that takes an action, which can also lay an
 * alert over whatever the action opened. Windows that wait for a loader or an opener to close them
 * go through OpenWhileLoading and OpenBriefly, both timed by BriefTime; PretendedLoader stands
 * between the menu, which starts it, and the loading screens, which ask it whether they may go.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Boot.Loading;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Core.Web;
using Gloamvale.Game.Ui.Framework.Widgets;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Alert;
using Gloamvale.Game.Ui.Popups.Blocker;
using Gloamvale.Game.Ui.Popups.Confirmation;
using Gloamvale.Game.Ui.Popups.ExitApp;
using Gloamvale.Game.Ui.Popups.Fade;
using Gloamvale.Game.Ui.Popups.GenericCoins;
using Gloamvale.Game.Ui.Popups.Queue;
using Gloamvale.Game.Ui.Popups.Toast;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Gallery.Interface;

/// <summary>A button for each common window.</summary>
public sealed class WindowsGallery : SceneDefinition
{
    /// <summary>
    /// Seconds, used both for the pretended loading and for the windows that the menu closes
    /// itself.
    /// </summary>
    private const float BriefTime = 2.5f;

    public override string Name => "Gallery/Windows";

    public override void Build(Scene scene)
    {
        // The three windows configured here are the ones for the queue that the "Queue" button
        // fills and opens.
        scene.Container.Install(new UiScenarioInstallerWrapper(
            new WindowQueueSettings(WindowType.ErrorPopup, 1, WindowQueueCondition.Always),
            new WindowQueueSettings(WindowType.NoInternetInfo, 3, WindowQueueCondition.Always),
            new WindowQueueSettings(WindowType.NoInternetRestriction, 2, WindowQueueCondition.Always)));
        scene.Container.BindInterfaces<AndroidBackButtonHandler>();
        // The menu needs the concrete type for Begin, and the loading screens need ILoader. Both
        // must get the same instance, or starting it from the menu would change nothing for the
        // screens.
        scene.Container.Bind<PretendedLoader>().As<ILoader>();
        scene.Add("Windows").Add<Menu>();
    }

    private sealed class Menu : Component
    {
        [Inject] private readonly IWindowHandler _windows = null!;
        [Inject] private readonly Container _container = null!;
        [Inject] private readonly PretendedLoader _loader = null!;
        private Element _buttons = null!;
        private Label _status = null!;
        private Toggle _stacks = null!;

        /// <summary>
        /// Builds new data at each read. The callback looks up _status only when the alert is
        /// acknowledged, long after OnWake has set it.
        /// </summary>
        private AlertPopupData Alert => new("Hush!", "The neighbour has heard something.", "Hide", () => _status.Text = "Acknowledged");

        protected override void OnWake()
        {
            // The order of -1 keeps the menu beneath canvases of order 0 and above, so that the
            // windows it opens can cover it.
            var canvas = Object.Add(new Canvas { Order = -1 });
            canvas.AddImage("Sky", SkinArt.Dusk).Filling();
            canvas.AddTitle().At(Anchor.Top, 0, 30).Text = "Windows";
            _status = canvas.AddHudPlate().At(Anchor.Bottom, 0, -20).AddHudText()
                .With(label => label.Text = "Escape closes, or asks to leave");
            var panel = canvas.AddPanel().Sized(1760).LaidOut(new Column(40));
            // Must exist before AddPopups and AddCovers, whose buttons all land in this grid.
            _buttons = panel.Add("Buttons").LaidOut(new Grid(new Vector2(304, 92), 24));
            AddPopups();
            AddCovers();
            AddSwitches(panel.AddRow(24));
        }

        private void AddPopups()
        {
            // The answer arrives in the callback as a bool and is only written to the status line.
            // The second button below uses the same callback.
            var question = new ConfirmationPopupData(
                "The cellar door", "It stands ajar, and something below is humming. Go down?", "Go down", "Not now",
                accepted => _status.Text = accepted ? "Accepted" : "Declined", closeButtonEnabled: true);
            // Nine short paragraphs with a blank line between them, to give the text window
            // something long to hold.
            var diary = string.Join("\n\n", Enumerable.Range(1, 9).Select(night => $"Night {night}. The lamp is lit again."));
            var coins = new GenericCoinsPopupOpenData
            {
                BodyKey = "Play the catapult once more?",
                Coins = 150,
                HasBlueButton = true,
                GreenButtonAction = () => _status.Text = "Paid",
            };

            Add("Confirmation", WindowType.ConfirmationPopup, question);
            // The with expression changes a copy, so the first button keeps its question without
            // the ad.
            Add("For an ad", WindowType.ConfirmationPopup, question with { acceptForAds = true });
            Add("Alert", WindowType.AlertPopup, Alert);
            // The text is looked up while the menu is built, not at the click, so a later change
            // of language would not reach this button.
            Add("Error", WindowType.ErrorPopup, new ErrorPopupData(Runtime.Texts.Get("SHOP_NOT_READY")));
            Add("Long text", WindowType.SimplePopupText, diary);
            Add("Coins", WindowType.GenericCoinsPopup, coins);
            Add("Duel won", WindowType.MiniGameCatapultWinPopup);
            Add("Duel lost", WindowType.MiniGameCatapultLosePopup);
            Add("Exit", WindowType.ExitAppPopup);
            Add("The end", WindowType.FinishGame);
            Add("Offline info", WindowType.NoInternetInfo);
            Add("Restriction", WindowType.NoInternetRestriction);
            Add("Settings", WindowType.SettingsPopup);
            Add("Cloud save", WindowType.CloudSaveWindow);
            // The three are opened in one go without waiting for any to close, which shows how the
            // window handler treats windows on top of each other.
            Add("Stack of three", () =>
            {
                _windows.OpenWindow(WindowType.NoInternetRestriction);
                _windows.OpenWindow(WindowType.GenericCoinsPopup, coins);
                _windows.OpenWindow(WindowType.AlertPopup, Alert);
            });
            Add("Queue", () =>
            {
                var queue = _container.Resolve<WindowHandlerWrapper>();
                // The queue is filled anew at each click, before it is asked for its first window.
                // Opening is asynchronous and not awaited, so a failure goes to the log.
                queue.PopulateQueue();
                queue.OpenMostPrioritizedWindow().Forget(Log);
            });
        }

        /// <summary>Windows that their opener closes. Here that is done after a few seconds.</summary>
        private void AddCovers()
        {
            var fake = new LoadingWindowOpenData(IsFakeLoading: true);
            var blackout = new ScreenBlocker.OpenData(ScreenBlocker.Type.FadeIn, null) { Duration = 1.5f };
            // The bare true is the open data of this window; the other two loading screens take a
            // LoadingWindowOpenData.
            Add("Start screen", () => OpenWhileLoading(WindowType.Preloader, true));
            Add("Loading", () => OpenWhileLoading(WindowType.LoadingWindow, fake));
            Add("Arcade", () => OpenWhileLoading(WindowType.SpaceArcadeLoadingWindow, fake));
            Add("Ad loading", () => OpenBriefly(WindowType.LoadingAds));
            Add("Notifier", () => OpenBriefly(WindowType.NoInternetNotifier));
            Add("Borders", () => OpenBriefly(WindowType.FadeEffectView, FadeEffectData.CinematicBorders));
            Add("Blocker", () => OpenBriefly(WindowType.ScreenBlocker, blackout));
            // The toast goes through the plain Add, so no timer of the menu closes it, unlike the
            // four above.
            Add("Toast", WindowType.PopupText, new PopupTextData("It is locked.", ShowBackground: true, CloseWidthClick: true));

            // Added to the menu's object once and used again at each click.
            var cover = Clipping.AddTo(Object);
            Add("Cover", () => cover.Clip(TypeClipping.Clipping));
        }

        private void AddSwitches(Element row)
        {
            var checker = _container.Resolve<InternetCheckerController>();
            row.AddText("Alert on top");
            // Made after the buttons, which is soon enough, because their handlers read it only
            // when clicked.
            _stacks = row.AddToggle("Alert on top");
            row.AddText("Offline").Padded(new Insets(40, 0, 0, 0));
            row.AddToggle("Offline").Changed += isOn => checker.PretendOffline = isOn;
        }

        private void OpenWhileLoading(WindowType type, object openData)
        {
            // The loader has to start before the window opens. Until then IsLoaded is true, and a
            // screen that asked at once would find nothing to wait for.
            _loader.Begin();
            _windows.OpenWindow(type, openData);
        }

        private void OpenBriefly(WindowType type, object? openData = null)
        {
            _windows.OpenWindow(type, openData);
            // Unscaled, so the window is closed after 2.5 real seconds even if it slows or stops
            // the game's time. It is closed by its type, as no handle to the opened window is
            // kept.
            Runtime.Tweens.Sequence(this).Pause(BriefTime).Call(() => _windows.CloseWindow(type)).Unscaled();
        }

        /// <summary>
        /// The open data is captured when the button is made, so each click passes the same object
        /// again.
        /// </summary>
        private void Add(string name, WindowType type, object? openData = null) => Add(name, () => _windows.OpenWindow(type, openData));

        /// <summary>
        /// The alert comes after the action, so that it lands on top of the window just opened. The
        /// toggle is read at the click and therefore applies to all buttons, whenever it was
        /// switched.
        /// </summary>
        private void Add(string name, Action action) => _buttons.AddButton(name, name, ButtonKind.Secondary).Clicked += () =>
        {
            action();
            if (_stacks.Value)
                _windows.OpenWindow(WindowType.AlertPopup, Alert);
        };
    }

    /// <summary>Gives the loading screens something to wait for.</summary>
    private sealed class PretendedLoader(Runtime runtime) : ILoader
    {
        /// <summary>
        /// Zero until Begin is called, so the loader counts as finished from the start.
        /// </summary>
        private double _end;

        /// <summary>
        /// Compares real time, which goes on while the game is paused. Begin at 10 seconds sets the
        /// end to 12.5, and from then on this is true again without any call to finish it.
        /// </summary>
        public bool IsLoaded => runtime.Clock.RealTime >= _end;

        public void Begin() => _end = runtime.Clock.RealTime + BriefTime;

        /// <summary>
        /// ILoader asks for this method, but there is nothing to release here: the clock alone
        /// decides when loading is over.
        /// </summary>
        public void HandleCloseLoadingPopup()
        {
        }
    }
}
