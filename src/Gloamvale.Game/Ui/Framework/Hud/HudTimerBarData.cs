namespace Gloamvale.Game.Ui.Framework.Hud;

/// <summary>With both callbacks, the text wins.</summary>
public sealed class HudTimerBarData
{
    public float updateInterval = 1;
    public long lowTimeLeft = 60;
    public Func<string>? GetText;
    public Func<long>? GetTimeLeft;
}
