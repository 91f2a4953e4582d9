using Gloamvale.Game.Online.Relay;
using Gloamvale.Wire;

namespace Gloamvale.Tests.Game.Battle;

/// <summary>Connects to the only match of a test. Each join gets a new line: 1, 11, 21 for player 1.</summary>
internal sealed class TestRelay(TestNetwork net, int player) : IRelaySession
{
    private int _line = player - 10;

    public string JoinCode => "ABC123";

    public string Region => "here";

    public RelayAccess Access => net.Relay.AccessOf((ushort)_line, $"player{player}");

    public Task<string> HostAsync(int maxPlayers, string? region = null)
    {
        _line = 0;
        return Task.FromResult(JoinCode);
    }

    public Task JoinAsync(string joinCode)
    {
        _line += 10;
        return Task.CompletedTask;
    }
}
