/*
 * Furnishes a grid of captioned cards, each holding one small widget wired to a control that
 * exercises it. Build installs the services, sets up the blocks and the camera, and hands the
 * camera's DrunkEffect to Cards, which makes the grid as it wakes and fills it. Pictures and
 * values are added at once, while the two asynchronous parts run on their own. Some cards act on
 * shared services, so the switches for the left hand and for being offline reach past their own
 * card.
 */
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Engine.Interface.Typography;
using Gloamvale.Game.Boot.Loading;
using Gloamvale.Game.Core.Web;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Widgets;
using Gloamvale.Game.Ui.Level.Hud;
using Gloamvale.Game.Ui.Popups.NoInternet;
using Gloamvale.Game.Ui.Popups.Queue;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Gallery.Interface;

/// <summary>The small parts that windows are furnished with, a card for each, before a view that tilts after the mouse.</summary>
public sealed class WidgetsGallery : SceneDefinition
{
    public override string Name => "Gallery/Widgets";

    public override void Build(Scene scene)
    {
        scene.Container.Install(new UiScenarioInstallerWrapper());
        var lawn = scene.AddLawn();
        // Thirteen blocks stand 3 apart, from x = -18 to 18. In C# the remainder keeps the sign of
        // i, so the depth takes three values: -5 gives 12 - 4 = 8, even numbers give 12, and 5
        // gives 12 + 4 = 16. The different distances make the tilt of the view easy to see.
        for (var i = -6; i <= 6; i++)
            scene.Root.AddBlock(lawn.Position + new Vector3(i * 3, 2, 12 + i % 2 * 4), new Vector3(1.5f, 3, 1.5f), 0xB9787A);

        var eye = scene.Root.AddChild("Eye", new Vector3(0, 1.5f, 0));
        eye.Add(new Camera { IsMain = true });
        eye.Add<SpriteParallax>();
        scene.Add("Widgets").Add(new Cards(eye.Add<DrunkEffect>()));
    }

    private sealed class Cards(DrunkEffect dizziness) : Component
    {
        [Inject] private readonly Container _container = null!;
        /// <summary>
        /// The parent of all cards. OnWake sets it before the Add methods run, because AddCard
        /// relies on it.
        /// </summary>
        private Element _grid = null!;

        protected override void OnWake()
        {
            _grid = Object.Add<Canvas>().Add("Cards").LaidOut(new Grid(new Vector2(420, 200), 24, Columns: 4));
            AddPictures();
            AddValues();
            // Neither task is awaited, so a slow one does not hold up the other cards, and its
            // failure goes to the log instead of being lost.
            AddTexts().Forget(Log);
            AddOffline().Forget(Log);
        }

        private void AddPictures()
        {
            var row = AddCard("Grey");
            var grey = row.AddIcon(Icons.Apple, 84).Object.Add(new GrayScaleImage(isGrayScaleOnStart: true));
            // The toggle says "colour" and the image is asked for grey, hence the negation. The
            // image starts out grey, which matches a toggle that is off.
            row.AddToggle("Colour").Changed += isOn => grey.SetGrayScale(!isOn);

            row = AddCard("Flip, dot, spin");
            var arrow = row.AddIconButton("Flip", Icons.Down, size: 80);
            arrow.Object.Add<ButtonFliper>();
            arrow.Add<RedNotifyDotController>("Dot").Enable();
            row.AddIcon(Icons.GoldStar, 84).Object.Add(new RotationImageUI(90));

            row = AddCard("Left-handed");
            var (settings, flipper) = (_container.Resolve<SettingsHolder>(), new UIFliper());
            // The flipper is made with new and not by the container, so its dependencies have to
            // be filled in by hand, and that before it joins the object below.
            _container.Inject(flipper);
            var mirrored = row.AddRow(12);
            mirrored.AddIcon(Icons.Door, 64);
            mirrored.AddIcon(Icons.Gem, 64);
            mirrored.Object.Add(flipper);
            // The stored setting is put into the toggle before the handler is attached, so that
            // showing it does not write it back.
            row.AddToggle("LeftHanded").With(toggle => toggle.Value = settings.LeftHanded).Changed += isOn => settings.LeftHanded = isOn;

            var picture = AddCard("Click or swipe").AddImage("Picture").Sized(192, 108);
            var action = picture.AddHudText();
            picture.Object.Add(new SetSpriteFromResources(LoadingScreen.DefaultPicture));
            var swipes = picture.Object.Add<SwipeClickHandler>();
            // Allows each value of ActionType, so the label can name whichever gesture the handler
            // recognises.
            Array.ForEach(Enum.GetValues<SwipeClickHandler.ActionType>(), swipes.AddAllowedAction);
            swipes.OnSwipeClick += swipe => action.Text = $"{swipe}";
        }

