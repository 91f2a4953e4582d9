using SkiaSharp;

namespace Gloamvale.Game.Levels;

/// <summary>Makes panes of a level's zones. They share one mesh and one material.</summary>
public sealed class Glazing
{
    private readonly Mesh _cube = Shapes.Box(new Vector3(2));
    private readonly Material _glass = new(Shading.Unlit) { Blend = Blend.Alpha, Picture = Paint() };

    /// <summary>The zone becomes solid.</summary>
    public void Fill(SceneObject zone, float reach)
    {
        zone.Require<Collider>().IsTrigger = false;
        zone.Add(new MeshRenderer(_cube, _glass) { CastsShadow = false, Reach = reach });
    }

    // Without bars and gleams, a tall pane looks like an open door.
    private static Picture Paint() => Picture.Paint(128, 256, canvas =>
    {
        canvas.Clear(new SKColor(0x3DA8D4F0));
        using var brush = new SKPaint { IsAntialias = true, Color = new SKColor(0x48FFFFFF), StrokeWidth = 13 };
        canvas.DrawLine(20, 130, 108, 14, brush);
        canvas.DrawLine(30, 246, 118, 130, brush);
        brush.StrokeWidth = 4;
        canvas.DrawLine(38, 136, 118, 30, brush);

        // A crack shows which windows give way: none opens.
        const string Crack = "M64 256 78 222 98 206 92 184 104 162M98 206 128 196M78 222 64 204M98 206 114 228 110 256M92 184 74 172";
        using var crack = SKPath.ParseSvgPathData(Crack);
        (brush.Color, brush.StrokeWidth, brush.Style) = (new SKColor(0xD0F4FCFF), 2.5f, SKPaintStyle.Stroke);
        canvas.DrawPath(crack, brush);
        (brush.Color, brush.StrokeWidth) = (new SKColor(0xFF5A3F38), 7);
        canvas.DrawLine(64, 0, 64, 256, brush);
        canvas.DrawLine(0, 96, 128, 96, brush);
    });
}
