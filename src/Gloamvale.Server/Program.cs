using System.ComponentModel.DataAnnotations;
using System.Data.Common;
using System.Net.Sockets;
using System.Security.Cryptography;
using Gloamvale.Server;
using Gloamvale.Wire.Api;

const int CannotRun = 1;
const int WrongCall = 2;
const int PortTaken = 3;

if (CommandLine.AsksForHelp(args))
{
    Console.Write(CommandLine.Help());
    return 0;
}

ServerSettings settings;
try
{
    settings = CommandLine.Read(args);
}
catch (Exception wrong) when (wrong is InvalidOperationException or ValidationException)
{
    Console.Error.WriteLine(wrong.Message);
    return WrongCall;
}

try
{
    await using var server = await ServerNode.StartAsync(settings);
    Console.WriteLine($"Gloamvale's server answers on this computer at port {server.Port}.");
    Console.WriteLine(server.Port == OnlineApi.DefaultPort
        ? "Games on this computer find it by themselves: their settings.json needs no \"Address.Online\"."
        : $"Games on this computer put this into their settings.json: \"Address.Online\": \"http://127.0.0.1:{server.Port}\"");
    foreach (var (index, address) in server.Addresses.Index())
        Console.WriteLine($"{(index == 0 ? "Other computers put this into theirs" : "Only if they can't reach that, this")}: "
            + $"\"Address.Online\": \"{address}\"");
    if (server.Addresses is [] && settings.Proxies == "")
        Console.WriteLine("For games on other computers, start it with --listen.");
    await server.WaitForEndAsync();
    return 0;
}
catch (SocketException taken) when (taken.SocketErrorCode == SocketError.AddressAlreadyInUse)
{
    Console.WriteLine($"Port {settings.Port} is taken, most likely by another server, or by a game on this computer. Close that, and start "
        + "the server again a minute later.");
    return PortTaken;
}
catch (Exception failure) when (failure is DbException or SocketException or InvalidOperationException or IOException
    or UnauthorizedAccessException or ArgumentException or FormatException or CryptographicException)
{
    Console.WriteLine(failure.Message);
    return CannotRun;
}
