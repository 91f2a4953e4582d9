using System.Buffers.Binary;
using System.Net;
using System.Security.Cryptography;
using Gloamvale.Server.Relays;
using Gloamvale.Wire;

namespace Gloamvale.Server.Tests;

public sealed class RelaySwitchTests
{
    // Cookies change with every full hour.
    private readonly SettableTime _time = new() { Now = new DateTimeOffset(2026, 1, 1, 12, 0, 0, TimeSpan.Zero) };
    private readonly byte[] _key = RandomNumberGenerator.GetBytes(32);
    private RelaySwitch _relay;

    public RelaySwitchTests() => _relay = new RelaySwitch(_key, _time);

    [Fact]
    public void DatagramsGoBetweenAHostAndItsPlayersOnly()
    {
        var host = At(1);
        var first = At(2);
        var second = At(3);
        var stranger = At(4);
        Enter(host, Pass(line: 0));
        Enter(first, Pass(line: 1));
        Enter(second, Pass(line: 2));

        Assert.Equal(host, TargetOf(first, Sealed(line: 1)));
        Assert.Equal(first, TargetOf(host, Sealed(line: 1)));
        Assert.Equal(second, TargetOf(host, Sealed(line: 2)));
        Assert.Null(TargetOf(first, Sealed(line: 2)));
        Assert.Null(TargetOf(first, Sealed(line: 0)));
        Assert.Null(TargetOf(host, Sealed(line: 0)));
        Assert.Null(TargetOf(stranger, Sealed(line: 1)));
    }

    [Fact]
    public void MatchesDontMeet()
    {
        Enter(At(1), Pass(line: 0, match: 7));
        Enter(At(2), Pass(line: 1, match: 8));

        Assert.Null(TargetOf(At(2), Sealed(line: 1)));
        Assert.Null(TargetOf(At(1), Sealed(line: 1)));
    }

    [Fact]
    public void AnAddressCountsOnlyOnceItHasReturnedItsCookie()
    {
        var (owner, madeUp) = (At(1), At(2));
        var cookie = Ask(owner, PassDatagram(Pass(line: 1)));
        Assert.Equal((DatagramKind.Cookie, 1 + ShownPass.CookieLength), ((DatagramKind)cookie[0], cookie.Length));

        var elsewhere = Ask(madeUp, PassDatagram(Pass(line: 1), cookie[1..]));

        Assert.Equal(DatagramKind.Cookie, (DatagramKind)elsewhere[0]);
        Assert.Equal(0, _relay.LineCount);
        Assert.Equal(DatagramKind.Status, (DatagramKind)Ask(owner, PassDatagram(Pass(line: 1), cookie[1..]))[0]);
        Assert.Equal(1, _relay.LineCount);
    }

    [Fact]
    public void APassCantBeForged()
    {
        var good = PassDatagram(Pass(line: 1));
        for (var i = 1; i < good.Length - ShownPass.CookieLength; i++)
        {
            var changed = good.ToArray();
            changed[i] ^= 1;
            Assert.Empty(Ask(At(1), changed));
        }
        Assert.Empty(Ask(At(1), good[..^1]));
        Assert.Empty(Ask(At(1), PassDatagram(Pass(line: 1, life: TimeSpan.FromSeconds(-1)))));
        Assert.NotEmpty(Ask(At(1), good));
    }

    [Fact]
    public void WhoIsHereStillShowsHisWholePass()
    {
        var pass = Pass(line: 1);
        var good = PassDatagram(pass, Ask(At(1), PassDatagram(pass))[1..]);
        for (var time = 0; time < 3; time++)
        {
            Assert.Equal(DatagramKind.Status, (DatagramKind)Ask(At(1), good)[0]);
            Assert.Equal(DatagramKind.Cookie, (DatagramKind)Ask(At(2), good)[0]);
            for (var i = 1; i < good.Length; i++)
            {
                var changed = good.ToArray();
                changed[i] ^= 1;
                Assert.NotEqual(DatagramKind.Status, (DatagramKind)Ask(At(1), changed).FirstOrDefault());
            }
            _time.Now += TimeSpan.FromSeconds(40);
        }
    }

    [Fact]
    public void PlayersHearWhetherTheirHostIsSilent()
    {
        var (host, player) = (At(1), At(2));

        // The relay has just been started again, and the host's pass may only come later than the player's.
        Assert.False(IsHostSilent());
        _time.Now += TimeSpan.FromSeconds(3);
        Assert.True(IsHostSilent());
        Enter(host, Pass(line: 0));
        Assert.False(IsHostSilent());

        _time.Now += TimeSpan.FromSeconds(3);
        Assert.True(IsHostSilent());
        TargetOf(host, Sealed(line: 1));
        Assert.False(IsHostSilent());

        bool IsHostSilent() => Enter(player, Pass(line: 1)) is [_, 1];
    }

