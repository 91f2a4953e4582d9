using System.Diagnostics;
using System.Net.Sockets;
using Gloamvale.Wire;

namespace Gloamvale.Benchmarks.Attacks.Server;

/// <summary>Shows a pass to a relay, from an address of its own, until it is disposed of.</summary>
internal sealed class HeldLine : IDisposable
{
    private static readonly TimeSpan Pause = TimeSpan.FromMilliseconds(200);
    private static readonly TimeSpan Fresh = TimeSpan.FromSeconds(1);

    private readonly UdpClient _socket;
    private readonly Func<byte[], byte[]> _show;
    private long? _taken;
    private volatile bool _isOver;

    public HeldLine(int port, byte[] pass)
        : this(port, cookie => ShownPass.With(pass, cookie))
    {
    }

    /// <param name="port">The relay's.</param>
    /// <param name="show">Makes a datagram with the relay's cookie.</param>
    public HeldLine(int port, Func<byte[], byte[]> show)
    {
        (_socket, _show) = (new UdpClient("127.0.0.1", port), show);
        _ = HoldAsync();
    }

    public bool IsSilent { get; set; }

    /// <summary>The latest datagram, which everybody on the way can read.</summary>
    public byte[] Shown { get; private set; } = [];

    /// <summary>Whether the relay takes the pass now.</summary>
    public bool IsOpen => _taken is { } taken && Stopwatch.GetElapsedTime(taken) < Fresh;

    /// <returns>How long it took until the line was open, in seconds, or the patience.</returns>
    public async Task<double> WaitAsync(double patience = 15)
    {
        var watch = Stopwatch.StartNew();
        while (!IsOpen && watch.Elapsed.TotalSeconds < patience)
            await Task.Delay(20);
        return Math.Min(patience, watch.Elapsed.TotalSeconds);
    }

    public void Dispose()
    {
        _isOver = true;
        _socket.Dispose();
    }

    private async Task HoldAsync()
    {
        var cookie = new byte[8];
        for (; !_isOver; await Task.Delay(Pause))
        {
            if (IsSilent)
                continue;
            try
            {
                Shown = _show(cookie);
                await _socket.SendAsync(Shown);
                using var patience = new CancellationTokenSource(Pause);
                var answer = (await _socket.ReceiveAsync(patience.Token)).Buffer;
                if (answer is [(byte)DatagramKind.Cookie, .. var given])
                    cookie = given;
                else if (answer is [(byte)DatagramKind.Status, ..])
                    _taken = Stopwatch.GetTimestamp();
            }
            catch (Exception silence) when (silence is OperationCanceledException or ObjectDisposedException or SocketException)
            {
                // The relay refuses the pass, or the line was given up meanwhile.
            }
        }
    }
}
