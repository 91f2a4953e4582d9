/*
 * Scripts the basement's cutscenes. Write lays a film out in advance: it looks up named places in
 * the scene, adds props or actors, and chains shots with timed moves, sounds and fades. The
 * callbacks given to Do and Over run later, while the film plays, and look their objects up by
 * name at that moment. Two of the films hand over to PortalPanelController near the end of their
 * first shot, so the times of that shot must stay in step with one another.
 */
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Cinematics;

namespace Gloamvale.Game.Story.Basement;

/// <summary>We rise with a drop of the rain, through the shoal, and see the whole ring.</summary>
public sealed class Reveal : CinematicScript
{
    protected override void Write(Film film)
    {
        (film.PausesGame, film.KeepsMusic) = (true, true);
        var (puddle, ring) = (new Vector3(8, 0.03f, -2.6f), Place("Pt_Ring"));
        var drop = film.Prop("Drop", puddle, static drop =>
        {
            drop.AddChild("Body").Add(new MeshRenderer(Shapes.Sphere(0.03f), new Material(Color.Hex(0xCFEAF2), Shading.Unlit)))
                .Object.LocalScale = new Vector3(1, 1.5f, 1);
            var shine = Spots.Shine();
            drop.Add(new SpriteRenderer(shine) { Size = new Vector2(0.35f), Tint = Color.Hex(0xB8A0FF) });
        });
        // The drop waits half a second, then climbs 3.6 from the puddle to a height of about 3.63,
        // slowly at first because of the ease.
        film.Shot(3.2f).From(drop.Ahead(-0.75f, 1.1f, 0.35f), drop.Ahead(-0.6f, 0.9f, -0.1f)).LookingAt(drop).Sound("event:/Level2/Reveal")
            .At(0.5f).Move(drop, puddle + new Vector3(-0.3f, 3.6f, 0.2f), ease: Ease.InQuad).Say("BASEMENT_REVEAL_1");
        film.Shot(3).From((8.6f, 5.6f, -4.6f), (5.2f, 7.6f, -6.6f)).LookingAt((4, 6, 2), (-2, 7.6f, 0)).Lens(62).Hide(drop)
            .Say("BASEMENT_REVEAL_2");
        film.Shot(3.8f).From(Place("Pt_Scarf").Ahead(3.2f, 0.3f), ring.Ahead(10.5f, 0, -1))
            .LookingAt("Pt_Scarf", ring.Up(0.6f)).Lens(45, 68)
            .Say("BASEMENT_REVEAL_3");
    }
}

/// <summary>The drawing on the hide-out's wall tells what happened.</summary>
public sealed class Chalk : CinematicScript
{
    protected override void Write(Film film)
    {
        (film.PausesGame, film.KeepsMusic) = (true, true);
        // The linear ease keeps the girl at an even pace. The runner in the next picture covers
        // 0.5 in 2.2 seconds and slows towards the end.
        Picture(1).Sound("event:/Level2/Chalk").Say("BASEMENT_CHALK_1")
            .Over(share => Walk("Vis_ChalkGirl", 1, share, 1.3f, 7), ease: Ease.Linear);
        Picture(2).BlendIn(0.5f).Say("BASEMENT_CHALK_2").Over(share => Walk("Vis_ChalkRunner", 2, share, 0.5f, 9), 2.2f, Ease.OutQuad);
        var last = Picture(3).BlendIn(0.5f).Say("BASEMENT_CHALK_3");
        for (var number = 1; number <= 3; number++)
        {
            // Declared inside the loop so that each delayed callback keeps its own name. Capturing
            // number instead would leave all of them looking for cord 4.
            var cord = $"Vis_ChalkCord{number}";
            // The negative time shrinks the cords before this picture begins, so none shows at
            // full size. They then grow from 0.7, 1.4 and 2.1 seconds, and the last is done at
            // 2.6, within the shot's 3. The floor of 0.01 keeps the scale from reaching zero.
            last.At(-2).Do(() => film.Find(cord)?.LocalScale = new Vector3(0.01f))
                .At(number * 0.7f).Over(share => film.Find(cord)?.LocalScale = new Vector3(MathF.Max(share, 0.01f)), 0.5f);
        }

        Shot Picture(int number)
        {
            var middle = Place($"Pt_Chalk{number}");
            return film.Shot(3).From(middle.Ahead(2.5f), middle.Ahead(2.15f)).LookingAt(middle);
        }

        // Places a chalk figure for a moment of its walk, where share runs from 0 to 1. The place
        // is worked out from share alone, so dropped frames leave no drift. If the figure or
        // picture is missing, nothing happens.
        void Walk(string name, int picture, float share, float metres, int steps)
        {
            if (film.Find(name) is not { } figure || film.Find($"Pt_Chalk{picture}") is not { } middle)
                return;
            // One half wave a step: its size lifts the figure by up to 0.05, and its sign tilts it
            // 7 degrees to alternate sides. With a whole number of steps the sine is back at zero
            // when share is 1, so the figure ends upright.
            var stride = MathF.Sin(share * steps * MathF.PI);
            // The girl, with 1.3 metres, goes from 0.68 to -0.62 across the picture.
            figure.Position = middle.ToWorld(new Vector3(0.68f - metres * share, -0.63f + 0.05f * MathF.Abs(stride), 0.003f));
            figure.Rotation = middle.Rotation * Rotations.FromAngles(0, 0, 7 * stride);
        }
    }
}

