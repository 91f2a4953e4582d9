namespace Gloamvale.Benchmarks.Frames;

/// <summary>A frame's step and its picture of the world, beside the same GL calls replayed without the engine.</summary>
public sealed class FrameBenchmark : IBenchmark
{
    private const int WarmUp = 100;
    private const int Frames = 100;
    private const double MostOverhead = 1.25;

    public string Name => "frames";

    // Among the crowd's bodies a contact now and then needs a new record in the solver; such a frame is not a steady one.
    public bool Run(string[] arguments) =>
        Measure("Yard", Bench.FrameOf30, unsteadyFrames: 0) & Measure("Crowd", double.PositiveInfinity, unsteadyFrames: 3);

    private static bool Measure(string scene, double mostMilliseconds, int unsteadyFrames)
    {
        using var bench = new Bench();
        var (runtime, driver) = (bench.Runtime, bench.Window.Gl);
        runtime.Scenes.Add(new CrowdScene());
        bench.Load(scene);
        var recorder = new GlRecorder(driver);
        using var renderer = new Renderer(recorder.Gl, runtime.Drawing);

        Action frame = Frame, replay = Replay;
        // Until every sound has been heard once and every list has found its size.
        for (var i = 0; i < 60 / Clock.FixedStep; i++)
            runtime.Step(Clock.FixedStep);
        for (var i = 0; i < WarmUp; i++)
            frame();

        // Taking turns, so that whatever else the machine does slows both alike.
        List<(double Engine, double Bare, long Bytes)> samples = new(Frames);
        for (var i = 0; i < Frames; i++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            var milliseconds = Bench.Milliseconds(frame);
            var bytes = GC.GetAllocatedBytesForCurrentThread() - before;
            recorder.Record(frame);
            samples.Add((milliseconds, Bench.Milliseconds(replay), bytes));
        }

        var engine = Bench.Median(samples.ConvertAll(sample => sample.Engine));
        var bare = Bench.Median(samples.ConvertAll(sample => sample.Bare));
        var (allocated, (calls, triangles)) = (samples.Sum(sample => sample.Bytes), runtime.Drawing.LastFrame);
        Console.WriteLine($"{scene}: {engine:F1} ms a frame, its bare GL calls {bare:F1} ms ({engine / bare:F2} times); "
            + $"{calls} calls, {triangles:N0} triangles, {allocated} bytes in {Frames} frames");
        return engine <= mostMilliseconds && engine <= MostOverhead * bare && samples.Count(sample => sample.Bytes > 0) <= unsteadyFrames;

        void Frame()
        {
            runtime.Step(Clock.FixedStep);
            renderer.Draw(Bench.Width, Bench.Height);
            driver.Finish();
        }

        void Replay()
        {
            recorder.Replay();
            driver.Finish();
        }
    }
}
