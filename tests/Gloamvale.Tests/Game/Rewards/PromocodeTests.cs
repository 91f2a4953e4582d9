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
    [InlineData("")]
    [InlineData("Tuesday")]
    [InlineData("TUESDAY ")]
    [InlineData("PROMOCODE_DAY")]
    public void OnlyTheWordItselfOpensTheTill(string entered)
    {
        using var game = Start(_folder);
        var promocodes = game.Get<PromocodeController>();

        Assert.Equal((false, true), (promocodes.IsPromocodeValid(entered), promocodes.IsPromocodeValid("TUESDAY")));
    }

    [Theory]
    [InlineData("English", "\uFF34\uFF35\uFF25\uFF33\uFF24\uFF21\uFF39", true)]
    [InlineData("Portuguese", "TERC\u0327A", true)]
    [InlineData("Korean", "\u1112\u116A\u110B\u116D\u110B\u1175\u11AF", true)]
    [InlineData("English", "tuesday", false)]
    [InlineData("English", "TUESDAY\uD83D", false)]
    public void InputMethodsMayWriteTheSameLettersInOtherCharacters(string language, string typed, bool isRight)
    {
        using var game = Start(_folder);
        Assert.True(game.Runtime.Texts.SetLanguage(language));
        game.Windows().OpenWindow(WindowType.PromocodeEnter);
        game.Test.Run(0.5f);

        game.Runtime.Scenes.Active.GetAll<TextField>().Single(field => field.IsLive).Value = typed;
        game.Test.Click("Submit");
        game.Test.Run(1.5f);

        Assert.Equal(isRight ? WindowType.PromocodeReward : WindowType.PromocodeEnter, game.Windows().GetTopWindow()!.Type);
    }

    [Fact]
    public void HeMayTypeAtOnceAndOnceMoreAfterAWrongWord()
    {
        using var game = Start(_folder);
        game.Test.Press(Key.F9);
        game.Windows().OpenWindow(WindowType.PromocodeEnter);
        Type("MONDAY");
        game.Test.Press(Key.Return);
        game.Test.Run(0.5f);
        Assert.Contains("No.", game.Test.Texts());

        Type("TUESDAY");
        Assert.Equal("TUESDAY", game.Runtime.Scenes.Active.GetAll<TextField>().Single(field => field.IsLive).Value);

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
            Assert.Equal(!isPaid, game.Get<PromocodeController>().IsPromocodeValid("TUESDAY"));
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
