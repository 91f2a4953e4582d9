using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Engine.Sound;
using Gloamvale.Game.World.Effects;
using SkiaSharp;

namespace Gloamvale.Game.Levels.Level2.SetUps;

/// <summary>What moves and sounds by itself: the hum, the shoal, the rain that falls upwards, moonlight and fog.</summary>
internal sealed class Level2Ambience : ILevelSetUp
{
    private static readonly float[] ShoalSpeeds = [9, -6, 12];

    public void SetUp(LevelBuilder level)
    {
        level.With("Pt_Ring", ring => Play(ring, "Hum"));
        foreach (var (index, speed) in ShoalSpeeds.Index())
            level.With($"Vis_Shoal{index + 1}", shoal => Swim(shoal, speed, index));
        level.With("Pt_Moon", AddMoonbeam);
        level.With("Pt_Fog", AddFog);
        AddRain(level.Scene.Add("Rain"));

        Play(level.Scene.Add("Drips"), "Drips");
        level.With("Cell_Ward", room => Play(room, "Snoring"));
        level.With("Cell_Laundry", room => Play(room, "Machines"));
        level.With("Cell_Dynamo", room => Play(room, "Dynamo"));
        foreach (var (box, extras) in level.Model.All("Cell_"))
        {
            if (extras.Text("cell") is "Nave" or "Tank" or "Grotto" or "LostProperty" or "Dynamo")
                box.Add(new SoundRoom { Size = new Vector3(2), Acoustics = Acoustics.Hall });
        }
    }

    private static void Play(SceneObject place, string loop) => place.Add(new SoundEmitter { Path = $"event:/Level2/Ambience/{loop}" });

    // It swims on while a film holds the game.
    private static void Swim(SceneObject shoal, float speed, int number)
    {
        var swell = shoal.Parent!.AddChild($"Swell{number + 1}");
        swell.Position = shoal.Position;
        shoal.SetParent(swell);
        swell.Add(new ObjectSineMover { Speed = 0.5f, TimeOffset = number * 4, MoveScale = new(0, 0.25f, 0), RotScale = new(2, 0, 2) });
        shoal.Add(new AutoRotate(speed));
    }

    private static void AddRain(SceneObject floor)
    {
        var style = new ParticleStyle
        {
            Rate = 110,
            MostParticles = 420,
            Area = new Vector3(17, 0, 17),
            Cone = 2,
            Lifetime = (2.8f, 3.6f),
            Speed = (0.2f, 0.8f),
            Pull = new Vector3(0, 1.5f, 0),
            Size = (0.2f, 0.3f),
            Growth = 2.6f,
            StartColor = Color.Hex(0xCFEAF2, 0.9f),
            EndColor = Color.Hex(0xD8A8FF, 0.1f),
            FadeIn = 0.1f,
        };
        var drop = Picture.Paint(32, 32, canvas =>
        {
            using var tail = SKShader.CreateLinearGradient(
                new SKPoint(0, 2), new SKPoint(0, 30), [SKColors.White, SKColors.White.WithAlpha(0)], SKShaderTileMode.Clamp);
            using var paint = new SKPaint { Shader = tail, IsAntialias = true };
            canvas.DrawOval(16, 16, 1.3f, 15, paint);
        });
        floor.Add(new ParticleEmitter(style, new Material(Shading.Unlit) { Blend = Blend.Additive, Picture = drop })).PlayInFull();
    }

    private static void AddFog(SceneObject middle)
    {
        var style = new ParticleStyle
        {
            Rate = 1.6f,
            Area = new Vector3(11, 0.2f, 10),
            Lifetime = (7, 10),
            Speed = (0.02f, 0.1f),
            Size = (1.8f, 2.6f),
            StartColor = Color.Hex(0x8FD0C8, 0.3f),
            EndColor = Color.Hex(0x8FA0E3, 0),
            FadeIn = 0.3f,
        };
        middle.Add(new ParticleEmitter(style, new Material(Shading.Unlit) { Blend = Blend.Alpha, Picture = Spots.Halo() })).PlayInFull();
    }

    /// <summary>Sheets that cross, bright along their middle and at the top.</summary>
    private static void AddMoonbeam(SceneObject oculus)
    {
        const float Top = 1.7f, Foot = 4.2f, Length = 11;
        List<Vertex> corners = [];
        List<int> indices = [];
        foreach (var across in new[] { new Vector3(0.5f, 0, 0.87f), new Vector3(-0.5f, 0, 0.87f), Vector3.UnitX })
        {
            var first = corners.Count;
            foreach (var (side, shine) in new[] { (-1f, 0f), (-0.55f, 0.17f), (0.55f, 0.17f), (1f, 0f) })
            {
                corners.Add(new(across * (side * Top), Vector3.UnitY, default) { Paint = Color.Hex(0xA8CCFF, shine) });
                var foot = across * (side * Foot) - Vector3.UnitY * Length;
                corners.Add(new(foot, Vector3.UnitY, default) { Paint = Color.Hex(0x8FA8FF, 0) });
            }

            for (var left = first; left < first + 6; left += 2)
                indices.AddRange(left, left + 1, left + 2, left + 2, left + 1, left + 3);
        }

        var light = new Material(Shading.Unlit) { Blend = Blend.Additive, IsTwoSided = true };
        oculus.Add(new MeshRenderer(new Mesh([.. corners], [.. indices]), light) { CastsShadow = false });
    }
}
