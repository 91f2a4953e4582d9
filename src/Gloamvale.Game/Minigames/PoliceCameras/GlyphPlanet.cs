/*
 * Writes a film of two shots: glyphs fly from a ring into the middle while a small planet grows
 * there, and then the planet swells and spins. The props are made before the moments that move,
 * show or hide them.
 */
using Gloamvale.Game.Cinematics;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Minigames.PoliceCameras;

/// <summary>The glyphs come together in the hall, and are a red planet.</summary>
public sealed class GlyphPlanet : CinematicScript
{
    private const int GlyphCount = 8;

    protected override void Write(Film film)
    {
        var middle = Place("Pt_MinigamePoliceCamerasCinematicComplete_02").Plus(-0.6f, 1.7f, 0);
        var planet = film.Prop("Planet", middle, root => PoliceCamerasTemplates.Parts.AddTo(root, "Planet")).Scaled(0.05f).Hidden();

        var gathering = film.Shot(5).From(middle.Plus(0.4f, -0.2f, -5.5f), middle.Plus(0, 0, -3.2f)).LookingAt(middle)
            .Sound(PoliceCamerasSounds.GlyphAppear).Say("CAMERAS_FILM_1");
        // The last glyph, number 7, sets off at 2.75 seconds and is hidden at 4.75, just inside
        // the shot of 5. With ten glyphs the last would be hidden at 5.25, after the shot.
        foreach (var number in Enumerable.Range(0, GlyphCount))
        {
            // The glyphs stand 45 degrees apart on an oval, 1.4 wide and 1 high from its middle.
            // The remainder puts them at depths of -1, 0 and 1 in turn.
            var (up, side) = MathF.SinCos(number * MathF.Tau / GlyphCount);
            var glyph = film.Prop($"Glyph{number}", middle.Plus(side * 1.4f, up, number % 3 - 1), root => root.AddGlyphSprite(number));
            gathering.At(1 + number * 0.25f).Move(glyph, middle, 2, Ease.InQuad).At(3 + number * 0.25f).Hide(glyph);
        }
        // The planet appears as the first glyph arrives and grows for the rest of the shot.
        gathering.At(3).Show(planet).Scale(planet, 0.5f, 2).Sound(PoliceCamerasSounds.GlyphDisappear);

        film.Shot(5).From(middle.Plus(-0.9f, -0.4f, -2.6f), middle.Plus(0.9f, 0, -2.2f)).LookingAt(middle)
            .Flash(SkinColors.Ember).Sound(PoliceCamerasSounds.Win).Say("CAMERAS_FILM_2")
            .Scale(planet, 1.3f, 1, Ease.OutBack).Spin(planet, Vector3.UnitY * 170);
    }
}
