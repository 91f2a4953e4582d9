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
}
