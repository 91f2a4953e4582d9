/*
 * Checks single interface parts: progress bar, swipe pad, slider label, card, floating sign,
 * countdown, covers, camera effect and offline blockers. Parts that need nothing else run in a
 * bare TestRuntime, while the countdown and the offline blockers take services from a TestGame.
 * The usual pattern is to create the part, subscribe to its events, let a set time pass with Run
 * or Step, and compare its state with exact numbers. The durations are chosen just before or after
 * a change is due, so altering a part's timing means altering them too.
 */
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Core.Web;
using Gloamvale.Game.Ui.Framework.Widgets;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.NoInternet;
using static Gloamvale.Game.Ui.Framework.Widgets.SwipeClickHandler;

namespace Gloamvale.Tests.Game.Windows;

public sealed class WidgetTests
{
    /// <summary>
    /// Red jumps from 0.49 to 1 when the value reaches 0.5, and from there green sinks, to 0.4 at
    /// 0.75. Reverse is no mere mirror image: at 0.5 it already has green at 0.4.
    /// </summary>
    [Theory]
    [InlineData(false, 0.49f, 0.49f, 0.8f)]
    [InlineData(false, 0.5f, 1, 0.8f)]
    [InlineData(false, 0.75f, 1, 0.4f)]
    [InlineData(true, 0.5f, 1, 0.4f)]
    [InlineData(true, 1, 0, 0.8f)]
    public void TheBarTakesItsColourFromItsValue(bool reverse, float value, float red, float green)
    {
        using var test = new TestRuntime();
        var bar = test.AddCanvas().Add<GradientProgressBar>("Bar").With(b => b.Reverse = reverse);
        // The bar stays hidden until it has been given a value.
        Assert.False(bar.Bar!.Shown);

        bar.Value = value;

        // The distance takes in all three channels, so blue has to be 0 as well.
        Assert.True(bar.Bar.Shown && Vector3.Distance(new Vector3(red, green, 0), bar.Bar.Color.ToVector3()) < 0.001f);
    }

    /// <summary>
    /// A drag of 15 still counts as a click and one of 20 as a swipe. With (10, -30) the longer
    /// axis decides, and a negative y is upwards.
    /// </summary>
    [Theory]
    [InlineData(0, 0, ActionType.Click)]
    [InlineData(15, 0, ActionType.Click)]
    [InlineData(-20, 0, ActionType.SwipeLeft)]
    [InlineData(10, -30, ActionType.SwipeUp)]
    [InlineData(0, 30, null)]
    public void APressIsOneClickOrOneAllowedSwipe(int x, int y, ActionType? expected)
    {
        using var test = new TestRuntime();
        var handler = test.AddCanvas().AddImage("Pad").Filling().Object.Add<SwipeClickHandler>();
        // Only left and right are added, yet clicks and upward swipes are heard too; a downward
        // drag is not allowed and must give nothing, not even a click.
        handler.AddAllowedAction(ActionType.SwipeLeft);
        handler.AddAllowedAction(ActionType.SwipeRight);
        var heard = new List<ActionType>();
        handler.OnSwipeClick += heard.Add;
        test.Step();

        test.Drag(new Vector2(300), new Vector2(300 + x, 300 + y));

        Assert.Equal(expected is { } action ? [action] : [], heard);
    }

    /// <summary>
    /// 0.359 would round to 36 but must show 35. As a float 0.53 lies slightly below its written
    /// value, so careless cutting would give 52.
    /// </summary>
    [Theory]
    [InlineData(0.359f, "35%")]
    [InlineData(0.53f, "53%")]
    public void APercentageIsCutOffNotRounded(float value, string shown)
    {
        using var test = new TestRuntime();
        var slider = test.AddCanvas().Add<Slider>("Slider");
        slider.Object.Add(new SliderHelper(slider.AddLabel("Percent")));

        slider.SetSilently(value);
        test.Step();

        Assert.Equal([shown], test.Texts());
    }

    [Fact]
    public void TwoQuickFlipsBringACardBack()
    {
        using var test = new TestRuntime();
        var card = test.AddCanvas().AddImage("Card").Object.Add<Fliper>();

        card.Flip();
        // The second flip comes after only 0.1 seconds. The card must still end at its starting
        // rotation, which a turn simply added to a half-way angle would miss.
        test.Run(0.1f);
        card.Flip();
        test.Run(1);

        Assert.Equal(0, Rotations.Between(card.Object.LocalRotation, Quaternion.Identity), 0.1f);
    }

