/*
 * Builds the route to Mary's room out of the level's nodes: the draught in the shaft, the truck's
 * pit, the tunnel ride, the sink and two locked hatches. SetUp calls one method for each place,
 * and they pass nothing to each other. AddRide takes the lever handler from the container, so the
 * set-up that binds it, Level1Sewers, must have run already. The ride and the water at the
 * tunnel's mouths are then attached to that handler, which drives them when the levers change
 * direction. The particle styles at the top are shared by the methods below.
 */
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Story.Town;
using Gloamvale.Game.World;
using Gloamvale.Game.World.Doors;
using Gloamvale.Game.World.Effects;
using Gloamvale.Game.World.Flows;
using Gloamvale.Game.World.Props;
using Gloamvale.Game.World.Sewers;
using Gloamvale.Game.World.Triggers;

namespace Gloamvale.Game.Levels.Level1.SetUps;

/// <summary>The way to Mary's room: the shaft, the crawl, the tunnel, the sink and the two hatches.</summary>
internal sealed class Level1Waterways : ILevelSetUp
{
    /// <summary>
    /// Passed to the ride along with its path; the same speed serves both directions.
    /// </summary>
    private const float RideSpeed = 9;

    private static readonly string[] Drops = ["event:/MainRoad/Drop1", "event:/MainRoad/Drop2", "event:/MainRoad/Drop3"];

    /// <summary>
    /// A rate of 0.4 is a drop every 2.5 seconds. With no speed of its own and a pull of 9.8, a
    /// drop falls about 4.4 in its 0.95 seconds (half of 9.8 times 0.95 squared), so a leak much
    /// higher or lower wants another lifetime.
    /// </summary>
    private static readonly ParticleStyle Drip = WorldEffects.Sparks with
    {
        Rate = 0.4f,
        MostParticles = 2,
        Lifetime = (0.95f, 0.95f),
        Speed = (0, 0),
        Pull = new Vector3(0, -9.8f, 0),
    };

    /// <summary>
    /// The limit sits just above what the rate can keep alive: 9 a second for at most 2.6 seconds
    /// is 23.4, under 24. Torrent is as tight, 170 times 0.8 being 136 under 140, so raise the
    /// limit along with a rate or a lifetime.
    /// </summary>
    private static readonly ParticleStyle Draught = WorldEffects.Thoughts with
    {
        Rate = 9,
        MostParticles = 24,
        Area = new Vector3(2, 0, 2),
        Lifetime = (2.2f, 2.6f),
        Pull = new Vector3(0, 2.6f, 0),
        Speed = (0, 0.1f),
        StartColor = Color.Hex(0xA6DCBD),
    };

    // As high as the way in, or players take it for an invisible wall.
    private static readonly ParticleStyle Torrent = WorldEffects.Sparks with
    {
        Rate = 170,
        MostParticles = 140,
        Area = new Vector3(2.8f, 2, 0.3f),
        Lifetime = (0.5f, 0.8f),
        Size = (0.2f, 0.5f),
        StartColor = Color.Hex(0xCFEAF2, 0.6f),
    };

    // Thrown up ahead of the player, so that he rushes through it.
    private static readonly ParticleStyle Spray = Torrent with
    {
        Rate = 90,
        MostParticles = 90,
        Area = new Vector3(2.8f, 0.1f, 1.5f),
        Lifetime = (0.5f, 0.9f),
        Speed = (0.8f, 2),
        Size = (0.05f, 0.2f),
        Cone = 35,
    };

    public IEnumerable<string> Models => [MainRoadProps.ModelKey];

