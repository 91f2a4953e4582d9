using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Engine.Navigation;
using Gloamvale.Game.Ai.States;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Minigames;
using Gloamvale.Game.People;
using Gloamvale.Game.Player;
using Gloamvale.Game.World;
using Gloamvale.Game.World.Damage;
using Gloamvale.Game.World.Doors;
using Gloamvale.Game.World.Effects;
using Gloamvale.Game.World.Flows;
using Gloamvale.Game.World.Glass;
using Gloamvale.Game.World.Hazards;
using Gloamvale.Game.World.Props;
using Gloamvale.Game.World.Triggers;

namespace Gloamvale.Game.Levels;

/// <summary>Makes the nodes of any level's model into zones, doors and panes.</summary>
public static class LevelFixtures
{
    private const float IndoorReach = 25;

    private static readonly LayerMask Furniture = LayerMask.Of(Layers.Default, Layers.InteriorCull, Layers.InteriorStuff, Layers.Npc);

    /// <summary>For the door to switch on while the leaf stands open. Any thicker, it would narrow the doorway.</summary>
    public static NavObstacle AddLeafObstacle(this SceneObject leaf)
    {
        var bounds = leaf.Require<MeshRenderer>().Mesh.Bounds;
        return leaf.Add(new NavObstacle { Size = bounds.Size with { Z = 0.02f }, Center = bounds.Center with { Z = 0 }, Enabled = false });
    }

    /// <summary>Lets a card switch an electric field off, and for a while the button or a shock to the lock or the field.</summary>
    public static void AddLock(this SceneObject field, SceneObject reader, SceneObject button, string uid) =>
        field.Add(new BulletRelay(reader.Add(new LockElectricField(button.AddButtonFlow())
        {
            Uid = uid,
            LockTarget = field.Add<DoorVanishing>(),
            KeyType = ItemType.ElectronicCard,
            ConsumeKey = true,
            MinOpenAngle = 0,
            OpenWithShocker = true,
            OpenMessageKey = "FIELD_OFF",
            OpenSound = WorldSounds.CodeCorrect,
        })));

    extension(LevelBuilder level)
    {
        public SceneObject Player => level.Scene.Root.Children.First(child => child.Get<PlayerControllerNew>() is not null);

        public SceneObject Node(string name) => level.Model[name].Object;

        public List<SceneObject> Nodes(string prefix) => [.. level.Model.All(prefix).Select(node => node.Object)];

        /// <summary>One zone of all volumes "Zone_NAME_NN".</summary>
        public MultiTriggerZone AddZone(string name)
        {
            var volumes = level.Nodes($"Zone_{name}_");
            var relays = volumes.Skip(1).Select(volume => volume.Add<ColliderHandler>());
            return volumes[0].Add(new MultiTriggerZone { AdditionalColliders = [.. relays] });
        }

        /// <summary>Shuts a leaf that is modelled open, and makes its collision its own, so that it can be pressed.</summary>
        public SceneObject ShutLeaf(string name)
        {
            var (leaf, extras) = level.Model[name];
            leaf.Angles += Vector3.UnitY * extras.Number("shut");
            foreach (var box in leaf.Children.Where(child => child.Get<BoxCollider>() is not null).ToList())
            {
                leaf.Add(
                    new BoxCollider { Center = box.LocalPosition, Size = 2 * box.LocalScale, Surface = box.Require<Collider>().Surface });
                box.IsActive = false;
            }

            // On the default layer, which muffles sounds, a leaf is drawn from any distance. So its reach is limited here.
            var (looks, rooms) = (leaf.Require<MeshRenderer>(), leaf.Runtime.Drawing.Rooms);
            looks.Rooms = extras.Text("cell")?.Split(',').Select(room => rooms[room]).ToArray();
            if (looks.Rooms?.Contains(rooms.Outside) == true)
                looks.Reach = float.PositiveInfinity;
            else if (leaf.Layer == Layers.InteriorCull)
                looks.Reach = MathF.Min(looks.Reach, IndoorReach);
            leaf.Layer = Layers.Default;
            return leaf;
        }

        /// <summary>From "Vis_Door_NAME", with the point, the zone and the portal of that name.</summary>
        /// <param name="fitsToFrame">For the common leaf, which is modelled a little small and before the wall's middle.</param>
        public DoorRegular AddDoor(string name, bool fitsToFrame = true)
        {
            var (frame, leaf) = (level.Node($"Pt_Door_{name}"), level.ShutLeaf($"Vis_Door_{name}"));
            var side = MathF.Sign(leaf.Require<MeshRenderer>().Mesh.Bounds.Center.X);

            // Behind a shut door no room is drawn, so no gap may show it.
            if (fitsToFrame)
            {
                leaf.Position -= frame.Forward * 0.1f + frame.Right * side * 0.025f + Vector3.UnitY * 0.025f;
                leaf.LocalScale = new Vector3(1.045f, 1.035f, 1);
            }

            var door = leaf.Add(new DoorRegular
            {
                OpenAxis = side > 0 ? DoorOpenAxis.Forward : DoorOpenAxis.Back,
                NavMeshObstacle = frame.Add(new NavObstacle { Size = new(1.5f, 2.25f, 0.3f), Center = Vector3.UnitY, Enabled = false }),
                OpenLeafObstacle = leaf.AddLeafObstacle(),
            });
            level.Node($"Zone_Door_{name}").Add(new DoorHolder(door, leaf.Runtime.Drawing.Rooms.FindPortal($"Door_{name}")));
            return door;
        }

