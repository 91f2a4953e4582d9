namespace Gloamvale.Game.Boot.Start;

/// <summary>Keeps the screen saver off for the rest of the run: to the system, somebody who plays with a pad is idle.</summary>
public sealed class SleepTimeoutInit : Component
{
    protected override void OnWake() => Runtime.Desktop.KeepAwake = true;
}
