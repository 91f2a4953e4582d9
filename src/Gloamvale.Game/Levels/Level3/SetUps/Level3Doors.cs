/*
 * Creates the level's zones and builds a sliding petal door at each Pt_Door_ node. Doors whose
 * node name starts with Pt_Door_Hub also get a navigation obstacle and a card lock, so the name in
 * the model decides which doors are locked.
 */
using Gloamvale.Engine.Navigation;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Player;
using Gloamvale.Game.World;
using Gloamvale.Game.World.Doors;
using Gloamvale.Game.World.Locks;
using Gloamvale.Game.World.Triggers;

namespace Gloamvale.Game.Levels.Level3.SetUps;

/// <summary>The flower doors, of which the Hub's two want the visitor's card, and the zones between them.</summary>
internal sealed class Level3Doors : ILevelSetUp
{
    private static readonly Vector3 Doorway = new(2.8f, 2.6f, 0.2f);

    public IEnumerable<string> Models => [DoorPetals.Model];

    public void SetUp(LevelBuilder level)
    {
        foreach (var zone in new[] { "Hub", "Corridor", "Greenhouse", "Ship" })
            level.AddZone(zone);
        // The component on the player and the bound instance are the same object.
        level.Container.BindInstance(level.Player.Add(new TargetTriggersInteractor(level.Player.Require<PlayerControllerNew>())));

        // Cuts off the prefix, so that Pt_Door_Hub1 would give a locked door named Door_Hub1.
        foreach (var place in level.Nodes("Pt_Door_"))
            AddDoor(place.AddChild(place.Name["Pt_".Length..]), isLocked: place.Name.StartsWith("Pt_Door_Hub", StringComparison.Ordinal));
    }

    private static void AddDoor(SceneObject root, bool isLocked)
    {
        var petals = DoorPetals.Add(root);
        // Leaves keep the order of the petals, and the door below picks them by index: 1 and 3 as
        // the side pair, 0 and 2 as upper and lower. DoorPetals.Add must go on returning at least
        // four in that order.
        var leaves = petals.Select(petal => new SlidingLeaf(petal, DoorPetals.TravelOf(petal))).ToArray();
        foreach (var petal in petals)
            petal.Add(new BoxCollider { Center = new Vector3(0, 0.75f, 0), Size = new Vector3(2, 1.5f, 0.12f) });

        // Deep enough to be open by the time that somebody who runs gets there.
        root.Add(new BoxCollider { Center = Vector3.UnitY * 1.5f, Size = new Vector3(3.4f, 3, 6.4f), IsTrigger = true });
        var card = isLocked ? root.AddChild($"Lock{root.Name}", Vector3.UnitY * DoorPetals.Middle) : null;
        var door = root.Add(new DoorAutomatic
        {
            DoorName = root.Name,
            Leaves = [leaves[1], leaves[3]],
            UpperAndLower = [leaves[0], leaves[2]],
            NavMeshObstacle = isLocked ? root.Add(new NavObstacle { Size = Doorway }) : null,
        });
        // Doors without a card are finished here.
        if (card is null)
            return;

        card.Add(new BoxCollider { Size = Doorway with { Z = 0.4f } });
        card.Add(new MeshRenderer(Shapes.Sphere(0.26f), new Material(SignalLamp.Red, Shading.Unlit)));
        // The Uid is built from the door's name, as in Level3/Door_Hub1, so renaming the node
        // changes the lock's identity as well.
        card.Add(new LockKey
        {
            Uid = $"Level3/{root.Name}",
            KeyType = ItemType.ElectronicCard,
            LockTarget = door,
            MinOpenAngle = 0,
            LockedMessageKey = "MARS_SHOW_CARD",
            LockedSound = WorldSounds.SlidingLocked,
        });
    }
}
