using System.Buffers.Binary;
using Gloamvale.Wire;

namespace Gloamvale.Engine.Network.Transport;

/// <summary>
/// The line between the host and one player, as one of the two sees it: an ordered stream both ways, and poses that may get lost.
/// Each datagram repeats what the other side hasn't confirmed, so that a lost one costs a tick and no round trip.
/// <code>
/// sealed: confirmed up to 4, stream offset 4, stream length 2, clock 2, echo of the other's clock 2, stream, poses
/// </code>
/// </summary>
internal sealed class Connection(ReadOnlySpan<byte> key, ushort line, bool isHost, double now) : IDisposable
{
    public const int MostBytes = 1200;

    /// <summary>Without an authentic datagram for so many seconds the other side counts as gone.</summary>
    public const double DeadAfter = 5;

    private const int HeaderBytes = 14;
    private const int MostPoseBytes = 40 * PoseRecord.Bytes;
    private const int MostAtOnce = 6;
    private const int Overhead = LineSeal.HeaderBytes + LineSeal.TagBytes + HeaderBytes;
    private const double StuckAfter = 1;

    private readonly LineSeal _seal = new(key, line, isHost);
    private readonly OutStream _out = new();
    private readonly byte[] _content = new byte[MostBytes];
    private readonly byte[] _datagram = new byte[MostBytes];
    private double _progressAt = now;
    private bool _hasHeard;

    public ushort Line => line;

    public InStream In { get; } = new();

    /// <summary>Something was posted since the last datagram.</summary>
    public bool HasNews { get; private set; }

    /// <summary>How many bytes the other side hasn't confirmed.</summary>
    public int Waiting => _out.Waiting;

    public double HeardAt { get; private set; } = now;

    /// <summary>The other side's clock in its latest datagram, in milliseconds.</summary>
    public ushort OtherClock { get; private set; }

    /// <summary>In seconds; negative while it is unknown.</summary>
    public double RoundTrip { get; private set; } = -1;

    public void Post(ReadOnlySpan<byte> message)
    {
        _out.Append(message);
        HasNews = true;
    }

    /// <summary>Returns false for a datagram that isn't the other side's, or has come before.</summary>
    /// <param name="clock">This side's own, in milliseconds.</param>
    /// <param name="poses">Valid until the next call.</param>
    public bool Receive(ReadOnlySpan<byte> datagram, double now, ushort clock, out ReadOnlySpan<byte> poses)
    {
        poses = default;
        if (datagram.Length > MostBytes || _seal.Open(datagram, _content) is var length && length < HeaderBytes)
            return false;

        var content = _content.AsSpan(0, length);
        var confirmed = BinaryPrimitives.ReadUInt32LittleEndian(content);
        var end = HeaderBytes + BinaryPrimitives.ReadUInt16LittleEndian(content[8..]);
        if (end > length)
            return false;

        if (_out.Confirm(confirmed))
            _progressAt = now;
        In.Add(BinaryPrimitives.ReadUInt32LittleEndian(content[4..]), content[HeaderBytes..end]);
        HearClock(BinaryPrimitives.ReadUInt16LittleEndian(content[10..]), now);

        // A side that has confirmed something has heard our clock, so that its echo counts.
        if (confirmed != 0)
            Measure((short)(clock - BinaryPrimitives.ReadUInt16LittleEndian(content[12..])) / 1000.0);
        poses = content[end..];
        return true;
    }

    /// <summary>A tick: the poses, and whatever isn't confirmed.</summary>
    public void Send(IDatagramWire wire, double now, ushort clock, ReadOnlySpan<byte> poses)
    {
        if (_out.Waiting <= MostBytes - Overhead - MostPoseBytes)
            _out.BeginAgain();
        Send(wire, now, clock, poses, Math.Min(_out.Waiting, OutStream.MostAhead));
    }

    /// <summary>Between two ticks: only what was never sent.</summary>
    public void SendNews(IDatagramWire wire, double now, ushort clock) => Send(wire, now, clock, [], _out.Unsent);

    public void Dispose() => _seal.Dispose();

    /// <summary>A time as datagrams carry it, which begins anew every 65 seconds.</summary>
    public static ushort Milliseconds(double seconds) => (ushort)(long)(seconds * 1000);

    private void Send(IDatagramWire wire, double now, ushort clock, ReadOnlySpan<byte> poses, int waiting)
    {
        HasNews = false;
        if (_out.Waiting == 0)
            _progressAt = now;
        var most = now - _progressAt > StuckAfter ? 1 : MostAtOnce;
        do
        {
            var some = poses[..Math.Min(poses.Length, MostPoseBytes)];
            poses = poses[some.Length..];
            var piece = _out.Next(MostBytes - Overhead - some.Length, out var offset);
            waiting -= piece.Length;

            var content = _content.AsSpan();
            BinaryPrimitives.WriteUInt32LittleEndian(content, In.End);
            BinaryPrimitives.WriteUInt32LittleEndian(content[4..], offset);
            BinaryPrimitives.WriteUInt16LittleEndian(content[8..], (ushort)piece.Length);
            BinaryPrimitives.WriteUInt16LittleEndian(content[10..], clock);
            BinaryPrimitives.WriteUInt16LittleEndian(content[12..], (ushort)(OtherClock + Milliseconds(now - HeardAt)));
            piece.CopyTo(content[HeaderBytes..]);
            some.CopyTo(content[(HeaderBytes + piece.Length)..]);
            wire.Send(_datagram.AsSpan(0, _seal.Seal(content[..(HeaderBytes + piece.Length + some.Length)], _datagram)));
        }
        while (--most > 0 && (waiting > 0 || !poses.IsEmpty));
    }

    private void HearClock(ushort clock, double now)
    {
        // A datagram that was overtaken tells an older time.
        if (_hasHeard && (short)(clock - OtherClock) < 0)
            return;

        (OtherClock, HeardAt, _hasHeard) = (clock, now, true);
    }

    private void Measure(double roundTrip)
    {
        // The two clocks needn't go equally fast, and then a quick answer seems to come before the question.
        roundTrip = Math.Max(roundTrip, 0);
        RoundTrip = RoundTrip < 0 ? roundTrip : RoundTrip + (roundTrip - RoundTrip) / 8;
    }
}
