/*
 * Switches between a Refusal and a pause, each of random length, at the end of the runtime's
 * frames. Go counts _next down by the real time of each frame and changes over when it reaches
 * zero; a _refusal that isn't null means that writes are being refused now. Dispose has to be
 * called to unsubscribe and to lift a refusal that is still on.
 */
namespace Gloamvale.Benchmarks.Saves;

/// <summary>Every few seconds the disk refuses to write one record, or all, but never so long that the game stops trying.</summary>
internal sealed class Hiccups : IDisposable
{
    private const float LongestPause = 8;
    private const float LongestRefusal = 1.8f;

    private readonly Runtime _runtime;
    private readonly string[] _records;
    private Refusal? _refusal;
    private float _next;

    public Hiccups(Runtime runtime)
    {
        _runtime = runtime;
        // Ten entries for everything give it weight: beside 30 records, a quarter of the draws
        // would refuse all writes.
        _records = [.. Refusal.RecordsIn(runtime.DataFolder), .. Enumerable.Repeat(Refusal.Everything, 10)];
        runtime.FrameEnded += Go;
    }

    public void Dispose()
    {
        _runtime.FrameEnded -= Go;
        _refusal?.Dispose();
    }

    private void Go()
    {
        // _next starts at 0, so the first frame already begins a refusal.
        _next -= _runtime.Clock.RealDelta;
        if (_next > 0)
            return;

        if (_refusal is null)
        {
            _refusal = new Refusal(_runtime.DataFolder, Random.Shared.GetItems(_records, 1)[0]);
            _next = Random.Shared.NextSingle() * LongestRefusal;
        }
        else
        {
            _refusal.Dispose();
            _refusal = null;
            _next = Random.Shared.NextSingle() * LongestPause;
        }
    }
}
