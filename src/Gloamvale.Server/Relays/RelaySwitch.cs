using System.Buffers.Binary;
using System.Net;
using System.Security.Cryptography;
using Gloamvale.Wire;

namespace Gloamvale.Server.Relays;

/// <summary>
/// Passes the datagrams of matches on between players, who never learn each other's addresses; it knows no key of a match.
/// Each datagram leads to one at most, which is never longer, so nobody can be flooded with answers.
/// All that it knows is told again every second, so it can be killed in the middle of a match.
/// </summary>
public sealed class RelaySwitch(byte[] passKey, TimeProvider time)
{
    public const int MaxLength = 1200;

    private const int NumberAt = 1;
    private const int PassLength = 1 + RelayPass.Length + ShownPass.CookieLength;
    private const int EchoLength = 9;

    private static readonly TimeSpan Life = TimeSpan.FromSeconds(10);

    /// <summary>A player sends thirty datagrams a second, and the pass every second.</summary>
    private static readonly TimeSpan Silence = TimeSpan.FromSeconds(2);

    /// <summary>Who looks for his host again and again is away in between, with another line each time.</summary>
    private static readonly TimeSpan Absence = TimeSpan.FromSeconds(5);

    private readonly byte[] _cookieKey = RandomNumberGenerator.GetBytes(32);
    private readonly Dictionary<SocketAddress, Line> _lines = [];
    private readonly Dictionary<ulong, Match> _matches = [];
    private readonly Dictionary<uint, Line> _hosts = [];

    public int LineCount => _lines.Count;

    /// <summary>Silences and floods are counted by a clock that nobody can set.</summary>
    private TimeSpan Now => time.GetElapsedTime(0);

    /// <summary>Turns a datagram into what must be sent.</summary>
    /// <param name="to">May be <paramref name="from"/> itself.</param>
    /// <returns>The length of what stands in the buffer now, or 0 when nothing is to be sent.</returns>
    public int Handle(Span<byte> buffer, int length, SocketAddress from, out SocketAddress to)
    {
        to = from;
        var datagram = buffer[..length];
        return length == 0 ? Drop("kind") : (DatagramKind)datagram[0] switch
        {
            DatagramKind.Sealed => PassOn(datagram, from, out to),
            DatagramKind.Pass when length == PassLength => Admit(datagram, from),
            DatagramKind.Echo when length == EchoLength => Echo(datagram),
            _ => Drop("kind"),
        };
    }

    /// <summary>Forgets lines that have long been silent.</summary>
    public void Sweep()
    {
        var now = Now;
        foreach (var line in _lines.Values.Where(line => now - line.Heard > Life).ToList())
            Remove(line);
    }

    /// <summary>
    /// The matches in which somebody has been without the host for so long. While this program stood still, or was off, nobody was.
    /// </summary>
    public List<ulong> WithoutHost(TimeSpan patience)
    {
        var now = Now;
        return [.. _matches.Values.Where(match => now - match.HostHeard > patience
            && now - match.GuestsHeard <= Silence && now - match.GuestsSince > patience)
            .Select(match => match.Id)];
    }

    /// <summary>Of the lines that a match has given so far, those of its members stay. The others go, and don't come back.</summary>
    /// <param name="allocation">The match.</param>
    /// <param name="members">By <see cref="RelayPass.PlayerOf"/>.</param>
    /// <param name="lastLine">The newest line that was given by then.</param>
    public void KeepTo(ulong allocation, HashSet<uint> members, int lastLine)
    {
        if (!_matches.TryGetValue(allocation, out var match))
            return;
        match.KeepTo(members, lastLine);
        foreach (var line in match.Lines.Where(line => !match.IsOpenTo(line.Player, line.Number)).ToList())
            Remove(line);
    }

    private static int Drop(string reason)
    {
        Measurements.Drops.Add(1, new KeyValuePair<string, object?>("reason", reason));
        return 0;
    }

    private static int Echo(Span<byte> datagram)
    {
        datagram[0] = (byte)DatagramKind.Echoed;
        return datagram.Length;
    }

    private static int Welcome(Line line, Span<byte> datagram, TimeSpan now)
    {
        line.Hear(now);
        datagram[0] = (byte)DatagramKind.Status;
        datagram[1] = now - line.Match.HostHeard > Silence ? (byte)1 : (byte)0;
        return 2;
    }

