namespace Gloamvale.Game.Minigames.Shooting;

/// <summary>So many shots, that far apart. The magazine is full again on a fixed beat, whatever was fired in between.</summary>
public readonly record struct VolleyRules(int Count, float Interval, float Pause)
{
    public float Period => Interval * Count + Pause;
}

/// <summary>The magazine of one round.</summary>
public sealed class Volley(VolleyRules rules, double now)
{
    private double _nextRefill = now + rules.Period;
    private double _lastShot = double.NegativeInfinity;

    public int Size => rules.Count;

    public int ShotsLeft { get; private set; } = rules.Count;

    /// <returns>Whether anything was put in.</returns>
    public bool Refill(double time)
    {
        if (time < _nextRefill)
            return false;

        var wasFull = ShotsLeft == Size;
        (_nextRefill, ShotsLeft) = (_nextRefill + rules.Period, Size);
        return !wasFull;
    }

    public bool TryFire(double time)
    {
        if (ShotsLeft < 1 || time <= _lastShot + rules.Interval)
            return false;

        (_lastShot, ShotsLeft) = (time, ShotsLeft - 1);
        return true;
    }
}
