/*
 * Plays a script in the real program that moves a shadow caster and tints the world, and takes
 * three pictures on the way. The same scene is then loaded, without a step, in a TestRuntime,
 * which tells where the things stood at the start and which pixel a world point falls on. The
 * colours of those pixels are compared between the pictures, so both cameras must agree in place
 * and picture size.
 */
using System.Text.Json.Nodes;
using SkiaSharp;

namespace Gloamvale.Tests.Play;

[Collection(ProgramRun.ThirdScreen)]
public sealed class DrawingPlayTests
{
    [ScreenFact]
    public void TheGalleryShowsItsLooksAndAShadowMovesWithItsCaster()
    {
        using var folder = new TempFolder();
        // The game's services start in the first frames, and shaders that are needed later are prepared after them, one in each frame.
        // A press takes two frames.
        var thirtyFrames = string.Join('\n', Enumerable.Repeat("press Z", 15));
        ProgramRun.Play(folder, $"""
            until scene Gallery/Drawing
            {thirtyFrames}
            wait 4
            stats warm.json
            wait 0.5
            stats stats.json
            shot before.png
            press Space
            press F
            shot after.png
            press T
            press R
            shot tinted.png
            """, "--scene", "Gallery/Drawing", "--size", "1280x720");
        using var test = new TestRuntime();
        test.Runtime.Scenes.AddAll(typeof(Gallery.FreeCamera).Assembly);
        var scene = test.Load("Gallery/Drawing");
        using SKBitmap before = Shot("before"), after = Shot("after"), tinted = Shot("tinted");

        var (slab, toSun) = (scene.Find("Slab")!.Position, test.Runtime.Drawing.Atmosphere.ToSun);
        // Follows the sun's ray from the slab down to height 0: with the slab at height 3 and
        // toSun.Y at 0.5 it goes back 6 times toSun.
        var firstShadow = slab - toSun * (slab.Y / toSun.Y);
        // The slab is expected at the mirrored X: from 2 to -2 its shadow moves by -4.
        var secondShadow = firstShadow - 2 * slab.X * Vector3.UnitX;
        Assert.True(At(after, firstShadow).Red > At(before, firstShadow).Red + 40, "the old shadow is gone");
        Assert.True(At(after, secondShadow).Red < At(before, secondShadow).Red - 40, "the new shadow is there");

        var (lit, frozen, grey) = (Coat("Lit"), Coat("Frozen"), Coat("Greyed"));
        Assert.True(lit.Red > lit.Blue + 30 && frozen.Blue > frozen.Red + 20 && Math.Abs(grey.Red - grey.Blue) < 10,
            $"{lit} {frozen} {grey}");

        var monitor = scene.Find("Monitor")!;
        // Two points above and below the monitor's middle, in its own space, so a picture on its
        // head would swap sky and ground.
        var (sky, ground) = (At(before, monitor.ToWorld(new(1.4f, 0.8f, 0))), At(before, monitor.ToWorld(new(1.4f, -0.8f, 0))));
        Assert.True(sky.Blue > sky.Green && ground.Red > ground.Blue, "the camera's picture stands upright");
        var poster = scene.Find("Poster")!.Position;
        Assert.True(At(before, poster + Vector3.UnitY * 0.25f).Green > 90
            && At(before, poster - Vector3.UnitY * 0.25f).Red > 150, "so does a poster");

        Assert.True(At(tinted, firstShadow).Red < At(after, firstShadow).Red - 15, "the tint lies over the world");
        Assert.True(At(tinted, scene.Find("Held")!.Position).Red > 200, "the upper camera draws over ground and tint");
        // Exactly zero, so this counts on the warm-up frames played before.
        Assert.Equal(0, (double)JsonNode.Parse(File.ReadAllText(Path.Combine(folder.Path, "stats.json")))!["allocatedBytesPerFrame"]!);

        SKBitmap Shot(string name) => SKBitmap.Decode(Path.Combine(folder.Path, $"{name}.png"));

        SKColor Coat(string look) => At(before, scene.Find(look)!.Position + Vector3.UnitY * 1.0f);

        SKColor At(SKBitmap shot, Vector3 point)
        {
            var pixel = test.Runtime.Drawing.MainCamera!.WorldToScreen(point);
            return shot.GetPixel((int)pixel.X, (int)pixel.Y);
        }
    }
}