    private int PassOn(Span<byte> datagram, SocketAddress from, out SocketAddress to)
    {
        to = from;
        if (datagram.Length is < 3 or > MaxLength)
            return Drop("length");
        if (!_lines.TryGetValue(from, out var line))
            return Drop("unknown");
        var now = Now;
        if (!line.MaySend(datagram.Length, now))
            return Drop("flood");
        line.Hear(now);

        var number = BinaryPrimitives.ReadUInt16LittleEndian(datagram[NumberAt..]);
        var other = line.Number == 0 ? line.Match.Find(number) : number == line.Number ? line.Match.Find(0) : null;
        if (other is null || other == line)
            return Drop("nobody");
        to = other.Address;
        Measurements.Datagrams.Add(1);
        return datagram.Length;
    }

    private int Admit(Span<byte> datagram, SocketAddress from)
    {
        var now = Now;
        if (_lines.TryGetValue(from, out var known) && known.HasShown(datagram, now))
            return Welcome(known, datagram, now);
        if (!RelayPass.TryRead(datagram[1..], passKey, out var pass)
            || pass.ValidUntil < time.GetUtcNow().ToUnixTimeSeconds())
            return Drop("pass");

        // An address counts only once it has shown that it hears us: a made-up one would be flooded by a match.
        Span<byte> cookie = stackalloc byte[ShownPass.CookieLength];
        MakeCookie(from, now, cookie);
        if (!CryptographicOperations.FixedTimeEquals(cookie, datagram[^ShownPass.CookieLength..]))
        {
            datagram[0] = (byte)DatagramKind.Cookie;
            cookie.CopyTo(datagram[1..]);
            return 1 + cookie.Length;
        }

        if (Seat(pass, from, now) is not { } line)
            return Drop("taken");
        line.Remember(datagram, now);
        return Welcome(line, datagram, now);
    }

    private Line? Seat(in RelayPass pass, SocketAddress from, TimeSpan now)
    {
        if (_lines.TryGetValue(from, out var here))
        {
            if (here.Match.Id == pass.Allocation && here.Number == pass.Line)
                return here;
            // Another pass from the same address is a new join.
            Remove(here);
        }

        if (!_matches.TryGetValue(pass.Allocation, out var match))
            match = new Match(pass.Allocation, now);

        // A player has one line in a match and hosts one at a time: his newest, which takes the place of an older one at once.
        if (OtherOf(pass) is { } other)
        {
            if (other.IsNewerThan(pass))
                return null;
            Remove(other);
        }

        if (!match.IsOpenTo(pass.Player, pass.Line))
            return null;

        // A player may come back from another address, but nobody who has overheard an older game's pass can take its line while it plays.
        var inTheWay = match.Find(pass.Line) ?? (pass.Line != 0 && match.IsFull(pass.Places) ? match.MostSilent() : null);
        if (inTheWay is not null && now - inTheWay.Heard <= Silence)
            return null;
        if (inTheWay is not null)
            Remove(inTheWay);

        var address = new SocketAddress(from.Family, from.Size);
        from.Buffer.Span[..from.Size].CopyTo(address.Buffer.Span);
        var line = new Line(match, pass, address);
        _matches[match.Id] = match;
        match.Lines.Add(line);
        _lines.Add(address, line);
        if (pass is { Line: 0, Player: not 0 })
            _hosts[pass.Player] = line;
        Measurements.Lines.Add(1);
        return line;
    }

    private Line? OtherOf(in RelayPass pass)
    {
        if (pass.Player == 0)
            return null;
        var other = pass.Line == 0
            ? _hosts.GetValueOrDefault(pass.Player)
            : _matches.GetValueOrDefault(pass.Allocation)?.LineOf(pass.Player);
        return other is not null && (other.Match.Id, other.Number) != (pass.Allocation, pass.Line) ? other : null;
    }

    private void Remove(Line line)
    {
        if (_hosts.GetValueOrDefault(line.Player) == line)
            _hosts.Remove(line.Player);
        _lines.Remove(line.Address);
        line.Match.Leave(line);
        if (line.Match.Lines.Count == 0)
            _matches.Remove(line.Match.Id);
        Measurements.Lines.Add(-1);
    }

