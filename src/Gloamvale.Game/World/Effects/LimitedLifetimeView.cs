using Gloamvale.Game.Ui.Framework.Views;

namespace Gloamvale.Game.World.Effects;

/// <summary>Goes back to the pool some seconds after it was handed out.</summary>
public class LimitedLifetimeView : View
{
    private double _poppedAt;

    /// <summary>May still be changed after the view has been handed out.</summary>
    public float LifeTime { get; set; }

    public void SetLifeTime(float seconds) => LifeTime = seconds;

    public override void OnPop()
    {
        base.OnPop();
        _poppedAt = Clock.Time;
        Routines.Start(Live());
    }

    private IEnumerator<Wait> Live()
    {
        do
            yield return Wait.NextFrame;
        while (Clock.Time - _poppedAt < LifeTime);
        Push();
    }
}
