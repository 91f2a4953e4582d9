using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Levels.Level1;
using Gloamvale.Game.Story.Cinematics;
using Gloamvale.Game.Story.Mars;
using Gloamvale.Game.World;

namespace Gloamvale.Game.Levels.Level3.Films;

/// <summary>
/// The end of the story. Its music has a bar for every two seconds: keep the shots' lengths, or change art/sound/mars.py too.
/// </summary>
public sealed class Homecoming : CinematicScript
{
    private const string NeighborsSeat = "Pt_Seat3";

    private static readonly ParticleStyle Pouring = new()
    {
        Rate = 70,
        Cone = 16,
        Lifetime = (0.6f, 0.9f),
        Speed = (1.4f, 2.4f),
        Size = (0.16f, 0.34f),
        Pull = new Vector3(0, -6, 0),
        StartColor = Cast.Gold,
        EndColor = Color.Hex(0xFFC020, 0),
    };

    private static readonly ParticleStyle Petals = new()
    {
        Rate = 40,
        Area = new Vector3(13, 7, 13),
        Lifetime = (2, 3),
        Speed = (0.2f, 0.8f),
        Size = (0.2f, 0.4f),
        Pull = new Vector3(0.4f, -0.6f, 0),
        StartColor = Color.Hex(0xFFE0EC),
        EndColor = Color.Hex(0xFF9AB8, 0),
        FadeIn = 0.2f,
    };

    public static IEnumerable<string> Models => [.. Level1Scene.Models, "Models/Level3/Space"];

    protected override void Write(Film film)
    {
        film.KeepsPlayerAway = true;
        film.Hides("Mary", SeedShip.Name, "Toaster", "Door_DockEast");
        var ship = film.Prop("Ship", "Pt_Ship", root => SeedShip.Build(root));
        var mary = film.Actor(Cast.Mary, (4.9f, 3.5f, 54.6f), facing: (10, 0, 40));
        var neighbor = film.Actor(Cast.Neighbor, (10, 0, 37)).Hidden();

        WakeTheShip(film, ship, mary);
        EndTheWinter(film, mary, neighbor);
        Fly(film, ship, mary, neighbor);
        ComeHome(film, ship, mary, neighbor);
        LookBack(film);
    }

    private static void WakeTheShip(Film film, Actor ship, Actor mary)
    {
        var pour = film.Particles((0, 2.35f, 54.7f), Pouring, new Vector3(100, 0, 0));
        var light = film.Glow(Place("Pt_Ship").Up(0.6f), Cast.Gold, 4, reach: 12);

        film.Shot(3.6f).From((-6.4f, 1.2f, 52.4f), (-5.6f, 1.5f, 53.4f)).LookingAt((0, 1.8f, 54.4f)).Sound("event:/Level3/Film/Homecoming")
            .Play(mary, "idle").Do(() => film.Find("Vis_Station")?.Position = film.Find("Pt_Departure")!.Position)
            .Scale(light, 1.8f)
            .At(2.4f).Sound("event:/Level3/Film/LightClimbs");

        film.Shot(4.4f).From((-17, 13, 22), (-13, 16, 18)).LookingAt((0, 17, 56), (0, 26, 56)).Lens(52).Hide(pour)
            .Move(light, Place("Pt_Ship").Up(27), 1.4f)
            .At(1.2f).Scale(light, 7, 1).Over(ship.Object.Require<SeedShip>().Open, 2.4f, Ease.OutBack)
            .At(3).Scale(light, 0.01f, 1.4f);
    }

    private static void EndTheWinter(Film film, Actor mary, Actor neighbor)
    {
        film.Glow((8.2f, 2.4f, 47.2f), Color.Hex(0xFFD8B0), 0.01f, reach: 8);
        film.Glow((7.4f, 2.4f, 43.4f), Color.Hex(0x90B0F0), 0.01f, reach: 6);

        film.Shot(1.8f).From((7.2f, 1.2f, 48.5f)).LookingAt((10, 1.6f, 41), (9.4f, 1.8f, 44))
            .Show(neighbor).Walk(neighbor, (9.4f, 0, 45), "run");

        film.Shot(2.2f).CloseOn(neighbor, height: 2, distance: 2.6f).Turn(neighbor, mary, 0.2f).Play(neighbor, "relieved")
            .Say("MARS_HOME_SAFE");

        film.Shot(2.4f).From((7.6f, 1.9f, 42.4f), (7.9f, 2, 42.7f)).LookingAt(neighbor.Up(2)).Say("MARS_HOME_COLD")
            .Turn(neighbor, (0, 0, 30), 0.7f).Play(neighbor, "worried");

        film.Shot(1.6f).From((6.9f, 4.5f, 59.3f)).LookingAt(mary.Up(1.05f)).Put(mary, (5, 3.5f, 58), facing: (5, 0, 70))
            .Play(mary, "point").Say("MARS_HOME_LOOK");

        film.Shot(4).From((13, 12, 4), (12, 13, 8)).LookingAt((2, 26, 80), (2, 28, 80)).Lens(54)
            .Over(share => film.Camera.Atmosphere = MarsSkies.Sunrise(share), 3.6f, Ease.OutQuad)
            .At(2).Sound("event:/Level3/Film/Thaw")
            .Over(share => film.Find("Vis_Frost")?.LocalScale = new Vector3(1, 1 - share * 0.97f, 1), 2, Ease.InQuad);

        var blossoms = new List<SceneObject>();
        film.Prop("Blossoms", (0, 0, 0), crown => blossoms.AddRange(Enumerable.Range(1, 54).Select(_ => crown.AddChild("Blossom"))));
        blossoms.ForEach(blossom => blossom.Runtime.Content.Require<Model>("Models/Level3/Blossom").Instantiate(blossom));
        blossoms.ForEach(blossom => blossom.IsActive = false);
        var petals = film.Particles((-29, 9, 16.5f), Petals, Vector3.Zero).Hidden();

        film.Shot(4).From((-39, 8, 9.5f), (-38, 10, 8.5f)).LookingAt((-29, 10, 16.5f)).Lens(62).Show(petals).Do(() => Thaw(film))
            .Over(share => Flower(film, blossoms, share), 3, Ease.Linear);
    }