    [Fact]
    public void AMatchWithoutItsHostIsKnown_UnlessHisPlayersHaveGoneToo()
    {
        var (host, player) = (At(1), At(2));
        Enter(host, Pass(line: 0, match: 7));
        for (var second = 0; second < 15; second++)
        {
            Assert.Empty(_relay.WithoutHost(TimeSpan.FromSeconds(15)));
            Enter(player, Pass(line: 1, match: 7));
            _time.Now += TimeSpan.FromSeconds(1);
            _relay.Sweep();
        }

        _time.Now += TimeSpan.FromSeconds(0.5);
        Assert.Equal([7ul], _relay.WithoutHost(TimeSpan.FromSeconds(15)));
        Enter(host, Pass(line: 0, match: 7));
        Assert.Empty(_relay.WithoutHost(TimeSpan.FromSeconds(15)));
        _time.Now += TimeSpan.FromSeconds(16);
        Assert.Empty(_relay.WithoutHost(TimeSpan.FromSeconds(15)));
    }

    /// <summary>His line broke, too, and each try to come back has a new one.</summary>
    [Fact]
    public void AHostIsMissedByAPlayerWhoLooksForHimAgainAndAgain()
    {
        Enter(At(1), Pass(line: 0, match: 7));
        for (var second = 0; second < 25; second++)
        {
            if (second % 7 < 4)
                Enter(At(2 + second / 7), Pass(line: (ushort)(1 + second / 7), match: 7, player: 5));
            _time.Now += TimeSpan.FromSeconds(1);
            _relay.Sweep();
        }
        Assert.Equal([7ul], _relay.WithoutHost(TimeSpan.FromSeconds(15)));
    }

    [Fact]
    public void AHostIsNotMissedWhileTheRelayStoodStill()
    {
        Enter(At(1), Pass(line: 0));
        Enter(At(2), Pass(line: 1));
        _time.Now += TimeSpan.FromSeconds(18);

        Enter(At(2), Pass(line: 1));
        Assert.Empty(_relay.WithoutHost(TimeSpan.FromSeconds(15)));
    }

    [Theory]
    [InlineData(-2)]
    [InlineData(2)]
    public void AMatchGoesOnWhenTheClockIsSet(int hours)
    {
        var (host, player) = (At(1), At(2));
        var (hostPass, pass) = (Pass(line: 0, life: TimeSpan.FromHours(6)), Pass(line: 1, life: TimeSpan.FromHours(6)));
        Enter(host, hostPass);
        Enter(player, pass);
        _time.Slip = TimeSpan.FromHours(hours);

        for (var datagram = 0; datagram < 600; datagram++)
        {
            _time.Now += TimeSpan.FromSeconds(1 / 30.0);
            Assert.Equal((host, player), (TargetOf(player, Sealed(line: 1)), TargetOf(host, Sealed(line: 1))));
            _relay.Sweep();
        }

        Assert.Equal([(byte)DatagramKind.Status, 0], Enter(player, pass));
    }

    [Fact]
    public void APlayerMayMove_ButWhoeverOverhearsHisPassGetsNoLine()
    {
        var (host, home, away, thief) = (At(1), At(2), At(3), At(4));
        Enter(host, Pass(line: 0));
        var pass = Pass(line: 1);
        var shown = PassDatagram(pass, Ask(home, PassDatagram(pass))[1..]);
        Ask(home, shown);

        _time.Now += TimeSpan.FromSeconds(3);
        var cookie = Ask(thief, shown);
        Assert.Equal(DatagramKind.Cookie, (DatagramKind)cookie[0]);
        Assert.Empty(Ask(thief, [.. shown[..^ShownPass.CookieLength], .. cookie[1..]]));
        Assert.Equal(home, TargetOf(host, Sealed(line: 1)));

        Assert.NotEmpty(Enter(away, pass));
        Assert.Equal(away, TargetOf(host, Sealed(line: 1)));
        Assert.Null(TargetOf(home, Sealed(line: 1)));
    }

    /// <summary>It sends the signature itself, which others may overhear.</summary>
    [Fact]
    public void AnOlderGameGetsItsLine_WhichNobodyTakesWhileItPlays()
    {
        Assert.NotEmpty(EnterAsOlderGame(At(1)));
        Assert.Empty(EnterAsOlderGame(At(2)));

        byte[] EnterAsOlderGame(SocketAddress from)
        {
            byte[] shown = [(byte)DatagramKind.Pass, .. Pass(line: 1)];
            return Ask(from, [.. shown, .. Ask(from, [.. shown, .. new byte[ShownPass.CookieLength]])[1..]]);
        }
    }

