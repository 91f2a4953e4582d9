/*
 * Measures how far away a relay is as the mean round trip of several UDP echoes. MeasureAsync
 * starts them together, each with its own lookup and socket, and one shared token ends those still
 * waiting. TimeAsync turns an echo that is late, failed or wrongly answered into null, which the
 * mean leaves out.
 */
using System.Buffers.Binary;
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using Gloamvale.Wire.Api;

namespace Gloamvale.Wire;

/// <summary>Times how far away a relay is.</summary>
public static class EchoProbe
{
    private const int Echoes = 4;
    /// <summary>
    /// One byte of kind and eight of stamp.
    /// </summary>
    private const int Length = 9;

    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(1);

    /// <summary>The average of those echoes that came back within a second; null when none did.</summary>
    public static async Task<TimeSpan?> MeasureAsync(RelayEndpoint probe)
    {
        using var patience = new CancellationTokenSource(Patience);
        var times = await Task.WhenAll(Enumerable.Range(0, Echoes).Select(_ => TimeAsync(probe, patience.Token))).ConfigureAwait(false);
        // Average skips nulls: echoes of 20 and 40 ms with two lost ones give 30 ms.
        return times.Average(time => time?.TotalSeconds) is { } average ? TimeSpan.FromSeconds(average) : null;
    }

    private static async Task<TimeSpan?> TimeAsync(RelayEndpoint probe, CancellationToken token)
    {
        try
        {
            var address = (await Dns.GetHostAddressesAsync(probe.Host, token).ConfigureAwait(false))[0];
            using var socket = new Socket(address.AddressFamily, SocketType.Dgram, ProtocolType.Udp);
            await socket.ConnectAsync(address, probe.Port, token).ConfigureAwait(false);
            var (question, answer) = (new byte[Length], new byte[Length]);
            // Taken after the lookup and the connecting, so neither counts in the time.
            var sent = Stopwatch.GetTimestamp();
            question[0] = (byte)DatagramKind.Echo;
            BinaryPrimitives.WriteInt64LittleEndian(question.AsSpan(1), sent);
            await socket.SendAsync(question, token).ConfigureAwait(false);
            var length = await socket.ReceiveAsync(answer, token).ConfigureAwait(false);
            // The stamp must match this question's, so that no other datagram passes for its
            // answer.
            var isEcho = length == Length && answer[0] == (byte)DatagramKind.Echoed && answer.AsSpan(1).SequenceEqual(question.AsSpan(1));
            return isEcho ? Stopwatch.GetElapsedTime(sent) : null;
        }
        catch (Exception error) when (error is OperationCanceledException or SocketException)
        {
            // It is too far away, or not there.
            return null;
        }
    }
}