    /// <summary>
    /// The scale is the distance left to the zone's edge at 10, between 0.1 and 1: 9.5 gives 0.5,
    /// 9.95 would give 0.05 but is held at 0.1, and 5 is held at 1. At 12 there is no label.
    /// </summary>
    [Theory]
    [InlineData(5, 1f)]
    [InlineData(9.5f, 0.5f)]
    [InlineData(9.95f, 0.1f)]
    [InlineData(12, null)]
    public void AFloatingLabelGrowsAsThePlayerComesNear(float distance, float? scale)
    {
        using var test = new TestRuntime();
        var sign = test.Runtime.CreateObject("Sign").Add<BillboardTextView>();
        sign.ActivationZone.Radius = 10;
        // The player starts inside the zone, so the row with 12 tests leaving it and not merely
        // staying outside.
        var player = test.Runtime.CreateObject("Player", new Vector3(1, 0, 0));
        player.Layer = Layers.Player;
        player.Add(new Camera { IsMain = true });
        player.Add(new SphereCollider { Radius = 0.3f });
        player.Add(new Body { IsKinematic = true });
        test.Step(2);

        player.Position = new Vector3(distance, 0, 0);
        test.Step(3);

        // -1 stands for a missing label on both sides, as no real scale is negative here.
        Assert.Equal(scale ?? -1, sign.Object.GetInChildren<WorldText>()?.Object.LocalScale.X ?? -1, 0.001f);
    }

    [Fact]
    public void ACountdownFollowsTheGamesClockTimesOutOnceAndCanBeRestartedByItsListener()
    {
        using var game = new TestGame();
        var clock = new SettableTime();
        // Built by hand around the settable clock, so the test can let days pass in a few frames.
        var time = new TimeHelper(game.Get<ActualTime>(), clock);
        var label = game.Test.AddCanvas().AddLabel("Timer");
        var (timer, timeOuts) = (new UiTimerController(label), 0);
        timer.SetTimeHelper(time);
        timer.OnTimeOut += () =>
        {
            // Only the first time-out starts a new countdown, from within the event itself. The
            // timer must keep that new start and not mark itself as finished afterwards.
            if (++timeOuts == 1)
                timer.StartTimer(time.NowDateTime.AddHours(5));
        };

        // Text that is no date is refused with false and does not throw.
        Assert.False(timer.StartTimer("soon"));
        timer.StartTimer(time.NowDateTime + new TimeSpan(2, 3, 4, 0));
        Assert.Equal("02D 03H 04M", label.Text);
        Pass(TimeSpan.FromDays(3));
        Assert.Equal(("00D 05H 00M", 1, false), (label.Text, timeOuts, timer.IsTimeOut));
        Pass(TimeSpan.FromDays(1));
        // Another day after the second time-out checks that a finished timer stays quiet: the
        // count remains 2.
        Pass(TimeSpan.FromDays(1));
        Assert.Equal(("00D 00H 00M", 2, true), (label.Text, timeOuts, timer.IsTimeOut));

        void Pass(TimeSpan span)
        {
            clock.Now += span;
            game.Test.Step(3);
        }
    }

    [Theory]
    [InlineData(TypeClipping.Clipping, 0)]
    [InlineData(TypeClipping.FadeIn, 1)]
    [InlineData(TypeClipping.FadeOut, 0)]
    public void TheCoverSaysWhenItHidesEverythingAndWhenItIsDone(TypeClipping type, float lastOpacity)
    {
        using var test = new TestRuntime();
        var cover = Clipping.AddTo(test.Runtime.CreateObject("Cinematic"));
        var heard = new List<(string, float)>();
        // The opacity is noted at the moment of the event, which shows that "half" comes when the
        // cover hides everything.
        cover.HalfFade += () => heard.Add(("half", cover.Opacity));
        cover.FinishFade += () => heard.Add(("finish", cover.Opacity));

        cover.Clip(TypeClipping.Clipping);
        test.Run(0.1f);
        // This replaces a fade that is 0.1 seconds old. Exactly one "half" and one "finish" may be
        // heard, so the two calls must not both report.
        cover.Clip(type);
        test.Run(2);

        Assert.Equal([("half", 1), ("finish", lastOpacity)], heard);
    }