/// <summary>The star key sinks into the throne, every lamp dims, and the key yawns.</summary>
public sealed class UseAlienKey : CinematicScript
{
    protected override void Write(Film film)
    {
        (film.PausesGame, film.KeepsMusic) = (true, true);
        var seat = Place("Pt_ThroneKey");
        var key = film.Actor("Models/Items/AlienKey", seat.Up(0.6f), facing: seat.Ahead(0, 1));
        // The key reaches the seat at 0.8 seconds, which is when the shake and flash begin. The
        // dimming runs from 1.1 to 1.9, just inside the shot.
        film.Shot(2).From(seat.Ahead(3.4f, 0.9f, 0.2f), seat.Ahead(2.4f, 0.5f, 0.3f)).LookingAt(seat.Up(0.5f))
            .Sound("event:/Level2/BasementCinematicActivateAlienKey").Scale(key, 1.8f, 0.05f).Move(key, seat, 0.8f, Ease.InQuad)
            .At(0.8f).Shake().Flash(Color.Hex(0xCFEAF2, 0.6f), 0.2f).At(1.1f).Fade(Color.Hex(0x0A0820, 0.6f), 0.8f);
        // The yawn undoes itself: the key grows to 2.6, tips by -55 degrees and rises, then
        // returns to 1.8, tips back by 55 and settles on the seat at 1.8 seconds. The fade to
        // clear lifts the dimness of the first shot.
        film.Shot(2).From(seat.Ahead(1.1f, 0.5f, 0.35f), seat.Ahead(0.9f, 0.3f, 0.3f)).LookingAt(key)
            .At(0.3f).Scale(key, 2.6f, 0.8f).Spin(key, new Vector3(-55, 0, 0), 0.8f).Move(key, seat.Up(0.15f), 0.8f).Fade(Color.Clear, 1.2f)
            .At(1.3f).Scale(key, 1.8f, 0.5f).Spin(key, new Vector3(55, 0, 0), 0.5f).Move(key, seat, 0.5f);
    }
}

