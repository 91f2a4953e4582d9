/*
 * Times building a flow graph, stepping a runtime with and without idle graphs in it, and sending
 * an event through a graph. Run sets up a runtime over a temporary folder, and Measure takes the
 * figures through Cost. The empty frame must be timed before the idle owners are added, since they
 * go into the same runtime and stay there.
 */
using Gloamvale.Benchmarks.Frames;
using Gloamvale.Engine.Graphs;

namespace Gloamvale.Benchmarks;

/// <summary>Building a graph as large as a cupboard's, frames with a thousand idle ones, and a flow through ten nodes.</summary>
public sealed class GraphBenchmark : IBenchmark
{
    private const double MostBuildMicroseconds = 12;
    private const int IdleGraphs = 1000;

    public string Name => "graphs";

    public bool Run(string[] arguments)
    {
        var data = Directory.CreateTempSubdirectory();
        try
        {
            // Both are disposed when the try block is left, so the runtime is gone before the
            // folder is deleted.
            using var runtime = new Runtime(new RuntimeOptions { DataFolder = data.FullName });
            using var scope = runtime.Enter();
            return Measure(runtime);
        }
        finally
        {
            data.Delete(recursive: true);
        }
    }

    private static bool Measure(Runtime runtime)
    {
        var thing = runtime.CreateObject("Thing");
        var graph = TenSteps(thing);
        var build = Cost(() => TenSteps(thing), 200);
        Console.WriteLine($"building a graph of {graph.Nodes.Count} nodes: {build.Microseconds:F1} µs, {build.Bytes} bytes");

        var empty = Cost(() => runtime.Step(Clock.FixedStep), 2000);
        for (var i = 0; i < IdleGraphs; i++)
            runtime.CreateObject("Idle").Add(new GraphOwner(graph.Copy()));
        var idle = Cost(() => runtime.Step(Clock.FixedStep), 2000);
        Console.WriteLine($"a frame with {IdleGraphs} idle graphs: {idle.Microseconds:F2} µs, {idle.Bytes} bytes");
        Console.WriteLine($"a frame without them: {empty.Microseconds:F2} µs");

        graph.Start(thing);
        var flow = Cost(() => graph.Send("Go"), 2000);
        Console.WriteLine($"a flow through ten nodes: {flow.Microseconds:F2} µs, {flow.Bytes} bytes");

        // The three microseconds allow for noise. If a frame called each idle graph, it would cost more than that.
        return build.Microseconds < MostBuildMicroseconds && idle.Microseconds < empty.Microseconds + 3 && idle.Bytes + flow.Bytes == 0;
    }

    private static FlowGraph TenSteps(SceneObject thing) => new("Ten steps", graph =>
    {
        var (count, isOpen, state) = (graph.Variable("Count", 0), graph.Variable("Open", false), graph.Variable("State", "Closed"));
        // The path ends with State back at "Closed", so the next "Go" finds the same case again.
        // Count is at least 1 by the time of the first If, which therefore holds whichever way
        // Open was last turned.
        graph.On("Go")
            .Set(count, count + 1).If(count > 0 | isOpen).Set(isOpen, !isOpen).Deactivate(thing).Activate(thing)
            .Switch(state).Case("Closed")
            .Set(state, "Moving").Do(static () => { }).If(state.Is("Moving")).Set(state, "Closed");
    });

    /// <summary>
    /// Gives the median of 101 timed batches, per call: 1.2 ms for 200 calls are 6 µs. Bytes come
    /// from one more batch, after the timed ones, so what only the first calls allocate isn't
    /// counted.
    /// </summary>
    private static (double Microseconds, long Bytes) Cost(Action action, int calls)
    {
        var times = Enumerable.Range(0, 101).Select(_ => Bench.Milliseconds(Batch)).ToList();
        var before = GC.GetAllocatedBytesForCurrentThread();
        Batch();
        var bytes = GC.GetAllocatedBytesForCurrentThread() - before;
        return (Bench.Median(times) * 1000 / calls, bytes / calls);

        void Batch()
        {
            for (var i = 0; i < calls; i++)
                action();
        }
    }
}
