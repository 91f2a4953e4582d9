/*
 * Identifies the spawn point that PlayerData remembers; a fresh record holds Default, the zero
 * value.
 */
namespace Gloamvale.Game.Data.Records;

public enum PlayerSpawnPointType
{
    Default = 0,
    BasementDoor = 1,
    Portal = 2,
    ShipActivationPanel = 3,
    SpaceArcade = 4,
    MarySecretBasement = 5,
    SpaceArcadeLvl2 = 6,
    SpaceArcadeLvl3 = 7,
    OverTheWall = 8,
}
