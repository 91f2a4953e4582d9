namespace Gloamvale.Benchmarks.Frames;

/// <summary>Keeps the longest frame of each stretch of a run, and judges them.</summary>
internal sealed class LongFrames
{
    private const double MostInPlay = 100;
    private const double MostBehindCover = 400;

    private readonly OrderedDictionary<(string Stretch, bool IsCovered), double> _longest = [];

    public void Add(string stretch, bool isCovered, double milliseconds)
    {
        _longest[(stretch, isCovered)] = Math.Max(_longest.GetValueOrDefault((stretch, isCovered)), milliseconds);
    }

    /// <summary>Prints the worst few of each kind; false when one is too long.</summary>
    public bool Judge() => Judge("in play", isCovered: false, MostInPlay) & Judge("behind a cover", isCovered: true, MostBehindCover);

    private bool Judge(string kind, bool isCovered, double most)
    {
        var frames = _longest.Where(frame => frame.Key.IsCovered == isCovered).OrderByDescending(frame => frame.Value).ToList();
        var worst = frames.Where((frame, rank) => rank < 4 || frame.Value > most)
            .Select(frame => $"{frame.Value:F0} ms {frame.Key.Stretch}");
        Console.WriteLine($"  longest frames {kind}: {string.Join("; ", worst)}");
        return frames.TrueForAll(frame => frame.Value <= most);
    }
}