        private void AddValues()
        {
            var row = AddCard("Percentage");
            var slider = row.AddSlider("Danger", 240);
            slider.Object.Add(new SliderHelper(row.AddText().Sized(110)));
            var danger = AddCard("Gradient").Add<GradientProgressBar>("Gradient").Sized(320, 40);
            // One slider drives the widgets of two cards, its own percentage and the gradient
            // beside it. The starting value comes after both are connected, so that they can
            // follow it.
            slider.Changed += value => danger.Value = value;
            slider.Value = 0.35f;

            // The colons are escaped as a custom TimeSpan format demands. There "hh" is the hours
            // part and leaves out whole days, which two hours never reach.
            new UiTimerController(AddCard("Countdown").AddText(), @"hh\:mm\:ss").StartTimer(DateTime.Now.AddHours(2));

            AddCard("Dizzy").AddToggle("Dizzy").Changed += isOn =>
            {
                // The flag is raised whichever way the toggle goes, and only the call after it
                // depends on isOn. The cast gives the conditional a delegate type, so that its
                // result can be invoked.
                dizziness.IsDrunk = true;
                (isOn ? dizziness.StartDrunkIn : (Action)dizziness.StartDrunkOut)();
            };
        }

        private async Task AddTexts()
        {
            var version = AddCard("Version, in a preset").AddText();
            version.Object.Add<VersionText>();
            version.Object.Add(new TextMaterialPreset(new Dictionary<string, TextStyle> { ["en"] = SkinText.Title }));

            var row = AddCard("Pooled text");
            // The view is popped straight into the card's row. Everything after the await runs
            // only once it is there, and a null result would throw at the assignment below and end
            // up in the log through Forget.
            var pooled = await _container.Resolve<ViewPool>().PopAsync<ComplexTextUi>(ComplexTextUi.Key, row.Object);
            (pooled!.Text, pooled.Color) = ("12 <sprite=0>", SkinColors.Amber);
        }

        private async Task AddOffline()
        {
            var (checker, blockers) = (_container.Resolve<InternetCheckerController>(), _container.Resolve<NoInternetDisablerFactory>());
            var row = AddCard("Offline");
            // The checker is the shared one from the container, so this switch concerns both
            // blockers made below: the one for the gift button and the one for the map's cover.
            row.AddToggle("Offline").Changed += isOn => checker.PretendOffline = isOn;
            var gift = row.AddIconButton("Gift", Icons.Gift, ButtonKind.Positive);
            blockers.Create(gift, gift, scale: 2);

            var map = AddCard("Map cover").AddIcon(Icons.Globe, 96);
            // The negative inset makes the cover reach 8 beyond the globe on each side.
            await blockers.Create(map.AddImage("Cover", SkinArt.Well).Filling(-8), scale: 2);
        }

        private Element AddCard(string caption)
        {
            // What is returned is the growing row beneath the caption and not the card, so callers
            // add their widgets there and the caption stays on top.
            var card = _grid.AddCard();
            card.AddNote(caption);
            return card.AddRow(20).Growing();
        }
    }
}
