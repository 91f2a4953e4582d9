namespace Gloamvale.Game.Battle.Rules;

/// <summary>The host's check that a player moves no faster than he can. Times are the host's seconds.</summary>
public sealed class PvPSpeedCheck
{
    public const double WindowSeconds = 0.25;
    public const float Tolerance = 1.5f;
    public const float SlackMeters = 0.5f;
    public const double TeleportGraceSeconds = 1;
    public const float StillMeters = 0.05f;
    public const double MaxCatchUpSeconds = 2;

    /// <summary>After a short break of the line a runner is at once where he would have run meanwhile.</summary>
    public const double MostSavedSeconds = 0.5;

    private double _anchorTime;
    private double _savedSeconds;
    private double _pausedUntil = double.NegativeInfinity;
    private bool _started;

    /// <summary>Where a player who was too fast is sent back to.</summary>
    public Vector3 LastAccepted { get; private set; }

    public static float Allowed(float maxSpeed, double elapsed) => (float)(maxSpeed * Tolerance * elapsed + SlackMeters);

    public static float Horizontal(Vector3 from, Vector3 to) => (to - from).Flat().Length();

    /// <summary>The host is about to move the player itself, which must not count as cheating.</summary>
    /// <param name="now">The host's time.</param>
    /// <param name="to">Where the player will be. Without it, the next place that is heard.</param>
    public void Pause(double now, Vector3? to = null)
    {
        (_pausedUntil, _savedSeconds, _started) = (now + TeleportGraceSeconds, 0, to is not null);
        (LastAccepted, _anchorTime) = (to ?? default, now);
    }

    /// <summary>
    /// Whether the player can be there by now. Asked for every pose, as a jump would otherwise be shown until the next sample.
    /// </summary>
    public bool IsPossible(Vector3 position, double now, float maxSpeed) =>
        !_started
            || Horizontal(LastAccepted, position) <= Allowed(maxSpeed, Math.Min(now - _anchorTime, MaxCatchUpSeconds) + _savedSeconds);

    /// <summary>False when the player is further from his last place than he can have come.</summary>
    public bool Sample(Vector3 position, double now, float maxSpeed, out float moved, out float allowed)
    {
        moved = allowed = 0;
        if (now < _pausedUntil)
            return true;
        if (!_started)
        {
            (LastAccepted, _anchorTime, _started) = (position, now, true);
            return true;
        }

        var elapsed = now - _anchorTime;
        if (elapsed < WindowSeconds)
            return true;

        moved = Horizontal(LastAccepted, position);
        if (moved < StillMeters)
        {
            // Time spent standing still can't be saved up for a jump across the arena.
            _anchorTime = Math.Max(_anchorTime, now - MaxCatchUpSeconds);
            return true;
        }

        allowed = Allowed(maxSpeed, elapsed + _savedSeconds);
        _anchorTime = now;
        if (moved > allowed)
            return false;

        // Time that wasn't needed now is kept for a short break of the line.
        _savedSeconds = Math.Clamp(_savedSeconds + elapsed - moved / (maxSpeed * Tolerance), 0, MostSavedSeconds);
        LastAccepted = position;
        return true;
    }
}
