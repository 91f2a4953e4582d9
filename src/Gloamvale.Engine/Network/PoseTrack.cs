namespace Gloamvale.Engine.Network;

/// <summary>The poses that came for one object, shown a little late, so that there is nearly always a next one to move towards.</summary>
internal sealed class PoseTrack
{
    public const double Delay = 0.1;
    private const double LagSmoothing = 0.05;

    // What rested sends nothing: it stays where it was until just before it is seen elsewhere.
    private const double LongestGap = 0.25;
    private const double FirstStepSeconds = 0.03;

    // After a gap in the line the object is far away at once: on a way that it never took, it would seem too fast.
    private const float LongestFirstStep = 0.5f;
    private const double AtOnce = 1e-6;

    /// <summary>When the next pose is late, the object goes on as before for so long.</summary>
    private const double LongestGuess = 0.1;

    /// <summary>
    /// A moving object sends in every tick. After this much silence it counts as stopped: one pose alone may have got lost.
    /// </summary>
    private const double LongestStride = 2.5 / NetworkWorld.TicksPerSecond;

    /// <summary>More can only come from somebody whose clock is wrong.</summary>
    private const int MostComing = 100;

    private readonly Queue<Sample> _coming = new(32);
    private Sample _last = new(double.NegativeInfinity, default, Quaternion.Identity, 0);
    private Sample _newest;
    private Vector3 _speed;
    private double _lag = double.NaN;
    private double _shownAt = double.NegativeInfinity;
    private (Vector3 Position, double Time, Vector3 Speed) _heard;

    private readonly record struct Sample(double Time, Vector3 Position, Quaternion Rotation, int Teleports, bool IsRest = false);

    public bool IsMoving => _coming.Count > 0 || _speed != Vector3.Zero;

    private Vector3 Guess =>
        _speed == Vector3.Zero ? _last.Position : _last.Position + _speed * (float)Math.Min(_shownAt - _last.Time, LongestGuess);

    /// <summary>Where the object is before any pose comes.</summary>
    public void Begin(Vector3 position, Quaternion rotation, int teleports)
    {
        _coming.Clear();
        _newest = _last = new Sample(double.NegativeInfinity, position, rotation, teleports);
        _speed = Vector3.Zero;
        _heard = (position, double.NegativeInfinity, Vector3.Zero);
    }

    /// <summary>
    /// Where the object probably is by now, on the computer that moves it. Before a jump it stays until that is seen: there is
    /// no way between.
    /// </summary>
    public Vector3 Reckon(double time)
    {
        if (_newest.Teleports != _last.Teleports)
            return _last.Position;

        var silence = time - _heard.Time;
        return silence < _lag + LongestStride ? _heard.Position + _heard.Speed * (float)silence : _heard.Position;
    }

    /// <param name="pose">The pose.</param>
    /// <param name="time">The host's clock, as this side reckons it.</param>
    /// <param name="isRest">The object stays there for now.</param>
    public void Add(in PoseRecord pose, double time, bool isRest)
    {
        var sample = new Sample(Transport.HostClock.Near(time, pose.Time), pose.Position, pose.Rotation, pose.Teleports, isRest);
        if (sample.Time <= _newest.Time || _coming.Count >= MostComing)
            return;

        if (_coming.Count == 0)
            KeepGuess();
        var lag = time - sample.Time;
        _lag = double.IsNaN(_lag) ? lag : _lag + (lag - _lag) * LagSmoothing;
        var stride = sample.Time - _heard.Time;
        var isOnWay = stride < LongestGap && !isRest && sample.Teleports == _newest.Teleports;

        // After a hitch two poses may come from nearly the same moment, and a step between them would seem to be a flight.
        var speed = (sample.Position - _heard.Position) / (float)Math.Max(stride, 1.0 / NetworkWorld.TicksPerSecond);
        _heard = (sample.Position, sample.Time, isOnWay ? speed : Vector3.Zero);
        if (sample.Time - _newest.Time > LongestGap)
        {
            var isStep = Vector3.Distance(_newest.Position, sample.Position) < LongestFirstStep;
            _coming.Enqueue(_newest with { Time = sample.Time - (isStep ? FirstStepSeconds : AtOnce) });
        }

        _coming.Enqueue(sample);
        _newest = sample;
    }

    public (Vector3 Position, Quaternion Rotation) At(double time)
    {
        _shownAt = Math.Max(_shownAt, time - _lag - Delay);
        while (_coming.TryPeek(out var next) && next.Time <= _shownAt)
            Pass(_coming.Dequeue());
        if (!_coming.TryPeek(out var goal))
            return (Guess, _last.Rotation);
        if (goal.Teleports != _last.Teleports || double.IsInfinity(_last.Time))
            return (_last.Position, _last.Rotation);

        var share = (float)((_shownAt - _last.Time) / (goal.Time - _last.Time));
        return (Vector3.Lerp(_last.Position, goal.Position, share), Quaternion.Slerp(_last.Rotation, goal.Rotation, share));
    }

    /// <summary>Goes on from where the object was last shown, so that it doesn't jump back when the next pose comes.</summary>
    private void KeepGuess()
    {
        _newest = _newest with { Position = Guess };
        _last = _newest with { Time = Math.Max(_last.Time, _shownAt) };
        _speed = Vector3.Zero;
    }

    private void Pass(Sample next)
    {
        var seconds = (float)(next.Time - _last.Time);
        var isGoingOn = !next.IsRest && next.Teleports == _last.Teleports && seconds is > 2 * (float)AtOnce and < float.PositiveInfinity;
        _speed = isGoingOn ? (next.Position - _last.Position) / seconds : Vector3.Zero;
        _last = next;
    }
}