    [Fact]
    public void DizzinessTakesItsTimeWhateverTheFirstFrameTook()
    {
        using var test = new TestRuntime();
        var camera = test.Runtime.CreateObject("Eye").Add<Camera>();
        var effect = camera.Object.Add<DrunkEffect>();
        // One long frame just before the start. The effect reaches 0.5 in 2.5 seconds, or 0.2 a
        // second, so counting these 0.3 seconds would add 0.06 and break the tolerance of 0.01.
        test.Runtime.Step(0.3f);

        effect.StartDrunkIn();
        test.Run(2.5f);
        Assert.Equal(0.5f, camera.Wobble, 0.01f);
        effect.StartDrunkOut();
        test.Run(1.6f);
        Assert.Equal((0, false), (camera.Wobble, effect.IsDrunk));
    }

    [Fact]
    public void APanelIsBlockedAtOnceOfflineButDimsOnlyIfThatLasts()
    {
        using var game = new TestGame();
        game.LoadWithWindows();
        var (checker, panel) = (game.Get<InternetCheckerController>(), game.Test.AddCanvas().Add("Panel"));
        var button = panel.Add<Button>("Buy");
        using var blocker = game.Get<NoInternetDisablerFactory>().Create(panel, button, scale: 2, manageButtonState: false);

        (bool Offline, float Seconds)[] spells = [(true, 9), (false, 5), (true, 12.5f), (false, 2.5f)];
        // The query is lazy and its steps change the connection and run the game, so it must be
        // walked through only once; ToList in the assertion does that.
        var states = spells.Select(spell =>
        {
            checker.PretendOffline = spell.Offline;
            game.Test.Run(spell.Seconds);
            return (button.IsInteractable, panel.Opacity);
        });

        // After 9 seconds offline the button is locked but the panel is still at full opacity;
        // after 12.5 it has dimmed to 0.5. Coming back online undoes both.
        Assert.Equal([(false, 1), (true, 1), (false, 0.5f), (true, 1)], states.ToList());
    }

    [Fact]
    public void TheMapIsCoveredOnlyAfterALongSpellOfflineEvenIfTheConnectionFlickered()
    {
        using var game = new TestGame();
        game.LoadWithWindows();
        var (checker, cover) = (game.Get<InternetCheckerController>(), game.Test.AddCanvas().AddImage("Cover"));
        using var blocker = game.Test.Await(game.Get<NoInternetDisablerFactory>().Create(cover, scale: 1));
        var heard = new List<bool>();
        blocker.OnMinimapHideChange += heard.Add;

        (bool Offline, float Seconds)[] spells = [(false, 1), (true, 9), (false, 0.5f), (true, 12.5f), (false, 2.5f)];
        var states = spells.Select(spell =>
        {
            checker.PretendOffline = spell.Offline;
            game.Test.Run(spell.Seconds);
            return (cover.Shown, cover.Opacity);
        });

        Assert.Equal([(false, 0), (true, 0), (true, 0), (true, 1), (false, 0)], states.ToList());
        Assert.Equal([true, false, true], heard);
    }

    [Fact]
    public void APopupLeavesInTwoStepsAndComesBackWithItsWholeTint()
    {
        using var test = new TestRuntime();
        // A stopped clock shows that the fades also work while the game is paused.
        test.Runtime.Clock.TimeScale = 0;
        var canvas = test.AddCanvas();
        var (tint, root, ended) = (canvas.AddImage("Tint", color: Color.Hex(0, 0.6f)), canvas.Add("Root"), false);

        canvas.ScaleFadeOut(tint, root, 0.3f, () => ended = true);
        test.Run(0.5f);
        // After 0.5 seconds the root has shrunk to 0, but the second step is still running, so the
        // callback has not been called.
        Assert.Equal((0, false), (root.Object.LocalScale.X, ended));
        canvas.ScaleFadeIn(tint, root, 0.3f);
        test.Run(0.34f);

        // Coming back in mid-fade must restore the tint's full 0.6, not the part that was left,
        // and the callback of the broken-off fade must never run.
        Assert.Equal((1, 0.6f, false), (root.Object.LocalScale.X, tint.Opacity * tint.Color.A, ended));
    }
}
