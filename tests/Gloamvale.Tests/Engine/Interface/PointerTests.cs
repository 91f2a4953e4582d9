/*
 * Feeds clicks, drags, wheel turns and keys into a TestRuntime and checks which control answers
 * and in what order. Each test builds its own canvases, lets at least one step pass so that they
 * are laid out, then points at places measured from Middle. Results are gathered by handlers in a
 * string or list, or read from the controls afterwards. Listener and Thrower are components hung
 * on interface objects to hear the raw pointer calls.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Pointing;

namespace Gloamvale.Tests.Engine.Interface;

public sealed class PointerTests
{
    /// <summary>
    /// A control that is given a size but no position lies around this point, so offsets from it
    /// are offsets from the control's centre.
    /// </summary>
    private static readonly Vector2 Middle = new(640, 360);

    /// <summary>
    /// The changes add up, each working on what the one before left. A canvas that is not
    /// interactable still stops the click, hence the empty third entry, while one that ignores the
    /// pointer lets it through to "U". In the last change the canvas falls to order 0, below 2, yet
    /// the button's own override of 5 puts it on top.
    /// </summary>
    [Fact]
    public void TheTopmostGetsTheClickAsOrdersAndGroupsChange()
    {
        using var test = new TestRuntime();
        var (upper, lower) = (test.AddCanvas(2), test.AddCanvas(1));
        var clicked = "";
        upper.Add<Button>("Upper").Sized(100, 100).Clicked += () => clicked += "U";
        var lifted = lower.Add<Button>("Lower").Sized(100, 100);
        lifted.Clicked += () => clicked += "L";

        Action[] changes =
        [
            () => { },
            () => lower.Order = 3,
            () => lower.Interactable = false,
            () => lower.IgnoresPointer = true,
            () =>
            {
                lower.Order = 0;
                lower.Interactable = true;
                lower.IgnoresPointer = false;
                lifted.OrderOverride = 5;
            },
        ];
        foreach (var change in changes)
        {
            change();
            // Time must pass before the click, since a click soon after a change can miss what has
            // just appeared there.
            test.Run(0.5f);
            test.Click(Middle);
            clicked += ",";
        }

        Assert.Equal("U,L,,U,L,", clicked);
    }

    /// <summary>
    /// A move of 3 units still counts as a click, one of 200 as a drag. After a drag the order is
    /// up, then the drop on the target, then the end on the dragged object, with no click.
    /// </summary>
    [Fact]
    public void ADragEndsInADropAndIsNoClick()
    {
        using var test = new TestRuntime();
        var canvas = test.AddCanvas();
        var heard = new List<string>();
        foreach (var (name, x) in new[] { ("A", 0), ("B", 200) })
            canvas.AddImage(name).At(Anchor.Center, x).Sized(100, 100).With(image => image.CatchesPointer = true)
                .Object.Add(new Listener(heard));
        test.Step();

        test.Drag(Middle, Middle + new Vector2(3, 0));
        test.Drag(Middle, Middle + new Vector2(200, 0));

        Assert.Equal(["A down", "A up", "A click", "A down", "A drag 200", "A up", "B drop A", "A end"], heard);
    }

    [Fact]
    public void AListScrollsUnderItsButtonsAndHidesThoseOutsideItsMask()
    {
        using var test = new TestRuntime();
        var list = test.AddCanvas().Add<ScrollArea>("List").Sized(200, 200);
        list.Content = list.AddColumn();
        var clicked = new List<int>();
        foreach (var i in Enumerable.Range(0, 10))
            list.Content.Add<Button>($"Row{i}").Sized(null, 100).Clicked += () => clicked.Add(i);
        test.Step();

        // The list reaches 100 units from Middle, so 150 is outside its mask, where a row of the
        // content would otherwise be hit. The drag after it starts and ends inside, over rows, and
        // must not click them either.
        test.Click(Middle + new Vector2(0, 150));
        test.Drag(Middle + new Vector2(0, 90), Middle - new Vector2(0, 90));
        Assert.Empty(clicked);
        Assert.True(list.Offset > 180);

        // The wheel takes the list to its end, where the fraction is exactly 1. The lowest 100
        // units then show the last row, so a click 50 below the centre gives 9.
        test.Runtime.Input.FeedWheel(new Vector2(0, -50));
        test.Step();
        test.Click(Middle + new Vector2(0, 50));
        Assert.Equal(1, list.Fraction);
        Assert.Equal([9], clicked);
    }

    /// <summary>
    /// Turned by 90 degrees, the slider runs down the screen from -100 to 100. A press at 42 is
    /// (100 + 42) / 200 = 0.71 of the way, which rounds to 7 of 10, and the far end of the drag is
    /// held at 10. Setting 2 again after the silent 2 changes nothing and is not heard, while -5 is
    /// held at 0 and is.
    /// </summary>
    [Fact]
    public void ASliderFollowsThePointerWhenTurnedAndIsSilentOnlyWhenAsked()
    {
        using var test = new TestRuntime();
        var slider = test.AddCanvas().Add<Slider>("Slider").Sized(200, 40).Turned(90).With(s => (s.Max, s.WholeNumbers) = (10, true));
        var heard = new List<float>();
        slider.Changed += heard.Add;
        test.Step();

        test.Drag(Middle + new Vector2(0, 42), Middle + new Vector2(300, 300));
        slider.SetSilently(2);
        slider.Value = 2;
        slider.Value = -5;

        Assert.Equal([7, 10, 0], heard);
    }

    [Fact]
    public void ACaughtPointerIsTheMiddleUntilACanvasNeedsIt()
    {
        using var test = new TestRuntime();
        var canvas = test.AddCanvas();
        var toggle = canvas.Add<Toggle>("Toggle").Sized(50, 50);
        test.Runtime.Input.WantsPointerCaught = true;
        test.Step();

        // While the pointer is caught its own position does not count, so this click in the corner
        // turns the toggle on. After the canvas asks for the pointer the same click misses; had it
        // hit, the toggle would be off again.
        test.Click(Vector2.Zero);
        canvas.NeedsPointer = true;
        test.Step();
        test.Click(Vector2.Zero);

        Assert.True(toggle.Value);
        canvas.Object.Destroy();
        test.Step();
        Assert.True(test.Runtime.Input.IsPointerCaught);
    }

    [Fact]
    public void ACanvasThatOpensTakesNoPressFromBeforeItsFirstPictureHoweverLateThatCame()
    {
        using var test = new TestRuntime();
        var canvas = test.AddCanvas().With(opening => (opening.NeedsPointer, opening.Shown) = (true, false));
        var toggle = canvas.Add<Toggle>("Toggle").Sized(50, 50);
        test.Step();
        canvas.Shown = true;
        // Lays the canvas out without a step, so the toggle has its place but no picture of it has
        // been shown when the press arrives.
        test.Runtime.Interface.LayOut();

        test.Runtime.Input.FeedPointer(Middle);
        test.Runtime.Input.FeedKey(Key.MouseLeft, isDown: true);
        test.Runtime.Input.FeedKey(Key.MouseLeft, isDown: false);
        // Press and release are handled in one long step, so the length of the step alone must not
        // make the press valid.
        test.Runtime.Step(1);
        Assert.False(toggle.Value);

        test.Click(Middle);
        Assert.True(toggle.Value);
    }

    /// <summary>As in the shop: the second of two clicks on "See more" must not buy the item that has come in its place.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheSecondOfTwoQuickClicksDoesNotHitWhatTheFirstOneHasShown(bool inItsOwnWindow)
    {
        using var test = new TestRuntime();
        var canvas = test.AddCanvas();
        var price = canvas.Add<Toggle>("Price").Sized(100, 100);
        var beside = canvas.Add<Toggle>("Beside").At(Anchor.Center, 200).Sized(100, 100);
        // The button lies exactly over the price. In its own window it covers a price that is
        // shown all along; otherwise both share a canvas and the price stays hidden until the
        // button is clicked.
        var turn = (inItsOwnWindow ? test.AddCanvas(1) : canvas).Add<Button>("Turn").Sized(100, 100);
        if (!inItsOwnWindow)
            price.Shown = false;
        turn.Clicked += () => (turn.Shown, price.Shown) = (false, true);
        test.Run(1);

        test.Click(Middle);
        test.Run(0.1f);
        test.Click(Middle + Vector2.One);
        Assert.Equal((false, false), (turn.Shown, price.Value));

        // A click on another spot is taken at once, and after it the price can be clicked without
        // a further wait.
        test.Click(Middle + new Vector2(200, 0));
        test.Click(Middle);
        Assert.Equal((true, true), (beside.Value, price.Value));
    }

    [Fact]
    public void AHandlerThatThrowsIsNamedInTheLog()
    {
        using var test = new TestRuntime();
        test.AddCanvas().Add<Button>("Trap").Sized(100, 100).Object.Add<Thrower>();
        test.Step();

        test.Click(Middle);

        Assert.Single(test.TakeExceptions());
        Assert.Equal(["Thrower on Canvas/Trap: snap"], test.Logged(LogKind.Exception));
    }

    /// <summary>
    /// Throws on the press already. The log line is made of the component's type, the path of its
    /// object and the exception's message.
    /// </summary>
    private sealed class Thrower : Component, IPointerTarget
    {
        public void OnPointerDown(in PointerEvent pointer) => throw new InvalidOperationException("snap");
    }

    /// <summary>
    /// Several listeners write to the one list they are given, so it shows the order of calls
    /// between objects as well as within one.
    /// </summary>
    private sealed class Listener(List<string> heard) : Component, IPointerTarget, IDragTarget, IDropTarget
    {
        public void OnPointerDown(in PointerEvent pointer) => heard.Add($"{Object.Name} down");

        public void OnPointerUp(in PointerEvent pointer) => heard.Add($"{Object.Name} up");

        public void OnPointerClick(in PointerEvent pointer) => heard.Add($"{Object.Name} click");

        public void OnDrag(in PointerEvent pointer) => heard.Add($"{Object.Name} drag {pointer.Delta.X}");

        public void OnDragEnd(in PointerEvent pointer) => heard.Add($"{Object.Name} end");

        public void OnDrop(in PointerEvent pointer) => heard.Add($"{Object.Name} drop {pointer.Dragged?.Name}");
    }
}
