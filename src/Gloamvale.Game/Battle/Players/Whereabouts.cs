using Gloamvale.Engine.Network;
using Gloamvale.Game.Battle.Rules;

namespace Gloamvale.Game.Battle.Players;

/// <summary>
/// Where the host takes a player of another computer to be. The player's own computer moves him, and is believed as long as he can have
/// come there: no faster than he runs, through no wall, and no higher than he jumps.
/// </summary>
public sealed class Whereabouts(ArenaWays ways, ClientNetworkTransform player)
{
    private const float Patience = 0.5f;
    private const float SearchEvery = 0.25f;

    /// <summary>Ways are searched in steps, and so are a little longer than those that a player runs.</summary>
    private const float Detour = 1;

    /// <summary>How far the player's computer may be ahead of what the host has heard.</summary>
    private const double Memory = 0.5;

    private static readonly Vector3 Hips = Vector3.UnitY * ArenaWays.Hips;

    private readonly PvPSpeedCheck _speed = new();

    /// <summary>Enough for all poses that come at once after the host has hung for as long as it may.</summary>
    private readonly (Vector3 Feet, double Until)[] _past =
        new (Vector3, double)[(int)(NetworkWorld.UsualSilence * NetworkWorld.TicksPerSecond)];

    private int _latest;
    private Vector3 _stood;
    private double _doubtedSince = double.PositiveInfinity;
    private (Vector3 Feet, double Time) _heard;
    private (double Began, double Ended) _stall;
    private double _nextSearch;

    /// <summary>The last place that was believed.</summary>
    public Vector3 Believed => _past[_latest].Feet;

    /// <summary>The last place that was refused.</summary>
    public Vector3 Doubted { get; private set; }

    /// <summary>The host has put the player there.</summary>
    public void Begin(Vector3 feet, double now)
    {
        _speed.Pause(now, feet);
        _stood = feet;
        (_doubtedSince, _heard, _stall) = (double.PositiveInfinity, (feet, now), (now, now));
        Array.Fill(_past, (feet, now));
    }

    /// <summary>Whether the player can be there now.</summary>
    public bool Believes(Vector3 feet, double now, PvPMatchConfig config)
    {
        // After a stall many poses come at once: the player had the whole time since the last one for
        // them. A player who is merely doubted was heard, and gets no such time.
        if (now - _heard.Time > PvPSpeedCheck.WindowSeconds && double.IsPositiveInfinity(_doubtedSince))
        {
            _speed.Sample(_heard.Feet, _heard.Time, config.MaxSpeed, out _, out _);
            _stall = (_heard.Time, now);
        }

        var (ground, isSqueezed) = (ways.GroundBelow(feet, player), false);
        if (!_speed.IsPossible(feet, now, config.MaxSpeed)
            || !(IsNextStep(feet, ground, config)
                || (isSqueezed = ways.IsSqueezed(Believed + Hips, feet + Hips, player)) || HasDetour(feet, now, config)))
        {
            (_doubtedSince, Doubted) = (Math.Min(_doubtedSince, now), feet);
            return false;
        }

        if (now - _stall.Ended > PvPSpeedCheck.WindowSeconds)
            _speed.Sample(feet, now, config.MaxSpeed, out _, out _);
        (_doubtedSince, _heard) = (double.PositiveInfinity, (feet, now));
        if (isSqueezed)
            return true;

        // The last place counts until now: what was done during a silence began there.
        _past[_latest].Until = now;
        _latest = (_latest + 1) % _past.Length;
        _past[_latest] = (feet, now);
        if (ground is { } height)
            _stood = feet with { Y = height };
        return true;
    }

    /// <summary>The player isn't only late: for a while, no pose has been possible.</summary>
    public bool IsLost(double now) => now - _doubtedSince > Patience;

    /// <summary>The place of the player's head within the last moments that is the nearest to that eye.</summary>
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

    /// <summary>Whether the player's head can have been there a moment ago, or can be there before the host hears of it.</summary>
    /// <param name="eye">Moved out of the wall for a player who is squeezed into one.</param>
    /// <param name="headHeight">Above the player's feet.</param>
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

    /// <summary>Whether it can be the next place: through no wall, and no higher than a jump.</summary>
    private bool IsNextStep(Vector3 feet, float? ground, PvPMatchConfig config)
    {
        var isInReach = ground is { } height
            ? height <= _stood.Y + ArenaWays.JumpRoom
            : feet.Y <= _stood.Y + JumpRules.HighestAfter((feet - _stood).Flat().Length(), config);
        return isInReach && !ways.IsWallBetween(Believed + Hips, feet + Hips);
    }

    /// <summary>Whether there is a way round a corner or up some stairs, for a player who wasn't heard for a moment.</summary>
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
