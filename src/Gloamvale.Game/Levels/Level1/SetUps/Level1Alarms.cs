using Gloamvale.Game.Core;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.World;
using Gloamvale.Game.World.Glass;
using Gloamvale.Game.World.Props;
using SkiaSharp;

namespace Gloamvale.Game.Levels.Level1.SetUps;

/// <summary>What calls the neighbour: panes, cameras, and things that clatter.</summary>
internal sealed class Level1Alarms : ILevelSetUp
{
    public void SetUp(LevelBuilder level)
    {
        AddPanes(level);
        level.With("Vis_SecurityCamera_Front", camera =>
            camera.AddSecurityCamera(new Vector3(0, -1.4f, 3.6f), new Vector3(4.5f, 2.6f, 4.5f)));
        level.With("Vis_SecurityCamera_Drive", camera => camera.AddSecurityCamera(new Vector3(1.3f, -1.9f, 4), new Vector3(4, 3, 5)));
        level.Nodes("Vis_AgathaCamera").FindAll(camera => char.IsDigit(camera.Name[^1]))
            .ForEach(camera => camera.AddSecurityCamera(new Vector3(0, -4.3f, 2.4f), new Vector3(4, 3, 3)));

        foreach (var prop in level.Nodes("Vis_Noisy_"))
        {
            // It stands still, and costs nothing, until it is first taken or hit.
            prop.MakeTakeable(prop.Require<MeshRenderer>().Mesh.Bounds);
            prop.SetKinematic(true);
            prop.Add<NoiseGenerator>();
            prop.Add<KnockedOver>();
        }
    }

    private static void AddPanes(LevelBuilder level)
    {
        var (cube, glass) = (Shapes.Box(new Vector3(2)), new Material(Shading.Unlit) { Blend = Blend.Alpha, Picture = Glazing() });
        var panes = level.Nodes("Zone_Pane_").Select(zone => zone.Name["Zone_Pane_".Length..])
            .ToDictionary(name => name, name => level.AddPane(name, cube, glass, breaksFromJump: name == "LivingRoom"));

        var boards = panes["Kitchen"].Object.AddBeside("Boards", Vector3.UnitZ * -0.27f).Wearing("Boards");
        boards.Rotation *= Rotations.FromAngles(0, 180);
        panes["Kitchen"].Object.Add(new WindowWoods([boards]));

        var grate = panes["SideRoom"].Object.AddBeside("Grate", Vector3.UnitZ * -0.08f);
        grate.Layer = Layers.Glass;
        grate.Add(new BoxCollider { Size = panes["SideRoom"].Object.Scale * 2, Surface = "Metal" });
        grate.Add(new WindowGrate(panes["SideRoom"]));
    }

    // Without bars and gleams, a tall pane looks like an open door.
    private static Picture Glazing() => Picture.Paint(128, 256, canvas =>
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

    private sealed class KnockedOver : Component, IContactListener
    {
        public void OnContactBegan(Contact contact)
        {
            if (contact.Other.Body is { IsKinematic: false } && contact.Speed > 1 && Object.Require<Body>().IsKinematic)
                Object.SetKinematic(false);
        }
    }
}