    [Fact]
    public void AMatchHasAsManyLinesAsPlaces_AndRoomForWhoComesBack()
    {
        Enter(At(1), Pass(line: 0));
        Enter(At(2), Pass(line: 1));
        Enter(At(3), Pass(line: 2));
        Assert.Empty(Enter(At(4), Pass(line: 3)));

        // A player who joins again from the same address gets his own old place.
        Assert.NotEmpty(Enter(At(3), Pass(line: 4)));
        Assert.Equal(At(3), TargetOf(At(1), Sealed(line: 4)));

        _time.Now += TimeSpan.FromSeconds(3);
        Enter(At(3), Pass(line: 4));
        Assert.NotEmpty(Enter(At(4), Pass(line: 3)));
        Assert.Null(TargetOf(At(1), Sealed(line: 1)));
        Assert.Equal(3, _relay.LineCount);
    }

    [Fact]
    public void APlayersNewestLineTakesThePlaceOfHisOlderOnes()
    {
        Enter(At(1), Pass(line: 0));
        Enter(At(2), Pass(line: 1, player: 7));
        for (ushort line = 2; line < 25; line++)
            Assert.NotEmpty(Enter(At(line + 10), Pass(line, player: 7)));

        Assert.Equal(2, _relay.LineCount);
        Assert.Null(TargetOf(At(1), Sealed(line: 1)));
        Assert.Equal(At(34), TargetOf(At(1), Sealed(line: 24)));
        Assert.Empty(Enter(At(2), Pass(line: 1, player: 7)));
        Assert.NotEmpty(Enter(At(3), Pass(line: 25, player: 8)));
    }

    [Fact]
    public void WhoIsNoMemberOfAMatchGoes_AndStaysOutUntilHeJoinsAgain()
    {
        const uint Stranger = 7, Friend = 8, Newcomer = 9;
        Enter(At(1), Pass(line: 0));
        Enter(At(2), Pass(line: 1, player: Stranger));
        Enter(At(3), Pass(line: 2, player: Friend));
        Assert.Empty(Enter(At(4), Pass(line: 3, player: Newcomer)));

        _relay.KeepTo(1, [Friend, Newcomer], lastLine: 3);

        Assert.NotEmpty(Enter(At(4), Pass(line: 3, player: Newcomer)));
        _time.Now += TimeSpan.FromSeconds(3);
        Assert.Empty(Enter(At(2), Pass(line: 1, player: Stranger)));
        Assert.NotEmpty(Enter(At(3), Pass(line: 2, player: Friend)));
        Assert.NotEmpty(Enter(At(2), Pass(line: 4, player: Stranger)));
        Assert.Equal(3, _relay.LineCount);
    }

    [Fact]
    public void AHostHasOneMatch_TheNewest()
    {
        for (var match = 1; match <= 60; match++)
            Assert.NotEmpty(Enter(At(match), Pass(line: 0, (ulong)match, TimeSpan.FromHours(match), player: 7)));

        Assert.Equal(1, _relay.LineCount);
        Assert.Empty(Enter(At(59), Pass(line: 0, match: 59, TimeSpan.FromHours(59), player: 7)));
        Assert.NotEmpty(Enter(At(61), Pass(line: 0, match: 61, player: 8)));
    }

    [Theory]
    [InlineData(1, 10, 200)]
    [InlineData(1, 1200, 64 * 1024 / 1200)]
    [InlineData(0, 10, 1500)]
    [InlineData(0, 1200, 512 * 1024 / 1200)]
    public void AFloodIsCutOff(ushort line, int length, int carried)
    {
        Enter(At(1), Pass(line: 0));
        Enter(At(2), Pass(line: 1));
        var from = At(line == 0 ? 1 : 2);

        Assert.Equal(carried, Enumerable.Range(0, 2000).Count(_ => TargetOf(from, Sealed(1, length)) is not null));
        _time.Now += TimeSpan.FromSeconds(1);
        Assert.NotNull(TargetOf(from, Sealed(1, length)));
    }

    [Fact]
    public void WhoHasGoneIsForgotten()
    {
        Enter(At(1), Pass(line: 0));
        _time.Now += TimeSpan.FromSeconds(9);
        Enter(At(2), Pass(line: 1));
        _time.Now += TimeSpan.FromSeconds(2);
        _relay.Sweep();

        Assert.Equal(1, _relay.LineCount);
        Assert.Null(TargetOf(At(2), Sealed(line: 1)));
    }

