using System.Net;
using System.Net.Sockets;
using Gloamvale.Server.Relays;
using Gloamvale.Wire;

namespace Gloamvale.Server.Tests;

public sealed class RelaySocketTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void EachDatagramGoesWhereItShall_HoweverManyWait(bool isPlain)
    {
        const int Datagrams = 150;
        using var relay = Open();
        using var target = Open();
        var senders = Enumerable.Range(0, 3).Select(_ => Open()).ToArray();
        var batch = isPlain ? new DatagramBatch(relay) : DatagramBatch.For(relay);
        for (var i = 0; i < Datagrams; i++)
            senders[i % 3].SendTo(new byte[1 + i], relay.LocalEndPoint!);

        var to = target.LocalEndPoint!.Serialize();
        for (var handled = 0; handled < Datagrams;)
        {
            var count = batch.Receive();
            for (var i = 0; i < count; i++, handled++)
            {
                var datagram = batch.Read(i, out var length, out var from);
                Assert.Equal((1 + handled, senders[handled % 3].LocalEndPoint!.Serialize()), (length, from));
                datagram[0] = 7;
                batch.Answer(i, handled % 2 == 0 ? length : 0, to);
            }
            batch.Send();
        }

        var buffer = new byte[RelaySwitch.MaxLength];
        for (var i = 0; i < Datagrams; i += 2)
            Assert.Equal((1 + i, 7), (target.Receive(buffer), buffer[0]));
        Assert.Equal(0, target.Available);
        Array.ForEach(senders, sender => sender.Dispose());
    }

    [Fact]
    public void ABusyRelayCountsWhatTheSystemThrowsAway()
    {
        const int Datagrams = 20_000;
        using var relay = new RelaySocket(forEverybody: false, 0);
        relay.Start(new RelaySwitch(new byte[32], TimeProvider.System));
        using var player = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
        player.ReceiveBufferSize = RelaySocket.BufferSize;
        player.ReceiveTimeout = 500;
        player.Connect(IPAddress.Loopback, relay.Port);
        byte[] echo = [(byte)DatagramKind.Echo, 1, 2, 3, 4, 5, 6, 7, 8];

        lock (relay.Switch!)
        {
            for (var i = 0; i < Datagrams; i++)
                player.Send(echo);
        }

        Assert.InRange(relay.TakeLost(), 1u, Datagrams - 1u);
        Assert.Equal(0u, relay.TakeLost());
    }

    private static Socket Open()
    {
        var socket = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp) { ReceiveTimeout = 10_000 };
        socket.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        return socket;
    }
}
