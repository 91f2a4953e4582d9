/*
 * Builds one scene in which the renderer's shadings, blends, particles, lines, trails and cameras
 * can be seen side by side. Build sets the light and the flying camera first, since the held thing
 * and the keys need that camera; the other steps just place things in the scene. Cameras work
 * together in two ways: some draw into a picture that a material or the interface then shows, and
 * one draws over the main view. HeldLayer keeps the main view and the overlay apart.
 */
using Gloamvale.Engine.Animation;
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Levels;
using SkiaSharp;

namespace Gloamvale.Gallery.Drawing;

/// <summary>Every look and effect, and every kind of camera.</summary>
public sealed class DrawingGallery : SceneDefinition
{
    private const int HeldLayer = 11;

    public override string Name => "Gallery/Drawing";

    public override void Build(Scene scene)
    {
        // The with expression makes a changed copy, so the shared dusk atmosphere keeps its own
        // sun height.
        scene.Runtime.Drawing.Atmosphere = Dusk.Atmosphere with { SunHeight = 35 };
        var camera = FreeCamera.AddTo(scene, new Vector3(0, 3.2f, -7.5f), new Vector3(0, 1.4f, 2));
        // The main camera skips this layer, which the overlay camera from AddHeldThing draws
        // instead. Without this the held thing would also be drawn here, where the ground can hide
        // it.
        camera.Layers = ~LayerMask.Of(HeldLayer);
        scene.Add("Ground").Add(new MeshRenderer(Shapes.Plane(400, 400), new Material(Color.Hex(0x8E9678))) { CastsShadow = false });
        AddLooks(scene);
        AddSurfaces(scene);
        AddEffects(scene);
        AddMonitor(scene);
        AddPoster(scene);
        AddHeldThing(camera.Object);
        AddPreview(scene);
        AddKeys(scene, camera);
    }

    private static void AddKeys(Scene scene, Camera camera)
    {
        var drawing = scene.Runtime.Drawing;
        var oak = new Material(Color.Hex(0xA46F45));
        var slab = AddShape(scene, "Slab", new Vector3(-2.5f, 0.9f, -2.2f), Shapes.Box(new Vector3(1, 0.1f, 1)), oak).Object;
        scene.AddHint("Space moves the slab · T tint · F quality · R resolution");
        // Mirrors the slab across x = 0, so it jumps from -2.5 to 2.5 and the next press brings it
        // back.
        scene.OnKey(Key.Space, () => slab.Position *= new Vector3(-1, 1, 1));
        scene.OnKey(Key.F, () => drawing.Quality = drawing.Quality == DrawQuality.Fine ? DrawQuality.Plain : DrawQuality.Fine);
        // Subtracting from 1.5 swaps two scales without a flag: 1 becomes 0.5, and 0.5 becomes 1
        // again.
        scene.OnKey(Key.R, () => drawing.RenderScale = 1.5f - drawing.RenderScale);
        // The alpha of the tint serves as the switch, so tint and vignette must change together.
        // Both go clear, or both get their green.
        scene.OnKey(Key.T, () => (camera.Tint, camera.Vignette) =
            camera.Tint.A > 0 ? (Color.Clear, Color.Clear) : (Color.Hex(0x40FF60, 0.3f), Color.Hex(0x0A3010, 0.8f)));
    }

    private static void AddLooks(Scene scene)
    {
        var model = scene.Runtime.Content.Require<Model>("Models/People/Neighbor");
        Shading[] looks = [Shading.Lit, Shading.Outline, Shading.Frozen, Shading.Hologram, Shading.Greyed, Shading.Glow];
        foreach (var (index, look) in looks.Index())
        {
            // Centres the six figures on x = 0: index 0 stands at -4.75 and index 5 at 4.75.
            var figure = scene.Add($"{look}", new Vector3(index * 1.9f - 4.75f, 0, 2));
            figure.LocalAngles = new Vector3(0, 180, 0);
            foreach (var renderer in model.Instantiate(figure).Renderers)
            {
                // Outline and Glow come as an extra material on top of the model's own, which stay
                // in the list. The other looks replace the shading of the renderer's material.
                if (look is Shading.Outline or Shading.Glow)
                    renderer.Materials = [.. renderer.Materials, new Material(Color.Hex(0xFFC040), look)];
                else
                    renderer.OwnMaterial().Shading = look;
            }
            // The frozen figure gets no animator and keeps its pose. Of the others, even places
            // idle and odd ones walk, so Lit and Greyed idle while Outline, Hologram and Glow
            // walk.
            if (look != Shading.Frozen)
                figure.Add<Animator>().Play(model.Clip(index % 2 == 0 ? "idle" : "walk").Looping());
            figure.AddChild("Name", new Vector3(0, 2.75f, 0)).Add(new WorldText { Text = $"{look}", FontSize = 0.3f });
        }
    }