        /// <summary>Gives the neighbour's patrol points the animations that their extras name, with the clips of that model.</summary>
        public void MarkNeighborsRound(string modelKey)
        {
            var clips = level.Scene.Runtime.Content.Require<Model>(modelKey);
            foreach (var (point, extras) in level.Model.All("Pt_NeighborPatrol"))
            {
                if (extras.Text("idle") is { } idle)
                    point.Add(new CustomIdleAnimation(clips.Clip(char.ToLowerInvariant(idle[0]) + idle[1..])) { IsRotateAsPoint = true });
                if (extras.Flag("suppressIdle"))
                    point.Add<SuppressIdle>();
            }
        }

        /// <summary>Makes enemies go round the solids that the mesh lacks, but for doors and things that are carried.</summary>
        public void AddObstacles()
        {
            var baked = level.Model.All("Col_").Where(box => !box.Extras.Has("of")).Select(box => box.Object).ToHashSet();
            foreach (var solid in level.Scene.Root.GetAllInChildren<Collider>(includeInactive: true))
            {
                var thing = solid.Object;
                if (!solid.IsTrigger && Furniture.Contains(thing.Layer) && !baked.Contains(thing)
                    && thing.GetInParents<NavObstacle>() is null && thing.GetInParents<SlidingDoor>() is null
                    && thing.GetInParents<WorldItem>() is null)
                {
                    thing.Add(new SolidObstacle(solid));
                }
            }
        }

        /// <summary>Dresses a node as the player's chest. Its collider is the caller's business.</summary>
        public SceneObject AddChest(SceneObject chest)
        {
            var back = chest.AddChild("Back", new Vector3(0, 0.5f, -0.39f));
            back.LocalAngles = new Vector3(0, 180, 0);
            chest.AddFitting("ChestBody");
            level.Container.BindInstance<IChest>(chest.Add(new Chest(back.AddFitting("ChestLid")) { IncludeChildren = true }));
            return chest;
        }

        /// <summary>What can be switched on, and then does what a quest or a mini-game has it do.</summary>
        public SceneObject AddMachine(string name)
        {
            var machine = level.Node(name).Boxed(margin: 0.05f);
            machine.AddButtonFlow();
            return machine;
        }

        /// <summary>Glazes "Zone_Pane_NAME".</summary>
        public BrokenGlass AddPane(string name, Glazing glazing, bool breaksFromJump = false)
        {
            var pane = level.Node($"Zone_Pane_{name}");
            glazing.Fill(pane, IndoorReach);
            return pane.Add(new BrokenGlass(level.Node($"Pt_PaneNoise_{name}")) { IsCanCrashFromJump = breaksFromJump });
        }
    }

    /// <summary>An unscaled object beside a node, in its pose.</summary>
    public static SceneObject AddBeside(this SceneObject node, string name, Vector3 offset = default)
    {
        var added = node.Parent!.AddChild(name);
        added.SetPose(node.Position + Vector3.Transform(offset, node.Rotation), node.Rotation);
        return added;
    }

    /// <summary>Makes a camera of its drawn body. It watches a box that lies so far ahead of it and below it.</summary>
    public static SecurityCameraController AddSecurityCamera(this SceneObject body, Vector3 viewOffset, Vector3 viewSize)
    {
        var view = body.Parent!.AddTrigger($"{body.Name}View", default, viewSize);
        var heading = Rotations.FromAngles(0, body.Angles.Y);
        view.SetPose(body.Position + Vector3.Transform(viewOffset, heading), heading);
        var looks = body.Boxed(margin: 0.1f).Require<MeshRenderer>();

        // Large enough to be noticed from the far end of the view.
        var signal = body.AddChild("Signal", Vector3.UnitZ * looks.Mesh.Bounds.Max.Z)
            .Add(new SpriteRenderer(body.Runtime.Drawing.SharedShine) { Size = new Vector2(0.9f), Lead = 0.2f, Tint = SignalLamp.Green });
        return body.Add(new SecurityCameraController(view.Add<PlayerZone>(), signal, looks, body.AddStunSparks()));
    }
}
