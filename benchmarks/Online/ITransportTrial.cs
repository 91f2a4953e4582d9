using System.Net;

namespace Gloamvale.Benchmarks.Online;

/// <summary>One host and some clients that play the same traffic over one kind of transport.</summary>
internal interface ITransportTrial : IDisposable
{
    string Name { get; }

    /// <summary>Where the clients' datagrams go.</summary>
    IPEndPoint Host { get; }

    bool AreAllConnected { get; }

    /// <summary>How long each reliable message took from its sending to the frame in which it was read, in milliseconds.</summary>
    List<double> Latencies { get; }

    void Connect(Func<int, IPEndPoint> frontOf);

    /// <summary>One of 60 frames a second.</summary>
    void Frame(int frame, float seconds);
}

/// <summary>What each trial sends.</summary>
internal static class Traffic
{
    public const int Clients = 7;
    public const int FramesPerSecond = 60;

    /// <summary>Poses are sent in every second frame.</summary>
    public const int PoseFrames = 2;

    public const int HostPoseBytes = 148;
    public const int ClientPoseBytes = 24;

    /// <summary>The host sends 12 events a second to everybody.</summary>
    public const int HostEventFrames = 5;

    public const int HostEventBytes = 28;

    /// <summary>Each client makes 2 calls a second.</summary>
    public const int ClientCallFrames = 30;

    public const int ClientCallBytes = 36;
}
