using System.Diagnostics;

namespace Gloamvale.Benchmarks.Online;

/// <summary>
/// A match of 8 bots, 75 ms and 5 % loss each way. The same traffic goes over our own transport and over LiteNetLib at the same time,
/// so that other work of the machine disturbs both alike.
/// </summary>
public sealed class OnlineBenchmark : IBenchmark
{
    private const double MostLatencyMs = 110;
    private const double MostHostFrameMs = 0.25;
    private const int WarmUpSeconds = 5;

    public string Name => "online";

    /// <param name="arguments">How many seconds, if not 40.</param>
    public bool Run(string[] arguments)
    {
        var seconds = arguments is [var given, ..] ? int.Parse(given) : 40;
        using var own = new OwnTrial();
        using var plain = new LiteNetTrial();
        using var eager = new LiteNetTrial(resendMs: 33);
        ITransportTrial[] trials = [own, plain, eager];
        using var forwarder = new Forwarder(trials.SelectMany(trial => Enumerable.Repeat(trial.Host, Traffic.Clients)));
        foreach (var (place, trial) in trials.Index())
            trial.Connect(client => forwarder.FrontOf(place * Traffic.Clients + client));

        Play(trials, WarmUpSeconds);
        if (Array.Find(trials, static trial => !trial.AreAllConnected) is { } failed)
        {
            Console.WriteLine($"Not everybody connected over {failed.Name}.");
            return false;
        }

        var before = Bytes();
        foreach (var trial in trials)
            trial.Latencies.Clear();
        own.HostFrames.Clear();
        Play(trials, seconds);
        var after = Bytes();

        foreach (var (place, trial) in trials.Index())
        {
            trial.Latencies.Sort();
            var (down, up) =
                ((after[place].Down - before[place].Down) / 1e3 / seconds, (after[place].Up - before[place].Up) / 1e3 / seconds);
            Console.WriteLine($"{trial.Name}: {trial.Latencies.Count} reliable messages, one way: median "
                + $"{At(trial, 0.5):F0}, 95 % {At(trial, 0.95):F0}, "
                + $"99 % {At(trial, 0.99):F0} ms; a client's line: {down:F1} kB/s down, {up:F1} up");
        }

        own.HostFrames.Sort();
        var frame = own.HostFrames[own.HostFrames.Count * 95 / 100];
        Console.WriteLine($"our host's whole frame, 95 %: {frame:F2} ms");
        Console.WriteLine($"ours is quicker at 95 % by {At(plain, 0.95) / At(own, 0.95):F1}, and by {At(eager, 0.95) / At(own, 0.95):F1} "
            + "where LiteNetLib is told to resend soon");
        return At(own, 0.95) <= MostLatencyMs && frame <= MostHostFrameMs;

        (long Down, long Up)[] Bytes() => [.. trials.Select((_, place) =>
            (forwarder.BytesDown(place * Traffic.Clients), forwarder.BytesUp(place * Traffic.Clients)))];
    }

    private static double At(ITransportTrial trial, double share) => trial.Latencies[(int)(trial.Latencies.Count * share)];

    private static void Play(ITransportTrial[] trials, int seconds)
    {
        var watch = Stopwatch.StartNew();
        var last = 0.0;
        for (var frame = 0; frame < seconds * Traffic.FramesPerSecond; frame++)
        {
            var due = frame / (double)Traffic.FramesPerSecond;
            while (watch.Elapsed.TotalSeconds < due)
                Thread.Sleep(1);
            var now = watch.Elapsed.TotalSeconds;
            foreach (var trial in trials)
                trial.Frame(frame, (float)(now - last));
            last = now;
        }
    }
}
