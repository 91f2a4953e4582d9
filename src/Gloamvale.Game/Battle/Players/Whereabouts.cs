using Gloamvale.Engine.Network;
using Gloamvale.Game.Battle.Rules;

namespace Gloamvale.Game.Battle.Players;

/// <summary>
/// Where the host takes a player of another computer to be. He moves himself, and is believed as long as he can have come there: no faster
/// than he runs, through no wall, and no higher than he jumps.
/// </summary>
public sealed class Whereabouts(ArenaWays ways, ClientNetworkTransform player)
{
    private const float Patience = 0.5f;
    private const float SearchEvery = 0.25f;

    /// <summary>The ways that are found lead in steps, and so are a little longer than his.</summary>
    private const float Detour = 1;

    /// <summary>How long his computer may be ahead of what the host has heard.</summary>
    private const double Memory = 0.5;

    private static readonly Vector3 Hips = Vector3.UnitY * ArenaWays.Hips;

    private readonly PvPSpeedCheck _speed = new();

    /// <summary>As long as somebody plays on while the host hangs. All of it comes at once then.</summary>
    private readonly (Vector3 Feet, double Until)[] _past = new (Vector3, double)[(int)(NetworkWorld.UsualSilence * NetworkWorld.TicksPerSecond)];

    private int _latest;
    private Vector3 _stood;
    private double _doubtedSince = double.PositiveInfinity;
    private (Vector3 Feet, double Time) _heard;
    private (double Began, double Ended) _stall;
    private double _nextSearch;

    /// <summary>Where he was last seen outside all walls.</summary>
    public Vector3 Believed => _past[_latest].Feet;

    /// <summary>Where he said he was when he was believed no longer.</summary>
    public Vector3 Doubted { get; private set; }

    /// <summary>The host has put him there.</summary>
    public void Begin(Vector3 feet, double now)
    {
        _speed.Pause(now, feet);
        _stood = feet;
        (_doubtedSince, _heard, _stall) = (double.PositiveInfinity, (feet, now), (now, now));
        Array.Fill(_past, (feet, now));
    }

    /// <summary>Whether he can be there now.</summary>
    public bool Believes(Vector3 feet, double now, PvPMatchConfig config)
    {
        // A line that stalls brings a whole run at once, and for all of it he had the time since he was heard last. Whoever is only doubted is heard.
        if (now - _heard.Time > PvPSpeedCheck.WindowSeconds && double.IsPositiveInfinity(_doubtedSince))
        {
            _speed.Sample(_heard.Feet, _heard.Time, config.MaxSpeed, out _, out _);
            _stall = (_heard.Time, now);
        }

        var (ground, isSqueezed) = (ways.GroundBelow(feet, player), false);
        if (!_speed.IsPossible(feet, now, config.MaxSpeed)
            || !(IsNextStep(feet, ground, config) || (isSqueezed = ways.IsSqueezed(Believed + Hips, feet + Hips, player)) || HasDetour(feet, now, config)))
        {
            (_doubtedSince, Doubted) = (Math.Min(_doubtedSince, now), feet);
            return false;
        }

        if (now - _stall.Ended > PvPSpeedCheck.WindowSeconds)
            _speed.Sample(feet, now, config.MaxSpeed, out _, out _);
        (_doubtedSince, _heard) = (double.PositiveInfinity, (feet, now));
        if (isSqueezed)
            return true;

        // As far as the host has heard, he was there until now: what he did in a silence comes behind it.
        _past[_latest].Until = now;
        _latest = (_latest + 1) % _past.Length;
        _past[_latest] = (feet, now);
        if (ground is { } height)
            _stood = feet with { Y = height };
        return true;
    }

    /// <summary>He isn't only late: what he says has made no sense for a while.</summary>
    public bool IsLost(double now) => now - _doubtedSince > Patience;

    /// <summary>Where his head was when it was the nearest to that eye, not long ago.</summary>
    public Vector3 HeadNear(Vector3 eye, float headHeight, double now)
    {
        var nearest = Believed;
        foreach (var (feet, until) in _past)
        {
            if (now - until <= Memory && Vector3.DistanceSquared(feet, eye) < Vector3.DistanceSquared(nearest, eye))
                nearest = feet;
        }
        return nearest + Vector3.UnitY * headHeight;
    }

    /// <summary>Whether he can have had his head there a moment ago, or have it there before the host hears of it.</summary>
    /// <param name="eye">Of somebody who is squeezed into a wall it moves out of that.</param>
    /// <param name="headHeight">Above his feet.</param>
    /// <param name="now">The host's time.</param>
    /// <param name="config">Of the match.</param>
    public bool CanAimFrom(ref Vector3 eye, float headHeight, double now, PvPMatchConfig config)
    {
        foreach (var (feet, until) in _past)
        {
            if ((now - until <= Memory || feet == Believed) && !ways.IsWallBetween(feet + Vector3.UnitY * headHeight, eye))
                return true;
        }

        var hips = eye - Vector3.UnitY * (headHeight - ArenaWays.Hips);
        if (ways.IsSqueezed(Believed + Hips, hips, player))
        {
            eye = Believed + Vector3.UnitY * headHeight;
            return true;
        }

        return ways.HasWay(Believed + Hips, hips, (float)(config.MaxSpeed * Memory), _stood);
    }

    /// <summary>On from where he was, through no wall, and not too high above the ground.</summary>
    private bool IsNextStep(Vector3 feet, float? ground, PvPMatchConfig config)
    {
        var isInReach = ground is { } height
            ? height <= _stood.Y + ArenaWays.JumpRoom
            : feet.Y <= _stood.Y + JumpRules.HighestAfter((feet - _stood).Flat().Length(), config);
        return isInReach && !ways.IsWallBetween(Believed + Hips, feet + Hips);
    }

    /// <summary>He wasn't heard for a moment, and has gone round a corner or up some stairs.</summary>
    private bool HasDetour(Vector3 feet, double now, PvPMatchConfig config)
    {
        if (now < _nextSearch)
            return false;

        _nextSearch = now + SearchEvery;
        var since = now - _stall.Ended < Patience ? _stall.Began : _heard.Time;
        var length = PvPSpeedCheck.Allowed(config.MaxSpeed, Math.Min(now - since, PvPSpeedCheck.MaxCatchUpSeconds))
            + MathF.Abs(feet.Y - Believed.Y) + Detour;
        return ways.HasWay(Believed + Hips, feet + Hips, length, _stood);
    }
}
