using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Core.Web;
using Gloamvale.Game.Ui.Framework.Popups.Alert;
using Gloamvale.Game.Ui.Framework.Popups.Confirmation;
using Gloamvale.Game.Ui.Framework.Popups.Error;
using Gloamvale.Game.Ui.Framework.Popups.Fade;
using Gloamvale.Game.Ui.Framework.Popups.GenericCoins;
using Gloamvale.Game.Ui.Framework.Queue;
using Gloamvale.Game.Ui.Framework.Widgets;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Gallery.Interface;

/// <summary>A button for each common window, and the widgets that windows are furnished with.</summary>
public sealed class WindowsGallery : SceneDefinition
{
    public override string Name => "Gallery/Windows";

    public override void Build(Scene scene)
    {
        scene.Container.Install(new UiScenarioInstallerWrapper(
            new WindowQueueSettings(WindowType.ErrorPopup, 1, WindowQueueCondition.Always),
            new WindowQueueSettings(WindowType.NoInternetInfo, 3, WindowQueueCondition.Always),
            new WindowQueueSettings(WindowType.NoInternetRestriction, 2, WindowQueueCondition.Always)));
        scene.Container.BindInterfaces<AndroidBackButtonHandler>();
        scene.Add("Windows").Add<Menu>();
    }

    private sealed class Menu : Component
    {
        [Inject] private readonly IWindowHandler _windows = null!;
        [Inject] private readonly Container _container = null!;
        private Element _buttons = null!;
        private Label _status = null!;

        protected override void OnWake()
        {
            var canvas = Object.Add(new Canvas { Order = -1 });
            canvas.AddImage("Sky", SkinArt.Dusk).Filling();
            canvas.AddTitle().At(Anchor.Top, 0, 30).Text = "Windows";
            _status = canvas.AddHudPlate().At(Anchor.Bottom, 0, -20).AddHudText()
                .With(label => label.Text = "Escape closes, or asks to leave");
            var panel = canvas.AddPanel().Sized(1760).LaidOut(new Column(40));
            _buttons = panel.Add("Buttons").LaidOut(new Grid(new Vector2(304, 92), 24));
            AddPopups();
            AddEffects();
            AddWidgets(panel.AddRow(36));
        }

        private void AddPopups()
        {
            var question = new ConfirmationPopupData(
                "The cellar door", "It stands ajar, and something below is humming. Go down?", "Go down", "Not now",
                accepted => _status.Text = accepted ? "Accepted" : "Declined", closeButtonEnabled: true);
            var alert = new AlertPopupData("Hush!", "The neighbour has heard something.", "Hide", () => _status.Text = "Acknowledged");
            var diary = string.Join("\n\n", Enumerable.Range(1, 9).Select(night => $"Night {night}. The lamp is lit again."));
            var coins = new GenericCoinsPopupOpenData
            {
                BodyKey = "Play the catapult once more?",
                Coins = 150,
                HasBlueButton = true,
                GreenButtonAction = () => _status.Text = "Paid",
            };

            Add("Confirmation", WindowType.ConfirmationPopup, question);
            Add("For an ad", WindowType.ConfirmationPopup, question with { acceptForAds = true });
            Add("Alert", WindowType.AlertPopup, alert);
            Add("Error", WindowType.ErrorPopup, new ErrorPopupData(Runtime.Texts.Get("SHOP_NOT_READY")));
            Add("Long text", WindowType.SimplePopupText, diary);
            Add("Coins", WindowType.GenericCoinsPopup, coins);
            Add("Exit", WindowType.ExitAppPopup);
            Add("The end", WindowType.FinishGame);
            Add("Offline info", WindowType.NoInternetInfo);
            Add("Restriction", WindowType.NoInternetRestriction);
            Add("Notifier", WindowType.NoInternetNotifier);
            Add("Settings", WindowType.SettingsPopup);
            Add("Cloud save", WindowType.CloudSaveWindow);
            Add("Stack of three", () =>
            {
                _windows.OpenWindow(WindowType.NoInternetRestriction);
                _windows.OpenWindow(WindowType.GenericCoinsPopup, coins);
                _windows.OpenWindow(WindowType.AlertPopup, alert);
            });
            Add("Queue", () =>
            {
                var queue = _container.Resolve<WindowHandlerWrapper>();
                queue.PopulateQueue();
                queue.OpenMostPrioritizedWindow().Forget(Log);
            });
        }

        private void AddEffects()
        {
            var cover = Clipping.AddTo(Object);
            Add("Cover", () => cover.Clip(TypeClipping.Clipping));
            Add("Borders", () =>
            {
                if (_windows.IsOpen(WindowType.FadeEffectView))
                    _windows.CloseWindow(WindowType.FadeEffectView);
                else
                    _windows.OpenWindow(WindowType.FadeEffectView, FadeEffectData.CinematicBorders);
            });
        }

        private void AddWidgets(Element row)
        {
            var checker = _container.Resolve<InternetCheckerController>();
            row.AddText("Offline");
            row.AddToggle("Offline").Changed += isOn => checker.PretendOffline = isOn;

            var slider = row.AddSlider("Danger", 240);
            slider.Object.Add(new SliderHelper(row.AddText().Sized(110)));
            var danger = row.Add<GradientProgressBar>("Gradient").Sized(200, 40);
            slider.Changed += value => danger.Value = value;
            slider.Value = 0.35f;

            var arrow = row.AddIconButton("Flip", Icons.Down, size: 80);
            arrow.Object.Add<ButtonFliper>();
            arrow.Add<RedNotifyDotController>("Dot").Enable();
            new UiTimerController(row.AddText().Sized(170), @"hh\:mm\:ss").StartTimer(DateTime.Now.AddHours(2));
        }

        private void Add(string name, WindowType type, object? openData = null) => Add(name, () => _windows.OpenWindow(type, openData));

        private void Add(string name, Action action) => _buttons.AddButton(name, name, ButtonKind.Secondary).Clicked += action;
    }
}