    private static void Fly(Film film, Actor ship, Actor mary, Actor neighbor)
    {
        // The first seat is the player's, who sees the other two from there or from just outside.
        film.Shot(2.4f).From((3.4f, 4.6f, 56.4f), (3.1f, 4.55f, 56.2f)).LookingAt((0, 4.3f, 55.4f)).Say("MARS_HOME_SEAT")
            .Aboard(mary, ship, "Pt_Seat2").Play(mary, "pat").Hide(neighbor);

        film.Shot(3.6f).From((3.5f, 4.7f, 56), (3, 4.65f, 55.8f)).LookingAt((0, 4.45f, 55.3f)).Say("MARS_HOME_HOLD")
            .Show(neighbor).Aboard(neighbor, ship, NeighborsSeat).Play(neighbor, "sit").Play(mary, "sit");

        film.Shot(4).From((15, 12, 36), (17, 13, 33)).LookingAt(ship.Up(9), ship.Up(14)).Lens(62).Sound("event:/Level3/Film/TakeOff")
            .Move(ship, (0, 24, 57), ease: Ease.InQuad);

        var deep = new Vector3(0, 1500, 0);
        var space = film.Actor("Models/Level3/Space", deep).Hidden();
        film.Shot(4).From(deep).LookingAt(deep + new Vector3(0, 14, 100), deep + new Vector3(2, 28, 100)).Lens(52)
            .Do(() => film.Camera.Atmosphere = MarsSkies.Space).Show(space).Put(ship, deep + new Vector3(-7, -8, 42), facing: deep)
            .Move(ship, deep + new Vector3(1, 46, 200), ease: Ease.Linear).Scale(ship, 0.45f)
            .At(3.5f).Fade(Color.Black);
    }

