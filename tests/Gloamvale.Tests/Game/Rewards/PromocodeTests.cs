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
