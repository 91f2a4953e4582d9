/*
 * Feeds keys, pointer and movements to the runtime's input by hand and checks what the next frames
 * make of them. What is fed waits until Step, which turns it into the state that the queries read,
 * so the order of feeding and stepping is the point of each test.
 */
namespace Gloamvale.Tests.Engine.Input;

public sealed class InputTests
{
    [Fact]
    public void ATapWithinOneFrameIsSeenAndMovementsAreMerged()
    {
        using var test = new TestRuntime();
        var input = test.Runtime.Input;
        input.Actions.BindButton("Jump", Key.Space, Key.PadSouth);
        input.FeedKey(Key.PadSouth, isDown: true);
        input.FeedKey(Key.PadSouth, isDown: false);
        input.FeedMovement(new Vector2(3, 1));
        input.FeedMovement(new Vector2(4, 1));

        // Press and release fall into one frame, so both are told at once. The movements add up to
        // (3 + 4, 1 + 1) = (7, 2), and the next frame starts from zero.
        test.Step();
        Assert.True(input.Actions.WasPressed("Jump") && input.Actions.WasReleased("Jump"));
        Assert.Equal(new Vector2(7, 2), input.MouseMovement);

        test.Step();
        Assert.False(input.Actions.WasPressed("Jump"));
        Assert.Equal(Vector2.Zero, input.MouseMovement);
    }

    [Fact]
    public void AClickInALongFrameIsSeenWhereItHappened()
    {
        using var test = new TestRuntime();
        var input = test.Runtime.Input;
        input.FeedPointer(new Vector2(10, 10));
        input.FeedKey(Key.MouseLeft, isDown: true);
        input.FeedKey(Key.MouseLeft, isDown: false);
        input.FeedPointer(new Vector2(500, 10));

        // The frame ends at the place of the click, and the later movement waits for the next one.
        // Otherwise the click would land at 500.
        test.Step();
        Assert.Equal(10, input.PointerPosition.X);
        test.Step();
        Assert.Equal(500, input.PointerPosition.X);
    }

    [Fact]
    public void LosingTheFocusLetsGoOfHeldKeys()
    {
        using var test = new TestRuntime();
        var input = test.Runtime.Input;
        input.FeedKey(Key.W, isDown: true);
        test.Step();
        // No frame passes before the focus is lost, so this press is still waiting and must not
        // leave A held afterwards.
        input.FeedKey(Key.A, isDown: true);

        test.Runtime.SetFocus(false);
        test.Step();

        Assert.True(input.WasReleased(Key.W));
        Assert.False(input.IsHeld(Key.W) || input.IsHeld(Key.A));
    }

    [Fact]
    public void ThePointerIsCaughtAgainWhenWhoeverNeededItIsDestroyed()
    {
        using var test = new TestRuntime();
        var input = test.Runtime.Input;
        var window = test.Runtime.CreateObject("Window");
        input.WantsPointerCaught = true;
        // The need is bound to the window's life: destroying it is enough, without a second call
        // that takes the need back.
        input.NeedPointer(window, true);
        Assert.False(input.IsPointerCaught);

        window.Destroy();
        test.Step();

        Assert.True(input.IsPointerCaught);
    }
}
