/*
 * Builds two bodies of water that share one kind of dressing. AddLooks gives each its foam, spray
 * and a flow controller, and that controller is then handed to whatever governs the water. For the
 * fountain this is the jet's pressure and the lever panel, which is bound in the container; for
 * the pool it is EnteredWater, on which the depths depend in turn. The falling column's mesh and
 * its streaked picture are made in code.
 */
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Story.Mars;
using Gloamvale.Game.World.Effects;
using SkiaSharp;

namespace Gloamvale.Game.Levels.Level3.SetUps;

/// <summary>The waterfall with its levers, and the pool.</summary>
internal sealed class Level3Waters : ILevelSetUp
{
    private const float Height = 9;

    private static readonly ParticleStyle Spray = new()
    {
        Rate = 26,
        Area = new Vector3(2.2f, 0.1f, 2.2f),
        Cone = 55,
        Lifetime = (0.6f, 1.1f),
        Speed = (1.5f, 3.2f),
        Size = (0.2f, 0.45f),
        Growth = 2,
        Pull = new Vector3(0, -5, 0),
        StartColor = Color.Hex(0xE8FAFF, 0.7f),
        EndColor = Color.Hex(0x8FE0F0, 0),
    };

    /// <summary>
    /// Must stay below Spray: static fields are initialised in the order they are written, and this
    /// one copies Spray. Growth and both colours still come from there, so changing them changes
    /// the gush too.
    /// </summary>
    private static readonly ParticleStyle Gush = Spray with
    {
        Rate = 130,
        Burst = 20,
        Duration = 2.5f,
        Area = new Vector3(0.3f),
        Cone = 7,
        Lifetime = (0.45f, 0.65f),
        Speed = (6, 8.5f),
        Size = (0.22f, 0.5f),
        Pull = new Vector3(0, -9, 0),
    };

    public void SetUp(LevelBuilder level)
    {
        SetUpFountain(level);
        SetUpPool(level);
    }

    private static void SetUpFountain(LevelBuilder level)
    {
        var fountain = level.Node("Pt_Fountain");
        var column = fountain.AddChild("Column");
        // Column() lays its mesh along z, and this quarter turn about x stands it upright again.
        column.LocalAngles = new Vector3(-90, 0, 0);
        var water = new Material(Shading.Unlit) { Blend = Blend.Alpha, IsTwoSided = true, Picture = Streaks() };
        var looks = AddLooks(fountain, column.Add(new MeshRenderer(Column(), water)), foam: 5.5f, Spray);

        // The centre is at 9 / 2 - 1 = 3.5 and the height is 12, so the trigger runs from 2.5
        // below the fountain's origin to 9.5 above it.
        var jet = fountain.AddChild("Jet", Vector3.UnitY * (Height / 2 - 1));
        var pressure = jet.Add(new FontainPressure(jet.Add(new CapsuleCollider { Height = Height + 3, IsTrigger = true }), looks));
        FountainLever[] levers =
        [
            Lever("Off", FountainLeverType.DisablePressure), Lever("Low", FountainLeverType.LowPressure),
            Lever("High", FountainLeverType.HighPressure),
        ];
        level.Node("Pt_Cell_05").SetParent(fountain);
        // This has to follow AddLooks, which adds the emitter that Splashes looks up among the
        // fountain's children.
        var panel = new WaterfallActivationPanel(pressure, looks, levers, fountain, level.Node("Pt_Cell_04"))
        {
            Splashes = fountain.GetInChildren<ParticleEmitter>()!,
            Overflow = AddOverflow(level.Node("Pt_Overflow")),
        };
        level.Container.BindInstance(level.Node("Pt_FountainPanel").Add(panel));

        FountainLever Lever(string name, FountainLeverType type) =>
            level.Usable($"Vis_Lever{name}", $"Col_Lever{name}", new FountainLever(type));
    }

    private static ParticleEmitter AddOverflow(SceneObject mouth)
    {
        // Replaces whatever turn the model gave the mouth, and points its up axis along its
        // parent's x.
        mouth.LocalAngles = new Vector3(0, 0, -90);
        return mouth.AddEffect(Gush);
    }