    private void MakeCookie(SocketAddress address, TimeSpan now, Span<byte> cookie)
    {
        Span<byte> signed = stackalloc byte[8 + address.Size];
        BinaryPrimitives.WriteInt64LittleEndian(signed, (long)now.TotalHours);
        address.Buffer.Span[..address.Size].CopyTo(signed[8..]);
        ShownPass.Sign(_cookieKey, signed, cookie);
    }

    private sealed class Match(ulong id, TimeSpan began)
    {
        // Counts from the match's first line: after a relay's restart guests may be back before their host.
        private TimeSpan _hostLeft = began;
        private HashSet<uint> _members = [];
        private int _lastLine;

        public ulong Id => id;

        public TimeSpan HostHeard => Find(0)?.Heard ?? _hostLeft;

        public TimeSpan GuestsHeard { get; private set; }

        /// <summary>Since then there was always one.</summary>
        public TimeSpan GuestsSince { get; private set; }

        /// <summary>So few that looking through them is the quickest.</summary>
        public List<Line> Lines { get; } = [];

        public void KeepTo(HashSet<uint> members, int lastLine) => (_members, _lastLine) = (members, lastLine);

        public void HearGuest(TimeSpan now) => (GuestsSince, GuestsHeard) = (now - GuestsHeard > Absence ? now : GuestsSince, now);

        /// <summary>Who has joined since then has a newer line. An older server's passes don't tell whose they are.</summary>
        public bool IsOpenTo(uint player, ushort number) => number == 0 || number > _lastLine || player == 0 || _members.Contains(player);

        public Line? Find(ushort number)
        {
            foreach (var line in Lines)
            {
                if (line.Number == number)
                    return line;
            }
            return null;
        }

        public void Leave(Line line)
        {
            Lines.Remove(line);
            if (line.Number == 0)
                _hostLeft = line.Heard;
        }

        public Line? LineOf(uint player)
        {
            foreach (var line in Lines)
            {
                if (line.Number != 0 && line.Player == player)
                    return line;
            }
            return null;
        }

        public bool IsFull(int places) => Lines.Count(line => line.Number != 0) >= places;

        public Line? MostSilent() => Lines.Where(line => line.Number != 0).MinBy(line => line.Heard);
    }

    private sealed class Line(Match match, in RelayPass pass, SocketAddress address)
    {
        private readonly (long, ulong) _age = (pass.ValidUntil, pass.Allocation);
        private readonly (int Datagrams, int Bytes) _limit = pass.Line == 0 ? (1500, 512 * 1024) : (200, 64 * 1024);
        private readonly byte[] _shown = new byte[PassLength];
        private TimeSpan _checked;
        private (int Datagrams, int Bytes) _sent;
        private TimeSpan _second;

        public Match Match => match;
        public ushort Number { get; } = pass.Line;
        public uint Player { get; } = pass.Player;
        public SocketAddress Address => address;
        public TimeSpan Heard { get; private set; }

        public void Hear(TimeSpan now)
        {
            Heard = now;
            if (Number != 0)
                match.HearGuest(now);
        }

        /// <summary>Of two matches the one that ends later has begun later.</summary>
        public bool IsNewerThan(in RelayPass pass) =>
            pass.Line == 0 ? _age.CompareTo((pass.ValidUntil, pass.Allocation)) > 0 : Number > pass.Line;

        /// <summary>Everybody shows the pass each second, and checking its signatures costs as much as passing on two datagrams.</summary>
        public bool HasShown(ReadOnlySpan<byte> pass, TimeSpan now) =>
            now - _checked < TimeSpan.FromMinutes(1) && CryptographicOperations.FixedTimeEquals(_shown, pass);

        public void Remember(ReadOnlySpan<byte> pass, TimeSpan now)
        {
            pass.CopyTo(_shown);
            _checked = now;
        }

        public bool MaySend(int length, TimeSpan now)
        {
            if (now - _second >= TimeSpan.FromSeconds(1))
                (_second, _sent) = (now, default);
            _sent = (_sent.Datagrams + 1, _sent.Bytes + length);
            return _sent.Datagrams <= _limit.Datagrams && _sent.Bytes <= _limit.Bytes;
        }
    }
}