    public void SetUp(LevelBuilder level)
    {
        var note = level.Node("Pt_MaryQuest_01").AsProp("Stake").Boxed();
        note.Angles = Vector3.UnitY * 125;
        note.Add(new TheNote("NOTE_MARY_KINGS"));
        AddShaft(level);
        AddTruckPit(level);
        AddRide(level);
        AddSink(level);
        AddHatch(level, "MaryRampHatch", new Vector3(-34.1f, -7, 43.1f), yaw: 90);
        AddHatch(level, "MaryExitHatch", new Vector3(-45.1f, -3, 38.1f), yaw: 0);
        level.With("Zone_SitTrigger", crawl => crawl.Add<SitTrigger>());
        // Each leak has its own particles, but the three sounds are one shared array.
        foreach (var leak in level.Nodes("Pt_WaterDrop_"))
            leak.Add(new WaterDropAudioPlayer(leak.AddParticles(Drip, Vector3.Zero), Drops));
    }

    private static void AddShaft(LevelBuilder level)
    {
        var rise = level.Node("Zone_ShaftLift_Rise");

        // At street level this draught nearly carries the player's weight: he floats there until he walks off.
        var side = level.Node("Zone_ShaftLift_Side").Add(new GravityLift(LiftType.None, new Vector3(0, 45, 0)));
        // The foot lies the zone's full height below its position. Both the particles and the
        // lower brink are placed from here.
        var foot = rise.AddBeside("Draught", Vector3.UnitY * -rise.LocalScale.Y);
        foot.AddParticles(Draught, Vector3.Zero);
        rise.Add(new ManholeElevatorHandler(
            AddBrink(side.Object, rise.LocalScale.X), AddBrink(foot, rise.LocalScale.X),
            rise.Add(new GravityLift(LiftType.None, GravityLift.Up)), side)
        {
            Draught = foot,
        });
    }

    private static void AddTruckPit(LevelBuilder level)
    {
        var (truck, lever) = (level.Node("Vis_Truck"), level.Node("Vis_TruckLeverHandle").Boxed(margin: 0.06f).Add(new InteractableFlow()));
        // The truck is modelled tipped, so this pose has to be read before ParkTruck overwrites
        // it. The controller gets it as the pose the truck ends in when the lever is used.
        var (tipped, turned) = (truck.Position, truck.Rotation);
        TruckPit.ParkTruck(level);
        truck.Add(new NeighborLeverTruckLiftController(lever, TruckPit.AddLift(level), tipped, turned));
    }

    /// <summary>
    /// All round the shaft, so that nobody comes back to it unnoticed; and so far from it that a player who steps off the draught doesn't
    /// fall back.
    /// </summary>
    private static List<PlayerZone> AddBrink(SceneObject hole, float halfWidth)
    {
        List<PlayerZone> brink = [];
        // With a half width of 1.4 the reach is 2. Each strip is 0.7 deep and centred at 2.35, so
        // it covers 2 to 2.7 from the middle; it is 5.4 long, 2.7 to either side, so neighbouring
        // strips meet at the corners and leave no gap.
        var reach = halfWidth + 0.6f;
        for (var turn = 0; turn < 360; turn += 90)
        {
            // A helper is turned for each side, and the zone hangs under it. The same offset along
            // Z thus lands on all four sides in turn.
            var side = hole.AddBeside("Brink");
            side.Angles = new Vector3(0, turn, 0);
            brink.Add(side.AddTrigger("BrinkZone", new Vector3(0, 0, reach + 0.35f), new Vector3(2 * reach + 1.4f, 4, 0.7f))
                .Add<PlayerZone>());
        }

        return brink;
    }

