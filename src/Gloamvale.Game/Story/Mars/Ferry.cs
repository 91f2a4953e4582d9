using Gloamvale.Game.World.Props;

namespace Gloamvale.Game.Story.Mars;

/// <summary>Keeps the lily pad moored, and later makes it wait at either end for long enough to step aboard or to reach the nest.</summary>
public sealed class Ferry(LavitatePlatform platform, IReadOnlyList<Vector3> stops) : Component, IFixedUpdate
{
    private const float WaitSeconds = 3.5f;
    private const float Arrived = 0.05f;

    private int _nextStop = 1;
    private double _leavesAt = double.PositiveInfinity;

    public bool IsMoored => double.IsPositiveInfinity(_leavesAt);

    public bool IsWaitingAt(int stop) => !platform.IsCanMove && Vector3.Distance(Object.Position, stops[stop]) < Arrived;

    public void CastOff() => _leavesAt = Clock.Time + 1;

    public void FixedUpdate()
    {
        if (Vector3.Distance(Object.Position, stops[_nextStop]) < Arrived)
            (_nextStop, _leavesAt) = ((_nextStop + 1) % stops.Count, Clock.Time + WaitSeconds);
        platform.SetAvailableToMove(Clock.Time >= _leavesAt);
    }

    protected override void OnWake() => platform.SetAvailableToMove(false);
}
