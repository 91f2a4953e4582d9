/*
 * Places the standing ship, the wind and frost sounds, the reverberation of two domes, and the
 * lifts. Each Zone_Lift node becomes a gravity lift with a pollen emitter of matching height and
 * direction, and its name alone decides whether it goes down.
 */
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Engine.Sound;
using Gloamvale.Game.Levels.Level3.Films;
using Gloamvale.Game.Story.Mars;
using Gloamvale.Game.World.Props;

namespace Gloamvale.Game.Levels.Level3.SetUps;

/// <summary>The ship on its pad, the pollen lifts, and what is heard and drifts in the domes.</summary>
internal sealed class Level3Scenery : ILevelSetUp
{
    public IEnumerable<string> Models => [SeedShip.Model, .. Homecoming.Models];

    public void SetUp(LevelBuilder level)
    {
        // This ship stays where it is: the last film has one of its own.
        level.With("Pt_Ship", pad =>
            SeedShip.Build(pad.AddChild(SeedShip.Name)).Object.Find("Vis_Seed")!.Require<Drawable>().IsStill = true);
        level.Scene.Add("Wind").Add(new SoundEmitter { Path = "event:/Level3/Wind" });
        level.With("Pt_Default", hub => hub.Add(new SoundEmitter { Path = "event:/Level3/Frost" }));

        // A name ending in Down sinks; any other name lifts.
        foreach (var (column, _) in level.Model.All("Zone_Lift"))
        {
            var isDown = column.Name.EndsWith("Down", StringComparison.Ordinal);
            column.Add(isDown ? new GravityLift(LiftType.Down, GravityLift.Down) : new GravityLift(LiftType.Top, GravityLift.Up));
            // The zone's scale is half its size, so a Y scale of 3 means a column 6 high. The
            // pollen is an object of the scene, not a child of the column, and so escapes that
            // scale.
            AddPollen(level.Scene.Add("Pollen", column.Position), 2 * column.LocalScale.Y, isDown);
        }

        // Size 2 in the zone's own units fills the dome, by the same half-size scale.
        foreach (var zone in new[] { "Zone_Greenhouse_01", "Zone_Ship_01" })
            level.With(zone, dome => dome.Add(new SoundRoom { Size = new Vector3(2), Acoustics = Acoustics.Hall }));
    }

    private static void AddPollen(SceneObject middle, float height, bool sinks)
    {
        // The rate grows with height to keep the density even: 24 a second for a column 6 high,
        // spread over 5. Heights must stay above 1, or the area is no longer positive.
        var style = new ParticleStyle
        {
            Rate = 4 * height,
            Area = new Vector3(1.4f, height - 1, 1.4f),
            Cone = 8,
            Lifetime = (1, 1.6f),
            Speed = (1, 1.8f),
            Size = (0.14f, 0.3f),
            StartColor = sinks ? Color.Hex(0xC8B0FF) : Color.Hex(0xB8FFD8),
            EndColor = Color.Hex(0xFFFFFF, 0),
            FadeIn = 0.2f,
        };
        // Turning the emitter over makes the same upward style sink.
        middle.LocalAngles = new Vector3(sinks ? 180 : 0, 0, 0);
        middle.Add(new ParticleEmitter(style, middle.Runtime.Drawing.SharedShine) { Reach = 35 });
    }
}
