/*
 * Builds the disc of light inside a ring as a child of the given object. Both kinds are a flat,
 * unlit, turning quad with a spiral that Spiral paints in code. The open kind gets opaque colours
 * and a faster spin, and also sparks and a lamp.
 */
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.World.Effects;
using SkiaSharp;

namespace Gloamvale.Game.Story.Basement;

/// <summary>What turns inside a ring: faint once it is awake, and too bright to see through when it is open.</summary>
public static class RingWhirl
{
    private const int Size = 256;
    private const int Arms = 5;
    private const float Diameter = 6.3f;

    /// <param name="middle">Looks the way that the ring does.</param>
    public static SceneObject Add(SceneObject middle, bool isOpen = true)
    {
        var whirl = middle.AddChild(isOpen ? "OpenWhirl" : "Whirl");
        var light = new Material(Shading.Unlit) { Blend = Blend.Alpha, IsTwoSided = true, Picture = Spiral(isOpen) };
        whirl.Add(new MeshRenderer(Shapes.Quad(Diameter, Diameter), light) { CastsShadow = false });
        whirl.Add(new ObjectRotator(new Vector3(0, 0, isOpen ? -150 : -14)));
        if (!isOpen)
            return whirl;

        // The end colour has an alpha of 0, so sparks fade out instead of vanishing at once.
        var sparks = new ParticleStyle
        {
            Rate = 30,
            Area = new Vector3(4, 4, 0.2f),
            Lifetime = (1, 2),
            Speed = (1.5f, 4),
            Size = (0.15f, 0.35f),
            StartColor = Color.Hex(0xFFE6FA),
            EndColor = Color.Hex(0xB06CFF, 0),
        };
        whirl.Add(new ParticleEmitter(sparks, Spots.Shine()));
        whirl.Add(new Lamp { Color = Color.Hex(0xF0A8FF), Reach = 22, Power = 4 });
        return whirl;
    }

    private static Picture Spiral(bool isOpen) => Picture.Paint(Size, Size, canvas =>
    {
        const float Radius = Size / 2f;
        // Puts the origin in the middle, so that the disc, the arm's points and the later
        // rotations all share one centre.
        canvas.Translate(Radius, Radius);
        // The first byte of each colour is its alpha. It is FF throughout when open, while the
        // faint disc lets most through at its third stop, with 48.
        SKColor[] ground = isOpen
            ? [new(0xFFFFF0DC), new(0xFFFF9A6A), new(0xFFC850C8), new(0xFF6428D2)]
            : [new(0xE0FFDCFA), new(0x80B06CFF), new(0x48643CD2), new(0x90783CF0)];
        using var shader = SKShader.CreateRadialGradient(SKPoint.Empty, Radius, ground, SKShaderTileMode.Clamp);
        using var disc = new SKPaint { Shader = shader, IsAntialias = true };
        // One pixel short of the edge, which leaves room for the smoothed rim.
        canvas.DrawCircle(0, 0, Radius - 1, disc);

        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 1.2f);
        using var stroke = new SKPaint { IsAntialias = true, MaskFilter = blur, Color = new SKColor(isOpen ? 0xC0FFF4FF : 0x70E6C0FF) };
        using var outline = new SKPathBuilder();
        // Goes out along one edge in 41 points and back along the other in 41, so that the 82
        // points enclose one arm.
        outline.AddPoly([.. Enumerable.Range(0, 41).Select(step => Along(step / 40f, 0)),
            .. Enumerable.Range(0, 41).Select(step => Along(1 - step / 40f, 0.5f))]);
        using var arm = outline.Detach();
        for (var number = 0; number < Arms; number++)
        {
            // The rotations add up: each pass turns the canvas by another 72 degrees, and five
            // make the full circle.
            canvas.RotateDegrees(360f / Arms);
            canvas.DrawPath(arm, stroke);
        }

        static SKPoint Along(float share, float width)
        {
            // The root winds the arm tighter near the middle: the angle is 2.5 radians at a share
            // of 0.25 and 5 at the rim. The width term is zero at both ends and largest at a share
            // of 0.5, so the arm tapers to points.
            var (sin, cos) = MathF.SinCos(5 * MathF.Sqrt(share) + width * MathF.Sin(share * MathF.PI));
            return new SKPoint(sin * share * (Radius - 4), cos * share * (Radius - 4));
        }
    });
}
