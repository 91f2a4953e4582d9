/*
 * Checks the display services: quality choice, render scale, fallback fonts, window size,
 * materials of single objects and tweened shots. Most tests build a TestRuntime, act on one
 * service or component and then read the runtime's state. The quality test needs just a static
 * method, and the size test a HeadlessDesktop. Time passes solely through explicit Run and Tick
 * calls, so the order of those calls is part of what is tested.
 */
using Gloamvale.Engine.Interface.Typography;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Display;
using Gloamvale.Game.Core.Util;

namespace Gloamvale.Tests.Game.Core;

public sealed class DisplayTests
{
    [Theory]
    [InlineData(1600, "Any", QualityLevel.SuperLow)]
    [InlineData(2048, "Any", QualityLevel.Low)]
    [InlineData(4096, "Mobile Adreno 610", QualityLevel.Low)]
    [InlineData(4096, "Any", QualityLevel.Normal)]
    public void MemoryAndChipChooseTheQuality(int memory, string chip, QualityLevel level) =>
        Assert.Equal(level, QualitySetter.GetDesirableQualityLevel(memory, chip));

    [Theory]
    [InlineData(0, 0.25f, 0)]
    [InlineData(7, 1, 2)]
    public void TheStoredQualitySetsTheRenderScale(int stored, float scale, int storedAfterwards)
    {
        using var test = new TestRuntime();
        test.Runtime.Settings.SetInt("resolution_prefs", stored);

        // Init also writes the setting back: a stored 7 becomes 2 with scale 1, while 0 stays 0
        // with scale 0.25.
        new ResolutionManager(test.Runtime).Init();

        Assert.Equal((scale, storedAfterwards), (test.Runtime.Drawing.RenderScale, test.Runtime.Settings.GetInt("resolution_prefs")));
    }

    [Fact]
    public void OnlyTheCurrentLanguagesExtraFontIsLoaded()
    {
        using var content = new TempFolder();
        foreach (var (code, name) in ((string, string)[])[("en", "English"), ("ja", "Japanese")])
            content.Write($"Texts/{code}/Language.json", $$"""{ "LANGUAGE_NAME": "{{name}}" }""");
        using var test = new TestRuntime(contentFolder: content.Path);
        var runtime = test.Runtime;
        var font = new FallbackFont(PackagedFont.Load(FontWeight.Regular));
        runtime.Content.Add("Fonts/ja_main", () => font);
        new LocalizationFontAssetManager(Const.LocalizationFontAssetMap, runtime).Initialize();

        runtime.Texts.SetLanguage("Japanese");
        Assert.Equal([font], runtime.Interface.Fonts.Fallbacks);

        runtime.Texts.SetLanguage("English");
        // Both halves matter, because a font could leave the fallback list and still be held in
        // memory.
        Assert.Equal((0, false), (runtime.Interface.Fonts.Fallbacks.Count, runtime.Content.IsLoaded<FallbackFont>("Fonts/ja_main")));
    }

    [Fact]
    public void ANewWindowSizeIsToldOnce()
    {
        var desktop = new HeadlessDesktop();
        var watcher = new ScreenSize(desktop);
        List<(float, float)> told = [];
        watcher.ChangeSizeEvent += (width, height) => told.Add((width, height));

        // The tick before the change must tell nothing, and the last one sees 800 by 720 a second
        // time, so a single entry is expected.
        watcher.Tick();
        desktop.ScreenSize = new Vector2(800, 720);
        watcher.Tick();
        watcher.Tick();

        Assert.Equal([(800, 720)], told);
    }

    [Fact]
    public void FreezingOneObjectLeavesThoseThatShareItsMaterialAlone()
    {
        using var test = new TestRuntime();
        Material[] shared = [new(Color.White), new(Shading.Outline)];
        var frozen = test.Runtime.CreateObject("Frozen").Add(new MeshRenderer(Shapes.Sphere(), shared));

        frozen.SetFreezeShader();

        Assert.Equal([Shading.Frozen, Shading.Outline], frozen.Materials.Select(material => material.Shading));
        // The shared array must still hold its lit material; swapping the shading in place would
        // freeze other objects too.
        Assert.Equal(Shading.Lit, shared[0].Shading);
    }

    [Fact]
    public void AShotStartsFromItsMuzzleEachTimeAndDoesNotFollowIt()
    {
        using var test = new TestRuntime();
        var gun = test.Runtime.CreateObject("Gun");
        var shot = gun.AddChild("Shot", Vector3.UnitY);
        shot.Add(new SimpleTweenShot(duration: 1, distance: 10));
        // The gun moves before the first run, yet the shot flies from its old muzzle (0, 1, 0)
        // along Z to (0, 1, 10). Activated again, it starts at the new muzzle (5, 1, 0) and,
        // turned by 90 degrees, flies along X to (15, 1, 0).
        gun.SetPose(new Vector3(5, 0, 0), Rotations.FromAngles(0, 90));
        test.Run(1.1f);
        Assert.Equal((false, new Vector3(0, 1, 10)), (shot.IsActive, shot.Position));

        shot.IsActive = true;
        test.Run(1.1f);
        Assert.Equal(0, Vector3.Distance(new Vector3(15, 1, 0), shot.Position), 0.001f);
    }
}
