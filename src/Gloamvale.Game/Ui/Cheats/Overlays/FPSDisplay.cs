/*
 * Shows frame rate, memory and draw calls. Sample measures the rate in an endless loop begun in
 * OnStart, and Update prints the latest value each frame. Between StartLogging and StopLogging
 * each sample is also logged and collected for a summary.
 */
namespace Gloamvale.Game.Ui.Cheats.Overlays;

public sealed class FPSDisplay() : FigureOverlay(new Color(0, 1, 0)), IUpdate
{
    private const string Rule = "_________________________";

    private readonly List<int> _logged = [];
    private int _fps;

    /// <summary>Seconds of game time between two samples.</summary>
    public float Frequency { get; init; } = 0.2f;

    public bool Logging { get; private set; }

    public void StartLogging()
    {
        _logged.Clear();
        Logging = true;
    }

    public void StopLogging()
    {
        Logging = false;
        // Min, Max and Average throw on an empty list, so a stop before the first sample writes no
        // summary.
        if (_logged.Count == 0)
            return;

        foreach (var line in new[] { Rule, $"Min: {_logged.Min()}", $"Max: {_logged.Max()}", $"Average: {(float)_logged.Average()}", Rule })
            Log.Info(line);
        _logged.Clear();
    }

    // This renderer joins nothing at run time, so every call is a batch of its own.
    public void Update()
    {
        var (megabytes, calls) = (Environment.WorkingSet / 1048576.0, Runtime.Drawing.LastFrame.Calls);
        Label.Text = $"FPS: {_fps}\nMem Used:: {megabytes:0.0} MB\nBatches: {calls,-4} Draw Calls: {calls,-4}";
    }

    protected override void OnStart() => Sample().Forget(Log);

    private async Task Sample()
    {
        while (true)
        {
            var (frame, time) = (Clock.Frame, Clock.RealTime);
            await Scheduler.Delay(Frequency, Token);
            // Divides by the real time that passed, not by Frequency: 12 frames in 0.2 real
            // seconds give 60.
            _fps = (int)Math.Round((Clock.Frame - frame) / (Clock.RealTime - time));
            if (!Logging)
                continue;

            _logged.Add(_fps);
            Log.Info($"FPS: {_fps}");
        }
    }
}
