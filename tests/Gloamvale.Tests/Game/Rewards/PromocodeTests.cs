using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Rewards.PromoCodes;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Tests.Game.Store;
using static Gloamvale.Tests.Game.Rewards.Pastimes;

namespace Gloamvale.Tests.Game.Rewards;

public sealed class PromocodeTests : IDisposable
{
    private readonly TempFolder _folder = new();

    public void Dispose() => _folder.Dispose();

    [Theory]
    [InlineData("1837", true)]
    [InlineData("\u0661\u0668\u0663\u0667", true)]
    [InlineData("\uFF11\uFF18\uFF13\uFF17", true)]
    [InlineData("", false)]
    [InlineData("1837 ", false)]
    public void OnlyTheNumberOpensTheTillInWhicheverDigits(string entered, bool isRight)
    {
        using var game = Start(_folder);

        Assert.Equal(isRight, game.Get<PromocodeController>().IsPromocodeValid(entered));
    }

    [Fact]
    public void HeMayTypeAtOnceAndOnceMoreAfterAWrongNumber()
    {
        using var game = Start(_folder);
        game.Test.Press(Key.F9);
        game.Windows().OpenWindow(WindowType.PromocodeEnter);
        Type("1738");
        game.Test.Press(Key.Return);
        game.Test.Run(0.5f);
        Assert.Contains(game.Test.Text("PROMOCODE_WRONG"), game.Test.Texts());

        Type("1837");
        Assert.Equal("1837", game.Runtime.Scenes.Active.GetAll<TextField>().Single(field => field.IsLive).Value);

        void Type(string text)
        {
            game.Test.Step(3);
            game.Runtime.Input.FeedText(text);
            game.Test.Step();
        }
    }

    [Fact]
    public void OneEscapeLeavesTheQuestionThoughHeIsTyping()
    {
        using var game = Start(_folder);
        game.Windows().OpenWindow(WindowType.PromocodeEnter);
        game.Test.Run(0.5f);
        game.Test.Click("Code");
        Assert.True(game.Runtime.Input.WantsText);

        game.Test.Press(Key.Escape);

        Assert.Equal("", game.ShownWindows());
    }

    [Theory]
    [InlineData("Ok", true)]
    [InlineData("Close", true)]
    [InlineData("escape", true)]
    [InlineData("left", false)]
    public void TheGiftIsPaidOnceWhicheverButtonTakesItAndWaitsForWhoeverIsCalledAway(string way, bool isPaid)
    {
        using (var game = Start(_folder))
        {
            game.Windows().OpenWindow(WindowType.PromocodeReward);
            game.Test.Run(1);
            if (way == "left")
                game.LoadMenu("Elsewhere");
            else if (way == "escape")
                game.Windows().GetTopWindow()!.Back();
            else
                game.Test.Click(way);

            Assert.Equal(isPaid ? 37 : 0, game.Apples());
            Assert.Equal(!isPaid, game.Get<PromocodeController>().IsPromocodeValid("1837"));
        }

        using var next = Start(_folder);
        Assert.Equal(!isPaid, next.Get<PromocodeController>().ApplyPromocode());
        Assert.False(next.Get<PromocodeController>().ApplyPromocode());
        Assert.Equal(37, next.Apples());
    }

    [Fact]
    public void AKillBesideTheSaveNeitherLosesNorDoublesTheGift()
    {
        TempFolder before, after;
        using (var game = Start(_folder))
        {
            before = _folder.Snapshot();
            game.Get<PromocodeController>().ApplyPromocode();
            game.Test.Step();
            after = _folder.Snapshot();
        }

        Assert.All([before, after], saves =>
        {
            using (saves)
            using (var next = Start(saves))
            {
                Assert.Equal(saves == before, next.Get<PromocodeController>().ApplyPromocode());
                Assert.Equal(37, next.Apples());
            }
        });
    }
}
