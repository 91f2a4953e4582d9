/*
 * Adds invisible boxes that answer with a line of text when the player tries to use something that
 * is only scenery. SetUp places the doors from a table and the other things one by one. Doors get
 * a DoorDummyLocked and a CrossSceneSceneObject, the rest a plain Remark.
 */
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.World;
using Gloamvale.Game.World.Doors;
using Gloamvale.Game.World.Props;

namespace Gloamvale.Game.Levels.Level1.SetUps;

/// <summary>
/// Words for what only looks as if it could be used: the doors of closed houses, machines, a chest's seeds, the wrong duck.
/// </summary>
internal sealed class Level1Refusals : ILevelSetUp
{
    /// <summary>
    /// Must stay above Doors: static fields are initialised in the order they are written, and
    /// Doors would otherwise copy sizes of zero.
    /// </summary>
    private static readonly (Vector3 AlongX, Vector3 AlongZ) Door = (new(1.3f, 2.4f, 0.3f), new(0.3f, 2.4f, 1.3f));
    private static readonly Vector3 ArcadeMachine = new(1, 2, 0.86f);

    private static readonly (string Name, string Words, Vector3 Foot, Vector3 Size)[] Doors =
    [
        ("MaryFrontDoor", "DOOR_MARY", new Vector3(-39, 0, 33.9f), Door.AlongX),
        ("PeterFrontDoor", "DOOR_PETER", new Vector3(-41.9f, 0, -29.3f), Door.AlongZ),
        ("PetShopDoor", "DOOR_PET_SHOP", new Vector3(32.9f, 0, -0.2f), Door.AlongZ),
        ("PoliceDoor", "DOOR_POLICE", new Vector3(42.5f, 0, 37.9f), Door.AlongX),
        ("StoreDoor", "DOOR_STORE", new Vector3(46, 0, -13.35f), Door.AlongX),
    ];

    public void SetUp(LevelBuilder level)
    {
        foreach (var (name, words, foot, size) in Doors)
        {
            // The table gives the foot of a door, so the box is raised by half its height, 1.2 for
            // 2.4.
            level.Scene.Add(name, foot).AimedAt(size, Vector3.UnitY * size.Y / 2)
                .Add(new CrossSceneSceneObject()).Object.Add(new DoorDummyLocked { Words = words });
        }

        Add("ArcadeDucks", "ARCADE_DUCKS", new Vector3(19.15f, 1, -35.76f), ArcadeMachine);
        Add("ArcadeHop", "ARCADE_HOP", new Vector3(19.15f, 1, -36.64f), ArcadeMachine);
        Add("PicnicDuck", "PICNIC_DUCK", new Vector3(-35, 0.2f, 9.6f), new Vector3(0.5f));
        Add("SeedPackets", "SEED_PACKETS", new Vector3(-9.6f, 0.58f, 17.1f), new Vector3(0.7f, 0.12f, 0.3f));

        // Here the position is the middle of the box, unlike the doors' foot: an arcade machine 2
        // high is placed at 1.
        void Add(string name, string words, Vector3 middle, Vector3 size) =>
            level.Scene.Add(name, middle).AimedAt(size).Add(new Remark(words));
    }
}
