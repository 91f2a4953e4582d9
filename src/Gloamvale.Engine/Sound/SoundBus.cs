namespace Gloamvale.Engine.Sound;

/// <summary>Sounds that are turned down, muted or paused together. Muted sounds run on, paused ones wait.</summary>
public sealed class SoundBus
{
    public float Volume { get; set; } = 1;
    public bool Muted { get; set; }
    public bool Paused { get; set; }

    internal float Gain => Muted ? 0 : Math.Clamp(Volume, 0, 1);
}