/// <summary>The star key turns by itself, and the ring's teeth begin to spin.</summary>
public sealed class CinematicAlienKeyActivate : CinematicScript
{
    protected override void Write(Film film)
    {
        (film.PausesGame, film.KeepsMusic) = (true, true);
        var (slot, ring) = (Place("Pt_PortalKeyPivot"), Place("Pt_Ring"));
        var key = film.Actor("Models/Items/AlienKey", slot.Up(0.35f), facing: slot.Plus(0, 0, 1));
        // The key is in the slot at 0.35 seconds and turns fully from 0.5 to 1.7, when the panel
        // is told. The lookup needs an object named after the PortalPanelController class; without
        // one the call is skipped.
        film.Shot(2).From(slot.Plus(0.45f, 0.45f, -1.1f), slot.Plus(0.3f, 0.35f, -0.85f)).LookingAt(slot.Up(0.1f))
            .Sound("event:/Level2/BasementFirstCinematic").Scale(key, 1.7f, 0.05f).Spin(key, new Vector3(90, 0, 0), 0.2f)
            .Move(key, slot.Up(0.15f), 0.35f, Ease.InQuad).At(0.5f).Spin(key, new Vector3(0, 0, 360), 1.2f)
            .At(1.7f).Do(() => film.Find(nameof(PortalPanelController))?.Require<PortalPanelController>()
                .CinematicAlienKeyActivateInPanel());
        film.Shot(2).From(ring.Ahead(6.4f, -3, 0.4f), ring.Ahead(7.6f, -3.6f, 0.6f)).LookingAt(ring).Lens(66).Shake(0.05f, 1.5f);
    }
}

/// <summary>The slot spits the card out, takes it the right way up, and the gangway rises.</summary>
public sealed class CinematicCardRedActivate : CinematicScript
{
    protected override void Write(Film film)
    {
        (film.PausesGame, film.KeepsMusic) = (true, true);
        var slot = Place("Pt_PortalCardPivot");
        var card = film.Actor("Models/Items/CardRed", slot.Up(0.3f));
        // The card goes in by 0.35 seconds, flies out with one and a half turns from 0.55 to 1.25,
        // and so comes back the other way round. It is in again at 1.7, before the panel is told
        // at 1.95.
        film.Shot(2.1f).From(slot.Plus(-0.45f, 0.45f, -1.1f), slot.Plus(-0.3f, 0.35f, -0.9f)).LookingAt(slot.Up(0.15f))
            .Sound("event:/Level2/BasementSecondCinematic").Move(card, slot, 0.35f)
            .At(0.55f).Move(card, slot.Up(0.3f), 0.7f, Ease.Linear, arc: 0.25f).Spin(card, new Vector3(0, 0, 540), 0.7f)
            .At(1.3f).Move(card, slot, 0.4f)
            .At(1.95f).Do(() => film.Find(nameof(PortalPanelController))?.Require<PortalPanelController>()
                .CinematicCardRedActivateInPanel());
        film.Shot(1.9f).From((3.4f, 1.9f, -4.5f), (3.9f, 1.7f, -4.3f)).LookingAt((1.6f, 0.7f, -0.9f), (1.3f, 1.4f, -0.7f)).Lens(62);
    }
}

/// <summary>The neighbour is a hand too late: the light swallows us, and a toaster comes along.</summary>
public sealed class IntoTheRing : CinematicScript
{
    // Below the whole level, where nothing else is in the picture.
    private static readonly Vector3 Mouth = new(0, -90, 0);
    private static readonly Color Pink = Color.Hex(0xFFD8F4);