    private static void SetUpPool(LevelBuilder level)
    {
        var (ice, surface) = (level.Node("Zone_Pool"), level.Node("Vis_PoolWater").Require<Drawable>());
        surface.OwnMaterial().IsTwoSided = true;
        // AddLooks lifts foam and spray by 0.3, so an island at -0.3 puts both at height zero,
        // whatever the height of the cell's anchor.
        var island = level.Scene.Add("Island", level.Node("Pt_Cell_08").Position with { Y = -0.3f });
        var looks = AddLooks(island, surface, foam: 4.2f,
            Spray with { Rate = 4, Area = new Vector3(10, 0.1f, 6), Speed = (0.2f, 0.6f), Pull = default });
        ice.Require<BoxCollider>().Surface = "Tiles";
        var pool = ice.Add(new EnteredWater(ice.Require<BoxCollider>(), looks));

        var deep = level.Node("Zone_UnderWater");
        deep.Add(new WaterDepths(pool));
        // The zone's scale counts as half its size: a scale of (5, 2, 3) gives a box of 10 by 4 by
        // 6. The bounds follow the world's axes, so a turn of the zone has no effect on them.
        deep.Add(new UnderWaterView(new Bounds(deep.Position - deep.LocalScale, deep.Position + deep.LocalScale)));
    }

    private static WaterFlowRendererController AddLooks(SceneObject middle, Drawable water, float foam, ParticleStyle spray)
    {
        // One step after the usual transparent order, so that the froth is drawn over water of
        // that order.
        var froth = new Material(Shading.Unlit) { Blend = Blend.Alpha, Picture = Spots.Halo(), Order = Material.TransparentOrder + 1 };
        var ripple = middle.AddChild("Foam", Vector3.UnitY * 0.3f).Add(new MeshRenderer(Shapes.Plane(foam * 1.6f, foam * 1.6f), froth));
        water.CastsShadow = ripple.CastsShadow = false;
        ripple.Reach = 30;
        var drops = middle.AddChild("Spray", Vector3.UnitY * 0.3f);
        drops.AddEffect(spray, plays: true);
        return middle.Add(new WaterFlowRendererController([water], ripple, drops, middle.AddChild("Body"))
        {
            Low = new(0.45f, 0.5f, 0.6f, 0.2f),
            High = new(0.8f, 1, 1, 0.3f),
        });
    }

    /// <summary>At high pressure, and along z, which is how its controller narrows it.</summary>
    private static Mesh Column()
    {
        // Each point is a radius and a height, so the column widens from 1.4 at the top to 2.6 at
        // the foot.
        var mesh = Shapes.Lathe([new(1.4f, Height), new(1.9f, Height * 0.75f), new(2.3f, Height * 0.4f), new(2.6f, 0)]);
        foreach (ref var vertex in mesh.Vertices.AsSpan())
        {
            // Read the height before the vertex is laid down, since Y holds something else
            // afterwards. It runs from 0 at the foot to -1 at the top, which spans the picture
            // once.
            vertex.Uv = vertex.Uv with { Y = vertex.Position.Y / -Height };
            (vertex.Position, vertex.Normal) = (Laid(vertex.Position), Laid(vertex.Normal));
        }
        return new Mesh(mesh.Vertices, mesh.Indices);

        static Vector3 Laid(Vector3 upright) => new(upright.X, -upright.Z, upright.Y);
    }

    private static Picture Streaks() => Picture.Paint(256, 256, canvas =>
    {
        // The fixed seed paints the same streaks in every run.
        var chance = new Random(3);
        canvas.Clear(new SKColor(0x5850C8E8));
        using var pen = new SKPaint { IsAntialias = true, StrokeCap = SKStrokeCap.Round };
        for (var streak = 0; streak < 90; streak++)
        {
            var (x, y, length) = (chance.Between(3, 253), chance.Between(0, 256), chance.Between(20, 90));
            (pen.StrokeWidth, pen.Color) = (chance.Between(1.5f, 5), new SKColor(220, 248, 255, (byte)chance.Next(40, 170)));
            canvas.DrawLine(x, y, x, y + length, pen);
            // Draws the streak again one picture higher, so that what runs off the bottom comes
            // back in at the top and the picture tiles vertically. A streak from 240 to 300 also
            // covers -16 to 44. No such copy is needed sideways, as x keeps 3 from the edges and
            // half the widest stroke is 2.5.
            canvas.DrawLine(x, y - 256, x, y + length - 256, pen);
        }
    });
}
