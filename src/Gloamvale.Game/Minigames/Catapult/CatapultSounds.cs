/*
 * Names the sound events of the catapult duel, so that its classes pass constants to DuelEffects
 * instead of paths.
 */
namespace Gloamvale.Game.Minigames.Catapult;

internal static class CatapultSounds
{
    public const string Start = "event:/MiniGames/Catapult/CatapultStart";
    public const string Win = "event:/MiniGames/Catapult/CatapultWin";
    public const string Lose = "event:/MiniGames/Catapult/CatapultLose";
    public const string Turn = "event:/MiniGames/Catapult/CatapultTurn";
    public const string Fire = "event:/MiniGames/Catapult/CatapultFire";
    public const string Miss = "event:/MiniGames/Catapult/CatapultProjectileMiss";
    /// <summary>
    /// Played when an enemy loses health, so a stone that strikes one out of its turn doesn't cause
    /// it.
    /// </summary>
    public const string TargetHit = "event:/MiniGames/Catapult/CatapultProjectileTarget";
    public const string ShieldUp = "event:/MiniGames/Catapult/CatapultShieldGoesUp";
    public const string ShieldDown = "event:/MiniGames/Catapult/CatapultShieldGoesDown";
    /// <summary>
    /// Opens each round of an enemy's attack, before the delay that precedes its shot.
    /// </summary>
    public const string Scream = "event:/MiniGames/Catapult/NeighborScream";
    /// <summary>
    /// Goes to DuelEffects.Launch together with EnemyMiss, which is heard only if the stone misses.
    /// </summary>
    public const string EnemyFire = "event:/MiniGames/Catapult/NeighborFire";
    public const string EnemyMiss = "event:/MiniGames/Catapult/NeighborProjectileMiss";
    public const string BodyHit = "event:/MiniGames/Catapult/NeighborProjectileCatapult";
    public const string ShieldHit = "event:/MiniGames/Catapult/NeighborProjectileShield";
}
