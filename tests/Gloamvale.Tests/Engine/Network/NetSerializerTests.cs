using Gloamvale.Engine.Network;

namespace Gloamvale.Tests.Engine.Network;

public sealed class NetSerializerTests
{
    private enum Team : byte
    {
        Red,
        Green,
    }

    [Fact]
    public void ARecordKeepsItsOrderAndSizes()
    {
        var crate = new Crate { Apples = 258, IsOpen = true, Team = Team.Green, Lid = new Lid { Name = "Zoé", Height = 1 } };
        var bytes = NetSerializer.ToBytes(crate);

        Assert.Equal([2, 1, 0, 0, 1, 1, 4, (byte)'Z', (byte)'o', 0xC3, 0xA9, 0, 0, 0x80, 0x3F], bytes);
        Assert.True(NetSerializer.TryRead<Crate>(bytes, out var read));
        Assert.Equal(crate, read);
    }

    [Fact]
    public void WhatIsCutPaddedOrHoldsNoValueIsRefused()
    {
        var sound = NetSerializer.ToBytes(new Crate { Lid = new Lid { Name = "a", Height = 1 } });
        for (var length = 0; length < sound.Length; length++)
            Assert.False(NetSerializer.TryRead<Crate>(sound[..length], out _));
        Assert.False(NetSerializer.TryRead<Crate>([.. sound, 0], out _));

        // An undefined team, a third truth value, a height that is no number, a text with the wrong length.
        foreach (var (index, value) in new (Index, byte)[] { (5, 9), (4, 2), (^1, 0xFF), (6, 200) })
        {
            byte[] odd = [.. sound];
            odd[index] = value;
            Assert.False(NetSerializer.TryRead<Crate>(odd, out _));
        }
    }

    private record struct Crate : INetRecord
    {
        public int Apples;
        public bool IsOpen;
        public Team Team;
        public Lid Lid;

        public void NetworkSerialize(NetSerializer fields)
        {
            fields.Value(ref Apples);
            fields.Value(ref IsOpen);
            fields.Value(ref Team);
            fields.Value(ref Lid);
        }
    }

    private record struct Lid : INetRecord
    {
        public string Name;
        public float Height;

        public void NetworkSerialize(NetSerializer fields)
        {
            fields.Value(ref Name);
            fields.Value(ref Height);
        }
    }
}
