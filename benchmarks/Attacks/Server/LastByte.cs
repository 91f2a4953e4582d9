using System.Net;
using Gloamvale.Benchmarks.Saves;
using Gloamvale.Server;
using Microsoft.Extensions.Logging.Abstractions;

namespace Gloamvale.Benchmarks.Attacks.Server;

internal sealed class LastByte : IAttack
{
    public string Attempt => "Others fill the server's disk to its last byte, and a player uploads a save of 1 MB";

    public async Task<Outcome> RunAsync()
    {
        var root = Directory.CreateTempSubdirectory("gloamvale-attack-");
        HttpStatusCode answer;
        using (var disk = SmallDisk.TryMake(root.FullName))
        {
            if (disk is null)
                return new Outcome(true, "not tried: only root can make a small disk");

            var settings = new ServerSettings { Port = 0, Data = Path.Combine(disk.Folder, "data"), Proxies = "127.0.0.1" };
            await using var server = await ServerNode.StartAsync(settings, log: NullLoggerProvider.Instance);
            using var player = await Player.SignInAsync(server.Port, household: 1);
            disk.Fill();
            await Task.Delay(TimeSpan.FromSeconds(1));
            answer = await player.TryAsync(HttpMethod.Put, "saves/progress", new ByteArrayContent(new byte[1 << 20]));
        }

        root.Delete(recursive: true);
        return new Outcome(answer == HttpStatusCode.InsufficientStorage, $"he gets {(int)answer}");
    }
}
