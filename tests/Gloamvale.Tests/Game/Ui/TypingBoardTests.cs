/*
 * Tests writing with a pad on the on-screen board, and a keyboard taking over halfway. Every pad
 * press is followed by half a second, so the board can open, move or close before the next.
 */
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Tests.Game.Ui;

public sealed class TypingBoardTests
{
    [Fact]
    public void APadAloneWritesWhatTheFieldTakesAndItsOtherButtonsEraseAndSend()
    {
        using var test = new TestRuntime();
        var sent = "";
        var field = test.AddCanvas().AddTextField("Code").With(code => (code.MaxLength, code.Accepts) = (3, char.IsAsciiDigit));
        field.Submitted += text => sent = text;
        test.Press(Key.PadGuide);
        test.Run(0.5f);

        // The board has the digits 0 to 4 above 5 to 9.
        Press(Key.PadSouth, Key.PadSouth, Key.PadDown, Key.PadSouth, Key.PadWest,
            Key.PadRight, Key.PadSouth, Key.PadRight, Key.PadSouth, Key.PadSouth);
        // The presses open the board, write 0, go down to 5, write and erase it, then write 6 and
        // 7. The last 7 is refused, as the field holds three characters.
        Assert.Equal(("067", ""), (field.Value, sent));
        Press(Key.PadNorth);
        Assert.Equal(("067", false, true), (sent, field.IsEditing, field.HasFocus));

        // Opens the board again, erases the 7 and leaves, which keeps the shortened value.
        Press(Key.PadSouth, Key.PadWest, Key.PadEast);
        Assert.Equal(("06", false, true), (field.Value, field.IsEditing, field.HasFocus));

        void Press(params Key[] keys)
        {
            foreach (var key in keys)
            {
                test.Press(key);
                test.Run(0.5f);
            }
        }
    }

    [Fact]
    public void AKeyboardTakesOverFromTheBoard()
    {
        using var test = new TestRuntime();
        var field = test.AddCanvas().AddTextField("Code");
        foreach (var key in new[] { Key.PadGuide, Key.PadSouth, Key.PadSouth, Key.F9 })
        {
            test.Press(key);
            test.Run(0.5f);
        }

        test.Runtime.Input.FeedText("b");
        test.Step();

        // The board wrote the A and the keyboard the b; F9 only changes the device.
        Assert.Equal(("Ab", true), (field.Value, field.HasFocus));
    }
}