    private static void AddRide(LevelBuilder level)
    {
        // The path below uses points 0 to 3, so at least four must exist, in the order of the ride
        // from the south entry to the north one.
        var (levers, points) =
            (level.Container.Resolve<TunnelLeversHandler>(), level.Nodes("Pt_TunnelRide_").ConvertAll(point => point.Position));
        var (south, north) = (level.Node("Zone_TunnelEntry_South"), level.Node("Zone_TunnelEntry_North"));

        // Both ends lie clear of the entries, and the points in between keep the curve off the walls.
        Vector3[] path =
        [
            points[0] + Vector3.UnitX * 0.7f, Vector3.Lerp(points[0], points[1], 0.65f), Vector3.Lerp(points[1], points[2], 0.06f),
            Vector3.Lerp(points[1], points[2], 0.2f), Vector3.Lerp(points[1], points[2], 0.5f), points[2],
            Vector3.Lerp(points[2], points[3], 0.5f), points[3] + Vector3.UnitZ * 0.3f,
        ];
        // It hangs under the player and so moves along with him, 6 ahead. It is switched off at
        // once, and the ride's handler gets it to switch.
        var spray = level.Player.AddChild("Spray", new Vector3(0, 0.1f, 6));
        spray.IsActive = false;
        spray.AddParticles(Spray, Vector3.Zero);
        var ride = levers.Object.Add(new TunnelPathHandler(
            new SmoothPath(path), RideSpeed,
            [new(TunnelDirection.Forward, south.Add<PlayerZone>()), new(TunnelDirection.Reversed, north.Add<PlayerZone>())])
        {
            Spray = spray,
        });
        // The ride learns its direction from the levers through this event. Each blocker below
        // pairs a direction with the entry where its ride begins: Forward with the south, Reversed
        // with the north.
        levers.DirectionChanged += ride.SetDirection;
        levers.Blockers.Add(new(TunnelDirection.Forward, [AddCurrent(levers.Object, south, Vector3.UnitX, yaw: 90)]));
        levers.Blockers.Add(new(TunnelDirection.Reversed, [AddCurrent(levers.Object, north, Vector3.UnitZ, yaw: 0)]));
    }

    /// <summary>Water that comes out of the tunnel, and lets nobody in.</summary>
    private static SceneObject AddCurrent(SceneObject tunnel, SceneObject entry, Vector3 outwards, float yaw)
    {
        // The entry's scene position is used as the child's local one. That holds because the
        // levers' object was added without a place of its own; if it were moved or turned, the
        // water would leave the mouths.
        var current = tunnel.AddChild("Current", entry.Position + outwards * 0.65f);
        current.Angles = Vector3.UnitY * yaw;
        // Centred at 0.25 and 3 high, the wall reaches from 1.25 below the current's position to
        // 1.75 above it. The yaw turns its wide side across the mouth.
        current.Add(new BoxCollider { Center = Vector3.UnitY * 0.25f, Size = new Vector3(3.2f, 3, 0.2f), Surface = "Water" });
        current.AddParticles(Torrent, default);
        return current;
    }

    private static void AddSink(LevelBuilder level)
    {
        var sink = level.Node("Vis_Sink").Boxed(margin: 0.05f);
        var basin = sink.AddChild("Basin", new Vector3(0, 1.22f, 0.47f));
        // The sink can't be used yet, and its light below is off too: both wait for other code to
        // switch them on.
        sink.Add(new TunnelSinkInteractable(basin) { Enabled = false });
        var light = basin.AddChild("SinkLight");
        light.AddGlow(MainRoadProps.CrystalGreen, 2);
        light.Add(new CrossSceneSceneObject());
        light.IsActive = false;
    }

    private static void AddHatch(LevelBuilder level, string name, Vector3 foot, float yaw)
    {
        var hatch = level.Scene.Add(name, foot).AsProp("Hatch").Boxed(margin: 0);
        (hatch.Angles, hatch.Require<MeshRenderer>().IgnoresRooms) = (Vector3.UnitY * yaw, true);
        hatch.Add<DoorVanishing>();
        // The locked-door reply sits on a child box of its own, 2.4 high with its middle at 1.2,
        // so it starts at the hatch's foot. Both hatches answer with the same words.
        hatch.AddChild("HatchFront").AimedAt(new Vector3(1.6f, 2.4f, 0.4f), Vector3.UnitY * 1.2f)
            .Add(new DoorDummyLocked { Words = "MARY_HATCH" });
        hatch.Add(new CrossSceneSceneObject());
    }
}