    private static void AddSurfaces(Scene scene)
    {
        // All 24 beads share this one mesh and material. Their colours come from the tint of each
        // renderer, so changing the paint would change the whole row.
        var (ball, paint) = (Shapes.Sphere(0.3f), new Material());
        for (var i = 0; i < 24; i++)
        {
            // The row runs from x = -9.2 to 9.2. Dividing by 23 rather than 24 lets the last bead
            // reach the full end colour.
            var bead = AddShape(scene, "Bead", new Vector3(i * 0.8f - 9.2f, 0.3f, 5), ball, paint);
            (bead.IsStill, bead.Tint) = (true, Color.Lerp(Color.Hex(0x35858A), Color.Hex(0xF2C14E), i / 23f));
        }
        foreach (var (index, color) in new uint[] { 0x4A72B8, 0xF2C14E, 0x5FAE9B }.Index())
        {
            var glass = new Material(Color.Hex(color, 0.45f)) { Blend = Blend.Alpha, IsTwoSided = true };
            // Each pane stands 0.3 further right and 0.5 further back than the one before, so from
            // the starting camera they overlap and their blending shows.
            AddShape(scene, "Glass", new Vector3(-5.4f + index * 0.3f, 0.6f, -1.4f + index * 0.5f), Shapes.Quad(1, 1.2f), glass);
        }
        var water = new Material(Color.Hex(0x35858A, 0.85f), Shading.Water);
        AddShape(scene, "Water", new Vector3(0, 0.02f, -0.4f), Shapes.Cylinder(1.2f, 0.04f), water);
        var leaf = new Material(Color.Hex(0x4C8A4C)) { Blend = Blend.Cutout, Picture = Spots.Dot(), IsTwoSided = true };
        AddShape(scene, "Leaf", new Vector3(7, 0.9f, 2), Shapes.Quad(1.2f, 2.2f), leaf);
    }

    private static void AddEffects(Scene scene)
    {
        var fire = scene.Add("Fire", new Vector3(5, 0.2f, -0.6f));
        fire.AddChild("Light", Vector3.UnitY * 0.6f).Add(new Lamp { Power = 1.5f, Reach = 4 });
        fire.Add(new ParticleEmitter(
            new ParticleStyle
            {
                Rate = 60,
                Cone = 18,
                Area = new Vector3(0.3f, 0, 0.3f),
                Lifetime = (0.6f, 1.1f),
                Size = (0.25f, 0.5f),
                Growth = 0.1f,
                StartColor = Color.Hex(0xFF9030, 0.7f),
                EndColor = Color.Hex(0xB02010, 0.3f),
            },
            new Material(Shading.Unlit) { Blend = Blend.Additive, Picture = Spots.Dot() }));

        var arc = scene.Add("Arc", new Vector3(0, 0, -0.4f)).Add(new LineRenderer { IsLocal = true, EndColor = Color.Hex(0x8FBDE3, 0.3f) });
        // The 24 points span x from -1 to 1 as i goes from 0 to 23. The sine covers half a wave
        // over the same steps, so both ends sit at height 0 and the middle rises to almost 1.
        arc.Points.AddRange(Enumerable.Range(0, 24).Select(i => new Vector3(i / 11.5f - 1, MathF.Sin(i * MathF.PI / 23), 0)));

        var orbit = scene.Add("Orbit", new Vector3(-4.5f, 4.2f, 4));
        // Only the pivot turns, once in 2 seconds. The comet hangs 0.8 from it and is carried
        // round in a circle, which gives its trail a path to draw.
        orbit.RotateBy(new Vector3(0, 0, 360), 2).Eased(Ease.Linear).Looped();
        var comet = orbit.AddChild("Comet", Vector3.UnitX * 0.8f);
        comet.Add(new SpriteRenderer(Spots.Halo()) { Tint = Color.Hex(0xFFF0B0) });
        comet.Add(new TrailRenderer { Lifetime = 1.2f, StartWidth = 0.15f, EndWidth = 0, EndColor = Color.Hex(0xFFB347, 0) });
    }

