using System.Net;

namespace Gloamvale.Benchmarks.Attacks.Server;

internal sealed class FullDisk : IAttack
{
    private const int Accounts = 40;

    public string Attempt => $"{Accounts} accounts of a household upload saves of 1 MB without end";

    public async Task<Outcome> RunAsync()
    {
        using var server = await Victim.StartAsync("--newPlayers", $"{Accounts}");
        var kept = 0;
        for (var account = 0; account < Accounts; account++)
        {
            using var attacker = await server.SignInAsync(household: 1);
            for (var i = 0; i < 8; i++)
                kept += await attacker.TryAsync(HttpMethod.Put, $"saves/{i}",
                    new ByteArrayContent(new byte[1 << 20])) == HttpStatusCode.NoContent ? 1 : 0;
        }

        using var honest = await server.SignInAsync(household: 2);
        var answer = await honest.TryAsync(HttpMethod.Put, "saves/progress", new ByteArrayContent(new byte[1 << 20]));
        return new Outcome(kept <= 256 && answer == HttpStatusCode.NoContent,
            $"{kept} MB are kept, the rest is refused, and another household's save gets {(int)answer}");
    }
}