    private static void ComeHome(Film film, Actor ship, Actor mary, Actor neighbor)
    {
        ValleySet valley = null!;
        var town = film.Prop("Valley", ValleySet.Origin, root => valley = new ValleySet(root)).Hidden();
        var red = film.Glow(valley.TowerLamp, SignalLamp.Red, 8);
        var green = film.Glow(valley.TowerLamp, Color.Hex(0x50FF80), 9).Hidden();
        var bulb = green.Object.Add(new MeshRenderer(Shapes.Sphere(0.74f), new Material(Color.Hex(0x70FF90), Shading.Unlit)));
        red.Object.Add(new MeshRenderer(bulb.Mesh, new Material(SignalLamp.Red, Shading.Unlit)));
        var plug = film.Actor("Models/Level3/Plug", ValleySet.At(3.6f, 1.2f, -17.2f));
        film.Actor("Models/Level3/Socket", ValleySet.At(3.6f, 0, -17.15f), facing: ValleySet.At(3.6f, 0, -30));
        var lantern = film.Glow(ValleySet.At(1.6f, 2.4f, -20), Color.Hex(0xC8D0FF), 0.01f, reach: 10);
        var cabin = film.Glow(ship, Color.Hex(0xFFC080), 9, reach: 9).Hidden();
        var perch = valley.TowerLamp + Vector3.UnitY * 1.1f;

        film.Shot(4).From(ValleySet.At(-14, 17, -34), ValleySet.At(-9, 16, -26)).LookingAt(perch + Vector3.UnitY * 10, perch)
            .Show(town).Show(cabin).Aboard(cabin, ship, "Pt_Seat1").Do(() => Switch(0)).Fade(Color.Clear)
            .Sound("event:/Level3/Film/TownHum")
            .Put(ship, perch + new Vector3(-5, 15, 0), facing: ValleySet.At(-12, 0, -34)).Move(ship, perch, 3.6f, Ease.OutQuad);

        film.Shot(3).From(ValleySet.At(-0.8f, 1.5f, -21.6f), ValleySet.At(-0.4f, 1.5f, -21.4f)).LookingAt(ValleySet.At(3.6f, 1.3f, -18.8f))
            .Do(() => Alight(neighbor, town)).Put(neighbor, ValleySet.At(3.6f, 0, -19), facing: plug).Play(neighbor, "heave")
            .At(2).Sound("event:/Level3/Film/Unplug").Shake().Flash(Color.Hex(0xC8D8FF, 0.7f), 0.3f)
            .Move(plug, ValleySet.At(3.6f, 0.6f, -19), 0.35f, Ease.OutQuad)
            .Move(neighbor, ValleySet.At(3.6f, 0, -20.8f), 0.35f, Ease.OutQuad);

        film.Shot(5).From(ValleySet.At(-8, 13, -38), ValleySet.At(-22, 36, -72)).LookingAt(ValleySet.At(2, 10, 8)).Hide(lantern)
            .Hide(neighbor)
            .Over(Switch, 4, Ease.Linear)
            .At(4.6f).Fade(Color.Hex(0xFFF0D8), 0.4f);

        var bed = ValleySet.At(-9.9f, 0, -17);
        var seedling = film.Actor("Models/Level3/Seedling", bed, facing: ValleySet.At(-8, 0, -22)).Hidden();
        film.Shot(4).From(ValleySet.At(-6.4f, 1.2f, -21.4f), ValleySet.At(-6.9f, 1.1f, -20.8f)).LookingAt(ValleySet.At(-9.2f, 1.1f, -16.8f))
            .Do(() => film.Camera.Atmosphere = MarsSkies.ValleyMorning).Hide(cabin).Fade(Color.Clear, 0.8f)
            .Sound("event:/Level3/Film/Birds")
            .Show(neighbor).Put(neighbor, bed + new Vector3(-1, 0, 0), facing: bed).Play(neighbor, "plant")
            .Do(() => Alight(mary, town)).Put(mary, bed + new Vector3(1.5f, 0, 0.1f), facing: bed - Vector3.UnitZ).Play(mary, "idle")
            .At(2).Play(mary, "happy");

        film.Shot(4).From(ValleySet.At(-8, 1.1f, -21), ValleySet.At(-8.2f, 1.1f, -22.8f))
            .LookingAt(ValleySet.At(-7, 2.5f, -8), ValleySet.At(-4, 6.2f, 0))
            .Lens(56, 68).Show(seedling).Put(neighbor, ValleySet.At(-7.3f, 0, -16.6f), facing: ValleySet.At(-8, 0, -27))
            .Play(neighbor, "waving")
            .Play(mary, "salute")
            .At(2.6f).Hide(red).Show(green);

        void Switch(float share)
        {
            valley.Light(share);
            film.Camera.Atmosphere = MarsSkies.ValleyNight with { BakedLight = 2.2f * share };
        }
    }

    private static void LookBack(Film film)
    {
        var place = new Vector3(-33.3f, 0, 17.2f);
        var toaster = film.Actor("Models/Level3/GardeningToaster", place, facing: (-30, 0, 16.2f)).Scaled(1.5f).Hidden();
        var drops = Pouring with { Size = (0.04f, 0.08f), Speed = (0.5f, 0.9f), Lifetime = (0.3f, 0.4f), StartColor = Color.Hex(0x9FE0FF) };
        var water = film.Particles(toaster.Ahead(1.02f, 0.54f, 0.52f), drops, new Vector3(100, 0, 0)).Hidden();

        film.Shot(6).From((-31.2f, 0.6f, 15), (-30.4f, 0.9f, 11.4f)).LookingAt(place + new Vector3(0.4f, 0.4f, 0), (-32, 1.7f, 17))
            .Lens(42, 56)
            .Do(() => film.Camera.Atmosphere = null).Show(toaster).Show(water)
            .At(2.2f).Sound("event:/Level3/Film/Toast").Move(toaster, place, 0.35f, Ease.Linear, arc: 0.2f)
            .At(5).Fade(Color.Black, 1);
    }

    private static void Alight(Actor rider, Actor ground)
    {
        rider.Object.SetParent(ground.Object);
        rider.Object.LocalScale = Vector3.One;
    }

    // The sun's shadows are drawn anew whenever it moves, so it has risen for the camera alone, and now does so for the level.
    private static void Thaw(Film film)
    {
        (film.Runtime.Drawing.Atmosphere, film.Camera.Atmosphere) = (MarsSkies.Sunrise(1), null);
        film.Find("Vis_Frost")?.IsActive = false;
    }

    private static void Flower(Film film, List<SceneObject> blossoms, float share)
    {
        foreach (var (index, blossom) in blossoms.Index())
        {
            var (bud, growth) = (film.Find($"Pt_Blossom_{index + 1:00}")!, Maths.Clamp01(share * 4 - index * 7 % 54 / 18f));
            blossom.SetPose(bud.Position, bud.Rotation);
            (blossom.IsActive, blossom.LocalScale) = (growth > 0, new Vector3(Math.Max(Ease.OutBack(growth), 0.01f)));
        }
    }
}