    protected override void Write(Film film)
    {
        (film.PausesGame, film.Cover) = (true, Pink);
        var (ring, way) = (Place("Pt_Ring"), Vector3.UnitZ * Tube.Length);
        var man = film.Actor("Models/People/Neighbor", ring.Ahead(5).Plus(0, -4.4f, 0), facing: ring);
        var tube = film.Prop("Tube", Mouth, static tube => tube.Add(Tube.Create()));
        // Closes the far end of the tube. The opening is 6.8 across, so a quad of 9 covers it.
        film.Prop("End", Mouth + way, static end => end.Add(
            new MeshRenderer(Shapes.Quad(9, 9), new Material(Color.White, Shading.Unlit) { IsTwoSided = true }) { CastsShadow = false }));
        // About 1.4 from the axis, well inside the tube's radius of 3.4, and 3.2 ahead of the eye.
        var beside = new Vector3(1.1f, -0.8f, 3.2f);
        var toaster = film.Actor("Models/Level2/Toaster", Mouth + beside);

        // The fade to pink ends with the shot at 1.7 seconds and the next begins with a pink
        // flash, which hides the jump to the tube.
        film.Shot(1.7f).From(ring.Ahead(0.9f, 0, -1), ring.Ahead(0.3f, 0, -1)).LookingAt(man.Up(1.3f)).Lens(70, 88)
            .Flash(Pink, 0.4f).Sound("event:/Level2/Teleport").Say("BASEMENT_RING_CALL").Play(man, "run", loops: true)
            .Move(man, ring.Ahead(1.5f).Plus(0, -3, 0), 1.1f, Ease.Linear)
            .At(1).Play(man, "catch").Shake(0.1f, 0.7f)
            .At(1.4f).Fade(Pink, 0.3f);
        // The eye and the toaster travel the same 63 units, so the toaster stays in view. It stops
        // at 66.2, short of the white end at 70. The last fade is complete as the shot ends at 3
        // seconds.
        film.Shot(3).From(Mouth, Mouth + way * 0.9f).LookingAt(Mouth + way).Lens(75, 125).Flash(Pink, 0.5f).Shake(0.15f, 3)
            .Sound("event:/Level2/PortalSound").Spin(tube, new Vector3(0, 0, 300), ease: Ease.InQuad)
            .Move(toaster, Mouth + way * 0.9f + beside, ease: Ease.Linear).Spin(toaster, new Vector3(500, 200, 0), ease: Ease.Linear)
            .At(2.4f).Fade(Pink, 0.6f);
    }

    /// <summary>Ribbons of light that wind away from the eye, and end in white.</summary>
    private static class Tube
    {
        public const float Length = 70;

        /// <summary>
        /// Keep this a multiple of the number of ribbon colours. With 20 sides and 5 colours, side
        /// 20 gets the colour of side 0 and the seam doesn't show.
        /// </summary>
        private const int Sides = 20;
        private const int Rings = 40;
        private const float Radius = 3.4f;
        private static readonly Color[] Ribbons =
            [Color.Hex(0x4A1CB4), Color.Hex(0xC850C8), Color.Hex(0xFF9A6A), Color.Hex(0xB040D0), Color.Hex(0x6428D2)];

        /// <summary>
        /// Builds 41 rings of 21 corners. The last corner of a ring lies on the first, which closes
        /// the tube.
        /// </summary>
        public static MeshRenderer Create()
        {
            List<Vertex> corners = [];
            List<int> indices = [];
            for (var ring = 0; ring <= Rings; ring++)
            {
                for (var side = 0; side <= Sides; side++)
                {
                    // Must run before the corner is added, as Count is then that corner's own
                    // index. For the very first one, first is 0 and next is 21, giving the
                    // triangles 0, 1, 21 and 21, 1, 22. The last ring and the last side start no
                    // quad, having no neighbour beyond them.
                    if (ring < Rings && side < Sides && corners.Count is var first && first + Sides + 1 is var next)
                        indices.AddRange(first, first + 1, next, next, first + 1, next + 1);
                    corners.Add(Corner(ring, side));
                }
            }

            // Two-sided, so that the wall is drawn for an eye inside the tube whichever way its
            // triangles wind.
            var light = new Material(Shading.Unlit) { IsTwoSided = true };
            return new MeshRenderer(new Mesh([.. corners], [.. indices]), light) { CastsShadow = false };
        }

        private static Vertex Corner(int ring, int side)
        {
            // Each ring is turned by 0.7 of a side against the one before, so over 40 rings the
            // ribbons wind 28 sides, or 1.4 turns.
            var (sin, cos) = MathF.SinCos((side + ring * 0.7f) * MathF.Tau / Sides);
            var share = (float)ring / Rings;
            // Every fourth ring is 0.35 paler, and the square of share whitens the far end. Ring
            // 20 gets 0.35 + 0.15 = 0.5, ring 40 gets 0.95.
            var paint = Color.Lerp(Ribbons[side % Ribbons.Length], Color.White, (ring % 4 == 0 ? 0.35f : 0) + share * share * 0.6f);
            return new(new Vector3(sin * Radius, cos * Radius, share * Length), -new Vector3(sin, cos, 0), default) { Paint = paint };
        }
    }
}