    private static void AddMonitor(Scene scene)
    {
        // Joins the two halves: the watcher's camera draws into this picture and the monitor's
        // material shows it. Its 384 by 216 pixels have the same 16 to 9 shape as the 3.2 by 1.8
        // quad, so nothing is stretched.
        var picture = Picture.ForCamera(384, 216);
        var eye = scene.Add("Watcher", new Vector3(-7.5f, 1.6f, -0.5f));
        eye.LookAt(new Vector3(-2, 1.3f, 2));
        eye.Add(new Camera { Target = picture, FieldOfView = 40, Layers = ~LayerMask.Of(HeldLayer) });
        AddShape(scene, "Monitor", new Vector3(4.5f, 4.4f, 4), Shapes.Quad(3.2f, 1.8f), new Material(Shading.Unlit) { Picture = picture });
    }

    // Green above, red below, also when only the graphics card still has its pixels.
    private static void AddPoster(Scene scene)
    {
        using var painted = SKSurface.Create(new SKImageInfo(64, 64));
        painted.Canvas.Clear(SKColors.Red);
        // The clip limits the second Clear to the upper 32 rows, because y runs downwards on a
        // canvas. The red below stays.
        painted.Canvas.ClipRect(SKRect.Create(64, 32));
        painted.Canvas.Clear(SKColors.Green);
        var picture = new Picture(painted.Snapshot()) { IsForWorld = true };
        AddShape(scene, "Poster", new Vector3(7, 4.4f, 4), Shapes.Quad(1, 1), new Material(Shading.Unlit) { Picture = picture });
    }

    // A stage of its own, far from everything, in its own light, which the interface shows.
    private static void AddPreview(Scene scene)
    {
        // The picture is 200 by 260 and is shown at 300 by 390, 1.5 times as large both ways, so
        // the figure keeps its proportions.
        var picture = Picture.ForCamera(200, 260);
        var stage = scene.Add("Stage", new Vector3(2000, 0, 0));
        var figure = stage.AddChild("Figure");
        scene.Runtime.Content.Require<Model>("Models/People/Policeman").Instantiate(figure);
        figure.RotateBy(new Vector3(0, 360, 0), 7).Eased(Ease.Linear).Looped();
        // Far ends the view at 10, while the rest of the scene lies about 2000 away, so only the
        // figure gets into the picture.
        stage.AddChild("Eye", new Vector3(0, 1.05f, -4))
            .Add(new Camera { Target = picture, FieldOfView = 35, Far = 10, Background = Background.Color, Atmosphere = new Atmosphere() });
        scene.Add("Preview").Add<Canvas>().AddImage("Figure", new PictureArtwork(picture)).Sized(300, 390).At(Anchor.TopLeft, 20, 20);
    }

    // Far enough to stick in the ground, and yet drawn over it.
    private static void AddHeldThing(SceneObject eye)
    {
        // Draws after the main camera and keeps what that has drawn, adding only the held layer.
        // As a child of the eye with no offset of its own, it looks the same way.
        eye.AddChild("Overlay").Add(new Camera { Order = 1, Background = Background.Keep, Layers = LayerMask.Of(HeldLayer) });
        // Also a child of the eye, so the capsule keeps its place in view while the camera flies.
        var held = eye.AddChild("Held", new Vector3(7, -4, 8));
        held.Layer = HeldLayer;
        held.Add(new MeshRenderer(Shapes.Capsule(0.4f, 1.6f), new Material(Color.Hex(0xF2C14E), Shading.Unlit)) { CastsShadow = false });
    }

    private static MeshRenderer AddShape(Scene scene, string name, Vector3 position, Mesh mesh, Material material) =>
        scene.Add(name, position).Add(new MeshRenderer(mesh, material));
}
