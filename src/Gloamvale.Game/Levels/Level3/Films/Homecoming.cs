/*
 * Tells the end of the story, from the waking of the ship to a last look at the garden. Write
 * makes the crew once and passes it through the parts, so an actor's place, parent and visibility
 * carry over from one part to the next, and the parts must keep their order. The sky carries over
 * too: a shot gives the camera one of its own, which stays until another step replaces or clears
 * it. The scenes in the valley are left to BackInTown.
 */
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Cinematics;
using Gloamvale.Game.Levels.Level1;
using Gloamvale.Game.Story.Mars;

namespace Gloamvale.Game.Levels.Level3.Films;

/// <summary>
/// The end of the story. Its music has a bar for every two seconds: keep the shots' lengths, or change art/sound/mars.py too.
/// </summary>
public sealed class Homecoming : CinematicScript
{
    private const string Flowerpot = "Models/Level3/Flowerpot";
    private const int Blossoms = 54;

    private static readonly ParticleStyle Pouring = new()
    {
        Rate = 130,
        Cone = 12,
        Lifetime = (0.7f, 0.9f),
        Speed = (1.8f, 2.6f),
        Size = (0.16f, 0.34f),
        Pull = new Vector3(0, -6, 0),
        StartColor = Cast.Gold,
        EndColor = Color.Hex(0xFFB010, 0.5f),
    };

