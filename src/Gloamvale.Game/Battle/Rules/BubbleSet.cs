namespace Gloamvale.Game.Battle.Rules;

/// <summary>The bubbles that cling to a player, each until it bursts. Times are the host's seconds.</summary>
public sealed class BubbleSet
{
    private readonly List<double> _burstsAt = [];

    public int Count => _burstsAt.Count;

    public void Add(double now, double seconds) => _burstsAt.Add(now + seconds);

    /// <summary>True when at least one burst.</summary>
    public bool Tick(double now)
    {
        var before = Count;
        for (var i = Count - 1; i >= 0; i--)
        {
            if (now >= _burstsAt[i])
                _burstsAt.RemoveAt(i);
        }
        return Count < before;
    }

    public void Clear() => _burstsAt.Clear();
}

public static class SlowRules
{
    /// <summary>How much of his speed a player keeps under so many bubbles.</summary>
    public static float SpeedMultiplier(int bubbles, float step, float min) =>
        bubbles < 1 ? 1 : Math.Max(Math.Min(1, min), 1 - Math.Max(0, step) * bubbles);
}
