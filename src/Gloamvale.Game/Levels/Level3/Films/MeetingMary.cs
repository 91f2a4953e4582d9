/*
 * Writes two cutscenes as lists of timed camera shots. Each script first hides the scene's own
 * Mary and then moves an actor of its own, which keeps its place and pose from one shot to the
 * next. The order of the shots is therefore part of the staging.
 */
using Gloamvale.Game.Cinematics;

namespace Gloamvale.Game.Levels.Level3.Films;

/// <summary>Mary is well, and has worked it all out.</summary>
public sealed class MeetingMary : CinematicScript
{
    protected override void Write(Film film)
    {
        film.Hides("Mary");
        film.KeepsMusic = true;
        var mural = Place("Pt_Mural");
        var mary = film.Actor(Cast.Mary, "Pt_Mary");

        film.Shot(4).CloseOn(mary, height: 1.1f, distance: 2.1f).Play(mary, "talk").Say("MARS_MARY_LATE")
            .At(2.4f).Play(mary, "salute");

        Panel(2, "MARS_MURAL_GARDENERS").Put(mary, mural.Plus(1, -1.7f, 0.7f), facing: mural.Plus(3, 0, 4)).Play(mary, "talk");
        // She runs from 1 to -1 during the cut from panel 2 to panel 0, so the next panel, at -2,
        // only has to turn her where she stands. Swapping panels would leave her in the wrong
        // place.
        Panel(0, "MARS_MURAL_WINTER").BlendIn(0.7f).Walk(mary, mural.Plus(-1, -1.7f, 0.7f), "run", 0.7f)
            .At(0.7f).Turn(mary, mural.Plus(0, 0, 4), 0.3f).Play(mary, "sad");
        Panel(-2, "MARS_MURAL_RING").BlendIn(0.7f).Turn(mary, mural.Plus(-3, 0, 4)).Play(mary, "talk");

        film.Shot(4).From((-45.9f, 0.7f, 13.3f), (-45.7f, 0.6f, 13.5f)).LookingAt((-20, 8, 36), (-20, 12, 36)).Lens(58)
            .Put(mary, (-43.4f, 0, 14.6f), facing: "Pt_Ship").Play(mary, "point").Say("MARS_MARY_SHIP");

        // Slides the same framing along the mural: x moves camera and target together, while the
        // camera closes in from 4.2 to 3.8 in front of it.
        Shot Panel(float x, string line) =>
            film.Shot(3.2f).From(mural.Plus(x, -0.2f, 4.2f), mural.Plus(x, -0.2f, 3.8f)).LookingAt(mural.Plus(x, -0.25f, 0)).Say(line);
    }
}

/// <summary>The station is full.</summary>
public sealed class TheShipWakes : CinematicScript
{
    protected override void Write(Film film)
    {
        film.Hides("Mary");

        // Not beside the can, whose dial would fill the view: from here the player sees the ship, Mary,
        // and the pollen that lifts him to her.
        film.ReturnsPlayer((9.2f, 0, 43.6f), facing: (9.2f, 0, 54));
        var light = film.Glow(Place("Pt_Ship").Up(1), Cast.Gold, 7, reach: 14);
        // The actor starts hidden, and the second shot shows her when the light has climbed.
        var mary = film.Actor(Cast.Mary, (2, 0, 61)).Hidden();

        film.Shot(3).From((-9, 2, 45), (-22, 15, 30)).LookingAt(light).Lens(62).Sound("event:/Level3/Film/LightClimbs")
            .Move(light, Place("Pt_Ship").Up(27), 2.4f)
            .At(2.2f).Scale(light, 4, 0.6f);

        film.Shot(3.2f).From((12.6f, 4.6f, 60.4f)).LookingAt(mary.Up(1)).Say("MARS_MARY_ABOARD").Show(mary)
            .Put(mary, (3.5f, 0, 61), facing: (11, 0, 61)).Walk(mary, (10.4f, 3.22f, 61), "runWithPot");
    }
}
