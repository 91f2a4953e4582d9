/*
 * Plays the arrival on Mars in seven shots, 22 seconds in all. Write hides the level's toaster and
 * west door, sets up the film's own in their place, and then lets the ring throw out the toaster,
 * the neighbour and the plug before the backpack goes over the counter into the chest. Open moves
 * the door's petals and Raise swings the clerk's arms and the lid, both driven by a share from 0
 * to 1.
 */
using Gloamvale.Game.Cinematics;
using Gloamvale.Game.Story.Basement;

namespace Gloamvale.Game.Levels.Level3.Films;

/// <summary>The ring delivers everybody and dies, and the customs take the luggage.</summary>
public sealed class Arrival : CinematicScript
{
    public const string Toaster = "Models/Level3/Toaster";

    private const float RingScale = 0.72f;

    protected override void Write(Film film)
    {
        film.Hides("Toaster", "Door_HubWest");
        var (ring, counter, landing) = (Place("Pt_Ring"), Place("Pt_Counter"), Place("Pt_Toaster"));
        var whirl = film.Prop("Whirl", ring, middle => RingWhirl.Add(middle)).Scaled(RingScale);
        var toaster = film.Actor(Toaster, ring).Hidden();
        var neighbor = film.Actor(Cast.Neighbor, (0, 0.6f, -6.4f)).Hidden();
        var plug = film.Actor("Models/Level3/Plug", ring, facing: (0, 2, -20)).Scaled(0.35f).Hidden();
        var backpack = film.Actor("Models/Level3/Backpack", (0.4f, 0, -1.4f)).Hidden();
        // Filled when the door's prop is built. Open reads the variable when it runs, and with no
        // petals it moves nothing.
        SceneObject[] petals = [];
        film.Prop("Door", "Pt_Door_HubWest", door => petals = DoorPetals.Add(door));

        // Long enough to be seen as a flight, after the cover has taken its first half second.
        film.Shot(2.6f).From(ring, (0.4f, 0.5f, -1.6f)).LookingAt((0, 5, 30), (0.6f, 0, 4)).Lens(95, 65)
            .Flash(Color.White, 0.7f).Sound("event:/Level3/Film/RingSpits");

        // The flight starts at 0.5 and takes 0.9, so it ends at 1.4 with the landing; 720 degrees
        // make two full turns on the way.
        film.Shot(2.4f).From((2.2f, 0.5f, 1.6f), (2.2f, 0.8f, 1.9f)).LookingAt(ring.Up(-0.3f)).Shake().Sound("event:/Level3/Film/Bump")
            .At(0.5f).Show(toaster).Sound("event:/Level3/Film/RingSpits").Move(toaster, landing, 0.9f, Ease.Linear, arc: 1.3f)
            .Spin(toaster, new Vector3(720, 0, 0), 0.9f, Ease.Linear)
            .At(1.4f).Put(toaster, landing).Sound("event:/Level3/Film/Toast");

        film.Shot(2.2f).From((2.4f, 1.1f, 1.6f)).LookingAt(neighbor.Up(1.2f)).Sound("event:/Level3/Film/RingSpits")
            .Show(neighbor).Play(neighbor, "tumble").Move(neighbor, (-1, 0, -2.4f), 0.65f, Ease.Linear)
            .At(0.6f).Shake().Sound("event:/Level3/Film/Bump");

        film.Shot(3).From((1.6f, 1.4f, 0.2f)).LookingAt((-3, 1.6f, -1.5f), (-8, 1.4f, 0)).Say("MARS_ARRIVAL_CALL")
            .Walk(neighbor, (-6, 0, 0), "run", 1.2f).Over(Open, 0.8f)
            .At(1.2f).Walk(neighbor, (-14, 0, 0), "run")
            .At(2.1f).Over(share => Open(1 - share), 0.6f);

        // The plug flies from 0.3 to 1.2 and the whirl shrinks from 0.3 to 1.8, and each is hidden
        // at that moment. If a length changes, its Hide must follow.
        film.Shot(2.8f).From((1.8f, 1.5f, 1.2f), (1.5f, 1.5f, 0.4f)).LookingAt(ring).Hide(neighbor)
            .At(0.3f).Show(plug).Move(plug, (-7, 0.4f, -0.5f), 0.9f, Ease.Linear, arc: 0.8f).Sound("event:/Level3/Film/RingDies")
            .Flash(Color.Hex(0xF0C8FF, 0.6f), 0.3f).Scale(whirl, 0.01f, 1.5f, Ease.InQuad)
            .At(1.2f).Hide(plug)
            .At(1.8f).Hide(whirl);

        // The right arm swings from 1.1 to 1.8, so it is down again just as the stamp sounds.
        film.Shot(4).From(counter.Ahead(3.6f, -0.9f, 0.7f), counter.Ahead(3, -0.7f, 0.65f)).LookingAt(counter.Ahead(0, -0.4f, 0.65f))
            .Say("MARS_ARRIVAL_CUSTOMS").Show(backpack).Move(backpack, counter.Ahead(0.15f), 0.7f, Ease.Linear, arc: 1)
            .Over(share => Raise(film, "Vis_ClerkArmLeft", share), 0.9f)
            .At(1.1f).Over(share => Raise(film, "Vis_ClerkArmRight", share), 0.7f, Ease.InQuad)
            .At(1.8f).Sound("event:/Level3/Film/Stamp").Shake(0.02f, 0.2f)
            .At(2.4f).Over(share => Raise(film, "Vis_ChestLid", share, -100), 1.3f)
            .At(2.5f).Move(backpack, Place("Pt_Chest").Ahead(-0.55f, up: -0.5f), 0.7f, Ease.Linear, arc: 0.9f)
            .At(3.3f).Hide(backpack).Sound("event:/Level3/HubChestClose");

        film.Shot(5).From((1, 1.5f, -3), (24, 19, -6)).LookingAt((-6, 5, 30), (-4, 15, 56)).Lens(58);

        void Open(float share)
        {
            // At share 0 the petals meet in the middle. At 1 the upper one stands at 1.25 + 1.53 =
            // 2.78 and the lower one at -0.28.
            foreach (var petal in petals)
                petal.LocalPosition = Vector3.UnitY * DoorPetals.Middle + DoorPetals.TravelOf(petal) * share;
        }
    }

    /// <summary>Up and down again, about its own x.</summary>
    private static void Raise(Film film, string name, float share, float degrees = -40)
    {
        // The sine goes there and back within one share: 0 gives 0 degrees, 0.5 the full -40, and
        // 1 gives 0 again. The whole rotation is replaced, so the counter's yaw is set with it. A
        // part that isn't found is skipped, but Pt_Counter must exist.
        if (film.Find(name) is { } part)
            part.Rotation = Rotations.FromAngles(degrees * MathF.Sin(share * MathF.PI), film.Find("Pt_Counter")!.Angles.Y);
    }
}
