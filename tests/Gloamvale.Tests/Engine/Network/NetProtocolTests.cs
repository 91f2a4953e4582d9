using Gloamvale.Engine.Network;

namespace Gloamvale.Tests.Engine.Network;

/// <summary>Of each pair of types, one is from another build of the same game.</summary>
public sealed class NetProtocolTests
{
    private enum Colour { Red, Green }

    [Theory]
    [InlineData(typeof(Door<int>), typeof(Other.Door<int>))]
    [InlineData(typeof(Door<Size>), typeof(Door<Other.Size>))]
    [InlineData(typeof(Door<Colour>), typeof(Door<Other.Colour>))]
    [InlineData(typeof(Bell), typeof(Other.Bell))]
    public void BuildsDifferWhenTwoThingsHaveChangedPlaces(Type one, Type other) =>
        Assert.NotEqual(NetProtocol.HashOf([one]), NetProtocol.HashOf([other]));

    [Fact]
    public void TheSameSourceIsAlikeOnEveryComputer()
    {
        Assert.Equal("0e0695b7", NetProtocol.HashOf([typeof(Door<Size>), typeof(Bell)]));
        Assert.Equal("0e0695b7", NetProtocol.HashOf([typeof(Bell), typeof(Door<Size>)]));
    }

    private struct Size : INetRecord
    {
        public float Width;
        public float Height;

        public void NetworkSerialize(NetSerializer fields)
        {
            fields.Value(ref Width);
            fields.Value(ref Height);
        }
    }

    private sealed class Door<T> : NetComponent
    {
        public readonly Replicated<int> Locks = new();
        public readonly Replicated<int> Knocks = new();
        public readonly Replicated<T> Kind = new();
    }

    private sealed class Bell : NetComponent
    {
        [HostCall]
        public void Ring(int times) => Log.Info($"{times}");

        [HostCall]
        public void Mend(int times) => Log.Info($"{times}");
    }

    private static class Other
    {
        public enum Colour { Green, Red }

        public struct Size : INetRecord
        {
            public float Width;
            public float Height;

            public void NetworkSerialize(NetSerializer fields)
            {
                fields.Value(ref Height);
                fields.Value(ref Width);
            }
        }

        public sealed class Door<T> : NetComponent
        {
            public readonly Replicated<int> Knocks = new();
            public readonly Replicated<int> Locks = new();
            public readonly Replicated<T> Kind = new();
        }

        public sealed class Bell : NetComponent
        {
            [HostCall]
            public void Mend(int times) => Log.Info($"{times}");

            [HostCall]
            public void Ring(int times) => Log.Info($"{times}");
        }
    }
}
