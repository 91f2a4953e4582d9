/*
 * Writes a film of three shots, staged relative to the scene's Pt_Blanket, so moving that object
 * moves the people and most of the camera work with it. The star and the points looked at in the
 * sky are fixed in the world instead.
 */
using Gloamvale.Game.Cinematics;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Gallery.Quests;

public sealed class FallingStar : CinematicScript
{
    protected override void Write(Film film)
    {
        var blanket = Place("Pt_Blanket");
        // Hides the scene's own Peter, since an actor plays him here.
        film.Hides("Peter");
        var peter = film.Actor("Models/People/Peter", blanket.Plus(-1.2f, 0, 0.6f), facing: blanket.Plus(0, 0, -4));
        var mary = film.Actor("Models/People/Mary", blanket.Plus(8, 0, 1.5f));
        var star = film.Prop("Star", (-22, 24, 60),
            thing => thing.Add(new MeshRenderer(Shapes.Sphere(0.9f), new Material(SkinColors.Cream, Shading.Unlit))));

        film.Shot(3).From(blanket.Plus(-2.5f, 1.1f, -5.5f), blanket.Plus(-1, 1.2f, -4.5f))
            .LookingAt(blanket.Plus(1.5f, 1, 0), blanket.Up(1.1f))
            .Play(peter, "idle").Walk(mary, blanket.Plus(0.9f, 0, 0.4f), "run", seconds: 2.4f)
            .At(2.4f).Play(mary, "salute").Turn(peter, mary);

        film.Shot(3).CloseOn(mary, height: 1.15f)
            .Play(mary, "talk").Sound("event:/Quests/Mumble").Say("GALLERY_FILM_LINE");

        film.Shot(3.5f).From(blanket.Plus(0, 0.9f, -3.6f)).LookingAt((-6, 12, 60), (4, 6, 60)).Lens(55, 48)
            .Turn(mary, (12, 0, 60)).Turn(peter, (12, 0, 60)).Play(mary, "point").Move(star, (14, -2, 60), seconds: 2.4f, Ease.InQuad)
            .At(2.4f).Flash(SkinColors.Cream).Shake().Sound("event:/Things/Bell").Play(peter, "happy");
    }
}
