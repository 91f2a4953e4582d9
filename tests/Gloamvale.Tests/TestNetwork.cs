using System.Runtime.CompilerServices;
using Gloamvale.Engine.Network.Transport;

namespace Gloamvale.Tests;

/// <summary>
/// A match of several runtimes in one process: the real protocol, without sockets and real time, so that a failure repeats.
/// The first one hosts. <c>prepare</c> adds the templates; <c>make</c> may bring whole games: <c>() => new TestGame().Test</c>.
/// </summary>
public sealed class TestNetwork : IDisposable
{
    private readonly List<TestRuntime> _tests = [];

    public TestNetwork(
        int players = 2, float delay = 0, float loss = 0, int seed = 1, Action<Runtime>? prepare = null, Func<TestRuntime>? make = null,
        bool joins = true)
    {
        Relay = new MemoryRelay(seed) { Delay = delay, Loss = loss };
        for (var player = 0; player < players; player++)
        {
            _tests.Add(make?.Invoke() ?? new TestRuntime());
            this[player].Network.OpenWire = Relay.Open;
            prepare?.Invoke(this[player]);
        }

        if (joins)
            JoinAll();
    }

    public MemoryRelay Relay { get; }

    public Runtime this[int player] => _tests[player].Runtime;

    /// <summary>The player's frames and log.</summary>
    public TestRuntime Test(int player) => _tests[player];

    /// <summary>Player 0 begins to host, any other to join: on the line with his number, and on another each time after that.</summary>
    public bool Start(int player, ushort? line = null) =>
        this[player].Network.Start(Relay.AccessOf(line ?? (ushort)player, $"player{player}"));

    /// <summary>One after the other, so that the clients' ids are those of their places.</summary>
    public void JoinAll()
    {
        for (var player = 0; player < _tests.Count; player++)
        {
            Start(player);
            Until(() => this[player].Network.IsConnected);
        }
    }

    public void Step(int frames = 1)
    {
        for (; frames > 0; frames--)
        {
            Relay.Advance(TestRuntime.FrameTime);
            foreach (var test in _tests)
                test.Step();
        }
    }

    public void Run(float seconds) => Step((int)MathF.Round(seconds / TestRuntime.FrameTime));

    /// <summary>One game stands still, and then goes on with a frame of that length, or of as much as its clock has noticed.</summary>
    public void Hang(int player, float seconds, float? noticed = null)
    {
        for (var left = seconds; left > 0; left -= TestRuntime.FrameTime)
        {
            Relay.Advance(TestRuntime.FrameTime);
            foreach (var test in _tests.Where(test => test != _tests[player]))
                test.Step();
        }
        this[player].Step(noticed ?? seconds);
    }

    public void Until(Func<bool> condition, float seconds = 10, [CallerArgumentExpression(nameof(condition))] string what = "")
    {
        for (var frame = 0; !condition(); frame++)
        {
            if (frame > seconds / TestRuntime.FrameTime)
                Assert.Fail($"Waited in vain for {what}");
            Step();
        }
    }

    public void Dispose()
    {
        for (var player = _tests.Count - 1; player >= 0; player--)
            _tests[player].Dispose();
    }
}
