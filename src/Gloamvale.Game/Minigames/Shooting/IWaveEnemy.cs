namespace Gloamvale.Game.Minigames.Shooting;

/// <summary>An enemy that takes more than one hit, and stays for a moment when it is beaten.</summary>
public interface IWaveEnemy
{
    /// <summary>From 1 down to 0.</summary>
    float HealthShare { get; }
}
