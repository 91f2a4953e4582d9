using System.Net;

namespace Gloamvale.Benchmarks.Attacks.Server;

internal sealed class GuessedCodes : IAttack
{
    private const string Code = "123456abcd";

    public string Attempt => "20 accounts of a household try five wrong codes each at a private battle";

    public async Task<Outcome> RunAsync()
    {
        using var server = await Victim.StartAsync();
        using var host = await server.SignInAsync(household: 1);
        using var friend = await server.SignInAsync(household: 2);
        var lobby = await host.HostAsync(maxPlayers: 8, Code);
        var tried = 0;
        for (var account = 0; account < 20; account++)
        {
            using var guesser = await server.SignInAsync(household: 3);
            for (var i = 0; i < 5; i++)
                tried += await guesser.JoinAsync(lobby, $"{account}{i}") == HttpStatusCode.Forbidden ? 1 : 0;
        }

        var answer = await friend.JoinAsync(lobby, Code);
        return new Outcome(answer == HttpStatusCode.OK
            && tried < 100, $"{tried} were looked at, and a friend with the right one gets {(int)answer}");
    }
}
