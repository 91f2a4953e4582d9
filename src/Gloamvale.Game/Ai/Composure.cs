namespace Gloamvale.Game.Ai;

/// <summary>A man's temper: what he is too dazed, too tired or too proud to mind, and for how long.</summary>
public sealed class Composure(Man man)
{
    private const float PerchRadius = 1.5f;

    private double _dazedUntil;
    private double _shrugsUntil;
    private (Vector3 Perch, double Until) _sulk;

    /// <summary>Machines that see the player call every other second, and would make a stun worth nothing.</summary>
    public bool MindsAlarms => Now >= _dazedUntil;

    /// <summary>The player still stands where he could not be got at, so looking at him would only begin the same chase.</summary>
    public bool IsSulking => Now < _sulk.Until && Vector3.Distance(man.PlayerPosition, _sulk.Perch) < PerchRadius;

    private double Now => man.Runtime.Clock.Time;

    public void ComeTo() => _dazedUntil = Now + man.FairPlay.alarmDeafnessDuration;

    public void Sulk() => _sulk = (man.PlayerPosition, Now + man.FairPlay.sulkDuration);

    /// <summary>A noise that he can get no nearer to makes him look once. If it goes on, it must not root him to the spot.</summary>
    public bool TakesALook()
    {
        if (Now < _shrugsUntil)
            return false;

        _shrugsUntil = Now + man.FairPlay.shrugDuration;
        return true;
    }
}
