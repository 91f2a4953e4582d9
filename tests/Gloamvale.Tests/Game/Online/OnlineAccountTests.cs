using System.Text.Json;
using Gloamvale.Game.Core.Web;
using Gloamvale.Game.Online.Account;
using Gloamvale.Game.Online.Connection;
using Gloamvale.Wire.Api;

namespace Gloamvale.Tests.Game.Online;

public sealed class OnlineAccountTests
{
    [Fact]
    public void WhoSignsOutWhileHisSessionIsRenewedStaysSignedOut()
    {
        using var server = new Core.LocalServer();
        server.Answers["/v1/sessions"] = (200, JsonSerializer.Serialize(new PlayerSession("player", "token"), OnlineApi.Json));
        server.Answers["/v1/regions"] = (401, "");
        using var game = new TestGame(prepare: runtime => runtime.Settings.SetString(ServiceAddresses.OnlineKey, server.Address));
        var account = game.Get<OnlineAccount>();
        game.Test.Await(account.SignInAsync());

        var request = account.Send(new OnlineRequest(HttpMethod.Get, "regions"));
        account.SignOut();
        game.Test.Await(request);

        Assert.False(account.IsSignedIn);
    }

    /// <summary>As after another server, which has other data, has taken the place of his.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhomTheServerNoLongerKnowsCanSignInAnewUnlessHeIsInABattle(bool isPlaying)
    {
        using var server = new Core.LocalServer();
        Know("old");
        server.Answers["/v1/regions"] = (401, "");
        using var game = new TestGame(prepare: runtime => runtime.Settings.SetString(ServiceAddresses.OnlineKey, server.Address));
        var account = game.Get<OnlineAccount>();
        game.Test.Await(game.Get<PvPServicesBootstrap>().EnsureSignedInAsync());
        account.IsPlaying = isPlaying;
        Know("new");

        Assert.Throws<OnlineException>(() => game.Test.Await(account.Send(new OnlineRequest(HttpMethod.Get, "regions"))));
        game.Test.Await(game.Get<PvPServicesBootstrap>().EnsureSignedInAsync());

        Assert.Equal(isPlaying ? "old" : "new", account.PlayerId);

        void Know(string player) =>
            server.Answers["/v1/sessions"] = (200, JsonSerializer.Serialize(new PlayerSession(player, "token"), OnlineApi.Json));
    }

    [Fact]
    public void WhoIsToldThatHeAsksTooOftenAsksAgainALittleLater()
    {
        using var server = new Core.LocalServer();
        server.Answers["/v1/regions"] = (429, "");
        using var game = new TestGame(prepare: runtime => runtime.Settings.SetString(ServiceAddresses.OnlineKey, server.Address));
        var answer = game.Get<OnlineClient>().Send(new OnlineRequest(HttpMethod.Get, "regions"));
        game.Test.UntilOutside(() => !server.Asked.IsEmpty);
        server.Answers["/v1/regions"] = (200, "[]");

        Assert.Equal(System.Net.HttpStatusCode.OK, game.Test.Await(answer).Status);
    }
}
