using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Ui.Battle.Menu;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Tests.Game.Battle;

public sealed class CodeFieldTests
{
    [Fact]
    public void AClickOnTheButtonThatStillWaitsForTheCodeLeavesTheCursorInIt()
    {
        using var test = new TestRuntime();
        var code = new PvPCodeField(test.AddCanvas().AddColumn().Sized(900, null));
        var join = code.Row.AddButton("Join", null).Sized(200, 80);
        join.Interactable = false;
        test.Step();
        code.Ask(true);
        Step();
        test.Runtime.Input.FeedText("12");
        Step();

        test.Click(join.ScreenRect.Center);
        Step();
        test.Runtime.Input.FeedText("34");
        Step();

        Assert.Equal("1234", code.Text);

        void Step()
        {
            code.Update();
            test.Step();
        }
    }

    [Fact]
    public void APadIsAskedForTheCodeAtOnceAndAWrongOneGivesWayToTheNext()
    {
        using var test = new TestRuntime();
        var code = new PvPCodeField(test.AddCanvas().AddColumn().Sized(900, null));
        List<string> sent = [];
        code.Submitted += () =>
        {
            sent.Add(code.Text);
            code.AwaitTyping();
        };
        test.Press(Key.PadGuide);
        code.Ask(true);

        foreach (var key in new[] { Key.PadSouth, Key.PadRight, Key.PadSouth, Key.PadNorth, Key.PadDown, Key.PadSouth, Key.PadNorth })
        {
            code.Update();
            test.Run(0.5f);
            test.Press(key);
        }

        Assert.Equal(["01", "5"], sent);
    }
}