    /// <summary>
    /// The end colour has an alpha of 0, so the drops fade away instead of vanishing at once.
    /// </summary>
    private static readonly ParticleStyle Thawing = new()
    {
        Rate = 120,
        Area = new Vector3(12, 3, 4),
        Lifetime = (0.7f, 1.1f),
        Speed = (0, 0.3f),
        Size = (0.08f, 0.18f),
        Pull = new Vector3(0, -7, 0),
        StartColor = Color.Hex(0xD8F4FF),
        EndColor = Color.Hex(0xFFFFFF, 0),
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

    public static IEnumerable<string> Models => [.. Level1Scene.Models, Cast.Sleuth, "Models/Level3/Space"];

    /// <summary>
    /// The parts last 8, 8, 8, 14, 12, 8 and 6 seconds, 64 in all or 32 bars. Single shots such as
    /// 3.6 and 4.4 needn't fit a bar, as long as their part still adds up to an even number.
    /// </summary>
    protected override void Write(Film film)
    {
        film.KeepsPlayerAway = true;
        // The film brings a Mary and a ship of its own, so the level's would be seen twice.
        film.Hides("Mary", SeedShip.Name, "Toaster", "Door_DockEast");
        var crew = new Crew(
            film.Prop("Ship", "Pt_Ship", root => SeedShip.Build(root)),
            film.Actor(Cast.Mary, (8.6f, 3.5f, 53.7f), facing: (10, 0, 40)),
            film.Actor(Cast.Sleuth, (7.6f, 3.5f, 53.8f), facing: (10, 0, 40)).Scaled(0.88f),
            film.Actor(Cast.Neighbor, (10, 0, 37)).Hidden());

        WakeTheShip(film, crew);
        Meet(film, crew);
        EndTheWinter(film);
        Fly(film, crew);
        var town = new BackInTown(film, crew);
        town.Night();
        town.Morning();
        LookBack(film);
    }

    private static void WakeTheShip(Film film, Crew crew)
    {
        var pour = film.Particles((0, 1.55f, 54.2f), Pouring, new Vector3(80, 0, 0)).Hidden();
        var light = film.Glow(Place("Pt_Ship").Up(0.3f), Cast.Gold, 2, reach: 12);

        film.Shot(3.6f).From((-7.2f, 1.1f, 52.2f), (-6.4f, 1.4f, 53.4f)).LookingAt((0, 1.6f, 53.2f)).Sound("event:/Level3/Film/Homecoming")
            .Play(crew.Mary, "idle").Play(crew.Sleuth, "idle").Over(Tip, 0.8f, Ease.OutBack)
            .At(0.5f).Show(pour)
            .At(1.2f).Scale(light, 3.6f)
            .At(2.4f).Sound("event:/Level3/Film/LightClimbs");

        // Tip(0) sets the station upright again at the cut. The light's last shrinking runs from 3
        // to 4.4, the very end of the shot. Open is looked up while the film is written, so the
        // ship's object must have its SeedShip by then.
        film.Shot(4.4f).From((-17, 13, 22), (-15, 17, 10)).LookingAt((0, 23, 56), (0, 29, 56)).Lens(68, 54).Hide(pour).Do(() => Tip(0))
            .Move(light, Place("Pt_Ship").Up(27), 1.4f)
            .At(1.2f).Scale(light, 14, 1).Over(crew.Ship.Object.Require<SeedShip>().Open, 2.4f, Ease.OutBack)
            .At(3).Scale(light, 0.01f, 1.4f);

        // OutBack overshoots, so share passes 1 for a moment and the station leans beyond 20
        // degrees before it settles. If the station isn't found, nothing moves.
        void Tip(float share) =>
            film.Find("Vis_Station")?.SetPose(new Vector3(0, 0.45f * share, 50.6f), Rotations.FromAngles(20 * share, 0));
    }

    private static void Meet(Film film, Crew crew)
    {
        var (_, mary, sleuth, neighbor) = crew;
        // Both glows serve as lamps: a shine of 0.01 can hardly be seen, but the reach lights the
        // group.
        film.Glow((8.2f, 2.4f, 47.2f), Color.Hex(0xFFD8B0), 0.01f, reach: 8);
        film.Glow((7.4f, 2.4f, 43.4f), Color.Hex(0x90B0F0), 0.01f, reach: 6);
        var seedlings = film.Actor(Flowerpot, (8, 0.2f, 44.3f)).Scaled(2.6f);
        film.Actor(Flowerpot, (7.5f, 0.16f, 44.6f), facing: neighbor).Scaled(2);
        film.Actor(Flowerpot, (8.4f, 0.15f, 43.8f), facing: (0, 0, 44)).Scaled(1.9f);

        film.Shot(1.8f).From((9.6f, 5.3f, 56.4f), (9.5f, 5.35f, 56.1f)).LookingAt((8.9f, 2.4f, 44)).Lens(46)
            .Show(neighbor).Walk(neighbor, (9.4f, 0, 45), "run");

        film.Shot(2.2f).CloseOn(neighbor, height: 2, distance: 2.6f).Turn(neighbor, mary, 0.2f).Play(neighbor, "relieved")
            .Say("MARS_HOME_SAFE");

        film.Shot(2.4f).From((6.6f, 0.9f, 41.2f), (6.8f, 0.9f, 41.5f)).LookingAt(neighbor.Up(1.2f)).Say("MARS_HOME_COLD")
            .Turn(neighbor, seedlings, 0.7f).Play(neighbor, "worried");

        film.Shot(1.6f).From((11.9f, 4.4f, 58.2f), (11.8f, 4.4f, 58)).LookingAt((10.2f, 4.6f, 55.8f)).Say("MARS_HOME_LOOK")
            .Put(mary, (9.9f, 3.5f, 56.2f), facing: (9, 0, 70)).Play(mary, "point")
            .Put(sleuth, (10.7f, 3.5f, 55.3f), facing: mary).At(0.5f).Turn(sleuth, (10, 0, 70));
    }

    private static void EndTheWinter(Film film)
    {
        // The sunrise takes 3.6 seconds and is over before the third shot begins at 4.3, where
        // Thaw clears the camera's sky. A longer one could set that sky again.
        film.Shot(2.4f).From((13, 12, 4), (12.4f, 12.6f, 6.4f)).LookingAt((2, 26, 80), (2, 27, 80)).Lens(54)
            .Over(share => film.Camera.Atmosphere = MarsSkies.Sunrise(share), 3.6f, Ease.OutQuad);

        var drops = film.Particles((0, 5.5f, 7), Thawing, Vector3.Zero).Hidden();
        // The frost loses height alone, down to 0.03, and Thaw switches off what is left in the
        // next shot.
        film.Shot(1.9f).From((-2, 3.6f, 1), (-1.6f, 3.4f, 1.8f)).LookingAt((2, 5.4f, 12), (2, 4.4f, 12)).Lens(56)
            .Sound("event:/Level3/Film/Thaw").Show(drops)
            .At(0.3f).Over(share => film.Find("Vis_Frost")?.LocalScale = new Vector3(1, 1 - share * 0.97f, 1), 1.5f, Ease.InQuad);

        var blossoms = new List<SceneObject>();
        // The children start empty. The model is then put into each, and they stay inactive until
        // Flower gives them some growth.
        film.Prop("Blossoms", (0, 0, 0), crown => blossoms.AddRange(Enumerable.Range(1, Blossoms).Select(_ => crown.AddChild("Blossom"))));
        blossoms.ForEach(blossom => blossom.Runtime.Content.Require<Model>("Models/Level3/Blossom").Instantiate(blossom));
        blossoms.ForEach(blossom => blossom.IsActive = false);
        var petals = film.Particles((-29, 9, 16.5f), Petals, Vector3.Zero).Hidden();

        film.Shot(3.7f).From((-38.5f, 9.5f, 25.5f), (-40.5f, 11, 22.5f)).LookingAt((-29, 9.6f, 16.5f)).Lens(58).Hide(drops).Show(petals)
            .Do(() => Thaw(film))
            .Over(share => Flower(film, blossoms, share), 2.8f, Ease.Linear);
    }

    private static void Fly(Film film, Crew crew)
    {
        var (ship, mary, sleuth, neighbor) = crew;
        var pot = film.Actor(Flowerpot, ship).Hidden();

        // Once aboard, the riders hang on the ship's seats, so the later shots need to move the
        // ship alone.
        film.Shot(2.4f).From(ship.Ahead(3.5f, 0.1f, 4.6f), ship.Ahead(3.2f, 0.1f, 4.55f)).LookingAt(ship.Ahead(-0.6f, 0, 4.3f))
            .Say("MARS_HOME_SEAT").Hide(neighbor)
            .Aboard(sleuth, ship, "Pt_Seat1").Play(sleuth, "sit").Aboard(mary, ship, "Pt_Seat2").Play(mary, "pat");

        // The pot leaves Mary at 1 and arrives at 1.55, then vanishes at 1.65. The neighbour
        // begins to sit at 1.5, just before the catch.
        film.Shot(3.6f).From(ship.Ahead(3.3f, 0.3f, 4.7f), ship.Ahead(2.8f, 0.3f, 4.65f)).LookingAt(ship.Ahead(-0.6f, 0.1f, 4.5f))
            .Say("MARS_HOME_HOLD").Show(neighbor).Aboard(neighbor, ship, "Pt_Seat3").Play(neighbor, "perch")
            .Show(pot).Put(pot, mary.Ahead(0.32f, 0, 0.53f)).Play(mary, "toss")
            .At(1).Move(pot, neighbor.Ahead(0.55f, 0, 0.75f), 0.55f, Ease.Linear, arc: 0.55f)
            .At(1.5f).Play(neighbor, "sit")
            .At(1.65f).Hide(pot);

        film.Shot(3).From((15, 12, 36), (16.5f, 13, 34)).LookingAt(ship.Up(7), ship.Up(11)).Lens(62).Sound("event:/Level3/Film/TakeOff")
            .Move(ship, (0, 17, 57), ease: Ease.InQuad);

        // Space is staged 1500 above the level. The next two shots count their places from here,
        // so the scene can be moved as a whole.
        var deep = new Vector3(0, 1500, 0);
        var space = film.Actor("Models/Level3/Space", deep).Hidden();
        var lamp = film.Glow(ship, Color.Hex(0xFFD8B0), 0.01f, reach: 7).Hidden();
        film.Shot(2.6f).From(ship.Ahead(3.9f, 0.4f, 4.4f), ship.Ahead(3.1f, -0.1f, 4.5f)).LookingAt(ship.Up(4.5f)).Say("MARS_HOME_FLY")
            .Do(() => film.Camera.Atmosphere = MarsSkies.Space).Show(space).Put(ship, deep + new Vector3(-7, -8, 42), facing: deep)
            .Show(lamp).Put(lamp, ship.Ahead(3, 0, 6))
            .Play(neighbor, "cling").Play(mary, "sit").Play(sleuth, "marvel");

        // The black stays after this shot until Night clears it with a fade of its own.
        film.Shot(2.4f).From(deep).LookingAt(deep + new Vector3(0, 20, 100), deep + new Vector3(2, 28, 100)).Lens(52).Hide(lamp)
            .Put(ship, deep + new Vector3(-5, 2, 70), facing: deep)
            .Move(ship, deep + new Vector3(2, 52, 200), ease: Ease.Linear).Scale(ship, 0.45f)
            .At(1.9f).Fade(Color.Black);
    }

    private static void LookBack(Film film)
    {
        var place = new Vector3(-35.2f, 0, 16.6f);
        var toaster = film.Actor("Models/Level3/GardeningToaster", place, facing: (-30, 0, 16.6f)).Scaled(1.5f).Hidden();
        var sprout = film.Actor("Models/Level3/Seedling", toaster.Ahead(1.65f)).Scaled(0.2f).Hidden();
        var drops = Pouring with { Size = (0.05f, 0.1f), Speed = (0.5f, 0.9f), Lifetime = (0.38f, 0.46f) };
        // The water keeps the rate, cone and pull of the pouring light; only size, speed, lifetime
        // and colours differ.
        drops = drops with { StartColor = Color.Hex(0x9FE0FF), EndColor = Color.Hex(0x5AB0F0, 0.6f) };
        var water = film.Particles(toaster.Ahead(1.4f, 0, 0.67f), drops, new Vector3(100, 0, 0)).Hidden();

        // Without a sky of its own the camera shows the level's again, which Thaw has set to full
        // sunrise; otherwise the valley's morning would stay. The toaster's Move ends where it
        // began, so it hops on the spot. The last fade runs from 5 to 6, the end of the shot.
        film.Shot(6).From((-33.2f, 0.6f, 13.9f), (-32.6f, 1, 10)).LookingAt(place + new Vector3(0.8f, 0.55f, 0), (-33, 1.8f, 17))
            .Lens(42, 56)
            .Do(() => film.Camera.Atmosphere = null).Show(toaster).Show(water).Show(sprout)
            .Put(sprout, toaster.Ahead(1.65f), film.Camera.Object)
            .At(1.2f).Scale(sprout, 0.75f, 1, Ease.OutBack)
            .At(2.2f).Sound("event:/Level3/Film/Toast").Move(toaster, place, 0.35f, Ease.Linear, arc: 0.2f).Hide(water)
            .At(5).Fade(Color.Black, 1);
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
            // As 7 and 54 share no factor, index * 7 % 54 gives each blossom its own number from 0
            // to 53, and neighbours open at different times. Index 1 waits 7 / 18 = 0.39 and grows
            // from share 0.1 to 0.35; the latest waits 53 / 18 = 2.94 and is full at 0.99. The
            // nodes Pt_Blossom_01 to Pt_Blossom_54 must exist.
            var (bud, growth) = (film.Find($"Pt_Blossom_{index + 1:00}")!, Maths.Clamp01(share * 4 - index * 7 % Blossoms / 18f));
            // The pose is read from the bud on each call. The scale stays at 0.01 or more, even
            // where OutBack gives 0 and the blossom is inactive.
            blossom.SetPose(bud.Position, bud.Rotation);
            (blossom.IsActive, blossom.LocalScale) = (growth > 0, new Vector3(Math.Max(Ease.OutBack(growth), 0.01f)));
        }
    }
}
