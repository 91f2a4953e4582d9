namespace Gloamvale.Game.Ai.Perception;

/// <summary>After each interval, tells whether the distance to a goal stayed the same for the confirming delay.</summary>
public sealed class DestinationStuckDetector(float checkInterval, float confirmDelay)
{
    private const float DistanceTolerance = 0.001f;

    private float _timer;
    private float _rememberedDistance;

    public void Reset() => (_timer, _rememberedDistance) = (0, 0);

    public bool Update(float currentDistance, float seconds)
    {
        _timer += seconds;
        if (_timer < checkInterval)
            _rememberedDistance = currentDistance;
        if (_timer < checkInterval + confirmDelay)
            return false;

        _timer = 0;
        return MathF.Abs(_rememberedDistance - currentDistance) < DistanceTolerance;
    }
}