    [Fact]
    public void AfterARestartAMatchGoesOnWithTheNextPasses()
    {
        var (host, player) = (At(1), At(2));
        var cookies = new[] { host, player }.ToDictionary(address => address, address => Ask(address, PassDatagram(Pass(line: 0)))[1..]);
        _relay = new RelaySwitch(_key, _time);

        foreach (var (address, line) in new[] { (host, (ushort)0), (player, (ushort)1) })
        {
            var cookie = Ask(address, PassDatagram(Pass(line), cookies[address]));
            Assert.Equal(DatagramKind.Status, (DatagramKind)Ask(address, PassDatagram(Pass(line), cookie[1..]))[0]);
        }

        Assert.Equal(host, TargetOf(player, Sealed(line: 1)));
    }

    [Fact]
    public void WhateverComes_NothingIsRaised_AndNoAnswerIsLongerThanItsQuestion()
    {
        const int Datagrams = 1_000_000;
        const int Players = 50;
        var random = new Random(5);
        byte[][] passes = [.. Enumerable.Range(0, Players).Select(i => Pass((ushort)(i % 5), match: (ulong)(i / 5)))];
        byte[][] honest =
        [
            .. passes.Select(pass => PassDatagram(pass)),
            .. Enumerable.Range(0, 4 * Players).Select(i => Sealed((ushort)(i % 5), length: 3 + i)),
        ];
        var buffer = new byte[2 * RelaySwitch.MaxLength];
        var senders = Enumerable.Range(0, Players).Select(At).ToArray();
        var start = GC.GetAllocatedBytesForCurrentThread();

        for (var i = 0; i < Datagrams; i++)
        {
            var length = random.Next(4) == 0 ? random.Next(buffer.Length) : Spoil(honest[random.Next(honest.Length)]);
            var from = senders[random.Next(Players)];
            var answer = _relay.Handle(buffer, length, from, out var to);
            Assert.InRange(answer, 0, length);

            // Half of the cookies are put into a pass, as an honest player would answer them.
            if (answer == 1 + ShownPass.CookieLength && to == from && random.Next(2) == 0)
            {
                var player = random.Next(Players);
                honest[player] = PassDatagram(passes[player], buffer[1..(1 + ShownPass.CookieLength)]);
            }
            if (i % 1000 == 0)
                _time.Now += TimeSpan.FromSeconds(random.NextDouble());
        }

        Assert.InRange(_relay.LineCount, 1, Players);
        Assert.InRange((GC.GetAllocatedBytesForCurrentThread() - start) / Datagrams, 0, 200);

        int Spoil(byte[] datagram)
        {
            datagram.CopyTo(buffer, 0);
            if (random.Next(3) == 0)
                buffer[random.Next(datagram.Length)] ^= (byte)random.Next(256);
            return random.Next(8) == 0 ? random.Next(datagram.Length) : datagram.Length;
        }
    }

    private static SocketAddress At(int number) => new IPEndPoint(IPAddress.Loopback, 10000 + number).Serialize();

    private static byte[] Sealed(ushort line, int length = 40)
    {
        var datagram = new byte[length];
        datagram[0] = (byte)DatagramKind.Sealed;
        BinaryPrimitives.WriteUInt16LittleEndian(datagram.AsSpan(1), line);
        return datagram;
    }

    private static byte[] PassDatagram(byte[] pass, byte[]? cookie = null) =>
        ShownPass.With(pass, cookie ?? new byte[ShownPass.CookieLength]);

    private byte[] Pass(ushort line, ulong match = 1, TimeSpan? life = null, uint player = 0) =>
        new RelayPass(match, line, (_time.Now + (life ?? TimeSpan.FromHours(1))).ToUnixTimeSeconds(), Places: 2, player).Sign(_key);

    private byte[] Ask(SocketAddress from, byte[] datagram)
    {
        var buffer = new byte[2 * RelaySwitch.MaxLength];
        datagram.CopyTo(buffer, 0);
        return buffer[.._relay.Handle(buffer, datagram.Length, from, out _)];
    }

    private byte[] Enter(SocketAddress from, byte[] pass) => Ask(from, PassDatagram(pass, Ask(from, PassDatagram(pass))[1..]));

    private SocketAddress? TargetOf(SocketAddress from, byte[] datagram)
    {
        var length = _relay.Handle(datagram, datagram.Length, from, out var to);
        return length == 0 ? null : to;
    }
}
