namespace Gloamvale.Game.Ai.Perception;

/// <summary>Where the player last was and how fast he moved, kept for some seconds of game time.</summary>
public sealed class EnemyMemory(float memoryDuration)
{
    private (Vector3 Position, Vector3 Velocity, double Time)? _last;

    public void Remember(Vector3 position, Vector3 velocity, double time) => _last = (position, velocity, time);

    public double Age(double now) => now - _last?.Time ?? double.PositiveInfinity;

    public bool HasMemory(double now) => memoryDuration > 0 && Age(now) <= memoryDuration;

    public bool TryGetLastKnown(double now, out Vector3 position, out Vector3 velocity)
    {
        (position, velocity, _) = HasMemory(now) ? _last!.Value : default;
        return HasMemory(now);
    }

    public void Forget() => _last = null;
}
