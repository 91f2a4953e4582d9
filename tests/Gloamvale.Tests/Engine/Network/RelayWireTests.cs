using System.Net;
using System.Net.Sockets;
using Gloamvale.Engine.Network.Transport;
using Gloamvale.Wire;

namespace Gloamvale.Tests.Engine.Network;

public sealed class RelayWireTests
{
    private static readonly byte[] Pass = new byte[35];

    [Fact]
    public void WhileTheRelayTakesItsCookieAGameSignsNoOther()
    {
        using var relay = new UdpClient(new IPEndPoint(IPAddress.Loopback, 0));
        relay.Client.ReceiveTimeout = 5000;
        using var wire = new RelayWire(new RelayAccess((IPEndPoint)relay.Client.LocalEndPoint!, 1, Pass, [], []));
        byte[] own = [1, 1, 1, 1, 1, 1, 1, 1], other = [2, 2, 2, 2, 2, 2, 2, 2];

        Assert.Equal(ShownPass.With(Pass, new byte[8]), ShownAt(0));
        Answer([(byte)DatagramKind.Cookie, .. own]);
        Assert.Equal(ShownPass.With(Pass, own), relay.Receive(ref _game));
        Answer([(byte)DatagramKind.Status, 0]);
        Answer([(byte)DatagramKind.Cookie, .. other]);
        Assert.Equal(ShownPass.With(Pass, own), ShownAt(1));

        // The relay has been started anew, and takes no older cookie.
        ShownAt(2);
        Answer([(byte)DatagramKind.Cookie, .. other]);
        Assert.Equal(ShownPass.With(Pass, other), relay.Receive(ref _game));

        byte[] ShownAt(double now)
        {
            wire.Update(now);
            return relay.Receive(ref _game);
        }

        void Answer(byte[] datagram)
        {
            relay.Send(datagram, _game);
            SpinWait.SpinUntil(() => wire.Receive(new byte[100]) == 0 && wire.Silence == 0, 100);
        }
    }

    private IPEndPoint? _game;
}
