using Gloamvale.Game.Minigames.Shooting;

namespace Gloamvale.Game.Minigames.Turrets;

/// <summary>One enemy of a turret game: when and where it comes, and how it fights.</summary>
/// <param name="AttackPause">Seconds between two attacks.</param>
public readonly record struct Wave(
    WaveEntry Entry, (float Least, float Most) AttackPause, int Health, float HitProbability, int Damage = 1, float RunSpeed = 0);

/// <summary>A turret game's record, in the words that both games share.</summary>
/// <param name="Waves">Null stands for a wave whose unit is unknown.</param>
public sealed record TurretRules(
    IReadOnlyList<Wave?> Waves, int PlayerHealth, VolleyRules Volley, float RotationSpeed, float RotationSpeedTouch)
{
    /// <summary>Why a round by these rules could never be won.</summary>
    public string? Flaw =>
        Waves.Count == 0 ? "it has no waves"
        : Waves.Any(wave => wave is not { Health: > 0 }) ? "a wave has an unknown unit or no health"
        : PlayerHealth < 1 || Volley.Count < 1 ? "the player has no health or no shots"
        : null;
}
