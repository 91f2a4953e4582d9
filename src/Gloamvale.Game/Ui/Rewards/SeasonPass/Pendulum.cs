namespace Gloamvale.Game.Ui.Rewards.SeasonPass;

/// <summary>Hangs from something that moves along, and lags behind it.</summary>
internal sealed class Pendulum
{
    private const float Pull = 90;
    private const float Friction = 5;
    private const float Lag = 0.25f;
    private const float Furthest = 16;
    private const float Longest = 1 / 30f;

    private float _place;
    private float _speed;
    private float _turning;

    /// <summary>Degrees.</summary>
    public float Angle { get; private set; }

    public void Rest(float place)
    {
        _place = place;
        _speed = 0;
        _turning = 0;
        Angle = 0;
    }

    /// <summary>False while it hangs still.</summary>
    public bool Follow(float place, float seconds)
    {
        if (seconds <= 0 || (place == _place && _speed == 0 && Angle == 0))
            return false;

        var speed = (place - _place) / seconds;
        _turning += (speed - _speed) * Lag;
        (_place, _speed) = (place, speed);
        for (var left = seconds; left > 0; left -= Longest)
        {
            var step = Math.Min(left, Longest);
            _turning -= (Pull * Angle + Friction * _turning) * step;
            Angle = Math.Clamp(Angle + _turning * step, -Furthest, Furthest);
        }

        if (speed == 0 && Math.Abs(Angle) < 0.05f && Math.Abs(_turning) < 0.5f)
            Rest(place);
        return true;
    }
}
